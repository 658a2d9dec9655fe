/*
 * Decides whether each menu should be on, from the game state, pointer, input and its
 * `AppearType`. `Apply` is the entry point: it first deals with locked menus and hands interaction
 * menus to `InteractionMenus`, then lets `Decide` pick a `Change` and `Perform` carry it out.
 * Conditions are read afresh on each call, so a rule can give the same answer many times in a row.
 * The one thing remembered between calls is which missing buttons have been reported.
 */
namespace TLW;

/// <summary>Turns each menu on or off according to its <see cref="AppearType"/>.</summary>
internal sealed class AppearRules(MenuPointer pointer)
{
    /// <summary>
    /// `Add` is true only for a key not yet in the set, so a missing button is logged once and not
    /// on each call.
    /// </summary>
    private readonly HashSet<string> _reportedKeys = [];

    private static GameState State => KickStarter.stateHandler.gameState;
    private static bool IsPaused => State == GameState.Paused;
    private static bool IsInGameplay => KickStarter.stateHandler.IsInGameplay();
    private static bool IsBlockedByList => KickStarter.actionListManager.IsGameplayBlocked();

    /// <summary>Whether the pointer over such a menu counts as off the scene. Labels and subtitles let clicks through.</summary>
    public static bool BlocksScene(AppearType appearType) =>
        appearType
            is not (
                AppearType.OnHotspot
                or AppearType.WhenSpeechPlays
                or AppearType.WhileLoading
                or AppearType.WhileInventorySelected
            );

    /// <summary>The line that a subtitle menu is to show.</summary>
    public static Speech? GetSpeech(Menu menu) => menu.isDuplicate ? menu.speech : KickStarter.dialog.GetLatestSpeech(menu);

    /// <summary>
    /// Missing options count as subtitles on, since only an explicit false fails the pattern. The
    /// speech manager's override applies just to lines without audio.
    /// </summary>
    public static bool ShowsSubtitles(Menu menu, Speech speech) =>
        menu.forceSubtitles
        || Options.optionsData is not { showSubtitles: false }
        || KickStarter.speechManager.forceSubtitles && !speech.hasAudio;

    /// <summary>
    /// With `readsKeys` false, an `OnInputKey` menu falls through to `Change.None` and stays as it
    /// is.
    /// </summary>
    public void Apply(Menu menu, bool readsKeys)
    {
        // TurnOff refuses a locked menu, so one that was locked while on would stay on the screen for good.
        if (menu.isLocked && menu.appearType is not (AppearType.Manual or AppearType.OnInputKey))
        {
            // A locked menu that is already fading out is left to finish.
            if (!menu.IsFadingOut() && menu.IsEnabled())
                menu.ForceOff();
            return;
        }

        if (menu.appearType == AppearType.OnInteraction)
        {
            // This only keeps open or closes a menu that is on; `InteractionMenus.Open` turns it
            // on. It also does its own pointer test, hence the return.
            KickStarter.playerMenus.InteractionMenus.ApplyRule(menu, pointer);
            return;
        }
        // The change comes before the pointer test, so a menu turned on now is tested in the same
        // call and one that starts to fade out is not.
        Perform(menu, Decide(menu, readsKeys));
        if (!menu.IsOff() && !menu.IsFadingOut() && BlocksScene(menu.appearType))
            pointer.TestMenu(menu);
    }

    private static void Perform(Menu menu, Change change)
    {
        // `Decide` repeats On for as long as its condition holds, so a menu that is already on is
        // skipped. One that is fading out is let through, to bring it back.
        if (change == Change.On && (!menu.IsEnabled() || menu.IsFadingOut()))
            menu.TurnOn();
        else if (change == Change.Off)
            menu.TurnOff();
        else if (change == Change.ForceOff)
            menu.ForceOff();
    }

    private static Change OnIf(bool isWanted) => isWanted ? Change.On : Change.Off;

    /// <summary>
    /// Unlike `OnIf`, this never turns a menu on: when the condition is false the menu keeps its
    /// present state.
    /// </summary>
    private static Change OffIf(bool isUnwanted) => isUnwanted ? Change.Off : Change.None;

    private static Change OffInstantlyIfPaused() => IsPaused ? Change.ForceOff : Change.Off;

    /// <summary>
    /// Guarded arms must stay above the plain arm of the same type. For example, a `DuringGameplay`
    /// menu that is on when a cutscene starts goes off if an action list blocks gameplay or
    /// cutscene mode is enforced; otherwise it gets None and stays.
    /// </summary>
    private Change Decide(Menu menu, bool readsKeys) =>
        menu.appearType switch
        {
            AppearType.MouseOver => MouseOver(menu),
            AppearType.DuringConversation when State == GameState.DialogOptions && KickStarter.playerInput.IsInConversation() =>
                Change.On,
            AppearType.DuringConversation => OffInstantlyIfPaused(),
            AppearType.OnInputKey when readsKeys => OnInputKey(menu),
            AppearType.OnHotspot => OnHotspot(menu),
            AppearType.WhenSpeechPlays when IsPaused => OffIf(!menu.showWhenPaused),
            AppearType.WhenSpeechPlays => OnIf(
                GetSpeech(menu) is { } speech && speech.MenuCanShow(menu) && ShowsSubtitles(menu, speech)
            ),
            AppearType.DuringGameplay when IsInGameplay => Change.On,
            AppearType.DuringGameplay => OffIf(
                State != GameState.Cutscene || menu.IsOn() && (IsBlockedByList || KickStarter.stateHandler.EnforceCutsceneMode)
            ),
            AppearType.OnContainer => OnIf(
                KickStarter.playerInput.activeContainer.Alive() && (IsInGameplay || IsPaused && menu.IsBlocking())
            ),
            AppearType.WhileLoading => OnIf(
                KickStarter.sceneChanger.IsLoading() || KickStarter.settingsManager.IsInLoadingScene()
            ),
            AppearType.DuringCutscene when State == GameState.Cutscene => Change.On,
            AppearType.DuringCutscene => OffIf(IsPaused || menu.IsOn() && !IsBlockedByList),
            AppearType.WhileInventorySelected => OnIf(InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance)),
            AppearType.ExceptWhenPaused => OnIf(!IsPaused),
            AppearType.DuringGameplayAndConversations when State is GameState.Normal or GameState.DialogOptions => Change.On,
            AppearType.DuringGameplayAndConversations => OffIf(IsPaused || menu.IsOn() && IsBlockedByList),
            AppearType.OnViewDocument => OnIf(
                KickStarter.runtimeDocuments.ActiveDocument is not null && (!IsPaused || menu.IsBlocking())
            ),
            _ => Change.None,
        };

    private static Change MouseOver(Menu menu)
    {
        PlayerInput input = KickStarter.playerInput;
        // A menu that pauses the game must be allowed in that pause, or its own effect would close
        // it.
        bool isAllowed = IsInGameplay || menu.pauseWhenEnabled && IsPaused;
        if (
            isAllowed
            && !input.IsCursorLocked()
            && input.GetDragState() != DragState.Moveable
            && menu.IsPointInside(MenuSpace.Pointer)
        )
            return Change.On;
        return menu.pauseWhenEnabled ? Change.Off : OffInstantlyIfPaused();
    }

    private Change OnInputKey(Menu menu)
    {
        PlayerInput input = KickStarter.playerInput;
        if (menu.toggleKey.Length == 0)
            return Change.None;
        if (!input.InputGetButtonDown(menu.toggleKey))
        {
            if (
                input.IsButtonMissing(menu.toggleKey)
                && KickStarter.settingsManager.inputMethod != InputMethod.TouchScreen
                && _reportedKeys.Add(menu.toggleKey)
            )
                TLWDebug.LogWarning($"No '{menu.toggleKey}' button exists - please define one in the Input Manager.");
            return Change.None;
        }
        // An enabled menu is turned off even in a pause; a disabled one is turned on directly only
        // outside a pause.
        if (menu.IsEnabled() || !IsPaused)
            return OnIf(!menu.IsEnabled());
        // The crossfade handles turning the menu on, so None keeps `Perform` out of it.
        KickStarter.playerMenus.CrossFade(menu);
        return Change.None;
    }

    private static Change OnHotspot(Menu menu)
    {
        HotspotLabelData label = KickStarter.playerMenus.hotspotLabelData;
        bool showsIcons =
            KickStarter.settingsManager.interactionMethod == TLW_InteractionMethod.ContextSensitive
            && !InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);
        // Icons are set before the menu is turned on, so it opens with the right ones.
        if (showsIcons && label.Hotspot.Alive())
            ShowContextIcons(menu, label.Hotspot);
        return OnIf(label.HasLabel && State != GameState.Cutscene);
    }

    /// <summary>Leaves only the icons of the hotspot's use and look interactions visible.</summary>
    private static void ShowContextIcons(Menu menu, Hotspot hotspot)
    {
        int before = HashVisibility(menu);
        Button? useButton = hotspot.GetFirstUseButton();
        // Null differs from any icon ID, so without a look interaction no icon is spared on its
        // account.
        int? lookID = hotspot.HasContextLook() ? KickStarter.cursorManager.lookCursor_ID : null;
        // With use icon 2 and no look interaction, icons 0 and 1 are hidden and 2 is left
        // untouched.
        foreach (MenuElement element in menu.elements)
        {
            // Hiding the wanted icons, too, would raise their events in every frame.
            if (element is MenuInteraction icon && icon.iconID != useButton?.iconID && icon.iconID != lookID)
                icon.IsVisible = false;
        }
        if (useButton is not null)
            menu.MatchUseInteraction(useButton);
        if (lookID is not null)
            menu.MatchLookInteraction();
        // The layout is recalculated only if some element's visibility ended up different, not on
        // each call.
        if (HashVisibility(menu) != before)
            menu.Recalculate();
    }

    /// <summary>
    /// The result depends on element order and is only good for comparison within one run.
    /// </summary>
    private static int HashVisibility(Menu menu)
    {
        HashCode hash = new();
        foreach (MenuElement element in menu.elements)
            hash.Add(element.IsVisible);
        return hash.ToHashCode();
    }

    private enum Change
    {
        /// <summary>
        /// Leaves the menu as it is, which is not the same as Off.
        /// </summary>
        None,
        On,
        Off,
        ForceOff,
    }
}

/// <summary>The rule that turns a menu on and off.</summary>
public enum AppearType
{
    /// <summary>
    /// Has no arm in `Decide`, so only other code turns such a menu on or off.
    /// </summary>
    Manual,
    MouseOver,
    DuringConversation,
    OnInputKey,
    OnInteraction,
    OnHotspot,
    WhenSpeechPlays,
    DuringGameplay,
    OnContainer,
    WhileLoading,
    DuringCutscene,
    WhileInventorySelected,
    ExceptWhenPaused,
    DuringGameplayAndConversations,
    /// <summary>
    /// During a pause such a menu stays on only if it is itself a blocking one.
    /// </summary>
    OnViewDocument,
}
