using System.Runtime.InteropServices;
using StbImageSharp;

namespace Ferrow;

/// <summary>
/// An image file. Its size is read at once; decoding is slow, so it happens on a worker thread or on first use. The pixels are
/// handed over once and not kept: a display has its own copy, and a headless run never needs them.
/// </summary>
internal sealed class ImageFile
{
    private readonly string _path;
    private Task<uint[]>? _unpacking;

    /// <summary>Opens an image; throws if the file is damaged.</summary>
    public ImageFile(string path)
    {
        _path = path;
        using FileStream file = File.OpenRead(path);
        (Width, Height) = ImageHeader.Read(file);
        // A truncated file can still have a valid header, so one without an end marker is decoded now to check it.
        if (!HasEnd(file))
            _unpacking = Task.FromResult(Unpack());
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Starts decoding on a worker thread, because the pixels will be needed soon.</summary>
    public Task Prepare() => _unpacking ??= Task.Run(Unpack);

    /// <summary>The pixels in rows from the bottom.</summary>
    public uint[] Take()
    {
        uint[] pixels = _unpacking?.GetAwaiter().GetResult() ?? Unpack();
        _unpacking = null;
        return pixels;
    }

    /// <summary>Decodes a PNG or JPEG file; throws if it is damaged.</summary>
    public static (int Width, uint[] Pixels) Unpack(byte[] file)
    {
        using var stream = new WholeFile(file);
        ImageHeader.Read(stream);
        if (PngReader.Unpack(file, out int width) is { } plain)
            return (width, plain);
        stream.Position = 0;
        ImageResult image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
        var pixels = new uint[image.Width * image.Height];
        Texture.FlipRows(MemoryMarshal.Cast<byte, uint>(image.Data), image.Width, pixels);
        return (image.Width, pixels);
    }

    /// <summary>
    /// Decodes an image of a known size; a damaged one throws. It leaves no large array behind, which at a video's frame
    /// rate would cause full garbage collections.
    /// </summary>
    public static unsafe void UnpackInto(ArraySegment<byte> file, (int Width, int Height) size, Span<uint> pixels)
    {
        using var stream = new WholeFile(file);
        if (ImageHeader.Read(stream) != size)
            throw new InvalidDataException("its pictures differ in size");
        stream.Position = 0;

        int width;
        int height;
        int channels;
        byte* rows = StbImage.stbi__load_and_postprocess_8bit(new StbImage.stbi__context(stream), &width, &height, &channels, 4);
        try
        {
            if (rows is null || (width, height) != size)
                throw new InvalidDataException("one of its pictures is damaged");
            Texture.FlipRows(new ReadOnlySpan<uint>(rows, width * height), width, pixels);
        }
        finally
        {
            Marshal.FreeHGlobal((nint)rows);
        }
    }

    private uint[] Unpack()
    {
        (int width, uint[] pixels) = Unpack(File.ReadAllBytes(_path));
        return width == Width && pixels.Length == Width * Height
            ? pixels
            : throw new InvalidDataException("the file was exchanged for another size meanwhile");
    }

    private static bool HasEnd(FileStream file)
    {
        Span<byte> end = stackalloc byte[8];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);
        return end[..4].SequenceEqual("IEND"u8) || end[6..] is [0xFF, 0xD9];
    }

    /// <summary>
    /// Guards against a hang: the image library skips chunks by their claimed length and, past the end of the file, searches for
    /// the next one forever.
    /// </summary>
    private sealed class WholeFile(ArraySegment<byte> data) : MemoryStream(data.Array!, data.Offset, data.Count)
    {
        public override long Position
        {
            get => base.Position;
            set => base.Position = WithinFile(value);
        }

        public override long Seek(long offset, SeekOrigin loc) => WithinFile(base.Seek(offset, loc));

        private long WithinFile(long place) => place <= Length ? place : throw new EndOfStreamException("the file breaks off");
    }
}
