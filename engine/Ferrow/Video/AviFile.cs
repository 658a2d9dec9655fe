using System.Buffers.Binary;
using System.Text;

namespace Ferrow;

/// <summary>The frame rate of an AVI file's first video stream, and where its frames lie in the file.</summary>
internal sealed class AviFile
{
    private const int ChunkHeaderLength = 8; // id, length
    private const int ListHeaderLength = 12; // id, length, kind

    private readonly string _path;
    private readonly List<(long Offset, int Length)> _frames = [];
    private int _streamCount;
    private string? _videoChunkPrefix;

    /// <summary>Indexes the file; a damaged one throws.</summary>
    public AviFile(string path)
    {
        _path = path;
        using FileStream file = File.OpenRead(path);
        Span<byte> header = stackalloc byte[ListHeaderLength];
        file.ReadExactly(header);
        if (!header.StartsWith("RIFF"u8) || !header.EndsWith("AVI "u8))
            throw new InvalidDataException("this is no AVI file");

        while (file.Position + ChunkHeaderLength <= file.Length)
            ReadChunk(file);
        if (_frames.Count == 0)
            throw new InvalidDataException("it has no video frames");
    }

    public double FramesPerSecond { get; private set; }
    public int FrameCount => _frames.Count;

    /// <summary>In pixels, as the file claims; 0 if it does not say. Of interlaced video, each JPEG picture has half of it.</summary>
    public int Height { get; private set; }

    /// <summary>Whether it has a sound of its own, which is not played.</summary>
    public bool HasSound { get; private set; }

    /// <summary>Reads a frame's JPEG file into the buffer, which is replaced when it is too small.</summary>
    public ArraySegment<byte> ReadFrame(int frame, ref byte[] buffer)
    {
        (long offset, int length) = _frames[frame];
        int start = MotionJpeg.Tables.Length; // room to put them in front
        if (buffer.Length < start + length)
            buffer = new byte[start + length + length / 2];

        // Opened for each frame, so that a decoder dropped in mid-frame leaves nothing to close.
        using FileStream file = new(_path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        file.Position = offset;
        file.ReadExactly(buffer, start, length);
        if (!MotionJpeg.LacksTables(buffer.AsSpan(start, length)))
            return new ArraySegment<byte>(buffer, start, length);
        buffer.AsSpan(start, 2).CopyTo(buffer);
        MotionJpeg.Tables.CopyTo(buffer, 2);
        return new ArraySegment<byte>(buffer, 0, start + length);
    }

    /// <summary>Lists are entered rather than skipped, so one flat walk meets every chunk, and the file's own index is not needed.</summary>
    private void ReadChunk(FileStream file)
    {
        Span<byte> header = stackalloc byte[ChunkHeaderLength];
        file.ReadExactly(header);
        string id = Encoding.ASCII.GetString(header[..4]);
        if (id is "RIFF" or "LIST")
        {
            file.Position += ListHeaderLength - ChunkHeaderLength;
            return;
        }

        long start = file.Position;
        int length = BinaryPrimitives.ReadInt32LittleEndian(header[4..]);
        if (length < 0 || start + length > file.Length)
            throw new InvalidDataException("the file breaks off");
        if (id == "strh")
            ReadStreamHeader(file);
        else if (id == "strf" && _videoChunkPrefix == $"{_streamCount - 1:00}" && length >= 12)
            ReadHeight(file);
        else if (id[..2] == _videoChunkPrefix && id[2..] is "dc" or "db")
            AddFrame(start, length);
        file.Position = start + length + length % 2;
    }

    private void ReadStreamHeader(FileStream file)
    {
        int stream = _streamCount++;
        Span<byte> header = stackalloc byte[28];
        file.ReadExactly(header);
        HasSound |= header.StartsWith("auds"u8);
        if (_videoChunkPrefix is not null || !header.StartsWith("vids"u8))
            return;

        uint scale = BinaryPrimitives.ReadUInt32LittleEndian(header[20..]);
        uint rate = BinaryPrimitives.ReadUInt32LittleEndian(header[24..]);
        FramesPerSecond = (double)rate / scale;
        if (FramesPerSecond is not (>= 0.1 and <= 1000))
            throw new InvalidDataException($"a video cannot have {rate} frames in {scale} seconds");
        _videoChunkPrefix = $"{stream:00}";
    }

    private void ReadHeight(FileStream file)
    {
        Span<byte> format = stackalloc byte[12];
        file.ReadExactly(format);
        Height = BinaryPrimitives.ReadInt32LittleEndian(format[8..]);
    }

    /// <summary>An empty chunk repeats the frame before it.</summary>
    private void AddFrame(long offset, int length)
    {
        if (length > 0)
            _frames.Add((offset, length));
        else if (_frames.Count > 0)
            _frames.Add(_frames[^1]);
    }
}
