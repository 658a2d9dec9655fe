namespace Ferrow;

public static class Log
{
    public static void Info(string text, FerrowObject? about = null) => throw null!;
    public static void Warning(string text, FerrowObject? about = null) => throw null!;
    public static void Error(string text, FerrowObject? about = null) => throw null!;
    public static void Error(Exception exception, FerrowObject? about = null) => throw null!;
    public static event Action<LogLine>? Written;
    public static IReadOnlyList<LogLine> Lines { get => throw null!; }
}
