/*
 * Lets the navigation axes move the selection in menus that the current game state puts under
 * keyboard or controller control. Control handles one menu: it checks that the menu accepts such
 * input, gives it a selection, then asks it for the next slot in the pushed direction. A lock,
 * shared by the menus passed to the same instance, holds further steps back until the axes return
 * below the threshold.
 */
namespace TLW;

/// <summary>Moves the selection of framework-drawn menus with the navigation axes, one slot for each push.</summary>
internal sealed class MenuNavigationInput(PlayerInput input)
{
    private bool _scrollingLocked;

    /// <summary>Whether the keyboard or a controller works the menus in the current game state, so that the pointer does not.</summary>
    public static bool ReplacesPointer
    {
        get
        {
            // Through Optional, so the answer is false while the player input or the state handler
            // does not exist.
            if (KickStarter.Optional.playerInput is not { } playerInput || KickStarter.Optional.stateHandler is not { } handler)
                return false;
            if (KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen)
                return false;

            GameState state = handler.gameState;
            // Each state has its own setting; && binds tighter than ||, so a setting counts only
            // together with its state.
            return state == GameState.Paused && KickStarter.menuManager.keyboardControlWhenPaused
                || state == GameState.DialogOptions && KickStarter.menuManager.keyboardControlWhenDialogOptions
                || state == GameState.Cutscene && KickStarter.menuManager.keyboardControlWhenCutscene
                || handler.IsInGameplay() && playerInput.CanKeyboardControlMenusDuringGameplay;
        }
    }

    public static void DeselectControlledMenu()
    {
        // Stops at the first controlled menu that reports a deselection; the later ones are left
        // alone.
        foreach (Menu menu in PlayerMenus.GetMenus(true))
        {
            if (
                menu.CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState)
                && KickStarter.playerMenus.DeselectEventSystemMenu(menu)
            )
                return;
        }
    }

    public void Control(Menu menu)
    {
        GameState state = KickStarter.stateHandler.gameState;
        if (
            KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen
            || !menu.IsOn()
            || !menu.CanCurrentlyKeyboardControl(state)
        )
            return;
        // Comes before the navigation checks, so a menu gets its selection even when the axes may
        // not move it.
        menu.AutoSelect();
        if (KickStarter.playerMenus.IsCyclingInteractionMenu() || !CanNavigate(menu, state))
            return;

        MenuManager manager = KickStarter.menuManager;
        Vector2 direction = new(
            input.InputGetAxisRaw(manager.horizontalInputAxis),
            input.InputGetAxisRaw(manager.verticalInputAxis)
        );
        // The lock goes into the call, since the menu decides whether a direction leads to a slot.
        if (menu.GetNextSlot(direction, _scrollingLocked))
        {
            // Only the step that begins a push is remembered, not later ones made while the lock
            // is on.
            if (!_scrollingLocked)
                input.RememberMenuNavigation();
            // Released only when both axes are below the threshold: at 0.2, a stick easing from
            // 0.9 to 0.3 stays locked, and 0.1 frees it.
            _scrollingLocked = true;
        }
        else if (Math.Max(Math.Abs(direction.X), Math.Abs(direction.Y)) < input.directMenuThreshold)
            _scrollingLocked = false;
    }

    private bool CanNavigate(Menu menu, GameState state) =>
        state switch
        {
            GameState.Normal => input.CanKeyboardControlMenusDuringGameplay,
            GameState.Cutscene => menu.CanClickInCutscenes(),
            _ => true,
        };
}
