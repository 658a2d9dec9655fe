namespace TLW;

/// <summary>Lays out a framework-drawn menu. Drawing, hit tests and navigation only read the rectangles made here.</summary>
internal sealed class MenuLayout(Menu menu)
{
    /// <summary>Where the menu was last centred. A menu that follows something stays centred there when its size changes.</summary>
    private Vector2 _centre;

    public List<MenuElement> VisibleElements { get; } = [];
    public Rect Rect { get; private set; }
    public Vector2 DragOffset { get; private set; }

    private float Gap => MenuSpace.PercentToPixels(new Vector2(menu.spacing)).X;

    public void Recalculate()
    {
        ResetVisibleElements();
        if (menu.IsFerrowUI())
            return;

        // Elements positioned relative to the menu need its size first; an automatic size needs the elements first.
        if (menu.sizeType != TLW_SizeType.Automatic)
            Resize(menu.sizeType == TLW_SizeType.Manual ? MenuSpace.PercentToPixels(menu.manualSize) : menu.manualSize);
        PositionElements();
        if (menu.sizeType == TLW_SizeType.Automatic)
            AutoResize();
        Place();
    }

    public void ResetVisibleElements()
    {
        // An element's recalculation may lead back here, so the list is filled only afterwards.
        foreach (MenuElement element in menu.elements)
            element.RecalculateSize(menu.menuSource);
        VisibleElements.Clear();
        foreach (MenuElement element in menu.elements)
        {
            if (element.IsVisible)
                VisibleElements.Add(element);
        }
    }

    public void SetCentre(Vector2 fraction, bool isOfPlayableArea) =>
        CentreOn(isOfPlayableArea ? MenuSpace.PlayableFractionToGui(fraction) : MenuSpace.SafeFractionToGui(fraction));

    public void Align(TextAlign anchor)
    {
        Vector2 fraction = MenuSpace.AnchorToFraction(anchor);
        Rect = Rect.At(MenuSpace.PlayableFractionToGui(fraction) - fraction * Rect.Size, Rect.Size);
    }

    /// <summary>Puts a menu that appears at the cursor there.</summary>
    public void PlaceAtCursorIfFrozen()
    {
        if (!menu.IsFerrowUI())
        {
            if (menu.positionType == TLW_PositionType.AppearAtCursorAndFreeze)
                MenuPlacement.CentreOnPointer(menu, MenuSpace.Pointer);
            return;
        }
        if (menu.uiPositionType != UIPositionType.AppearAtCursorAndFreeze)
            return;

        menu.EnableUI();
        Vector2 position = MenuSpace.PointerToScreen(MenuSpace.Pointer);
        menu.SetCentre(position);
        if (menu.runtimeCanvas is not null && menu.uiTransitionType == UITransition.None)
            KickStarter.playerMenus.RequestRepositionUpdate(menu, position);
    }

    public void SetDragOffset(Vector2 offset, Rect limits) =>
        DragOffset = Rect.Moved(offset).KeptInside(limits).Corner - Rect.Corner;

    public void ResetDragOffset() => DragOffset = Vector2.Zero;

    private void PositionElements()
    {
        float gap = Gap;
        Vector2 flow = menu.orientation == MenuOrientation.Vertical ? Vector2.UnitY : Vector2.UnitX;
        Vector2 next = new(gap);
        foreach (MenuElement element in VisibleElements)
        {
            if (element.positionType != TLW_PositionType2.RelativeToMenuSize)
            {
                element.SetPosition(next);
                next += flow * (element.GetSize() + new Vector2(gap));
            }
            else if (menu.sizeType == TLW_SizeType.Automatic)
            {
                TLWDebug.LogError(
                    $"Menu {menu.title} cannot display because its size is Automatic, while its Element {element.title}'s Position is set to Relative"
                );
            }
            else
            {
                element.SetRelativePosition(Rect.Size / 100);
            }
        }
    }

    private void AutoResize()
    {
        Vector2 extent = Vector2.Zero;
        foreach (MenuElement element in VisibleElements)
            extent = Vector2.Max(extent, element.GetSizeFromCorner());
        Resize(extent + new Vector2(Gap));
        menu.manualSize = MenuSpace.PixelsToPercent(Rect.Size);
    }

    private void Resize(Vector2 size) => Rect = Rect.At(Rect.Corner, size);

    private void Place()
    {
        if (menu.positionType == TLW_PositionType.Centred)
            menu.Centre();
        else if (menu.positionType == TLW_PositionType.Aligned)
            Align(menu.alignment);
        else if (menu.positionType == TLW_PositionType.Manual || !App.IsPlaying)
            menu.SetCentre(menu.manualPosition / 100, true);
        else
            CentreOn(_centre);
    }

    private void CentreOn(Vector2 point)
    {
        _centre = point;
        Rect = Rect.At(point - Rect.Size / 2, Rect.Size);
        FitMenuInsideScreen();
    }

    private void FitMenuInsideScreen()
    {
        if (menu.fitWithinScreen && menu.positionType <= TLW_PositionType.OnHotspot)
            Rect = Rect.KeptInside(MenuSpace.PlayableArea);
    }
}

/// <summary>Where a framework-drawn menu is placed.</summary>
public enum TLW_PositionType
{
    Centred,
    Aligned,
    Manual,
    FollowCursor,
    AppearAtCursorAndFreeze,
    OnHotspot,
    AboveSpeakingCharacter,
    AbovePlayer,
}

/// <summary>How a menu or element gets its size: from its content, in percent of the playable area, or in pixels.</summary>
public enum TLW_SizeType
{
    Automatic,
    Manual,
    AbsolutePixels,
}

/// <summary>Horizontal or vertical.</summary>
public enum MenuOrientation
{
    Horizontal,
    Vertical,
}
