using System.Buffers.Binary;

namespace Ferrow;

/// <summary>
/// The data chunks of a PNG file as one stream. Reading them in place leaves no large arrays behind, which would cause full
/// garbage collections.
/// </summary>
internal sealed class PngDataStream : Stream
{
    private const int ChecksumLength = 4;

    private readonly Stream _file;
    private long _leftInChunk;

    private PngDataStream(Stream file, long firstLength)
    {
        _file = file;
        _leftInChunk = firstLength;
    }

    public override bool CanRead => true;
    public override bool CanSeek => false;
    public override bool CanWrite => false;
    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    /// <summary>
    /// Skips from the end of the header to the first data chunk; null if the file uses colour-key transparency, which is rare and
    /// not handled here.
    /// </summary>
    public static PngDataStream? Open(Stream file)
    {
        Span<byte> kind = stackalloc byte[4];
        while (true)
        {
            long length = ReadChunkHeader(file, kind);
            if (kind.SequenceEqual("tRNS"u8))
                return null;
            if (kind.SequenceEqual("IDAT"u8))
                return new PngDataStream(file, length);
            file.Position += length + ChecksumLength;
        }
    }

    public override int Read(Span<byte> buffer)
    {
        Span<byte> kind = stackalloc byte[4];
        while (_leftInChunk == 0)
        {
            _file.Position += ChecksumLength;
            long length = ReadChunkHeader(_file, kind);
            _leftInChunk = kind.SequenceEqual("IDAT"u8) ? length : -1;
        }
        if (_leftInChunk < 0)
            return 0;
        int count = _file.Read(buffer[..(int)Math.Min(buffer.Length, _leftInChunk)]);
        _leftInChunk -= count;
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override void Flush() { }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    /// <summary>Returns the length of the chunk's data; throws if the file is too short for it.</summary>
    private static long ReadChunkHeader(Stream file, Span<byte> kind)
    {
        Span<byte> header = stackalloc byte[8];
        file.ReadExactly(header);
        header[4..].CopyTo(kind);
        long length = BinaryPrimitives.ReadUInt32BigEndian(header);
        return length + ChecksumLength <= file.Length - file.Position
            ? length
            : throw new InvalidDataException("The picture breaks off.");
    }
}
