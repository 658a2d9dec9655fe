using System.Runtime.InteropServices;
using StbImageSharp;

namespace Ferrow;

/// <summary>
/// A picture on the disk. Its size is known at once; unpacking the pixels takes long, so a worker does it, or whoever needs
/// them first. They are handed over once and not kept: a display has its own copy, and a run without one never asks.
/// </summary>
internal sealed class PictureFile
{
    private readonly string _path;
    private Task<uint[]>? _unpacking;

    /// <summary>Opens a picture; a damaged file throws.</summary>
    public PictureFile(string path)
    {
        _path = path;
        using FileStream file = File.OpenRead(path);
        (Width, Height) = PictureHeader.Read(file);
        // A file that breaks off can still tell its size: one without its proper end is unpacked here, to see what it is worth.
        if (!HasEnd(file))
            _unpacking = Task.FromResult(Unpack());
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Has a worker unpack the pixels, for they will be shown soon.</summary>
    public Task Prepare() => _unpacking ??= Task.Run(Unpack);

    /// <summary>The pixels in rows from the bottom.</summary>
    public uint[] Take()
    {
        uint[] pixels = _unpacking?.GetAwaiter().GetResult() ?? Unpack();
        _unpacking = null;
        return pixels;
    }

    /// <summary>Unpacks a PNG or JPEG file; a damaged one throws.</summary>
    public static (int Width, uint[] Pixels) Unpack(byte[] file)
    {
        using var stream = new WholeFile(file);
        PictureHeader.Read(stream);
        if (PngReader.Unpack(file, out int width) is { } plain)
            return (width, plain);
        stream.Position = 0;
        ImageResult image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
        var pixels = new uint[image.Width * image.Height];
        Texture.TurnOver(MemoryMarshal.Cast<byte, uint>(image.Data), image.Width, pixels);
        return (image.Width, pixels);
    }

    /// <summary>
    /// Unpacks a picture of a known size; a damaged one throws. It leaves no large array behind, which at a video's frame
    /// rate would cause full garbage collections.
    /// </summary>
    public static unsafe void UnpackInto(ArraySegment<byte> file, (int Width, int Height) size, Span<uint> pixels)
    {
        using var stream = new WholeFile(file);
        if (PictureHeader.Read(stream) != size)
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
            Texture.TurnOver(new ReadOnlySpan<uint>(rows, width * height), width, pixels);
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

    /// <summary>The picture library skips parts of a file by the length they claim, and past the end looks for the next one for ever.</summary>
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
