namespace Ferrow;

public static class Screen
{
    public static int Width { get => throw null!; }
    public static int Height { get => throw null!; }
    public static Rect SafeArea { get => throw null!; }
    public static bool IsFullScreen { get => throw null!; set => throw null!; }
    public static int VSync { get => throw null!; set => throw null!; }
    public static Texture Capture(Rect? area = null) => throw null!;
}
