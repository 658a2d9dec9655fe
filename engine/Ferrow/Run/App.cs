namespace Ferrow;

public static class App
{
    public static string Product { get => throw null!; }
    public static string Version { get => throw null!; }
    public static string Content { get => throw null!; }
    public static Platform Platform { get => throw null!; }
    public static bool IsPlaying { get => throw null!; set => throw null!; }
    public static bool IsEditor { get => throw null!; set => throw null!; }
    public static bool IsFocused { get => throw null!; }
    public static bool RunsInBackground { get => throw null!; set => throw null!; }
    public static int FrameRate { get => throw null!; set => throw null!; }
    public static void Quit() => throw null!;
    public static void OpenLink(string address) => throw null!;
    public static void Post(Action action) => throw null!;
}
