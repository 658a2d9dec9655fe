namespace TLW;

/// <summary>Where a menu and its slots are, and which slot is selected. Points and rectangles are GUI pixels.</summary>
public partial class Menu
{
    /// <summary>The elements that were visible at the last recalculation.</summary>
    public List<MenuElement> visibleElements => _layout.VisibleElements;
    public Vector2 dragOffset => _layout.DragOffset;

    /// <summary>The keyboard or controller selection.</summary>
    public MenuElement? selected_element { get; set; }
    public int selected_slot { get; set; }

    /// <summary>The speech line that the menu was last placed for.</summary>
    internal Speech? PlacedForSpeech { get; set; }

    /// <summary>Updates the elements' contents and, in a framework-drawn menu, all sizes and positions.</summary>
    public void Recalculate() => _layout.Recalculate();

    public void ResetVisibleElements() => _layout.ResetVisibleElements();

    public Rect GetRect() => _layout.Rect;

    /// <summary>Converts a rectangle within the menu to one on the screen.</summary>
    public Rect GetRectAbsolute(Rect relativeRect) => relativeRect.Moved(GetRect().Corner + dragOffset);

    /// <summary>
    /// Centres the menu: a canvas menu on a screen point, a framework-drawn one on a fraction of the safe area, or of the
    /// playable area with <paramref name="useAspectRatio"/>.
    /// </summary>
    public void SetCentre(Vector2 position, bool useAspectRatio = false)
    {
        bool isLetterboxed =
            useAspectRatio && KickStarter.settingsManager.AspectRatioEnforcement != AspectRatioEnforcement.NoneEnforced;
        if (IsFerrowUI())
            _link.Placement.MoveTo(position + positionOffset, isLetterboxed);
        else
            _layout.SetCentre(position + positionOffset, isLetterboxed);
    }

    /// <summary>Centres a menu whose canvas stands in the world.</summary>
    public void SetCentre3D(Vector3 position)
    {
        if (!IsFerrowUI())
            SetCentre(position.AsVector2());
        else if (IsWorldSpace() && rectTransform is { } boundary)
            boundary.Position = position + new Vector3(positionOffset, 0);
    }

    public bool IsWorldSpace() => runtimeCanvas?.Mode == CanvasMode.World;

    public void Centre() => SetCentre(new Vector2(0.5f));

    public void Align(TextAlign anchor) => _layout.Align(anchor);

    /// <summary>Drags the menu, but not out of the limits.</summary>
    public void SetDragOffset(Vector2 position, Rect limits) => _layout.SetDragOffset(position, limits);

    public bool IsPointInside(Vector2 point)
    {
        if (IsTemplate)
            return false;
        return IsFerrowUI() ? _link.Contains(rectTransform, point) : GetRect().Moved(dragOffset).Contains(point);
    }

    public bool IsPointerOverSlot(MenuElement element, int slot, Vector2 point)
    {
        if (IsTemplate)
            return false;
        return IsFerrowUI() ? _link.Contains(element.GetRectTransform(slot), point) : GetSlotRect(element, slot).Contains(point);
    }

    public Vector2 GetSlotCentre(MenuElement element, int slot)
    {
        if (!IsFerrowUI())
            return GetSlotRect(element, slot).Centre;
        return element.GetRectTransform(slot) is { } widget ? MenuSpace.ScreenToGui(widget.ScreenPoint) : Vector2.Zero;
    }

    /// <summary>The scale at which the elements are drawn.</summary>
    public float GetZoom() => zoomElements ? _fader.ZoomAmount : 1;

    /// <summary>Opens the GUI group that the elements are drawn into, and draws the background.</summary>
    public void StartDisplay()
    {
        Rect rect = GetRect();
        Vector2 size = rect.Size * _fader.ZoomAmount;
        Gui.BeginGroup(Rect.At(rect.Corner + dragOffset + _fader.PanOffset, size));
        if (backgroundTexture.Alive())
            Gui.Draw(backgroundTexture, Rect.At(Vector2.Zero, size));
    }

    public void EndDisplay() => Gui.EndGroup();

    /// <summary>Makes sure that a framework-drawn menu has a visible slot selected.</summary>
    public void AutoSelect() => SlotNavigation.AutoSelect(this);

    /// <summary>Moves a framework-drawn menu's selection; y points up. False when the input names no direction.</summary>
    public bool GetNextSlot(Vector2 inputDirection, bool scrollingLocked) =>
        SlotNavigation.Move(this, inputDirection, scrollingLocked);

    /// <summary>The widget that should get the selection when the menu opens.</summary>
    public GameObject? GetObjectToSelect()
    {
        if (autoSelectFirstVisibleElement)
            return GetFirstVisibleWidget();
        if (firstSelectedElement.Length == 0)
            return null;
        if (GetElementWithName(firstSelectedElement) is { IsVisible: true } named)
            return named.GetObjectToSelect();
        TLWDebug.LogWarning($"Could not find element {firstSelectedElement} in Menu {title}");
        return null;
    }

    internal GameObject? GetFirstVisibleWidget() =>
        elements
            .Where(static element => element.IsVisible)
            .Select(static element => element.GetObjectToSelect())
            .FirstOrDefault(static widget => widget is not null);

    public void Select(string elementName, int slot = 0)
    {
        if (GetElementWithName(elementName) is { } element)
            Select(element, slot);
        else
            TLWDebug.LogWarning($"Cannot find element '{elementName}' inside Menu '{title}'");
    }

    public void Select(MenuElement element, int slot = 0)
    {
        if (!element.IsVisible)
        {
            TLWDebug.LogWarning($"Cannot select element '{element.title}' inside Menu '{title}' because it is not visible!");
            return;
        }
        selected_element = element;
        selected_slot = slot;
        if (IsFerrowUI() && isEnabled && (!isLocked || IsFadingOut()) && element.GetObjectToSelect(slot) is { } widget)
            KickStarter.playerMenus.SelectUIElement(widget);
    }

    public bool IsElementSelectedByEventSystem(int elementIndex, int slot) =>
        elements[elementIndex].IsSelectedByEventSystem(slot);

    public bool IsElementSelectableInteractable(int elementIndex, int slot) =>
        elements[elementIndex].IsSelectableInteractable(slot);

    private Rect GetSlotRect(MenuElement element, int slot) =>
        GetRectAbsolute(element.GetSlotRectRelative(slot).Moved(element.dragOffset));
}
