/*
 * Connects the game's own behaviour to engine and story events, and holds the state of queued
 * playthroughs. OnWake installs the service and the story handlers; OnReady adds the device logic,
 * the hint clean-up and the inputs. A start event or the menu command sets a flag, and the next
 * conversation runs the playthrough. The matching end event requests its cancellation, and
 * completion clears the flag, the request and the remembered event. The static members let
 * commands ask about Grumm and enter box mode.
 */
using Corvel;

namespace Veskar;

/// <summary>
/// The game layer's persistent component. It installs the <see cref="CustomGameRuntimeService"/> and hooks the game into the
/// story layer: Grumm's footsteps, automated playthroughs, the feedback form and the game's own inputs.
/// </summary>
public sealed class CustomGameLogic : Component
{
    public const string GetGrummClothingMethodName = "getGrummClothing";

    private const string GrummName = "Grumm";
    private const string BoxModeStitch = "_customBoxMode";

    public LogConsole? debugLogManager;

    /// <summary>The template of the hint character.</summary>
    public GameObject? mirenPrefab;
    public FeedbackForm? feedbackForm;
    public UiButton? knownIssuesButton;
    public TextAsset? BackersList;
    public TextAsset? Credits;

    private readonly ComDeviceCustomLogic _comDeviceLogic = new();
    private bool _shouldStartPlaythroughOnNextConversation;

    /// <summary>The start event of the playthrough that was queued last.</summary>
    private AutomationEvent? _latestAutomationEvent;

    /// <summary>
    /// Works only once OnWake has registered the persistent object, and searches anew at each use.
    /// </summary>
    public static CustomGameLogic Instance => Find.Component<CustomGameLogic>(SettingsResolver.CustomPersistentGameObject);

    private static bool AcceptsGameplayInput =>
        !RuntimeMenu.IsPaused && KickStarter.stateHandler.IsInGameplay() && !SettingsResolver.IsInTitleScreenScene;

    /// <summary>
    /// False for null and for a character that is not a Player, so callers need no check of their
    /// own.
    /// </summary>
    public static bool IsGrumm(Char? character) => character is Player { Name: GrummName };

    /// <summary>
    /// The story is asked at each call and nothing is cached; an answer that matches no
    /// GrummClothing name throws.
    /// </summary>
    public static GrummClothing GetGrummClothing()
    {
        string? answer = RuntimeInk.InvokeFunction(GetGrummClothingMethodName)?.ToString();
        return EnumUtils.ParseName<GrummClothing>(answer)
            ?? throw new InkException(
                $"Invalid response (\"{answer}\") returned from custom Ink method \"{GetGrummClothingMethodName}\""
            );
    }

    public static void EnterBoxMode()
    {
        // The key and the automation command both arrive here, so this one check covers them. When
        // it fails, the request is dropped silently, not kept for later.
        if (AcceptsGameplayInput)
            RuntimeInk.RunStitch(BoxModeStitch);
    }

    public override void OnWake()
    {
        SettingsResolver.CustomGameRuntimeService = new CustomGameRuntimeService();
        SettingsResolver.CustomPersistentGameObject = GameObject;
        SettingsResolver.EnsureCustomInkFunctionsRegistered();

        RuntimeSceneLogic.OnFootstepMaterial += OnFootstepMaterial;
        RuntimeMenu.MainMenuCommand += OnMainMenuCommand;
        // The handlers are not removed again, so a second component of this type would make each
        // of them react twice.
        EventManager.OnStartConversation += _ => StartQueuedPlaythrough();
        ActionCustomRunInk.StitchFinished += _ => OnStitchFinished();
        StateCommand.StateChanged += OnStateChanged;
        RunAutomationCommand.AutomationCompleted += OnAutomationCompleted;
        AutomationEventCommand.OnEvent += OnAutomationEvent;

        if (SettingsResolver.Settings.IsPreRelease)
            knownIssuesButton?.Clicked += () => App.OpenLink(SettingsResolver.Settings.FeedbackUrl);
        else
            knownIssuesButton?.GameObject.IsActive = false;
    }

    public override void OnReady()
    {
        _comDeviceLogic.Start();
        EventManager.OnBeforeLoading += HintCommand.OnBeforeLoading;
        OnPerformed(KnownInput.ToggleConsole, ToggleConsole);
        OnPerformed(KnownInput.ToggleStats, ToggleStats);
        OnPerformed(KnownInput.SwitchToPlayer1, () => HandleSwitchPlayerInput(1));
        OnPerformed(KnownInput.SwitchToPlayer2, () => HandleSwitchPlayerInput(2));
        OnPerformed(KnownInput.SwitchToPlayer3, () => HandleSwitchPlayerInput(3));
        OnPerformed(KnownInput.HackMode, HandleBoxModeInput);
    }

    /// <summary>
    /// Without a reader or a matching action nothing is bound and no error is raised.
    /// </summary>
    private static void OnPerformed(KnownInput input, System.Action reaction) =>
        ControlsReader.Instance?.GetInputAction(input)?.Performed += _ => reaction();

    private static string OnFootstepMaterial(string material, Char? character)
    {
        // The story is asked only when the walker is Grumm. In the apron he turns "Wood" into
        // "Barefoot" but leaves "Grass" as it is; as hipster he changes neither.
        bool isBarefoot = IsGrumm(character) && GetGrummClothing() != GrummClothing.hipster;
        return isBarefoot && material != "Grass" ? "Barefoot" : material;
    }

    private static void HandleSwitchPlayerInput(int playerId)
    {
        if (AcceptsGameplayInput && !RuntimeGameState.IsAutomated)
            RuntimeMenu.SwitchToPlayerByInputId(playerId);
    }

    private static void HandleBoxModeInput()
    {
        // The automation check stands here and not in EnterBoxMode, because AutomateBoxModeCommand
        // has to get through during a playthrough.
        if (!RuntimeGameState.IsAutomated)
            EnterBoxMode();
    }

    private static void ToggleStats()
    {
        if (!RuntimeMenu.IsPaused)
            Corvel.Log.Message("Stats not currently active as they conflict with Input System");
    }

    private void ToggleConsole()
    {
        // During text input the key belongs to the text field, so it must not open or close the
        // console.
        if (RuntimeGameState.IsInTextInputMode || debugLogManager is not { IsActiveAndEnabled: true } console)
            return;
        if (console.IsWindowVisible)
            console.HideWindow();
        else
            console.ShowWindow();
    }

    private void OnStateChanged(string state, bool isActive)
    {
        if (App.IsPlaying && state == nameof(KnownGameState.ShowFeedbackForm))
            feedbackForm?.Show();
    }

    private void OnMainMenuCommand(string command)
    {
        if (command == nameof(KnownInput.Playthrough))
            _shouldStartPlaythroughOnNextConversation = true;
    }

    /// <summary>A game may open without choices. Its viewer, who cannot play, would then wait for ever.</summary>
    private void OnStitchFinished()
    {
        // With an event remembered, the playthrough was queued by the story and waits for its
        // conversation instead.
        bool isOpening = RuntimeGameState.IsWatched && _latestAutomationEvent is null;
        if (isOpening && !SettingsResolver.IsInTitleScreenScene)
            StartQueuedPlaythrough();
    }

    private void StartQueuedPlaythrough()
    {
        if (!_shouldStartPlaythroughOnNextConversation)
            return;
        // Cleared before the run, so that a conversation begun by the playthrough does not start
        // it a second time.
        _shouldStartPlaythroughOnNextConversation = false;
        RunAutomationCommand.Run(LibraryConstants.Ink_PlaythroughStitchName);
    }

    private void OnAutomationCompleted()
    {
        _shouldStartPlaythroughOnNextConversation = false;
        // StopPlaythrough sets this request; left standing, it would still be set when the next
        // playthrough begins.
        RuntimeGameState.CancelAutomation = false;
        _latestAutomationEvent = null;
    }

    private void OnAutomationEvent(string name)
    {
        AutomationEvent automationEvent = EnumUtils.ParseName<AutomationEvent>(name)
            ?? throw new InvalidOperationException($"Unrecognized automation event: \"{name}\"");
        if (automationEvent is AutomationEvent.EndOfAct1_Start or AutomationEvent.EndOfAct2_Start)
            QueuePlaythrough(automationEvent);
        else
            StopPlaythrough(automationEvent, startEvent: automationEvent - 1);
    }

    private void QueuePlaythrough(AutomationEvent automationEvent)
    {
        // A running playthrough keeps its remembered start event, so that its own end event still
        // matches.
        if (RuntimeGameState.IsRunningAutomation)
            return;
        Corvel.Log.Message($"Queueing automation event: \"{automationEvent}\"");
        RunAutomationCommand.SetAutomationMode(true);
        _shouldStartPlaythroughOnNextConversation = true;
        _latestAutomationEvent = automationEvent;
    }

    private void StopPlaythrough(AutomationEvent automationEvent, AutomationEvent startEvent)
    {
        // An end event counts only for the start event that queued the run. A playthrough begun
        // from the menu with no event remembered therefore carries on past the end of an act.
        if (!RuntimeGameState.IsRunningAutomation || _latestAutomationEvent != startEvent)
            return;
        Corvel.Log.Message($"Stopping automation event: \"{automationEvent}\"");
        RuntimeGameState.CancelAutomation = true;
    }
}

/// <summary>The answers of the story function "getGrummClothing", in its spelling.</summary>
public enum GrummClothing
{
    nude,
    apron,
    hipster,
}

/// <summary>The story's signals to start and stop a playthrough. Each end event directly follows its start event.</summary>
public enum AutomationEvent
{
    /// <summary>
    /// A new start event must also be added to the test in OnAutomationEvent, which treats the
    /// values not listed there as end events.
    /// </summary>
    EndOfAct1_Start,
    EndOfAct1_End,
    EndOfAct2_Start,
    EndOfAct2_End,
}
