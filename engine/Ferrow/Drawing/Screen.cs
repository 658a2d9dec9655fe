namespace Ferrow;

/// <summary>The window that the game is shown in.</summary>
public static class Screen
{
    private static int _width,
        _height;

    static Screen() => GameRun.RegisterReset(Reset);

    /// <summary>Width in pixels, never 0: a minimised window keeps its last size.</summary>
    public static int Width => Latest(GameRun.Current.Display.Width, ref _width);

    /// <summary>Height in pixels, never 0.</summary>
    public static int Height => Latest(GameRun.Current.Display.Height, ref _height);

    /// <summary>The area free of notches and system bars; on a desktop, the whole window.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Borderless full screen; the window follows before the next frame.</summary>
    public static bool IsFullScreen { get; set; }

    /// <summary>1 turns vertical sync on, 0 off.</summary>
    public static int VSync { get; set; } = 1;

    /// <summary>Whether an idle device may switch its screen off. The desktop window ignores it.</summary>
    public static SleepTimeout SleepTimeout { get; set; } = SleepTimeout.SystemSetting;

    /// <summary>Takes a screenshot of the last frame, or of a part of it, including the interface.</summary>
    public static Texture Capture(Rect? area = null)
    {
        Rect wanted = area ?? SafeArea;
        int left = Math.Clamp((int)MathF.Round(wanted.X), 0, Width - 1),
            low = Math.Clamp((int)MathF.Round(wanted.Y), 0, Height - 1);
        int right = Math.Clamp((int)MathF.Round(wanted.X + wanted.Width), left + 1, Width);
        int high = Math.Clamp((int)MathF.Round(wanted.Y + wanted.Height), low + 1, Height);

        var screenshot = new Texture(right - left, high - low);
        GameRun.Current.Display.Read(new Rect(left, low, right - left, high - low), screenshot.Pixels);
        screenshot.Apply();
        return screenshot;
    }

    private static int Latest(int size, ref int last)
    {
        if (size > 0)
            last = size;
        return Math.Max(last, 1);
    }

    private static void Reset()
    {
        _width = 0;
        _height = 0;
        IsFullScreen = false;
        VSync = 1;
        SleepTimeout = SleepTimeout.SystemSetting;
    }
}

/// <summary>When an idle device switches its screen off.</summary>
public enum SleepTimeout
{
    SystemSetting = -2,
    NeverSleep = -1,
}
