namespace Ferrow.Window;

/// <summary>Direct OpenGL calls, where MonoGame's own way costs too much.</summary>
internal static unsafe class OpenGl
{
    private const int Rgba = 0x1908,
        UnsignedByte = 0x1401;

    /// <summary>Reads an area of the back buffer in rows from the bottom, without MonoGame's copies in between.</summary>
    public static void ReadPixels(int x, int y, int width, int height, Span<uint> into)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(into.Length, width * height);
        var readPixels = (delegate* unmanaged<int, int, int, int, int, int, uint*, void>)Sdl.FindGlFunction("glReadPixels\0"u8);
        fixed (uint* pixels = into)
            readPixels(x, y, width, height, Rgba, UnsignedByte, pixels);
    }
}
