namespace Corvel;

/// <summary>The keywords of the built-in commands, one row each. They are case-sensitive.</summary>
public static class CommandKeywords
{
    private static readonly Dictionary<string, Func<InkCommand>> _table = new()
    {
        // Pause, flow and time
        { LibraryConstants.Ink_AwaitCommandPrefix, () => new SleepCommand() },
        { "assert", () => new AssertCommand() },
        { "break", () => new BreakCommand() },
        { "list", () => new ListCommand() },
        { "nop", () => new NoOperationCommand() },
        { "noSleep", () => new NoSleepCommand() },
        { "time", () => new TimeCommand() },
        //
        // Logging
        { "actionLog", () => new ActionLogCommand() },
        { "error", () => new ErrorCommand() },
        { "firstGameplayStarted", () => new FirstGameplayStartedCommand() },
        { "log", () => new LogCommand() },
        { "warning", () => new WarningCommand() },
        //
        // Movement, position and facing
        // Not built yet: the keywords of this family.
        //
        // Inventory, objectives, achievements and acts
        // Not built yet: the keywords of this family.
        //
        // Visibility, situations, states, menus and documents
        // Not built yet: the keywords of this family.
        //
        // Animation, sorting, timelines and scene objects
        // Not built yet: the keywords of this family.
        //
        // Hotspots, triggers, regions and navigation
        // Not built yet: the keywords of this family.
        //
        // Sound, music, reverb and camera
        // Not built yet: the keywords of this family.
        //
        // Saving, scenes, players and titles
        // Not built yet: the keywords of this family.
        //
        // Automated playthroughs
        { "automationEvent", () => new AutomationEventCommand() },
        { "pauseAutomation", () => new PauseAutomationCommand() },
        { "runAutomation", () => new RunAutomationCommand() },
        { AutomateChoiceCommand.CommandName, () => new AutomateChoiceCommand() },
        { AutomateCombineCommand.CommandName, () => new AutomateCombineCommand() },
        { AutomateExamineCommand.CommandName, () => new AutomateExamineCommand() },
        { AutomateHotspotCommand.CommandName, () => new AutomateHotspotCommand() },
        { AutomateStartNewGame.CommandName, () => new AutomateStartNewGame() },
        { AutomateSwitchPlayerCommand.CommandName, () => new AutomateSwitchPlayerCommand() },
        { AutomateTransferItemCommand.CommandName, () => new AutomateTransferItemCommand() },
        { AutomateTriggerCommand.CommandName, () => new AutomateTriggerCommand() },
        { AutomateWaitCommand.CommandName, () => new AutomateWaitCommand() },
    };

    /// <summary>A new command for the keyword. The game's own keywords win over the built-in ones.</summary>
    public static InkCommand Create(string keyword)
    {
        // Only a pause that directly follows a skipped speech is skipped with it.
        if (keyword != LibraryConstants.Ink_AwaitCommandPrefix)
            RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = false;

        return SettingsResolver.CustomGameRuntimeService?.OnInkCommand(keyword)
            ?? _table.GetValueOrDefault(keyword)?.Invoke()
            ?? throw new InkParseException($"Unrecognized command \"{keyword}\"");
    }
}
