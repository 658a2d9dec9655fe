namespace Ferrow;

/// <summary>The engine's log. Any thread may write; <see cref="Written"/> is raised on the main one.</summary>
public static class Log
{
    /// <summary>The run's last 1000 lines.</summary>
    public static IReadOnlyList<LogLine> Lines => GameRun.Current.Log.Lines;

    public static event Action<LogLine>? Written
    {
        add => GameRun.Current.Log.Written += value;
        remove => GameRun.Current.Log.Written -= value;
    }

    public static void Info(string text, FerrowObject? about = null) => Write(LogKind.Info, text, about);

    public static void Warning(string text, FerrowObject? about = null) => Write(LogKind.Warning, text, about);

    public static void Error(string text, FerrowObject? about = null) => Write(LogKind.Error, text, about);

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
