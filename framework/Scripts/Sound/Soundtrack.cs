namespace TLW;

/// <summary>
/// The persistent player of music or ambience: a queue of numbered tracks, of which the first is playing, with fades,
/// crossfades, overlapping loops and resume positions. Operations return the seconds that their transition takes.
/// </summary>
public abstract class Soundtrack : Sound
{
    private const float ShortestFade = 0.001f;

    private readonly SoundtrackQueue _queue = new();
    private readonly OutgoingTracks _outgoing = new();

    // The track that waits for the old one to fade out
    private QueuedSoundtrack? _delayedTrack;
    private float _delayTime;

    private bool _wasPlayingLastFrame;
    private int _timeSamplesBackup = -1;

    /// <summary>Where the first track was when the queue was last stopped.</summary>
    public int LastTimeSamples => _queue.LastTimeSamples;

    /// <summary>The old track is fading out and the next has not begun.</summary>
    public bool IsBetweenTracks => _delayedTrack is not null;

    /// <summary>The playing track loops, and no queued one ends it by fading in.</summary>
    internal bool IsEndless => audioSource is { IsLooping: true } && (_queue.Count < 2 || _queue[1].fadeTime <= 0);

    protected abstract List<MusicStorage> Storages { get; }
    protected abstract bool IsMusic { get; }
    protected abstract bool PlaysWhilePaused { get; }
    protected abstract float LoadFadeTime { get; }
    protected abstract bool CrossfadeWhenLoading { get; }
    protected abstract bool RestartTrackWhenLoading { get; }
    protected virtual bool EndsOthers => false;

    protected static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>The source's position, while it holds the clip of the queue's first track.</summary>
    private int? CurrentTrackSample =>
        _queue.Count > 0 && audioSource is { Clip: { } clip } source && GetSoundtrack(_queue[0].trackID)?.audioClip == clip
            ? source.Sample
            : null;

    public override void OnWake()
    {
        base.OnWake();
        soundType = IsMusic ? SoundType.Music : SoundType.SFX;
        playWhilePaused = PlaysWhilePaused;
        surviveSceneChange = true;
        OnInitialiseScene();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnRestartGame += OnRestartGame;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnRestartGame -= OnRestartGame;
    }

    public override void _Update()
    {
        if ((gameIsPaused && !PlaysWhilePaused) || audioSource is not { } source)
            return;

        _outgoing.Update();

        if (_delayedTrack is { } delayed)
            UpdateDelay(delayed);
        else if (_queue.Count > 0)
            UpdateQueue(source);
        base._Update();
        if (IsBetweenTracks)
            return;

        bool hasStopped = _wasPlayingLastFrame && !source.IsPlaying;
        _wasPlayingLastFrame = source.IsPlaying;
        if (hasStopped)
            EventManager.Call_OnStopSoundtrack(IsMusic, 0);
    }

    /// <summary>Plays or queues a track. With a fade time, a playing track fades out first and the new one in afterwards.</summary>
    public float Play(
        int trackID,
        bool loop,
        bool isQueued,
        float fadeTime,
        bool resumeIfPlayedBefore = false,
        int newTrackTimeSamples = 0,
        float loopingOverlapTime = 0
    ) => HandlePlay(new(trackID, loop, fadeTime, false, resumeIfPlayedBefore, newTrackTimeSamples, loopingOverlapTime), isQueued);

    /// <summary>Plays or queues a track that fades in while the playing one fades out.</summary>
    public float Crossfade(
        int trackID,
        bool loop,
        bool isQueued,
        float fadeTime,
        bool resumeIfPlayedBefore = false,
        int newTrackTimeSamples = 0,
        float loopingOverlapTime = 0
    ) =>
        HandlePlay(
            new(trackID, loop, fadeTime, fadeTime > 0, resumeIfPlayedBefore, newTrackTimeSamples, loopingOverlapTime),
            isQueued
        );

    public float ResumeLastQueue(float fadeTime, bool playFromStart)
    {
        if (_queue.Count > 0)
        {
            TLWDebug.LogWarning("Can't resume last stopped track, as a track is already playing.", this);
            return 0;
        }
        if (!_queue.ResumeLast())
        {
            TLWDebug.LogWarning("Can't resume track - nothing in the queue!", this);
            return 0;
        }
        StartTrack(_queue[0], playFromStart ? 0 : LastTimeSamples, fadeTime);
        return fadeTime;
    }

    public float StopAll(float fadeTime, bool storeCurrentIndex = true)
    {
        bool isActive = audioSource is { Clip: not null } source && (source.IsPlaying || IsCrossfading() || IsBetweenTracks);
        return isActive ? ForceStopAll(fadeTime, storeCurrentIndex) : 0;
    }

    public float ForceStopAll(float fadeTime, bool storeCurrentIndex = true)
    {
        _outgoing.Stop();
        if (storeCurrentIndex)
            StoreCurrentTrackSample();
        _delayedTrack = null;
        _queue.Stop(CurrentTrackSample);
        EventManager.Call_OnStopSoundtrack(IsMusic, fadeTime);
        FadeOut(fadeTime);
        return fadeTime;
    }

    /// <summary>-1 while nothing is queued.</summary>
    public int GetCurrentTrackID() => _queue.Count > 0 ? _queue[0].trackID : -1;

    public MusicStorage? GetSoundtrack(int trackID)
    {
        foreach (MusicStorage storage in Storages)
            if (storage.ID == trackID)
                return storage;
        return null;
    }

    public bool IsCrossfading() => _outgoing.AreFading;

    /// <summary>Makes another track resume at the position that the playing one has now.</summary>
    public void SyncTrackWithCurrent(int trackID) => _queue.SetResumeSample(trackID, audioSource?.Sample ?? 0);

    public void SetRelativeVolume() => SetMaxVolume();

    /// <summary>Takes the playing position on the main thread, for a save that is written on a worker.</summary>
    public void PrepareSaveBeforeThreading() => _timeSamplesBackup = CurrentTrackSample ?? 0;

    public abstract MainData SaveMainData(MainData mainData);

    public abstract void LoadMainData(MainData mainData);

    protected SavedState Save()
    {
        int timeSamples = _timeSamplesBackup >= 0 ? _timeSamplesBackup : CurrentTrackSample ?? 0;
        _timeSamplesBackup = -1;
        return new SavedState(_queue.Text, _queue.LastText, timeSamples, LastTimeSamples, _queue.PositionsText);
    }

    protected void Load(SavedState saved)
    {
        bool crossfades = CrossfadeWhenLoading && LoadFadeTime > 0;
        if (!crossfades)
            ForceStopAll(0, storeCurrentIndex: false);

        _delayedTrack = null;
        _queue.Load(saved.Queue, saved.LastQueue, saved.LastTimeSamples, saved.Positions);

        if (_queue.Count > 0 && HasClip(_queue[0].trackID))
        {
            if (crossfades)
                _outgoing.Add(this, LoadFadeTime);
            StartTrack(_queue[0], RestartTrackWhenLoading ? 0 : saved.TimeSamples, LoadFadeTime);
        }
        else if (crossfades)
            FadeOut(LoadFadeTime);
    }

    private bool HasClip(int trackID) => GetSoundtrack(trackID)?.audioClip.Alive() == true;

    private float HandlePlay(QueuedSoundtrack track, bool isQueued)
    {
        if (!HasClip(track.trackID))
        {
            TLWDebug.LogWarning($"Cannot play {Name} - no AudioClip assigned to track {track.trackID}!", this);
            return 0;
        }
        if (_queue.Count > 0 && isQueued)
        {
            _queue.Add(track);
            return 0;
        }
        if (_queue.Count > 0 && _queue[0].trackID == track.trackID)
        {
            if (track.doResume)
                SetLooping(track.trackLoop);
            return 0;
        }

        bool wasPlaying = _queue.Count > 0;
        ReplaceQueue(track);
        if (wasPlaying)
            return ChangeTo(track);
        float fadeTime = track.fadeTime > 0 || gameIsPaused ? track.fadeTime : ShortestFade;
        StartTrack(track, _queue.GetStartSample(track), fadeTime);
        return MathF.Max(0, track.fadeTime);
    }

    private void SetLooping(bool loop)
    {
        _queue.SetFirstLooping(loop);
        if (_delayedTrack is { } delayed)
            _delayedTrack = delayed with { trackLoop = loop };
        else
            audioSource?.IsLooping = loop;
    }

    private void ReplaceQueue(QueuedSoundtrack track)
    {
        if (EndsOthers)
            EndOthers();
        StoreCurrentTrackSample();
        _delayedTrack = null;
        _queue.ReplaceWith(track);
        EventManager.Call_OnPlaySoundtrack(track.trackID, IsMusic, track.trackLoop, track.fadeTime, _queue.GetStartSample(track));
    }

    /// <summary>Changes from the playing track to another by a cut, a crossfade or a fade out and in, as the new track asks.</summary>
    private float ChangeTo(QueuedSoundtrack track)
    {
        // The end of an overlapping loop may still be fading out, for longer than this change takes.
        _outgoing.EndWithin(track.fadeTime);
        if (track.fadeTime <= 0)
        {
            Stop();
            StartTrack(track, _queue.GetStartSample(track), 0);
            return 0;
        }
        if (track.isCrossfade)
        {
            _outgoing.Add(this, track.fadeTime);
            StartTrack(track, _queue.GetStartSample(track), track.fadeTime);
            return track.fadeTime;
        }
        FadeOutThenIn(track);
        return 2 * track.fadeTime;
    }

    private void FadeOutThenIn(QueuedSoundtrack track)
    {
        _delayedTrack = track;
        _delayTime = track.fadeTime;
        FadeOut(track.fadeTime);
    }

    private void UpdateDelay(QueuedSoundtrack track)
    {
        _delayTime -= gameIsPaused ? Time.Step : Time.Delta;
        if (_delayTime > 0)
            return;
        _delayedTrack = null;
        StartTrack(track, _queue.GetStartSample(track), track.fadeTime);
    }

    private void UpdateQueue(AudioSource source)
    {
        QueuedSoundtrack current = _queue[0];
        if (!source.IsPlaying)
        {
            _queue.DropFirst();
            if (_queue.Count > 0)
                StartTrack(_queue[0], _queue.GetStartSample(_queue[0]), 0);
        }
        else if (_queue.Count > 1 && IsWithinOfEnd(source, _queue[1].fadeTime))
        {
            _queue.DropFirst();
            ChangeTo(_queue[0]);
        }
        else if (_queue.Count == 1 && IsDueToOverlap(source, current))
        {
            _outgoing.Add(this, current.loopingOverlapTime);
            FadeIn(current.loopingOverlapTime, loop: true);
        }
    }

    private static bool IsWithinOfEnd(AudioSource source, float seconds) =>
        seconds > 0 && source.Clip is { } clip && source.Time > clip.Length - seconds;

    // An overlap as long as the clip would restart it in every frame.
    private static bool IsDueToOverlap(AudioSource source, QueuedSoundtrack track) =>
        track.trackLoop && track.loopingOverlapTime < source.Clip?.Length && IsWithinOfEnd(source, track.loopingOverlapTime);

    private void StartTrack(QueuedSoundtrack track, int startSample, float fadeTime)
    {
        if (GetSoundtrack(track.trackID) is not { audioClip: not null } storage || audioSource is not { } source)
            return;
        source.Clip = storage.audioClip;
        source.Group = storage.overrideMixerGroup.OrNull() ?? (IsMusic ? Settings.musicMixerGroup : Settings.sfxMixerGroup);
        relativeVolume = storage.relativeVolume;
        if (fadeTime > 0)
            FadeIn(fadeTime, track.trackLoop, startSample);
        else
            PlayAtPoint(track.trackLoop, startSample);
    }

    private void StoreCurrentTrackSample()
    {
        if (CurrentTrackSample is { } sample)
            _queue.SetResumeSample(_queue[0].trackID, sample);
    }

    private void OnRestartGame()
    {
        _queue.Reset();
        _delayedTrack = null;
        _outgoing.Stop();
    }

    /// <summary>The five values that a soundtrack keeps in a save's main record.</summary>
    protected readonly record struct SavedState(
        string Queue,
        string LastQueue,
        int TimeSamples,
        int LastTimeSamples,
        string Positions
    );
}
