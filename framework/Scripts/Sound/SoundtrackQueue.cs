namespace TLW;

/// <summary>
/// The playlist of a <see cref="Soundtrack"/>, whose first entry is playing. It also keeps the playlist that was last stopped, and
/// the sample at which each interrupted track resumes.
/// </summary>
internal sealed class SoundtrackQueue
{
    private readonly OrderedDictionary<int, int> _resumeSamples = [];
    private List<QueuedSoundtrack> _tracks = [];
    private List<QueuedSoundtrack> _lastTracks = [];

    public int Count => _tracks.Count;

    public QueuedSoundtrack this[int index] => _tracks[index];

    /// <summary>Where the first track was when the queue was last stopped.</summary>
    public int LastTimeSamples { get; private set; }

    public string Text => SoundtrackText.WriteQueue(_tracks);
    public string LastText => SoundtrackText.WriteQueue(_lastTracks);
    public string PositionsText => SoundtrackText.WritePositions(_resumeSamples);

    public void Add(QueuedSoundtrack track) => _tracks.Add(track);

    /// <summary>The track starts at once, so its entry only keeps what an overlapping loop needs later.</summary>
    public void ReplaceWith(QueuedSoundtrack track)
    {
        QueuedSoundtrack entry = new(track.trackID, track.trackLoop);
        if (track.trackLoop && track.loopingOverlapTime > 0)
            entry = entry with { fadeTime = track.fadeTime, loopingOverlapTime = track.loopingOverlapTime };
        _tracks = [entry];
    }

    public void SetFirstLooping(bool loop) => _tracks[0] = _tracks[0] with { trackLoop = loop };

    /// <summary>The first track has played to its end, and has no position to resume at any more.</summary>
    public void DropFirst()
    {
        _resumeSamples.Remove(_tracks[0].trackID);
        _tracks.RemoveAt(0);
    }

    /// <summary>Empties the queue and keeps it for <see cref="ResumeLast"/>.</summary>
    public void Stop(int? sample)
    {
        // Stopping again during the fade-out must not wipe out the queue that was stopped.
        if (_tracks.Count == 0)
            return;
        LastTimeSamples = sample ?? LastTimeSamples;
        _lastTracks = _tracks;
        _tracks = [];
    }

    /// <summary>Queues the tracks that were last stopped. False when there are none.</summary>
    public bool ResumeLast()
    {
        _tracks.AddRange(_lastTracks);
        return _lastTracks.Count > 0;
    }

    public void SetResumeSample(int trackID, int sample) => _resumeSamples[trackID] = sample;

    public int GetStartSample(QueuedSoundtrack track) =>
        track.doResume ? _resumeSamples.GetValueOrDefault(track.trackID) : track.newTimeSamples;

    public void Load(string text, string lastText, int lastTimeSamples, string positionsText)
    {
        _tracks = [.. SoundtrackText.ReadQueue(text)];
        _lastTracks = [.. SoundtrackText.ReadQueue(lastText)];
        LastTimeSamples = lastTimeSamples;
        SoundtrackText.ReadPositions(positionsText, _resumeSamples);
    }

    public void Reset()
    {
        _tracks.Clear();
        _lastTracks.Clear();
        _resumeSamples.Clear();
    }
}
