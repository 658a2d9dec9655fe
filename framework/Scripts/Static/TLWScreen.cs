namespace TLW;

/// <summary>The screen as the framework sees it.</summary>
public static class TLWScreen
{
    public static int width => Screen.Width;
    public static int height => Screen.Height;
    public static float AspectRatio => (float)width / height;
    public static int LongestDimension => Math.Max(width, height);

    /// <summary>The part of the screen that nothing covers, unless the game doesn't care.</summary>
    public static Rect safeArea => KickStarter.settingsManager.relyOnSafeArea ? Screen.SafeArea : new Rect(0, 0, width, height);
}
