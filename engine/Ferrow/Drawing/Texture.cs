namespace Ferrow;

/// <summary>A picture in memory: RGBA bytes in rows from the bottom, the colours not multiplied by the opacity.</summary>
public class Texture : FerrowObject
{
    private readonly uint[] _pixels;

    public Texture(int width, int height)
    {
        (Width, Height) = (width, height);
        _pixels = new uint[width * height];
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>May be written; what was changed shows after <see cref="Apply"/>.</summary>
    public Span<uint> Pixels => _pixels;

    /// <summary>Rises with every <see cref="Apply"/>, for displays that keep a copy.</summary>
    internal int Version { get; private set; }

    public void Apply() => Version++;
    public Texture Resized(int width, int height) => throw null!;
    public byte[] ToJpeg(int quality = 75) => throw null!;
    public static Texture? FromFile(ReadOnlySpan<byte> data) => throw null!;
}
