namespace Ferrow;

/// <summary>
/// What a sound file holds, unpacked as far as it is needed: long music begins at once, and everybody who plays it reads the
/// same samples. A worker stays some seconds ahead of the one who is farthest, so that frames have nothing to do with it.
/// </summary>
internal sealed class SoundData(ISoundReader reader) : IThreadPoolWorkItem
{
    private const int Piece = 16384; // samples that are unpacked in one go: about a third of a second
    private const int SecondsAhead = 5;

    private readonly short[] _values = new short[checked(reader.Samples * reader.Channels)];
    private readonly Lock _reading = new();
    private volatile int _unpacked; // how many of the values are there
    private int _isWorking;

    /// <summary>The values from the beginning to at least this sample.</summary>
    public ReadOnlySpan<short> UpTo(int sample)
    {
        int wanted = Math.Min(sample + 1, reader.Samples) * reader.Channels;
        while (_unpacked < wanted)
            UnpackPiece(); // at the very beginning, and after a jump
        if (
            _unpacked < _values.Length
            && _unpacked - wanted < reader.Rate * reader.Channels * SecondsAhead
            && Interlocked.Exchange(ref _isWorking, 1) == 0
        )
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        return _values;
    }

    void IThreadPoolWorkItem.Execute()
    {
        int goal = Math.Min(_unpacked + reader.Rate * reader.Channels * SecondsAhead, _values.Length);
        while (_unpacked < goal)
            UnpackPiece();
        Volatile.Write(ref _isWorking, 0);
    }

    private void UnpackPiece()
    {
        lock (_reading)
        {
            int length = Math.Min(Piece * reader.Channels, _values.Length - _unpacked);
            reader.Read(_values.AsSpan(_unpacked, length));
            _unpacked += length;
        }
    }
}
