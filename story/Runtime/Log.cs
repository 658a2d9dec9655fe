namespace Corvel;

/// <summary>
/// The story layer's logger. It prefixes the scene name, counts warnings and errors, and reports them as failures while an
/// automated playthrough runs. Everything ends in the engine's log.
/// </summary>
public static class Log
{
    private const string AutomationFileName = "Automation.ink";

    // An automated playthrough probes choices by their text, so a miss is no failure.
    private const string ExemptWarning = "No choice text starting with";

    static Log() => GameRun.RegisterReset(Reset);

    public static int WarningCount { get; private set; }
    public static int ErrorCount { get; private set; }
    public static bool HasWarnings => WarningCount != 0;
    public static bool NoWarnings => !HasWarnings;
    public static bool HasErrors => ErrorCount != 0;
    public static bool NoErrors => !HasErrors;

    private static bool IsAutomated => App.IsPlaying && RuntimeGameState.IsAutomated;

    public static void Reset()
    {
        WarningCount = 0;
        ErrorCount = 0;
    }

    public static void Message(object? value = null, FerrowObject? context = null) =>
        WriteToLog(LogLevel.Info, value?.ToString(), context);

    public static void Highlight(string message) => Message($"<color={LibraryConstants.HighlightColor}>{message}</color>");

    public static void Warning(string? message, FerrowObject? context = null) => WriteToLog(LogLevel.Warning, message, context);

    public static void Error(string? message, bool isThrowing) => Error(message, null, isThrowing);

    public static void Error(string? message, FerrowObject? context = null, bool isThrowing = false) =>
        WriteToLog(LogLevel.Error, message, context, isThrowing);

    public static void InkError(string message, InkProcessingInfo processingInfo, bool isThrowing = false) =>
        Error(InkUtils.FormatInkLineError(message, processingInfo), isThrowing);

    public static void InkWarning(string message, InkProcessingInfo processingInfo) =>
        Warning(InkUtils.FormatInkLineError(message, processingInfo));

    /// <summary>With <paramref name="isThrowing"/> the finished text is thrown instead of being counted and written.</summary>
    public static void WriteToLog(LogLevel logLevel, string? message, FerrowObject? context = null, bool isThrowing = false)
    {
        bool isAutomationProblem = IsAutomated && logLevel != LogLevel.Info;
        string text = string.IsNullOrWhiteSpace(message) ? "[Empty]" : message;
        // A new scene's objects wake before SettingsResolver.CurrentSceneName changes.
        if (!App.IsEditor || IsAutomated || SettingsResolver.IsProcessingAllScenes)
            text = $"{Scenes.Active.Name}: {text}";
        if (isAutomationProblem)
            text = InkUtils.FormatInkLineError(text, AutomationFileName, RuntimeGameState.CurrentAutomationLineNr);
        if (isThrowing)
            throw new InvalidOperationException(text);

        switch (logLevel)
        {
            case LogLevel.Error:
                ErrorCount++;
                Ferrow.Log.Error(text, context);
                break;
            case LogLevel.Warning:
                WarningCount++;
                Ferrow.Log.Warning(text, context);
                break;
            default:
                Ferrow.Log.Info(text, context);
                break;
        }

        if (isAutomationProblem && (logLevel == LogLevel.Error || !text.Contains(ExemptWarning)))
            RunAutomationCommand.OnFailed();
    }
}

public enum LogLevel
{
    Info,
    Warning,
    Error,
}
