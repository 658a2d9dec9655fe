/*
 * Fits the inventory bar to the item count, the configured scale and the input method. On waking,
 * the first copy stores the panel's colour and, for touch, anchors the bar to the bottom centre,
 * then applies the toggle's current state. Refresh re-applies the scale and matches slots, paging
 * buttons and panel to the player's items; ToggleForTouch moves only the lower anchor.
 */
namespace Corvel;

/// <summary>The inventory bar: shows only the filled slots, and on a touch screen slides out of view on request.</summary>
public sealed class InventoryUILogic : SingletonScreen<InventoryUILogic>
{
    private const float MinTouchMargin = 15;
    private const float MaxTouchMargin = 25;
    private const float HiddenAnchorY = -2;

    public RectTransform container = null!;
    public UiImage itemsPanelImage = null!;

    private AutoCorrectUIDimensions? _autoCorrect;
    private Color _panelColor;
    private float _orgAnchorMinY;

    protected override void OnBecomeInstance()
    {
        _panelColor = itemsPanelImage.Color;
        _autoCorrect = GameObject.Get<AutoCorrectUIDimensions>();
        SetScale();
        if (ScreenUtils.UsesTouch)
            PlaceForTouch();
    }

    public void ToggleForTouch(bool isShow)
    {
        if (!ScreenUtils.UsesTouch)
            return;
        container.AnchorMin = container.AnchorMin with { Y = isShow ? _orgAnchorMinY : HiddenAnchorY };

        // Otherwise the next correction would move the bar back.
        _autoCorrect?.minAnchorPoint = container.AnchorMin;
    }

    public void Refresh()
    {
        SetScale();
        if (SettingsResolver.IsInTitleScreenScene || KickStarter.player is not { } player)
            return;
        // The dummy player stands for no real character, so slots and buttons keep their last
        // state.
        if (player.ID == SettingsResolver.DummyPlayer.Id)
            return;
        if (
            RuntimeMenu.inventoryPreviousButton.uiButton is not { } previous
            || RuntimeMenu.inventoryNextButton.uiButton is not { } next
        )
            return;

        MenuInventoryBox box = RuntimeMenu.inventoryBox;
        int itemCount = KickStarter.runtimeInventory.GetNumberOfItemsCarried(player.ID);
        for (int i = 0; i < Math.Min(box.maxSlots, box.uiSlots.Length); i++)
            box.uiSlots[i].uiButton?.Transform.Parent?.GameObject.IsActive = i < itemCount;
        // Paging appears only when the items overflow: with maxSlots at 8, 8 items hide both
        // buttons and 9 show them.
        previous.GameObject.IsActive = itemCount > box.maxSlots;
        next.GameObject.IsActive = itemCount > box.maxSlots;
        // Only the alpha drops to 0, so the stored colour can be restored once an item arrives.
        itemsPanelImage.Color = itemCount > 0 ? _panelColor : _panelColor with { A = 0 };
    }

    private void SetScale() => container.SetMenuScale(RuntimeGameState.InputHandlerInfo.Settings.InventoryScale);

    private void PlaceForTouch()
    {
        Vector2 bottomCentre = new(0.5f, 0);
        container.AnchorMin = bottomCentre;
        container.AnchorMax = bottomCentre;
        container.Pivot = bottomCentre;
        // A safe area starting at 0 gives a margin of 15, one at 20 gives 20, and one at 40 gives
        // 25.
        container.Offset = new Vector2(0, Math.Clamp(Screen.SafeArea.Y, MinTouchMargin, MaxTouchMargin));
        _autoCorrect?.maxAnchorPoint = bottomCentre;
        // Must be set before ToggleForTouch, which reads it to place a visible bar.
        _orgAnchorMinY = bottomCentre.Y;
        ToggleForTouch(InventoryToggleUILogic.IsShowing);
    }
}
