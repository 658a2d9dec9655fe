namespace TLW;

/// <summary>The screen's size and safe area.</summary>
public static class TLWScreen
{
    public static int width => Screen.Width;
    public static int height => Screen.Height;
    public static float AspectRatio => (float)width / height;
    public static int LongestDimension => Math.Max(width, height);

    /// <summary>The screen's safe area, or the whole screen if the settings ignore it.</summary>
    public static Rect safeArea => KickStarter.settingsManager.relyOnSafeArea ? Screen.SafeArea : new Rect(0, 0, width, height);
}
