using System.Collections;

namespace TLW;

/// <summary>Opens the menus that list the interactions of a hotspot or item, and decides when they close.</summary>
internal sealed class InteractionMenus(PlayerMenus playerMenus, MenuRegistry menus)
{
    private readonly List<Routine> _swaps = [];
    private long _lastFrame = -1;

    /// <summary>Whether one was on at the start of the frame's update.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Whether the one opened last pauses the game.</summary>
    public bool Pauses { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static Hotspot? ActiveHotspot => KickStarter.playerInteraction.GetActiveHotspot().OrNull();
    private static InvInstance? HoveredItem => InvInstance.OrNull(KickStarter.runtimeInventory.HoverInstance);
    private static InvInstance? SelectedItem => InvInstance.OrNull(KickStarter.runtimeInventory.SelectedInstance);
    private static bool IsOverNothing => ActiveHotspot is null && HoveredItem is null;

    /// <summary>Gives the menu the frame's label while that is about the menu's own target.</summary>
    public static void FollowLabel(Menu menu, HotspotLabelData label)
    {
        bool isAboutHotspot = label.Hotspot.Alive() && label.Hotspot == menu.TargetHotspot;
        if (isAboutHotspot || InvInstance.IsValid(label.InvInstance) && label.InvInstance == menu.TargetInvInstance)
            menu.hotspotLabelData.Copy(label);
    }

    public void Refresh()
    {
        // A touch updates the menus twice in one frame. The tap that closes a menu in the first update must not also walk.
        bool wasOn = IsOn && _lastFrame == Time.Frame;
        _lastFrame = Time.Frame;
        IsOn = wasOn || AreAnyOn();
    }

    public bool AreAnyOn() =>
        Array.Exists(menus.Regular, static menu =>
            menu.appearType == AppearType.OnInteraction && menu.IsEnabled() && !menu.IsFadingOut()
        );

    public void Open(Hotspot? hotspot, InvInstance? item)
    {
        UsePress();
        StopSwaps();
        foreach (Menu menu in menus.Regular)
        {
            if (menu.appearType != AppearType.OnInteraction)
                continue;
            Pauses = menu.pauseWhenEnabled;
            _swaps.Add(playerMenus.StartRoutine(Swap(menu, hotspot.OrNull(), InvInstance.OrNull(item))));
        }
        EventManager.Call_OnEnableInteractionMenus(hotspot, item);
    }

    public void Close()
    {
        StopSwaps();
        foreach (Menu menu in menus.Regular)
        {
            if (menu.appearType == AppearType.OnInteraction)
                menu.TurnOff();
        }
    }

    /// <summary>
    /// Whether choosing from an interaction menu closes it. Ask before the choice runs: it may start a cutscene. A pause that
    /// only these menus cause ends with them, or the player could not walk to the hotspot.
    /// </summary>
    public bool CloseAfterChoice()
    {
        if (!Settings.alwaysCloseInteractionMenus)
            return false;
        return KickStarter.stateHandler.IsInGameplay()
            || KickStarter.stateHandler.IsPaused()
                && !Array.Exists(menus.All, static menu =>
                    menu.appearType != AppearType.OnInteraction && menu.IsEnabled() && menu.IsBlocking()
                );
    }

    public void ApplyRule(Menu menu, MenuPointer pointer)
    {
        if (!menu.IsEnabled())
            return;
        if (HasPlayerLeftVicinity(menu))
        {
            menu.TurnOff();
            return;
        }

        bool isPaused = KickStarter.stateHandler.IsPaused();
        bool wasOpenedInPause = InvInstance.IsValid(menu.TargetInvInstance) && menu.gameStateWhenTurnedOn == GameState.Paused;
        if (!KickStarter.stateHandler.IsInGameplay() && !menu.pauseWhenEnabled && !(isPaused && wasOpenedInPause))
        {
            if (isPaused)
                menu.ForceOff();
            return;
        }

        bool canClickOff = Settings.CanClickOffInteractionMenu();
        if (canClickOff)
            Pauses = menu.pauseWhenEnabled;
        pointer.TestMenu(menu);
        if (MenuPointer.IsInside(menu) || !(canClickOff ? IsClickedOff(menu) : HasPointerLeft(menu)))
            return;
        menu.TurnOff();
        if (canClickOff && !KickStarter.playerInteraction.IsMouseOverHotspot())
            KickStarter.playerInput.SpendPress();
    }

    private static void UsePress()
    {
        PlayerInput input = KickStarter.playerInput;

        // A drag that only passes over a hotspot goes on, and where releasing the button chooses a verb, that is still to come.
        bool goesOn = Settings.ReleaseClickInteractions() || input.GetMouseState(false) == MouseState.HeldDown;
        input.HideMouseClick();
        if (!goesOn)
            input.SpendPress();
    }

    private static bool HasPlayerLeftVicinity(Menu menu) =>
        Settings is { hotspotDetection: HotspotDetection.PlayerVicinity, closeInteractionMenusIfPlayerLeavesVicinity: true }
        && menu.TargetHotspot.Alive()
        && KickStarter.player?.hotspotDetector.OrNull() is { } detector
        && !detector.IsHotspotInTrigger(menu.TargetHotspot);

    private static bool IsClickedOff(Menu menu) =>
        KickStarter.playerInput.GetMouseState() == MouseState.SingleClick
        && !menu.IsPointInside(MenuSpace.Pointer)
        && ShouldCloseInteractionMenu();

    private static bool ShouldCloseInteractionMenu() =>
        Settings.inputMethod != InputMethod.TouchScreen
        || Settings.closeInteractionMenuIfTapHotspot
        || !KickStarter.playerInteraction.IsMouseOverHotspot() && HoveredItem is null;

    /// <summary>Whether a menu that cannot be clicked off should close, given where the pointer is now.</summary>
    private bool HasPointerLeft(Menu menu)
    {
        bool choosesHotspotFirst = Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction;
        bool isCycled = Settings.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot;
        bool isOutside = !menu.ignoreMouseClicks && !KickStarter.playerInput.IsCursorLocked();

        if (
            isOutside
            && IsOverNothing
            && (!choosesHotspotFirst || Settings.cancelInteractions == CancelInteractions.CursorLeavesMenuOrHotspot)
        )
            return true;
        bool closesOnLeavingMenu =
            choosesHotspotFirst
            && Settings.cancelInteractions == CancelInteractions.CursorLeavesMenu
            && Settings.SelectInteractionMethod() == SelectInteractions.ClickingMenu;
        if (isOutside && closesOnLeavingMenu)
            return !menu.IsFadingIn() && playerMenus.repositionMenu != menu;
        if (IsOverNothing && isCycled)
            return true;
        if (isCycled || ActiveHotspot is null || Settings.inputMethod == InputMethod.TouchScreen)
            return false;
        return SelectedItem != HoveredItem;
    }

    /// <summary>Shows the menu for a target. If it is showing another target, it is closed first.</summary>
    private IEnumerator Swap(Menu menu, Hotspot? hotspot, InvInstance? item)
    {
        if (hotspot is null && item is null)
        {
            item = SelectedItem;
            hotspot = item is null ? ActiveHotspot : null;
        }
        if (menu.IsEnabled() && (menu.TargetHotspot != hotspot || menu.TargetInvInstance != item))
        {
            menu.TurnOff();

            // There are no physics steps while the game is paused.
            yield return Time.Scale > 0 ? Wait.Step : null;
        }

        KickStarter.playerInteraction.ResetInteractionIndex();
        if (item is not null)
            menu.MatchInteractions(item, true);
        else if (hotspot.Alive())
            menu.MatchInteractions(hotspot, true);
        menu.SetHotspot(hotspot, item);
        menu.hotspotLabelData.SetData(hotspot, item, "");
        FollowLabel(menu, playerMenus.hotspotLabelData);
        menu.TurnOn();
    }

    private void StopSwaps()
    {
        foreach (Routine swap in _swaps)
            swap.Stop();
        _swaps.Clear();
    }
}
