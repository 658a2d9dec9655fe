using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// Plays a <see cref="Timeline"/> on the objects of its scene. The scene file binds each track, by name, to an object:
/// <code>{ "type": "Director", "timeline": "Harbour/departure", "bindings": { "Ann": "#Ann", "Horn": "#Boat" } }</code>
/// </summary>
public class Director : Component
{
    private const double ShortestRound = 0.001;
    private const int MostRoundsInAFrame = 1000;

    private Timeline? _timeline;
    private List<FerrowObject?>? _targets; // by track index
    private PlayingTrack[]? _tracks;
    private EventSchedule<TimelineMarker> _markers = new([]);
    private EventSchedule<TimelineMarker>.Cursor _nextMarker;
    private double _duration;
    private double _time;
    private int _jumpCount; // tells a loop that a listener has set the time, even to the same value
    private bool _isFresh; // its starting time has not been shown yet

    /// <summary>Setting another timeline stops the current one; bindings are kept by track index.</summary>
    public Timeline? Timeline
    {
        get => _timeline;
        set
        {
            if (_timeline == value)
                return;
            Stop();
            if (_timeline is not null)
                _targets ??= FindTargets();
            _timeline = value;
            _duration = value?.Duration ?? 0;
            _markers = new(value is null ? [] : value.Markers.Select(static marker => (marker.Time, marker)));
        }
    }

    /// <summary>Seconds from the timeline's start. Setting it seeks without raising markers.</summary>
    public double Time
    {
        get => _time;
        set
        {
            JumpTo(value);
            _isFresh = true;
        }
    }

    /// <summary>Seconds up to the end of the timeline's last clip or marker.</summary>
    public double Duration => _duration;

    /// <summary>What it does at the timeline's end.</summary>
    public WrapMode Wrap { get; set; }

    /// <summary>Starts playing whenever the director is switched on.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Uses unscaled time, and so keeps playing while the game is paused.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>False while paused or stopped; true while it holds at the end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>What the scene file binds the tracks to, by their names.</summary>
    [DataMember(Name = "bindings")]
    internal Dictionary<string, FerrowObject> Bindings { get; set; } = [];

    /// <summary>The time was set since the tracks last saw it.</summary>
    internal bool HasJumped { get; private set; }

    private bool IsAtEnd => _time >= _duration - Clock.Tolerance;
    private bool Loops => Wrap == WrapMode.Loop && _duration >= ShortestRound;
    private List<FerrowObject?> Targets => _targets ??= FindTargets();
    private PlayingTrack[] Tracks => _tracks ??= [.. _timeline!.Tracks.Select(track => new PlayingTrack(this, track))];

    /// <summary>Plays from <see cref="Time"/>.</summary>
    public void Play()
    {
        if (IsPlaying || _timeline is null)
            return;
        if (!IsOn)
        {
            Log.Warning($"\"{Name}\" cannot play its timeline: it is switched off.", this);
            return;
        }
        IsPlaying = _isFresh = true;
    }

    /// <summary>Ends the running clips and keeps the time, from which <see cref="Play"/> goes on.</summary>
    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        foreach (PlayingTrack track in _tracks ?? [])
            track.Stop();
    }

    /// <summary>Ends the running clips and rewinds.</summary>
    public void Stop()
    {
        Pause();
        _tracks = null;
        Time = 0;
    }

    /// <summary>
    /// Advances manually; with 0, no markers are raised. While stopped, only the engine's own tracks are evaluated.
    /// </summary>
    public void Advance(double seconds)
    {
        if (_timeline is null || double.IsNaN(seconds))
            return;
        if (IsPlaying)
        {
            MoveOn(seconds, tellsMarkers: seconds > 0);
            return;
        }
        _time = Math.Min(_time + seconds, _duration);
        for (int i = 0; i < Tracks.Length; i++)
            Tracks[i].Show(_time, _time >= _duration, TargetAt(i));
        HasJumped = false;
    }

    /// <summary>The object that a track is bound to.</summary>
    public FerrowObject? GetBinding(Track track) => FindTrack(track) is var index and >= 0 ? TargetAt(index) : null;

    /// <summary>Binds a track of the timeline to an object or a component; another timeline's track is ignored.</summary>
    public void Bind(Track track, FerrowObject? target)
    {
        int index = FindTrack(track);
        if (index < 0)
            return;
        while (Targets.Count <= index)
            Targets.Add(null);
        Targets[index] = target;
    }

    /// <summary>
    /// Finds an object by name for a clip: under the director first, then anywhere in its scene, including inactive objects.
    /// </summary>
    public T? Find<T>(string name)
        where T : class
    {
        if (FindBelow<T>(Transform, name) is { } near)
            return near;
        foreach (GameObject it in GameRun.Current.World.Objects)
            if (it.Scene == GameObject.Scene && !it.IsDestroyed && it.Name == name && As<T>(it) is { } found)
                return found;
        return null;
    }

    internal override void EngineEnable()
    {
        GameRun.Current.Animation.Directors.Join(this);
        if (PlayOnEnable)
            Play();
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Animation.Directors.Leave(this);
        Stop();
    }

    internal void Update(Clock clock)
    {
        if (!IsPlaying)
            return;
        double passed = UsesRealTime ? clock.RealDelta : clock.Delta;
        if (_isFresh)
            passed = 0;
        _isFresh = false;
        MoveOn(passed, tellsMarkers: true);
    }

    /// <summary>The object that a track's target is, or belongs to.</summary>
    internal static GameObject? ObjectOf(FerrowObject? target) =>
        target.OrNull() as GameObject ?? (target.OrNull() as Component)?.GameObject;

    private void JumpTo(double time)
    {
        _time = time > 0 ? time : 0; // NaN too becomes 0
        _nextMarker.JumpTo(_markers, _time, 0);
        _jumpCount++;
        HasJumped = true;
    }

    private void MoveOn(double seconds, bool tellsMarkers)
    {
        // A time that was set beyond the end is a jump: the rounds before it are not played.
        if (Loops && _time > _duration)
            JumpTo(_time % _duration);
        _time += seconds;
        if (Loops)
            PlayFinishedRounds(tellsMarkers);
        if (IsAtEnd)
            _time = _duration;

        PlayingTrack[] tracks = Tracks;
        double time = _time;
        foreach (PlayingTrack track in tracks)
            if (IsPlaying)
                track.Play();
        for (int i = 0; i < tracks.Length; i++)
            if (IsPlaying && tracks == _tracks)
                tracks[i].Update(time, IsAtEnd, TargetAt(i));
        if (_time != time)
            return; // a clip stopped the timeline or seeked; that takes effect in the next frame
        HasJumped = false;

        if (tellsMarkers)
            RaiseMarkers(time);
        if (Wrap == WrapMode.Once && IsPlaying && !HasJumped && IsAtEnd)
            Stop();
    }

    private void PlayFinishedRounds(bool tellsMarkers)
    {
        int jumpCount = _jumpCount;
        for (int round = 0; IsPlaying && IsAtEnd; round++)
        {
            if (round == MostRoundsInAFrame)
            {
                JumpTo(_time % _duration);
                return;
            }
            if (tellsMarkers)
                RaiseMarkers(_duration);
            if (_jumpCount != jumpCount)
                return;
            foreach (PlayingTrack track in _tracks ?? [])
                track.EndRound();
            _time = Math.Max(0, _time - _duration);
            _nextMarker.JumpTo(_markers, 0, 0);
        }
    }

    private void RaiseMarkers(double time)
    {
        int jumpCount = _jumpCount;
        while (IsPlaying && _jumpCount == jumpCount && _nextMarker.TryTake(_markers, time, 0, out TimelineMarker? marker))
        {
            List<Component> listeners = GameObject.Components;
            for (int i = 0; i < listeners.Count; i++)
            {
                try
                {
                    listeners[i].OnMarker(this, marker);
                }
                catch (Exception exception)
                {
                    Log.Error(exception, listeners[i]);
                }
            }
        }
    }

    private List<FerrowObject?> FindTargets()
    {
        foreach (string name in Bindings.Keys)
            if (!_timeline!.Tracks.Any(track => track.Name == name))
                Log.Warning($"{Name}: no track of \"{_timeline.Name}\" is called \"{name}\".", this);
        return [.. _timeline!.Tracks.Select(track => Bindings.GetValueOrDefault(track.Name))];
    }

    private FerrowObject? TargetAt(int track) => track < Targets.Count ? Targets[track].OrNull() : null;

    private int FindTrack(Track track)
    {
        for (int i = 0; i < _timeline?.Tracks.Count; i++)
            if (_timeline.Tracks[i] == track)
                return i;
        return -1;
    }

    private static T? FindBelow<T>(Transform at, string name)
        where T : class
    {
        if (at.GameObject.Name == name && As<T>(at.GameObject) is { } found)
            return found;
        foreach (Transform child in at.ChildList)
            if (FindBelow<T>(child, name) is { } below)
                return below;
        return null;
    }

    private static T? As<T>(GameObject it)
        where T : class => (object)it as T ?? it.Get<T>();
}
