namespace Ferrow;

/// <summary>The engine's log. Any thread may write; <see cref="Written"/> is raised on the main one.</summary>
public static class Log
{
    /// <summary>The run's last 1000 lines.</summary>
    public static IReadOnlyList<LogLine> Lines => GameRun.Current.Log.Lines;

    /// <summary>Raised on the main thread for every line.</summary>
    public static event Action<LogLine>? Written
    {
        add => GameRun.Current.Log.Written += value;
        remove => GameRun.Current.Log.Written -= value;
    }

    /// <summary>Writes a line of information, optionally about an object.</summary>
    public static void Info(string text, FerrowObject? about = null) => Write(LogKind.Info, text, about);

    /// <summary>Reports something that is probably a mistake.</summary>
    public static void Warning(string text, FerrowObject? about = null) => Write(LogKind.Warning, text, about);

    /// <summary>Reports a failure after which the game goes on.</summary>
    public static void Error(string text, FerrowObject? about = null) => Write(LogKind.Error, text, about);

    /// <summary>Reports an exception with its stack trace.</summary>
    public static void Error(Exception exception, FerrowObject? about = null) =>
        Write(LogKind.Exception, exception.ToString(), about);

    private static void Write(LogKind kind, string text, FerrowObject? about)
    {
        if (GameRun.CurrentOrNull is { } run)
            run.Log.Write(new LogLine(kind, text, about), run.IsOnMainThread);
        else
            Console.Error.WriteLine($"{kind}: {text}");
    }
}
