using System.Runtime.InteropServices;
using StbImageSharp;

namespace Ferrow;

/// <summary>
/// An image file. Its size is read at once; its pixels are decoded whenever they are asked for and never kept: a display has its
/// own copy of what it shows, and a headless run needs none.
/// </summary>
internal sealed class ImageFile
{
    private readonly string _path;

    /// <summary>Opens an image; throws if the file is damaged.</summary>
    public ImageFile(string path)
    {
        _path = path;
        using FileStream file = File.OpenRead(path);
        (Width, Height) = ImageHeader.Read(file);
        // A truncated file can still have a valid header, so one without an end marker is decoded now to check it.
        if (!HasEnd(file))
            Decode(new uint[Width * Height]);
    }

    /// <summary>The file's name in error messages.</summary>
    public string Name => GameRun.Current.Content.NameOf(_path);

    public int Width { get; }
    public int Height { get; }

    /// <summary>Decodes the file into rows from the bottom, on any thread; throws if it is damaged.</summary>
    public void Decode(Span<uint> pixels)
    {
        using FileStream file = File.OpenRead(_path);
        if (ImageHeader.Read(file) != (Width, Height))
            throw new InvalidDataException("the file was exchanged for another size meanwhile");
        Decode(file, Width, pixels);
    }

    /// <summary>Decodes a PNG or JPEG file; throws if it is damaged.</summary>
    public static (int Width, uint[] Pixels) Decode(byte[] file)
    {
        using var stream = new MemoryStream(file);
        (int width, int height) = ImageHeader.Read(stream);
        var pixels = new uint[width * height];
        Decode(stream, width, pixels);
        return (width, pixels);
    }

    /// <summary>
    /// Decodes a video frame of a known size; a damaged one throws. It leaves no large array behind, which at a video's frame
    /// rate would cause full garbage collections.
    /// </summary>
    public static unsafe void DecodeFrame(ArraySegment<byte> file, (int Width, int Height) size, Span<uint> pixels)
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

    private static void Decode(Stream file, int width, Span<uint> pixels)
    {
        file.Position = 0;
        if (PngReader.TryDecode(file, pixels))
            return;
        var bytes = new byte[file.Length];
        file.Position = 0;
        file.ReadExactly(bytes);
        using var stream = new WholeFile(bytes);
        Texture.FlipRows(MemoryMarshal.Cast<byte, uint>(DecodeWithLibrary(stream).Data), width, pixels);
    }

    private static ImageResult DecodeWithLibrary(Stream file)
    {
        try
        {
            return ImageResult.FromStream(file, ColorComponents.RedGreenBlueAlpha);
        }
        catch (Exception exception) when (exception.Message.Contains('\0'))
        {
            // For an unknown PNG chunk the library's reason is its name, in a buffer of zeros.
            throw new InvalidDataException("one of its parts is damaged", exception);
        }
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
