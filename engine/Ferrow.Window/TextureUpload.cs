using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>
/// A texture's pixels on their way to the GPU, with premultiplied alpha, which avoids dark fringes at transparent edges. They lie
/// in native memory: as garbage, a scene's pictures would take their size a second time until the next full collection.
/// </summary>
internal sealed unsafe class TextureUpload : IDisposable
{
    private readonly int _length;
    private readonly Exception? _failure;
    private uint* _pixels;

    /// <summary>Decodes the texture: the slow half of the work, for any thread.</summary>
    public TextureUpload(Texture texture)
    {
        Texture = texture;
        _length = texture.Width * texture.Height;
        _pixels = (uint*)NativeMemory.Alloc((nuint)_length, sizeof(uint));
        try
        {
            texture.CopyPixelsTo(Pixels);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            _failure = exception;
            Pixels.Clear();
        }
        foreach (ref uint pixel in Pixels)
            pixel = Premultiply(pixel);
        AlphaMap = new AlphaMap(Pixels, texture.Width);
    }

    public Texture Texture { get; }
    public AlphaMap AlphaMap { get; }

    private Span<uint> Pixels => new(_pixels, _length);

    /// <summary>Fills every mipmap level of the target. MonoGame takes only arrays, so the rows go through a small one.</summary>
    public void CopyTo(Texture2D target, uint[] strip)
    {
        if (_failure is not null)
            Texture.MarkDamaged(_failure);
        int width = Texture.Width,
            height = Texture.Height;
        for (int level = 0; level < target.LevelCount; level++)
        {
            if (level > 0)
                (width, height) = Halve(Pixels, width, height);
            int rowsInStrip = strip.Length / width;
            for (int y = 0; y < height; y += rowsInStrip)
            {
                int rows = Math.Min(rowsInStrip, height - y);
                Pixels.Slice(y * width, rows * width).CopyTo(strip);
                target.SetData(level, new Rectangle(0, y, width, rows), strip, 0, rows * width);
            }
        }
    }

    public void Dispose()
    {
        NativeMemory.Free(_pixels);
        _pixels = null;
    }

    private static uint Premultiply(uint pixel)
    {
        uint a = pixel >> 24;
        if (a == 255)
            return pixel;
        uint r = (pixel & 0xFF) * a / 255,
            g = (pixel >> 8 & 0xFF) * a / 255,
            b = (pixel >> 16 & 0xFF) * a / 255;
        return r | g << 8 | b << 16 | a << 24;
    }

    /// <summary>Makes the next mipmap level in place: half the size, each pixel the mean of four.</summary>
    private static (int Width, int Height) Halve(Span<uint> pixels, int width, int height)
    {
        int newWidth = Math.Max(1, width / 2),
            newHeight = Math.Max(1, height / 2);
        for (int y = 0; y < newHeight; y++)
        {
            int low = y * 2 * width,
                high = Math.Min(y * 2 + 1, height - 1) * width;
            for (int x = 0; x < newWidth; x++)
            {
                int left = Math.Min(x * 2, width - 1),
                    right = Math.Min(x * 2 + 1, width - 1);
                pixels[y * newWidth + x] = Mean(
                    pixels[low + left],
                    pixels[low + right],
                    pixels[high + left],
                    pixels[high + right]
                );
            }
        }
        return (newWidth, newHeight);
    }

    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        // Two channels at a time: each has room for the sum of four.
        const uint Even = 0x00FF00FF;
        uint rb = ((a & Even) + (b & Even) + (c & Even) + (d & Even) + 0x00020002) >> 2 & Even;
        uint ga = ((a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + 0x00020002) >> 2 & Even;
        return rb | ga << 8;
    }
}
