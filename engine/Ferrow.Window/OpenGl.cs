using System.Runtime.CompilerServices;
using GpuTexture = Microsoft.Xna.Framework.Graphics.Texture;

namespace Ferrow.Window;

/// <summary>Direct OpenGL calls, where MonoGame's own way costs too much.</summary>
internal static unsafe class OpenGl
{
    private const int Rgba = 0x1908,
        UnsignedByte = 0x1401;
    private const int NoName = -1;

    /// <summary>Reads an area of the back buffer in rows from the bottom, without MonoGame's copies in between.</summary>
    public static void ReadPixels(int x, int y, int width, int height, Span<uint> into)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(into.Length, width * height);
        var readPixels = (delegate* unmanaged<int, int, int, int, int, int, uint*, void>)Sdl.FindGlFunction("glReadPixels\0"u8);
        fixed (uint* pixels = into)
            readPixels(x, y, width, height, Rgba, UnsignedByte, pixels);
    }

    /// <summary>
    /// Disposes of a texture and frees its memory at once. MonoGame would wait for two more frames, during which the textures of
    /// two scenes would be in memory together.
    /// </summary>
    public static void DisposeNow(GpuTexture? texture)
    {
        if (texture is null)
            return;
        var deleteTextures = (delegate* unmanaged<int, int*, void>)Sdl.FindGlFunction("glDeleteTextures\0"u8);
        int name = NameOf(texture);
        deleteTextures(1, &name);
        NameOf(texture) = NoName; // or MonoGame would delete whichever texture gets the name next
        texture.Dispose();
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    private static extern ref int NameOf(GpuTexture texture);
}
