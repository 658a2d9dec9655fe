using System.Numerics;

namespace Ferrow;

/// <summary>Shows a skeleton and plays its clips, one after the other, each fading into the next.</summary>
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

    /// <summary>The character. Another one begins in its set-up pose.</summary>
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
    /// Plays a clip from its start. What it answers may still be given another time, speed or cross-fade on the next lines;
    /// null for an unknown clip, which changes nothing.
    /// </summary>
    public SkeletonEntry? Play(string animation, bool loop)
    {
        if (FindClip(animation) is not { } clip)
            return null;
        // Who was out of sight until now must not be seen changing from what he did before.
        if (!WasSeen)
            _entries.Clear();
        if (_entries.Count > 1 && _entries[^1].Cover <= 0)
            _entries.RemoveAt(_entries.Count - 1);
        _entries.Add(new SkeletonEntry(clip, loop, _data!.DefaultMix));
        _isStale = true;
        return _entries[^1];
    }

    /// <summary>
    /// Holds a bone, with all it carries, so many pixels beside the place that its clips give it: a face that turns to somebody,
    /// whatever the body does. An unknown bone is left out, as not every view of a character has the same ones.
    /// </summary>
    public void Shift(string bone, Vector2 by)
    {
        for (int i = 0; i < _data?.Bones.Count; i++)
            if (_data.Bones[i].Name == bone)
                _isStale |= _pose!.Shift(i, by);
    }

    /// <summary>Moves on by hand. With 0 the present state is shown at once, without events.</summary>
    public void Advance(float seconds)
    {
        foreach (SkeletonEntry entry in _entries)
            entry.Advance(seconds);
        Settle();
        if (seconds > 0)
            TellEvents();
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
        TellEvents();
    }

    internal override void Paint(DrawList list, Camera camera)
    {
        // What was started after the animation phase is seen at its start now, and moves on in the next frame.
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

    /// <summary>Time has moved on: forgets what can no longer be seen below the newer clips.</summary>
    private void Settle()
    {
        int covering = _entries.Count - 1;
        while (covering > 0 && _entries[covering].Cover < 1)
            covering--;
        if (covering > 0)
            _entries.RemoveRange(0, covering);
        _isStale = true;
    }

    private void TellEvents()
    {
        // A listener may play something else: the old clip's events end with that.
        for (int left = EventLine<SkeletonEvent>.MostAtOnce; left > 0 && Entry?.TakeEvent() is { } due; left--)
            Happened.Raise(due, this);
    }
}
