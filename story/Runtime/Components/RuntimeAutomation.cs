/*
 * The Record methods build lines and pass them to Log or LogComment, which append to the running
 * log in RuntimeGameState; GetActionLog later joins that text to the part kept by VariableUtils.
 * The GetRecord methods only return a line, and writing it is left to their caller. Commands and
 * comments share one text, so an entry must stay on one line and keep its commas and quotes
 * readable to a parser. OnReady connects the player and conversation events, while OnUpdate and
 * OnStartConversation act on a playthrough in progress instead of recording.
 */
namespace Corvel;

/// <summary>
/// The action log: a game recorded as text. What the player does becomes command lines that an automated playthrough can replay,
/// and other events become comments. The component also lets a running playthrough answer conversations.
/// </summary>
public sealed class RuntimeAutomation : Component
{
    /// <summary>The seconds between two commands of an automated playthrough.</summary>
    public const float AutomationCommandDelay = 0.8f;

    private const int RecordedChoiceLength = 50;

    /// <summary>
    /// Whether the playthrough's list ran at the last update. OnUpdate compares it with the present
    /// state to catch the moment the list stops.
    /// </summary>
    private bool _isScriptRunning;

    private static GameSettings Settings => SettingsResolver.Settings;

    /// <summary>
    /// Does nothing while action logging is off, so the Record methods can call it without checking
    /// the setting.
    /// </summary>
    public static void Log(string message)
    {
        if (!Settings.IsActionLoggingEnabled)
            return;
        if (Settings.IsActionLoggingTraced)
            Corvel.Log.Message(message);
        RuntimeGameState.CumulativeActionLog.AppendLine(message);
    }

    /// <summary>
    /// The console copy does not depend on the logging setting. It includes the time if asked for,
    /// but keeps its line breaks.
    /// </summary>
    public static void LogComment(string message, bool alsoLogToConsole = false, bool includeTime = false)
    {
        if (includeTime)
            message = $"{message} ({DateTime.Now})";
        // A second line would be read as speech when the log is replayed.
        Log($"// --- {message.ReplaceLineBreaks(" ")}");
        if (alsoLogToConsole)
            Corvel.Log.Message(message);
    }

    /// <summary>
    /// Clears both halves that GetActionLog joins. Clearing only one would mix lines of the old
    /// game into the new log.
    /// </summary>
    public static void ResetActionLog()
    {
        VariableUtils.ResetActionLog();
        RuntimeGameState.CumulativeActionLog.Clear();
    }

    /// <summary>The lines that earlier saves of this game have stored, followed by those written since.</summary>
    public static string GetActionLog()
    {
        if (!Settings.IsActionLoggingEnabled)
            return "[Action logging not enabled]";

        // Empty halves are dropped and the others get one line break after trimming, so the last
        // stored line and the first new one never run together.
        string[] halves = [VariableUtils.GetActionLog().Trim(), RuntimeGameState.CumulativeActionLog.ToString().Trim()];
        string log = string.Concat(halves.Where(half => half.Length > 0).Select(half => half + Environment.NewLine));
        if (log.Length == 0)
            return "[No commands logged]";
        // After a dev start, everything up to the first new-game marker is cut off. The limit of 2
        // leaves later markers in the text, and without a marker the pattern fails and the whole
        // log is returned.
        return RuntimeGameState.WasDevStart && log.Split(LibraryConstants.NewGameStartedLogMessage, 2) is [_, string played]
            ? played.Trim()
            : log;
    }

    public static string FormatComponentName(Component component) => $"{SettingsResolver.CurrentSceneName}.{component.Name}";

    /// <summary>
    /// Uses the same command as GetRecordHotspotItemMessage. Only the second argument differs: a
    /// cursor icon's name here, an item's name there.
    /// </summary>
    public static string GetRecordHotspotCursorIconMessage(Hotspot hotspot, CursorIcon cursorIcon) =>
        Line(AutomateHotspotCommand.CommandName, FormatComponentName(hotspot), InkUtils.GetCursorIconInkName(cursorIcon));

    public static string GetRecordHotspotItemMessage(Hotspot hotspot, InvItem item) =>
        Line(AutomateHotspotCommand.CommandName, FormatComponentName(hotspot), InkName(item.label));

    public static string GetRecordExamineMessage(InvItem item) => Line(AutomateExamineCommand.CommandName, InkName(item.label));

    public static string GetRecordCombineMessage(InvItem item1, InvItem item2) =>
        Line(AutomateCombineCommand.CommandName, InkName(item1.label), InkName(item2.label));

    public static string GetRecordTransferItemMessage(string giverName, string recieverName, string itemName) =>
        Line(AutomateTransferItemCommand.CommandName, giverName, recieverName, InkName(itemName));

    public static void RecordStartNewGame(int seed, string playerName, string sceneName)
    {
        // The reset must come before the two entries below, or it would wipe them. With logging
        // off, the stored log stays as it is.
        if (Settings.IsActionLoggingEnabled)
            ResetActionLog();
        LogComment(
            $"Version: \"{SettingsResolver.FullVersion}\", DevMode: \"{Settings.IsDevMode}\", Lang: \"{Options.GetLanguageName()}\", "
                + $"Player: \"{playerName}\", Scene: \"{sceneName}\"",
            includeTime: true
        );
        Log(Line(AutomateStartNewGame.CommandName, seed, TranslationUtils.CurrentLanguageId));
    }

    public static void RecordPlayerSwitch(int playerId) =>
        Log(Line(AutomateSwitchPlayerCommand.CommandName, SettingsResolver.GetPlayerById(playerId).Name));

    /// <summary>
    /// Without a colliding object the null token is written, so the command still has its two
    /// arguments.
    /// </summary>
    public static void RecordInterruptingTrigger(TLW_Trigger trigger, GameObject? collidingObject) =>
        Log(
            Line(
                AutomateTriggerCommand.CommandName,
                FormatComponentName(trigger),
                collidingObject?.Name ?? LibraryConstants.Ink_NullToken
            )
        );

    /// <param name="option">The option's index, from 0.</param>
    public static void RecordChoice(string startText, int option)
    {
        // Text that would break the quoting is cut before its first quote or line break, which
        // leaves a true beginning of the option's text. One of these characters is sure to be
        // there, since SurvivesQuoting fails only on text that has one.
        if (!SurvivesQuoting(startText))
            startText = startText[..startText.IndexOfAny(['"', '\n', '\r'])];
        // Options count from 1 in the log, so index 0 is written as 1.
        Log(Line(AutomateChoiceCommand.CommandName, $"\"{startText}\"", option + 1));
    }

    public static void RecordNewGameStarted() => LogComment(LibraryConstants.NewGameStartedLogMessage);

    public static void RecordAct(int actNr) => LogComment($"Act {actNr}");

    public static void RecordPlayerInScene() => LogComment($"{KickStarter.player?.Name} in {SettingsResolver.CurrentSceneName}");

    public static void RecordItem(InvItem item, int playerId, bool isAdd) =>
        LogComment(
            $"Item \"{InkName(item.label)}\" {(isAdd ? "added to" : "removed from")} {SettingsResolver.GetPlayerById(playerId).Name}"
        );

    public static void RecordObjective(Objective objective, Enum state) =>
        LogComment($"Objective \"{InkName(objective.Title)}\" {state}");

    public static void RecordAchievement(string name) => LogComment($"Achievement \"{name}\" ({Settings.GameHost})");

    /// <summary>Records the engine's warnings and errors, so that a feedback report shows where they happened.</summary>
    public static void RecordLog(string message, LogKind type)
    {
        if (type != LogKind.Info && !App.IsEditor)
            LogComment($"{type}: {message}");
    }

    public override void OnReady()
    {
        RuntimeMenu.BeforePlayerChanged += RecordPlayerSwitch;
        EventManager.OnClickConversation += OnClickConversation;
        EventManager.OnStartConversation += OnStartConversation;
    }

    /// <summary>A list that stops all others stops the script's too, which then cannot give the input back.</summary>
    public override void OnUpdate()
    {
        bool wasRunning = _isScriptRunning;
        _isScriptRunning =
            RuntimeGameState.IsRunningAutomation
            && KickStarter.actionListAssetManager.IsListRunning(
                SettingsResolver.GetActionList(KnownActionList._RunInkStitchAutomation)
            );
        // Goes on only if the list ran at the last update, has stopped since, and the playthrough
        // is still marked as running. If that mark is already cleared, the end counts as regular.
        if (!wasRunning || _isScriptRunning || !RuntimeGameState.IsRunningAutomation)
            return;
        Corvel.Log.Warning("The playthrough's list was stopped, and with it the playthrough");
        // Drops whatever the script was waiting for, then completes the playthrough from here,
        // because the stopped list no longer can.
        RuntimeGameState.AwaitedAutomationDescription = null;
        RunAutomationCommand.OnCompleted();
    }

    /// <summary>
    /// Arguments are joined without quoting, so a caller whose text may hold a comma must quote it,
    /// as RecordChoice does.
    /// </summary>
    private static string Line(string keyword, params object[] arguments) =>
        $"{LibraryConstants.Ink_CommandPrefix}{keyword}({string.Join(", ", arguments)})";

    private static string InkName(string gameName) => InkUtils.GameNameToInkListItemName(gameName);

    // Parameters are split at the commas outside quotes, and the text's own quotes invert what is outside.
    private static bool SurvivesQuoting(string text)
    {
        // Pieces with an odd index lie between the text's own quotes, and an odd number of pieces
        // means that the quotes are paired. For example, Say "yes, sir" gives three pieces, and
        // the comma in piece 1 makes it fail, while Say "yes" passes.
        string[] pieces = text.Split('"');
        bool hasQuotedComma = pieces.Where((piece, index) => index % 2 == 1 && piece.Contains(',')).Any();
        return pieces.Length % 2 == 1 && !hasQuotedComma && !text.AsSpan().ContainsAny('\n', '\r');
    }

    private static void OnClickConversation(Conversation conversation, int optionID)
    {
        // Choices made in the hint system are left out of the log.
        if (RuntimeInk.GetIsInHintSystem())
            return;
        // The log needs the option's position in the list, which can differ from its ID.
        int index = conversation.options.FindIndex(option => option.ID == optionID);
        ButtonDialog chosen = conversation.options[index];
        // Prefers the text of the speech line, and falls back to the option's label if there is no
        // such line.
        string text = KickStarter.speechManager.GetLine(chosen.lineID)?.text ?? chosen.label;
        // Shortened with an empty suffix, so the result is still a plain beginning of the text.
        // This comes before the quoting check because the cut can remove a closing quote.
        RecordChoice(text.Truncate(RecordedChoiceLength, ""), index);
    }

    private void OnStartConversation(Conversation conversation)
    {
        if (!RuntimeGameState.IsInAutomationMode)
            return;
        // Clearing the awaited description releases the waiting script. Both conditions are tested
        // when the delay ends, as the playthrough or the conversation may be over by then.
        CallLater(Settings.SpeechSettings.AutomationConversationTime, static () =>
        {
            // The first answer needs no release, so by now the script may be waiting for something else.
            if (RuntimeGameState.IsRunningAutomation && KickStarter.playerInput.activeConversation.Alive())
                RuntimeGameState.AwaitedAutomationDescription = null;
        });
    }
}
