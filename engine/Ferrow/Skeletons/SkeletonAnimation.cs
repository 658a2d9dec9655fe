using System.Numerics;

namespace Ferrow;

/// <summary>2D skeletal (cut-out) animation: draws a skeleton and plays its clips, cross-fading from each to the next.</summary>
public class SkeletonAnimation : Renderer
{
    private readonly List<SkeletonEntry> _entries = []; // oldest first; all but the last are fading away
    private SkeletonData? _data;
    private SkeletonPose? _pose;
    private SkeletonFigure? _figure;
    private bool _isStale = true;
    private float _opacity = 1;

    /// <summary>Raised when the clip that plays reaches one of its events.</summary>
    public event Action<SkeletonEvent>? Happened;

    /// <summary>The skeleton. Setting another one starts it in its set-up pose.</summary>
    public SkeletonData? Data
    {
        get => _data;
        set
        {
            if (_data == value)
                return;
            _data = value;
            _entries.Clear();
            _pose = value is null ? null : new SkeletonPose(value);
            _figure = value is null ? null : new SkeletonFigure(value);
            _isStale = true;
        }
    }

    /// <summary>What plays now, or has played last and holds its last pose.</summary>
    public SkeletonEntry? Entry => _entries.Count > 0 ? _entries[^1] : null;

    /// <summary>For clips that fade the whole figure.</summary>
    internal float Opacity
    {
        get => _opacity;
        set
        {
            _isStale |= _opacity != value;
            _opacity = value;
        }
    }

    internal override Bounds LocalBounds => Figure?.Bounds ?? default;

    private SkeletonFigure? Figure
    {
        get
        {
            if (_isStale && _figure is not null)
            {
                _pose!.Take(_entries);
                _figure.Take(_pose, _opacity);
            }
            _isStale = false;
            return _figure;
        }
    }

    /// <summary>
    /// Plays a clip from its start and returns its entry, whose time, speed and cross-fade can still be changed. An unknown clip
    /// returns null and changes nothing.
    /// </summary>
    public SkeletonEntry? Play(string animation, bool loop)
    {
        if (FindClip(animation) is not { } clip)
            return null;
        // A skeleton that was off screen must not appear in the middle of a cross-fade from its old pose.
        if (!WasSeen)
            _entries.Clear();
        if (_entries.Count > 1 && _entries[^1].Cover <= 0)
            _entries.RemoveAt(_entries.Count - 1);
        _entries.Add(new SkeletonEntry(clip, loop, _data!.DefaultMix));
        _isStale = true;
        return _entries[^1];
    }

    /// <summary>
    /// Offsets a bone and its children, in pixels, on top of the animation, for example to turn a face towards a target. An
    /// unknown bone is ignored, because a character's views may have different bones.
    /// </summary>
    public void Shift(string bone, Vector2 by)
    {
        for (int i = 0; i < _data?.Bones.Count; i++)
            if (_data.Bones[i].Name == bone)
                _isStale |= _pose!.Shift(i, by);
    }

    /// <summary>Advances manually. With 0 the current state is shown at once, without events.</summary>
    public void Advance(float seconds)
    {
        foreach (SkeletonEntry entry in _entries)
            entry.Advance(seconds);
        Settle();
        if (seconds > 0)
            RaiseEvents();
    }

    internal override void EngineEnable()
    {
        base.EngineEnable();
        GameRun.Current.Animation.Skeletons.Join(this);
    }

    internal override void EngineDisable()
    {
        base.EngineDisable();
        GameRun.Current.Animation.Skeletons.Leave(this);
    }

    internal void Update(Clock clock)
    {
        if (_entries.Count == 0)
            return;
        foreach (SkeletonEntry entry in _entries)
            entry.Update(clock.Delta);
        Settle();
        RaiseEvents();
    }

    internal override void Paint(DrawList list, Camera camera)
    {
        // A clip started after the animation phase is shown at its start now, and advances from the next frame.
        if (Entry is { } entry)
            entry.IsFresh = false;
        Figure?.Paint(list, this, list.BeginPlane(Transform));
    }

    private SkeletonClip? FindClip(string name)
    {
        if (_data is null)
            return null;
        foreach (SkeletonClip clip in _data.Clips)
            if (clip.Name == name)
                return clip;
        return null;
    }

    /// <summary>Removes the entries that newer clips now cover completely.</summary>
    private void Settle()
    {
        int covering = _entries.Count - 1;
        while (covering > 0 && _entries[covering].Cover < 1)
            covering--;
        if (covering > 0)
            _entries.RemoveRange(0, covering);
        _isStale = true;
    }

    private void RaiseEvents()
    {
        // A listener may play another clip, which ends the old clip's events.
        for (int left = EventSchedule<SkeletonEvent>.MaxPerFrame; left > 0 && Entry?.TakeEvent() is { } due; left--)
            Happened.Raise(due, this);
    }
}
