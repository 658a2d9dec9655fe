using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace Ferrow.Window;

/// <summary>
/// The GPU copies of the game's textures, with mipmaps. It refers to the textures weakly: one that the game no longer uses is
/// freed on the GPU as well.
/// </summary>
internal sealed class TextureCache(GraphicsDevice device) : IDisposable
{
    private sealed record Copy(Texture2D GpuTexture, WeakReference<Texture> Original)
    {
        public int Version;
    }

    private readonly ConditionalWeakTable<Texture, Copy> _copies = [];
    private readonly List<Copy> _uploaded = [];
    private Texture2D? _white;
    private uint[] _pixels = [];

    public Texture2D Get(Texture? texture)
    {
        if (!texture.Alive())
            return _white ??= MakeWhite();
        if (_copies.TryGetValue(texture, out Copy? copy) && copy.Version == texture.Version)
            return copy.GpuTexture;
        copy ??= Add(texture);
        copy.Version = texture.Version;
        Upload(texture, copy.GpuTexture);
        return copy.GpuTexture;
    }

    /// <summary>Makes a system cursor from a texture: rows from the top, straight alpha.</summary>
    public MouseCursor MakeCursor(Texture texture, int x, int y)
    {
        var rows = new uint[texture.Pixels.Length];
        Texture.FlipRows(texture.Pixels, texture.Width, rows);
        using var copy = new Texture2D(device, texture.Width, texture.Height);
        copy.SetData(rows);
        return MouseCursor.FromTexture2D(copy, x, y);
    }

    /// <summary>Frees the GPU copies of textures that no longer exist.</summary>
    public void RemoveDestroyed()
    {
        for (int i = _uploaded.Count - 1; i >= 0; i--)
        {
            if (_uploaded[i].Original.TryGetTarget(out Texture? texture) && !texture.IsDestroyed)
                continue;
            _uploaded[i].GpuTexture.Dispose();
            _uploaded.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (Copy copy in _uploaded)
            copy.GpuTexture.Dispose();
        _uploaded.Clear();
        _white?.Dispose();
    }

    private Copy Add(Texture texture)
    {
        bool hasMipmaps = texture.StreamedPixels is null;
        var gpuTexture = new Texture2D(device, texture.Width, texture.Height, hasMipmaps, SurfaceFormat.Color);
        var copy = new Copy(gpuTexture, new WeakReference<Texture>(texture));
        _copies.Add(texture, copy);
        _uploaded.Add(copy);
        return copy;
    }

    private Texture2D MakeWhite()
    {
        var white = new Texture2D(device, 1, 1);
        white.SetData([uint.MaxValue]);
        return white;
    }

    private void Upload(Texture texture, Texture2D to)
    {
        if (texture.StreamedPixels is { } streamed)
        {
            to.SetData(streamed);
            return;
        }

        int width = texture.Width,
            height = texture.Height;
        if (_pixels.Length < width * height)
            _pixels = new uint[width * height];
        // Premultiplied alpha avoids dark fringes at transparent edges.
        ReadOnlySpan<uint> source = texture.PixelsToUpload;
        for (int i = 0; i < source.Length; i++)
            _pixels[i] = Multiply(source[i]);

        for (int level = 0; level < to.LevelCount; level++)
        {
            to.SetData(level, null, _pixels, 0, width * height);
            (width, height) = Halve(_pixels, width, height);
        }
    }

    private static uint Multiply(uint pixel)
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
    private static (int Width, int Height) Halve(uint[] pixels, int width, int height)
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
