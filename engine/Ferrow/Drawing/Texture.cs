using System.Numerics;
using System.Runtime.InteropServices;
using StbImageWriteSharp;

namespace Ferrow;

/// <summary>An image in memory: RGBA bytes in rows from the bottom, with straight (not premultiplied) alpha.</summary>
public class Texture : FerrowObject
{
    private readonly ImageFile? _file;
    private uint[]? _pixels; // null until the file's pixels are first accessed

    /// <summary>Creates a fully transparent texture.</summary>
    public Texture(int width, int height)
    {
        Width = width;
        Height = height;
        _pixels = new uint[width * height];
    }

    internal Texture(ImageFile file)
    {
        Width = file.Width;
        Height = file.Height;
        _file = file;
    }

    private Texture(int width, uint[] pixels)
    {
        Width = width;
        Height = pixels.Length / width;
        _pixels = pixels;
    }

    /// <summary>The width in pixels.</summary>
    public int Width { get; }

    /// <summary>The height in pixels.</summary>
    public int Height { get; }

    /// <summary>The writable pixels; changes show after <see cref="Apply"/>.</summary>
    public Span<uint> Pixels => _pixels ??= Decode();

    /// <summary>Incremented by <see cref="Apply"/>, so that displays know when to upload again.</summary>
    internal int Version { get; private set; }

    /// <summary>The pixels of a streaming texture, which a display uploads as they are, without mipmaps; else null.</summary>
    internal uint[]? StreamedPixels => IsStreaming ? _pixels : null;

    private bool IsStreaming { get; init; }

    /// <summary>Decodes a PNG or JPEG file's bytes; null if they are damaged.</summary>
    public static Texture? FromFile(ReadOnlySpan<byte> data)
    {
        try
        {
            (int width, uint[] pixels) = ImageFile.Decode(data.ToArray());
            return new Texture(width, pixels);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            Log.Warning($"A picture is damaged: {exception.Message}");
            return null;
        }
    }

    /// <summary>Shows what was written to <see cref="Pixels"/>.</summary>
    public void Apply() => Version++;

    /// <summary>The colour at a texture coordinate, with bilinear filtering.</summary>
    public Color Sample(Vector2 at)
    {
        Vector2 last = new(Width - 1, Height - 1);
        Vector2 place = Vector2.Clamp(at * (last + Vector2.One) - new Vector2(0.5f), Vector2.Zero, last);
        int left = (int)place.X,
            low = (int)place.Y,
            right = Math.Min(left + 1, Width - 1),
            high = Math.Min(low + 1, Height - 1);
        float across = place.X - left;
        Vector4 color = Vector4.Lerp(
            Vector4.Lerp(ColorAt(left, low), ColorAt(right, low), across),
            Vector4.Lerp(ColorAt(left, high), ColorAt(right, high), across),
            place.Y - low
        );
        return new Color(color.X, color.Y, color.Z, color.W);
    }

    /// <summary>A resized copy; each new pixel is the mean of those it covers.</summary>
    public Texture Resized(int width, int height)
    {
        var resized = new Texture(width, height) { Name = Name };
        ReadOnlySpan<uint> source = Pixels;
        for (int y = 0; y < height; y++)
        {
            int low = y * Height / height,
                high = Math.Max(low + 1, (y + 1) * Height / height);
            for (int x = 0; x < width; x++)
            {
                int left = x * Width / width,
                    right = Math.Max(left + 1, (x + 1) * Width / width);
                resized._pixels![y * width + x] = Mean(source, left, right, low, high);
            }
        }
        return resized;
    }

    /// <summary>Encodes the texture as JPEG, without alpha; quality from 1 to 100.</summary>
    public byte[] ToJpeg(int quality = 75)
    {
        var rows = new byte[Width * Height * 4];
        FlipRows(Pixels, Width, MemoryMarshal.Cast<byte, uint>(rows.AsSpan()));
        using var file = new MemoryStream();
        new ImageWriter().WriteJpg(rows, Width, Height, ColorComponents.RedGreenBlueAlpha, file, Math.Clamp(quality, 1, 100));
        return file.ToArray();
    }

    /// <summary>An opaque texture whose pixels are replaced many times a second: a video frame.</summary>
    internal static Texture ForStreaming(int width, uint[] pixels) => new(width, pixels) { IsStreaming = true };

    /// <summary>
    /// Writes the pixels for a display to upload, on any thread. Those of a file are decoded without being kept here; if that
    /// throws, the caller reports it with <see cref="MarkDamaged"/>.
    /// </summary>
    internal void CopyPixelsTo(Span<uint> into)
    {
        if (_pixels is null)
            _file!.Decode(into);
        else
            _pixels.CopyTo(into);
    }

    /// <summary>Reports that the file could not be decoded, and destroys the texture. Main thread only.</summary>
    internal void MarkDamaged(Exception reason)
    {
        Log.Error($"{_file?.Name ?? Name}: the picture is damaged: {reason.Message}", this);
        GameRun.Current.Assets.MarkDamaged(this);
        Destroy();
        _pixels = new uint[Width * Height];
    }

    /// <summary>Shows other pixels of the same size without copying them, and hands back the old array.</summary>
    internal void SwapPixels(ref uint[] pixels)
    {
        (_pixels, pixels) = (pixels, _pixels!);
        Apply();
    }

    /// <summary>Copies pixels with the rows reversed: files, cursors and GPUs count them from the top.</summary>
    internal static void FlipRows(ReadOnlySpan<uint> pixels, int width, Span<uint> into)
    {
        for (int at = 0; at < pixels.Length; at += width)
            pixels.Slice(at, width).CopyTo(into[(pixels.Length - width - at)..]);
    }

    /// <summary>Converts a pixel rectangle to the texture coordinates that <see cref="DrawVertex"/> takes.</summary>
    internal Rect ToTextureCoordinates(Rect pixels) =>
        new(pixels.X / Width, pixels.Y / Height, pixels.Width / Width, pixels.Height / Height);

    private uint[] Decode()
    {
        var pixels = new uint[Width * Height];
        try
        {
            _file!.Decode(pixels);
            return pixels;
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            MarkDamaged(exception);
            return _pixels!;
        }
    }

    private Vector4 ColorAt(int x, int y)
    {
        uint pixel = Pixels[y * Width + x];
        return new Vector4(pixel & 0xFF, pixel >> 8 & 0xFF, pixel >> 16 & 0xFF, pixel >> 24) / 255;
    }

    private uint Mean(ReadOnlySpan<uint> pixels, int left, int right, int low, int high)
    {
        ulong red = 0,
            green = 0,
            blue = 0,
            opacity = 0;
        for (int y = low; y < high; y++)
        {
            foreach (uint pixel in pixels[(y * Width + left)..(y * Width + right)])
            {
                uint a = pixel >> 24; // weighted by alpha, so that transparent pixels do not tint the rest
                red += (pixel & 0xFF) * a;
                green += (pixel >> 8 & 0xFF) * a;
                blue += (pixel >> 16 & 0xFF) * a;
                opacity += a;
            }
        }
        if (opacity == 0)
            return 0;
        ulong count = (ulong)((right - left) * (high - low));
        return (uint)(red / opacity | green / opacity << 8 | blue / opacity << 16 | opacity / count << 24);
    }
}
