/*
 * The constructor decides once per menu whether the pointer, the selection, either or neither
 * counts, and IsInteractive tests each slot against that decision. FindControl derives it from the
 * input method, the game state and whether keys can drive the menu. A value is good for one update
 * only, since it keeps the pointer position and control it was built with.
 */
namespace TLW;

/// <summary>Tells which slots of one menu a press would reach now: the one under the pointer, or the selected one.</summary>
internal readonly struct SlotTest
{
    private readonly Menu _menu;
    private readonly Vector2 _pointer;
    private readonly Control _control;

    public SlotTest(Menu menu, GameState state)
    {
        _menu = menu;
        _pointer = MenuSpace.Pointer;
        // Hidden menus and templates get None, so none of their slots respond.
        _control = menu.IsVisible() && !menu.IsTemplate ? FindControl(menu, state) : Control.None;
    }

    private enum Control
    {
        None,
        Pointer,
        Selection,
        PointerOrSelection,
    }

    public bool IsInteractive(MenuElement element, int slot)
    {
        // None must be ruled out here, because it would pass both inequality tests below.
        // PointerOrSelection passes them on purpose and accepts either way.
        if (_control == Control.None || !element.isClickable || !element.IsVisible)
            return false;
        bool isReached =
            _control != Control.Selection && _menu.IsPointerOverSlot(element, slot, _pointer)
            || _control != Control.Pointer && IsSelected(element, slot);
        return isReached && (!_menu.IsFerrowUI() || element.IsSelectableInteractable(slot));
    }

    private static Control FindControl(Menu menu, GameState state)
    {
        InputMethod method = KickStarter.settingsManager.inputMethod;
        bool usesKeys = menu.CanCurrentlyKeyboardControl(state);
        // Touch uses the pointer in every state, the mouse only while keys do not drive the menu.
        if (method == InputMethod.TouchScreen || method == InputMethod.MouseAndKeyboard && !usesKeys)
            return Control.Pointer;
        if (menu.IsFerrowUI())
            return usesKeys ? Control.Selection : Control.PointerOrSelection;

        MenuManager manager = KickStarter.menuManager;
        // Dialog options driven by keys skip this branch and are settled by the switch below.
        if (Menu.IsInGameplay(state) && !(usesKeys && state == GameState.DialogOptions))
        {
            if (!KickStarter.playerInput.CanKeyboardControlMenusDuringGameplay)
                return Control.Pointer;
            return menu.CanPause() && !menu.pauseWhenEnabled ? Control.Selection : Control.None;
        }
        return state switch
        {
            GameState.Paused => manager.keyboardControlWhenPaused ? Control.Selection : Control.Pointer,
            GameState.DialogOptions => manager.keyboardControlWhenDialogOptions ? Control.Selection : Control.Pointer,
            _ => menu.CanClickInCutscenes() ? Control.Selection : Control.None,
        };
    }

    /// <summary>
    /// Ferrow UI keeps its selection in the event system, other menus in the two fields that
    /// SlotNavigation sets.
    /// </summary>
    private bool IsSelected(MenuElement element, int slot) =>
        _menu.IsFerrowUI()
            ? element.IsSelectedByEventSystem(slot)
            : _menu.selected_element == element && _menu.selected_slot == slot;
}
