namespace Ferrow;

/// <summary>A track's playback state for one director: its mixer and its clips' behaviours.</summary>
internal sealed class PlayingTrack(Director director, Track track)
{
    private readonly TrackClip[] _clips = [.. track.Clips];
    private readonly ClipInput[] _inputs = new ClipInput[track.Clips.Count];
    private readonly bool[] _isRunning = new bool[track.Clips.Count];
    private ClipBehaviour?[]? _behaviours;
    private TrackMixer? _mixer;
    private bool _isPlaying;

    /// <summary>Starts playing, or resumes with the same mixer and behaviours.</summary>
    public void Play()
    {
        if (_isPlaying)
            return;
        _isPlaying = true;
        if (_behaviours is not null)
            return;
        _behaviours = new ClipBehaviour?[_clips.Length];
        try
        {
            _mixer ??= track.CreateMixer(director);
            for (int i = 0; i < _clips.Length; i++)
                _behaviours[i] = _clips[i].Create(director);
        }
        catch (Exception exception)
        {
            Log.Error(exception, director);
        }
    }

    /// <summary>Runs one frame: ends and begins clips, updates the current ones, then runs the mixer.</summary>
    public void Update(double time, bool isAtEnd, FerrowObject? binding)
    {
        for (int i = 0; i < _clips.Length; i++)
            if (_isRunning[i] && !Covers(_clips[i], time, isAtEnd))
                Pause(i);
        for (int i = 0; i < _clips.Length && _isPlaying; i++)
        {
            if (_isRunning[i] || !Covers(_clips[i], time, isAtEnd))
                continue;
            _isRunning[i] = true;
            Call(_behaviours![i], binding, static (behaviour, _) => behaviour.OnPlay());
        }
        for (int i = 0; i < _clips.Length && _isPlaying; i++)
            if (_isRunning[i])
                Call(_behaviours![i], binding, static (behaviour, binding) => behaviour.OnFrame(binding));
        if (_isPlaying)
            Mix(time, isAtEnd, binding);
    }

    /// <summary>Evaluates a time without playing (scrubbing), on the tracks that support it.</summary>
    public void Show(double time, bool isAtEnd, FerrowObject? binding)
    {
        if (!track.SupportsScrubbing)
            return;
        _mixer ??= track.CreateMixer(director);
        Mix(time, isAtEnd, binding);
    }

    /// <summary>Ends the running clips when the timeline loops.</summary>
    public void EndRound()
    {
        for (int i = 0; i < _clips.Length; i++)
            if (_isRunning[i])
                Pause(i);
    }

    /// <summary>Playing has ended, for whatever reason.</summary>
    public void Stop()
    {
        if (!_isPlaying)
            return;
        _isPlaying = false;
        EndRound();
        try
        {
            _mixer?.OnStop();
        }
        catch (Exception exception)
        {
            Log.Error(exception, director);
        }
    }

    private void Mix(double time, bool isAtEnd, FerrowObject? binding)
    {
        if (_mixer is null)
            return;
        for (int i = 0; i < _clips.Length; i++)
        {
            double own = time - _clips[i].Start;
            float weight = Covers(_clips[i], time, isAtEnd) ? _clips[i].WeightAt(own) : 0;
            _inputs[i] = new ClipInput(_behaviours?[i], weight, own, _clips[i].Duration);
        }
        try
        {
            _mixer.OnFrame(_inputs, binding);
        }
        catch (Exception exception)
        {
            Log.Error(exception, director);
        }
    }

    private void Pause(int clip)
    {
        _isRunning[clip] = false;
        Call(_behaviours![clip], null, static (behaviour, _) => behaviour.OnPause());
    }

    private void Call(ClipBehaviour? behaviour, FerrowObject? binding, Action<ClipBehaviour, FerrowObject?> call)
    {
        if (behaviour is null)
            return;
        try
        {
            call(behaviour, binding);
        }
        catch (Exception exception)
        {
            Log.Error(exception, director);
        }
    }

    /// <summary>A clip's end time is exclusive, except at the end of the timeline, where the last clip holds.</summary>
    private static bool Covers(TrackClip clip, double time, bool isAtEnd) =>
        time >= clip.Start && (time < clip.End || (isAtEnd && clip.End >= time - Clock.Tolerance));
}
