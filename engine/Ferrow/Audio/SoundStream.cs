namespace Ferrow;

/// <summary>
/// Streams a clip: a cache of decoded chunks that all its voices share. A worker decodes a few seconds ahead of every voice, and
/// <see cref="Trim"/> drops what the voices have left behind, so that long music takes little memory and can be entered anywhere.
/// </summary>
internal sealed class SoundStream : IThreadPoolWorkItem
{
    /// <summary>Samples of each channel in a chunk: about a third of a second.</summary>
    public const int ChunkLength = 16384;

    private const int ChunksAhead = 8;
    private const int MostSpareChunks = 8;

    private readonly ISoundReader _reader;
    private readonly short[]?[] _chunks;
    private readonly bool[] _isUsed; // by chunk, since the last Trim
    private readonly Stack<short[]> _spareChunks = new(MostSpareChunks); // locked on itself
    private readonly Lock _decoding = new();

    // The worker's queue, most urgent first
    private readonly List<int> _wanted = new(capacity: 48);
    private readonly Lock _queueing = new();
    private bool _isWorking;

    public SoundStream(ISoundReader reader)
    {
        _reader = reader;
        int count = (int)(((long)reader.Samples + ChunkLength - 1) / ChunkLength);
        _chunks = new short[count][];
        _isUsed = new bool[count];
    }

    /// <summary>
    /// The interleaved values of a chunk. One that is not decoded yet is either decoded on the spot or, without
    /// <paramref name="mayWait"/>, left to the worker and answered with null. It is valid until the next <see cref="Trim"/>.
    /// </summary>
    public short[]? GetChunk(int index, bool mayWait)
    {
        _isUsed[index] = true;
        short[]? chunk = Volatile.Read(ref _chunks[index]);
        if (chunk is null && mayWait)
            chunk = Decode(index);
        else if (chunk is null)
            Request(index, isUrgent: true);

        // The read-ahead wraps round, for the clip may loop.
        for (int ahead = 1; ahead <= ChunksAhead && ahead < _chunks.Length; ahead++)
        {
            int next = (index + ahead) % _chunks.Length;
            _isUsed[next] = true;
            if (_chunks[next] is null)
                Request(next, isUrgent: false);
        }
        return chunk;
    }

    /// <summary>
    /// Drops the chunks that were not asked for since the last call, except the first, which lets the clip start without delay.
    /// Returns true if the stream was idle; it has then closed its decoder as well.
    /// </summary>
    public bool Trim()
    {
        bool isIdle = !_isUsed.Contains(true) && !IsWorking();
        for (int i = 1; i < _chunks.Length; i++)
        {
            if (_isUsed[i] || _chunks[i] is not { } chunk)
                continue;
            _chunks[i] = null;
            Recycle(chunk);
        }
        Array.Clear(_isUsed);
        if (isIdle)
        {
            _spareChunks.Clear();
            _reader.Close();
        }
        return isIdle;
    }

    void IThreadPoolWorkItem.Execute()
    {
        while (TakeRequest() is { } index)
            Decode(index);
    }

    private bool IsWorking()
    {
        lock (_queueing)
            return _isWorking;
    }

    private void Request(int index, bool isUrgent)
    {
        lock (_queueing)
        {
            if (isUrgent)
            {
                _wanted.Remove(index);
                _wanted.Insert(0, index);
            }
            else if (!_wanted.Contains(index))
                _wanted.Add(index);
            if (_isWorking)
                return;
            _isWorking = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    private int? TakeRequest()
    {
        lock (_queueing)
        {
            _isWorking = _wanted.Count > 0;
            if (!_isWorking)
                return null;
            int index = _wanted[0];
            _wanted.RemoveAt(0);
            return index;
        }
    }

    private short[] Decode(int index)
    {
        lock (_decoding)
        {
            if (_chunks[index] is { } decoded)
                return decoded;
            int firstSample = index * ChunkLength;
            short[] chunk = NewChunk(Math.Min(ChunkLength, _reader.Samples - firstSample));
            _reader.Read(firstSample, chunk);
            Volatile.Write(ref _chunks[index], chunk);
            return chunk;
        }
    }

    /// <summary>Keeps a dropped chunk for reuse: as garbage they would pile up in the oldest generation, at 10 MB a minute.</summary>
    private void Recycle(short[] chunk)
    {
        lock (_spareChunks)
            if (chunk.Length == ChunkLength * _reader.Channels && _spareChunks.Count < MostSpareChunks)
                _spareChunks.Push(chunk);
    }

    private short[] NewChunk(int samples)
    {
        lock (_spareChunks)
        {
            if (samples < ChunkLength || !_spareChunks.TryPop(out short[]? chunk))
                return new short[samples * _reader.Channels];
            Array.Clear(chunk);
            return chunk;
        }
    }
}
