using System.Diagnostics;

namespace Ferrow;

/// <summary>Application-level settings and services.</summary>
public static class App
{
    static App() => GameRun.RegisterReset(Reset);

    /// <summary>The game's name, from the project file.</summary>
    public static string Product => GameRun.Current.Project.Product;

    /// <summary>The game's version, from the project file.</summary>
    public static string Version => GameRun.Current.Project.Version;

    /// <summary>The folder that the game's content is read from.</summary>
    public static string Content => GameRun.Current.Options.Content;

    /// <summary>The operating system that the game runs on.</summary>
    public static Platform Platform =>
        (OperatingSystem.IsWindows(), OperatingSystem.IsMacOS()) switch
        {
            (true, _) => Platform.Windows,
            (_, true) => Platform.Mac,
            _ => Platform.Linux,
        };

    /// <summary>True in the game; a checker that only reads content may clear it.</summary>
    public static bool IsPlaying { get; set; } = true;

    /// <summary>False in the game; tests and authoring tools may set it.</summary>
    public static bool IsEditor { get; set; }

    /// <summary>Whether the window has the input focus.</summary>
    public static bool IsFocused { get; internal set; } = true;

    /// <summary>Whether the game goes on while another window has the focus.</summary>
    public static bool RunsInBackground { get; set; }

    /// <summary>The frame rate cap; -1 and 0 use the display's refresh rate.</summary>
    public static int FrameRate { get; set; } = -1;

    /// <summary>The reason given to <see cref="Fail"/>, if any.</summary>
    public static string? Failure { get; private set; }

    /// <summary>Ends the run after the present frame.</summary>
    public static void Quit() => GameRun.Current.Quit();

    /// <summary>Gives up on a game that cannot go on: the window replaces it with a page that shows the reason.</summary>
    public static void Fail(string reason) => Failure ??= reason;

    /// <summary>Opens a web address in the player's browser.</summary>
    public static void OpenLink(string address)
    {
        // The address may come from content or from a server: only the web is opened, never a file or a program.
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? link) || link.Scheme is not ("http" or "https"))
        {
            Log.Warning($"Not a web address: \"{address}\".");
            return;
        }
        try
        {
            using Process? _ = Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            Log.Warning($"No browser opens \"{address}\": {exception.Message}");
        }
    }

    /// <summary>Queues an action, from any thread, to run on the main thread at the start of the next frame.</summary>
    public static void Post(Action action) => GameRun.Current.Post(action);

    private static void Reset()
    {
        IsPlaying = true;
        IsEditor = false;
        IsFocused = true;
        RunsInBackground = false;
        FrameRate = -1;
        Failure = null;
    }
}
