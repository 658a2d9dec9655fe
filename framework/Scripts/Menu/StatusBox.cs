namespace TLW;

/// <summary>The window that names what is running.</summary>
public static class StatusBox
{
    public static void DrawDebugWindow() { }
}
