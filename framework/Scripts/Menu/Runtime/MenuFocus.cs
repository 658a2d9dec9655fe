using System.Collections;

namespace TLW;

/// <summary>The event system of the canvas menus, and the keyboard or controller selection in it.</summary>
internal sealed class MenuFocus
{
    private EventSystem? _knownEventSystem;
    private Routine? _pendingSelection;

    public static bool IsSelectionInside(Menu menu) =>
        menu.runtimeCanvas is { } canvas
        && EventSystem.Current?.Selected is { } selected
        && selected.Transform.IsUnder(canvas.Transform);

    public static GameObject? FindObjectToSelect(Menu[] menus, Menu? menuToIgnore, bool ignoreIfAlreadySelectingMenu)
    {
        if (EventSystem.Current is null || KickStarter.Optional.playerInput is null)
            return null;

        foreach (Menu menu in Enumerable.Reverse(menus))
        {
            if (menu == menuToIgnore || !TakesSelection(menu))
                continue;
            if (menu.GetObjectToSelect() is { } widget)
                return ignoreIfAlreadySelectingMenu && IsSelectionInside(menu) ? null : widget;
        }
        return null;
    }

    public void CreateEventSystem(Menu[] menus)
    {
        if (EventSystem.Current is { } existing)
        {
            if (_knownEventSystem.Alive())
                return;
            _knownEventSystem = existing;
            TLWDebug.LogWarning(
                "A local EventSystem object was found in the scene. It overrides the one created by the framework and may cause problems. A custom EventSystem template can be assigned in the Menu Manager.",
                existing
            );
        }
        else if (KickStarter.menuManager.eventSystem is { } template)
        {
            _knownEventSystem = template.Copy().Get<EventSystem>(Scope.Children);
        }
        else if (Array.Exists(menus, static menu => menu.IsFerrowUI()))
        {
            GameObject holder = new(nameof(EventSystem));
            _knownEventSystem = holder.Add<EventSystem>();
            holder.Add<OptionalMouseInputModule>();
        }
    }

    public void Select(GameObject? widget, Component runner)
    {
        _pendingSelection?.Stop();
        _pendingSelection = runner.StartRoutine(SelectNextFrame(widget));
    }

    /// <summary>
    /// For a menu whose selected widget has been hidden: without a selection a controller can go nowhere. It stays in that menu as
    /// long as there is anything to select.
    /// </summary>
    public void ReplaceLostSelection(Menu menu, PlayerMenus playerMenus)
    {
        // A listener may already have chosen a widget, which gets the selection a frame later.
        if (EventSystem.Current?.Selected is not null || _pendingSelection is { IsDone: false })
            return;
        if (TakesSelection(menu) && menu.GetFirstVisibleWidget() is { } widget)
            Select(widget, playerMenus);
        else
            playerMenus.FindFirstSelectedElement();
    }

    private static bool TakesSelection(Menu menu) =>
        menu.IsEnabled() && menu.IsClickable() && menu.CanCurrentlyKeyboardControl(KickStarter.stateHandler.gameState);

    private static IEnumerator SelectNextFrame(GameObject? widget)
    {
        EventSystem.Current?.Selected = null;
        yield return null;
        if (widget.Alive() && widget.IsActiveInScene)
            EventSystem.Current?.Selected = widget;
    }
}
