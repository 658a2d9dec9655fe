namespace Ferrow;

public class Texture : FerrowObject
{
    public Texture(int width, int height) { }
    public int Width { get => throw null!; }
    public int Height { get => throw null!; }
    public Span<uint> Pixels { get => throw null!; }
    public void Apply() => throw null!;
    public Texture Resized(int width, int height) => throw null!;
    public byte[] ToJpeg(int quality = 75) => throw null!;
    public static Texture? FromFile(ReadOnlySpan<byte> data) => throw null!;
}
