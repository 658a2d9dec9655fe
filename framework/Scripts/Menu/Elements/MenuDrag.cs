/*
 * Lets the player drag a whole menu, or one named element in it, by a handle. A single click makes
 * ProcessClick record the target and its starting offset and register this element with the player
 * input as the active drag. DoDrag then places the target from that start within the limits, and
 * CheckStop tells when the pointer has left the handle.
 */
namespace TLW;

/// <summary>A handle in a framework-drawn menu that drags the menu, or one of its elements, within a rectangle.</summary>
public class MenuDrag : MenuTextElement
{
    public string label = "Button";

    /// <summary>The limits, in percent of the playable area, or in pixels for <see cref="TLW_SizeType.AbsolutePixels"/>.</summary>
    public Rect dragRect;
    public DragElementType dragType;
    public string elementName = "";

    /// <summary>
    /// The target's offset when the drag began. DoDrag adds the whole drag vector to it, so
    /// movement does not build up from call to call.
    /// </summary>
    private Vector2 _dragStartPosition;
    private Menu? _menuToDrag;
    private MenuElement? _elementToDrag;
    private string _fullText = "";

    public MenuDrag() => isClickable = true;

    public override void PreDisplay(int slot, int languageNumber, bool isActive) => _fullText = TranslateLabel(languageNumber);

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _fullText, style, zoom);
    }

    public override string GetLabel(int slot, int languageNumber) => TranslateLabel(languageNumber);

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (mouseState != MouseState.SingleClick)
            return false;
        // The target and start are recorded before the drag is registered, so DoDrag does not work
        // with those of an earlier drag.
        StartDrag(menu);
        KickStarter.playerInput.SetActiveDragElement(this);
        return base.ProcessClick(menu, slot, mouseState);
    }

    /// <summary>Moves the target by the whole drag so far, in GUI pixels. False when there is nothing to move.</summary>
    public bool DoDrag(Vector2 dragVector)
    {
        Rect limits = GetDragRectRelative();
        if (dragType == DragElementType.SingleElement)
        {
            _elementToDrag?.SetDragOffset(_dragStartPosition + dragVector, limits);
            return _elementToDrag != null;
        }

        // A menu that is disabled or fading is not moved, and the caller gets false.
        if (_menuToDrag is not { isEnabled: true, isFading: false })
            return false;
        // Percent limits are measured from the playable area's corner, so that corner is added for
        // a menu. Pixel limits are used as they stand, and an element's limits are not moved.
        if (sizeType != TLW_SizeType.AbsolutePixels)
            limits = limits.Moved(MenuSpace.PlayableArea.Corner);
        _menuToDrag.SetDragOffset(_dragStartPosition + dragVector, limits);
        return true;
    }

    /// <summary>True when the pointer, in GUI pixels, has left the handle, which ends the drag.</summary>
    public bool CheckStop(Vector2 mousePosition) => _menuToDrag?.IsPointerOverSlot(this, 0, mousePosition) != true;

    public Rect GetDragRectRelative() =>
        sizeType == TLW_SizeType.AbsolutePixels
            ? dragRect
            : Rect.At(MenuSpace.PercentToPixels(dragRect.Corner), MenuSpace.PercentToPixels(dragRect.Size));

    protected override string GetLabelToTranslate() => label;

    protected override void AutoSize() => AutoSizeToLabel(TranslateLabel(Options.GetLanguage()));

    private void StartDrag(Menu menu)
    {
        _menuToDrag = menu;
        _elementToDrag = dragType == DragElementType.SingleElement && elementName.Length > 0 ? FindDraggableElement(menu) : null;
        // If no element was accepted, the menu's offset is stored instead, but in SingleElement
        // mode DoDrag still moves nothing and returns false.
        _dragStartPosition = _elementToDrag?.GetDragStart() ?? menu.dragOffset;
    }

    private MenuElement? FindDraggableElement(Menu menu)
    {
        MenuElement? element = menu.GetElementWithName(elementName);
        // The arms are tried in order, so a missing element is reported first. An aligned element,
        // or one in an automatically sized menu, is refused too; the last arm accepts the rest.
        string? refusal = element switch
        {
            null => $"it cannot be found on {menu.title}",
            { positionType: TLW_PositionType2.Aligned } => "its Position is set to Aligned",
            _ when menu.sizeType == TLW_SizeType.Automatic => "its parent Menu's Size is set to Automatic",
            _ => null,
        };
        if (refusal == null)
            return element;
        TLWDebug.LogWarning($"Cannot drag {elementName} as {refusal}");
        return null;
    }
}

public enum DragElementType
{
    EntireMenu,
    SingleElement,
}
