namespace Ferrow;

/// <summary>
/// Streams a clip: a cache of decoded chunks that all its voices share. A worker decodes a few seconds ahead of every voice, and
/// the chunks used longest ago are dropped, so that long music takes little memory and can be entered anywhere.
/// </summary>
internal sealed class SoundStream : IThreadPoolWorkItem
{
    /// <summary>Samples of each channel in a chunk: about a third of a second.</summary>
    public const int ChunkLength = 16384;

    private const int ChunksAhead = 8;
    private const int ChunksKept = 48;

    private readonly ISoundReader _reader;
    private readonly short[]?[] _chunks;
    private readonly long[] _lastUse;
    private readonly Lock _decoding = new();
    private long _uses;
    private int _keptCount;

    // The worker's queue, most urgent first
    private readonly List<int> _wanted = new(ChunksKept);
    private readonly Lock _queueing = new();
    private bool _isWorking;

    public SoundStream(ISoundReader reader)
    {
        _reader = reader;
        int count = (int)(((long)reader.Samples + ChunkLength - 1) / ChunkLength);
        _chunks = new short[count][];
        _lastUse = new long[count];
    }

    /// <summary>
    /// The interleaved values of a chunk. One that is not decoded yet is either decoded on the spot or, without
    /// <paramref name="mayWait"/>, left to the worker and answered with null.
    /// </summary>
    public short[]? GetChunk(int index, bool mayWait)
    {
        _lastUse[index] = ++_uses;
        short[]? chunk = Volatile.Read(ref _chunks[index]);
        if (chunk is null && mayWait)
            chunk = Decode(index);
        else if (chunk is null)
            Request(index, isUrgent: true);

        // The read-ahead wraps round, for the clip may loop.
        for (int ahead = 1; ahead <= ChunksAhead && ahead < _chunks.Length; ahead++)
        {
            int next = (index + ahead) % _chunks.Length;
            _lastUse[next] = _uses;
            if (_chunks[next] is null)
                Request(next, isUrgent: false);
        }
        return chunk;
    }

    void IThreadPoolWorkItem.Execute()
    {
        while (TakeRequest() is { } index)
            Decode(index);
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
            var chunk = new short[Math.Min(ChunkLength, _reader.Samples - firstSample) * _reader.Channels];
            _reader.Read(firstSample, chunk);
            if (_keptCount == ChunksKept)
                DropOldest();
            _keptCount++;
            Volatile.Write(ref _chunks[index], chunk);
            return chunk;
        }
    }

    /// <summary>The array is left to the garbage collector and not used again: a voice may be reading it.</summary>
    private void DropOldest()
    {
        int oldest = -1;
        for (int i = 0; i < _chunks.Length; i++)
            if (_chunks[i] is not null && (oldest < 0 || _lastUse[i] < _lastUse[oldest]))
                oldest = i;
        _chunks[oldest] = null;
        _keptCount--;
    }
}
