/*
 * Moves an interface image with the pointer and keeps its picture, item count and animator up to
 * date. The picture arrives by event: OnEnable subscribes, and OnSetHardwareCursor swaps the
 * texture or hides the image when it is null. The rest is polled in OnLate, which reads the
 * selected item and the input and passes them to UpdateAnimator and UpdateCount. The fields for
 * image, text, position and animator may be left empty, and the matching step is then skipped.
 */
namespace TLW;

/// <summary>The cursor as an interface object: follows the pointer and shows the image that the player cursor chose.</summary>
public class FerrowUICursor : Component
{
    private const int CanvasOrder = 100;

    public UiImage? rawImageToControl;
    public bool updateImageNativeSize = true;
    public RectTransform? rectTransformToPosition;
    public Animator? animator;
    public string cursorIDIntParameter = "CursorID";
    public string inventoryIDIntParameter = "InventoryID";
    public string cursorVisibleBoolParameter = "CursorIsVisible";
    public string clickTriggerParameter = "Click";
    public UiText? itemCountText;

    /// <summary>
    /// No real count is -1, so the first update writes the text and clears whatever the label held
    /// before.
    /// </summary>
    private int _shownCount = -1;

    public override void OnEnable()
    {
        EventManager.OnSetHardwareCursor += OnSetHardwareCursor;
        EventManager.OnInventoryDeselect += OnInventoryDeselect;
        if (GameObject.Get<Canvas>(Scope.Parents) is { } canvas)
            canvas.Order = CanvasOrder;

        // The cursor always lies under the pointer, where it would take every click from the menus.
        rawImageToControl?.IsTarget = false;
        itemCountText?.IsTarget = false;
    }

    /// <summary>
    /// Must mirror the subscriptions in OnEnable; a handler left behind would keep running for a
    /// disabled cursor, and enabling again would add it twice.
    /// </summary>
    public override void OnDisable()
    {
        EventManager.OnSetHardwareCursor -= OnSetHardwareCursor;
        EventManager.OnInventoryDeselect -= OnInventoryDeselect;
    }

    public override void OnLate()
    {
        if (KickStarter.Optional.playerInput is not { } input)
            return;
        InvInstance? item = InvInstance.OrNull(KickStarter.runtimeInventory.SelectedInstance);
        UpdateAnimator(input, item);
        UpdateCount(item?.GetInventoryDisplayCount() ?? 0);
        rectTransformToPosition?.ScreenPoint = input.mousePosition;
    }

    private void UpdateAnimator(PlayerInput input, InvInstance? item)
    {
        if (!animator.Alive())
            return;
        int elementCursorID = KickStarter.playerMenus.GetElementOverCursorID();
        // A menu element under the pointer that has a cursor ID (0 or more) takes precedence over
        // the selected cursor.
        animator
            .Find(cursorIDIntParameter)
            ?.Int = elementCursorID >= 0 ? elementCursorID : KickStarter.playerCursor.GetSelectedCursorID();
        // -1 tells the animator that no item is selected.
        animator.Find(inventoryIDIntParameter)?.Int = item?.ItemID ?? -1;
        if (input.InputGetMouseButtonDown(0))
            animator.Find(clickTriggerParameter)?.Bool = true;
    }

    private void UpdateCount(int count)
    {
        // Text is written only when the count changes; a count of 0 leaves it blank.
        if (count != _shownCount)
            itemCountText?.Text = count > 0 ? $"{count}" : "";
        _shownCount = count;
    }

    private void OnSetHardwareCursor(Texture? texture, Vector2 clickOffset)
    {
        animator.OrNull()?.Find(cursorVisibleBoolParameter)?.Bool = texture != null;
        if (!rawImageToControl.Alive())
            return;
        rawImageToControl.Texture = texture;
        rawImageToControl.Enabled = texture != null;
        // The size follows each new texture, so frames of different sizes are not stretched.
        // Without updateImageNativeSize the size set in the layout stays.
        if (texture != null && updateImageNativeSize && rawImageToControl.Transform is RectTransform rect)
            rect.Size = new Vector2(texture.Width, texture.Height);
    }

    private void OnInventoryDeselect(InvItem? item)
    {
        CursorManager cursors = KickStarter.cursorManager;
        bool showedItem =
            cursors.inventoryHandling is InventoryHandling.ChangeCursor or InventoryHandling.ChangeCursorAndHotspotLabel;
        // Only for a cursor that is set never to show but did show the item: the item's picture is
        // removed here on deselection.
        if (showedItem && cursors.cursorDisplay == CursorDisplay.Never)
            OnSetHardwareCursor(null, default);
    }
}
