namespace Corvel;

/// <summary>
/// <c>$runAutomation(stitch, [number], async)</c> starts an automated playthrough: a script in the automation story whose commands
/// act as the player would. The static members are the automation's whole life cycle.
/// </summary>
public sealed class RunAutomationCommand : InkCommand
{
    private static DateTime _automationStartTime;

    private string _stitchName = "";

    static RunAutomationCommand() =>
        GameRun.RegisterReset(() =>
        {
            AutomationInitialized = null;
            AutomationStarted = null;
            AutomationCompleted = null;
            AutomationFailed = null;
        });

    /// <summary>Raised after every change of automation mode.</summary>
    public static event System.Action? AutomationInitialized;
    public static event Action<string>? AutomationStarted;
    public static event System.Action? AutomationCompleted;

    /// <summary>Raised for every warning or error in the log. The playthrough goes on.</summary>
    public static event System.Action? AutomationFailed;

    private static GameSettings Settings => SettingsResolver.Settings;

    public static void Run(string stitchName)
    {
        string path = InkUtils.ConstructStitchPath(LibraryConstants.Ink_AutomationKnotName, stitchName);
        if (!Settings.IsAutomationEnabled)
            Log.Error("Automation not enabled");
        if (RuntimeGameState.IsRunningAutomation)
        {
            Log.Error($"An automation stitch is already running, cannot also run stitch \"{path}\"");
            return;
        }
        if (Settings.IsDevMode)
            Log.Message($"Running automation \"{stitchName}\" during dev mode");

        _automationStartTime = DateTime.Now;
        RuntimeGameState.IsRunningAutomation = true;
        RuntimeGameState.InkQueueAutomation.Enqueue(new InkPath(path, []));
        Log.Message($"Running automation \"{stitchName}\"");
        SetAutomationMode(true);
        AutomationStarted?.Invoke(stitchName);
        ActionListUtils.Run(SettingsResolver.GetActionList(KnownActionList._RunInkStitchAutomation));
    }

    /// <summary>In automation mode the player's input is off, and time and speech run fast.</summary>
    public static void SetAutomationMode(bool isAutomation)
    {
        RuntimeGameState.HasRunFirstChoice = false;
        RuntimeGameState.IsInAutomationMode = isAutomation;
        SwitchInputSystems();
        TimeCommand.TryUpdateTimeScale(isAutomation ? Settings.AutomationSpeed : 1, isOverride: true);
        ApplySpeechTiming();

        Menu hotspotMenu = MenuUtils.GetMenu(MenuName.Hotspot);
        hotspotMenu.appearType = isAutomation ? AppearType.Manual : AppearType.OnHotspot;
        if (isAutomation)
            hotspotMenu.TurnOff(doFade: false);
        // A viewer's answer or item would leave the script without what its next command needs.
        foreach (Menu menu in new[] { RuntimeMenu.ConversationMenu, RuntimeMenu.InventoryMenu })
        {
            menu.ignoreMouseClicks = isAutomation;
            if (!menu.IsOff())
                menu.UpdateInteractability();
        }
        App.RunsInBackground = isAutomation;
        AutomationInitialized?.Invoke();
    }

    /// <summary>Also called after a restart, with which a playthrough begins and which switches all systems on.</summary>
    internal static void SwitchInputSystems()
    {
        bool isOn = !RuntimeGameState.IsInAutomationMode;
        InteractionUtils.InteractionEnabled = isOn;
        InteractionUtils.CursorEnabled = isOn;
        KickStarter.stateHandler.SetMovementSystem(isOn);
    }

    /// <summary>Gives the framework the settings' rules for speech in the present mode, which a title card replaces by its own.</summary>
    public static void ApplySpeechTiming()
    {
        SpeechSettings speech = Settings.SpeechSettings;
        bool isAutomation = RuntimeGameState.IsInAutomationMode;
        KickStarter.speechManager.minimumDisplayTime = isAutomation
            ? speech.AutomationMinimumDisplayTime
            : speech.MinimumDisplayTime;
        KickStarter.speechManager.screenTimeFactor = isAutomation ? speech.AutomationScreenTimeFactor : speech.ScreenTimeFactor;
        KickStarter.speechManager.allowSpeechSkipping = speech.AllowSkipping;
    }

    /// <summary>Ends a playthrough that the viewer leaves before its script is over.</summary>
    public static void Stop()
    {
        foreach (
            KnownActionList list in new[] { KnownActionList._RunInkStitchAutomation, KnownActionList._RuntimeInkListAutomation }
        )
            KickStarter.actionListAssetManager.EndAssetList(SettingsResolver.GetActionList(list));
        RuntimeGameState.InkQueueAutomation.Clear();
        RuntimeGameState.AwaitedAutomationDescription = null;
        EndAutomation();
    }

    public static void OnCompleted()
    {
        EndAutomation();
        Log.Highlight($"Automation completed in {Math.Round((DateTime.Now - _automationStartTime).TotalMinutes, 1)} minutes");
    }

    public static void OnFailed() => AutomationFailed?.Invoke();

    private static void EndAutomation()
    {
        RuntimeGameState.IsRunningAutomation = false;
        SetAutomationMode(false);
        AutomationCompleted?.Invoke();
    }

    protected override void BindInk()
    {
        _stitchName = NextString();
        NextFloat(throwOnFail: false);
        isAsync = NextAsync();
        if (!isAsync)
            throw new InkException("Automation must be ran async not to block the ink story");
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (Settings.IsAutomationEnabled)
            Run(_stitchName);
        return defaultPauseTime;
    }
}
