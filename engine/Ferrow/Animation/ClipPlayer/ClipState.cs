namespace Ferrow;

/// <summary>A clip in a <see cref="ClipPlayer"/>: its playback position, weight and settings.</summary>
public sealed class ClipState
{
    private double _time;
    private float _weight;
    private float _fadeTarget;
    private float _fadeRate; // weight a second; 0 while no fade runs
    private bool _isTimeNew = true; // a time that was set is shown once before it moves on
    private EventSchedule<ClipEvent>.Cursor _events;

    internal ClipState(Clip clip, string name)
    {
        Clip = clip;
        Name = name;
        Wrap = clip.Wrap;
    }

    /// <summary>The name under which the clip was added.</summary>
    public string Name { get; }

    /// <summary>The clip that it plays.</summary>
    public Clip Clip { get; }

    /// <summary>Whether the clip plays. A <see cref="WrapMode.Once"/> clip is disabled at its end.</summary>
    public bool Enabled { get; set; }

    /// <summary>Higher layers cover lower ones.</summary>
    public int Layer { get; set; }

    /// <summary>1 is the clip's own pace; a negative speed plays backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>What it does at the clip's end; at first the clip's own setting.</summary>
    public WrapMode Wrap { get; set; }

    /// <summary>Whether the clip's difference from its own first frame is added to the pose below it.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>A mask: when it is not empty, only these transforms and their descendants are animated.</summary>
    public List<Transform> Bones { get; } = [];

    /// <summary>The clip's share of the pose. Setting it ends a running fade.</summary>
    public float Weight
    {
        get => _weight;
        set
        {
            _weight = value;
            _fadeRate = 0;
        }
    }

    /// <summary>Seconds; grows past the clip's length. A value that is not finite counts as 0.</summary>
    public float Time
    {
        get => (float)_time;
        set
        {
            _time = float.IsFinite(value) ? value : 0;
            _isTimeNew = true;
            _events.JumpTo(Clip.EventSchedule, _time, RoundLength);
        }
    }

    /// <summary><see cref="Time"/> in shares of the clip's length. A clip without length is always at its end.</summary>
    public float NormalisedTime
    {
        get => Clip.Length > 0 ? Time / Clip.Length : 1;
        set => Time = value * Clip.Length;
    }

    /// <summary>What each of the clip's channels is bound to; filled by the mixer when the clip is first shown.</summary>
    internal ClipMixer.Binding? Binding { get; set; }

    /// <summary>True for a state that the queue has made.</summary>
    internal bool IsCopy { get; private init; }

    /// <summary>Seconds within the clip.</summary>
    internal float ClipTime =>
        (float)(RoundLength > 0 ? _time - Math.Floor(_time / RoundLength) * RoundLength : Math.Clamp(_time, 0, Clip.Length));

    internal bool IsFinished => Enabled && Wrap == WrapMode.Once && !_isTimeNew && (Speed < 0 ? _time <= 0 : Time >= Clip.Length);

    private double RoundLength => Wrap == WrapMode.Loop ? Clip.Length : 0;

    internal void Reset()
    {
        Enabled = false;
        Layer = 0;
        Speed = 1;
        Wrap = Clip.Wrap;
        IsAdditive = false;
        Bones.Clear();
        Time = 0;
        _fadeRate = 0;
    }

    internal ClipState Copy(string name)
    {
        var copy = new ClipState(Clip, name)
        {
            Layer = Layer,
            Speed = Speed,
            Wrap = Wrap,
            IsAdditive = IsAdditive,
            IsCopy = true,
        };
        copy.Bones.AddRange(Bones);
        return copy;
    }

    internal void Stop()
    {
        Enabled = false;
        Weight = 0;
        Time = 0;
    }

    internal void FadeTo(float weight, float seconds)
    {
        _fadeTarget = weight;
        _fadeRate = seconds > 0 ? MathF.Abs(weight - _weight) / seconds : 0;
        if (_fadeRate == 0)
            EndFade();
    }

    internal void Advance(double seconds)
    {
        if (!_isTimeNew)
            _time += seconds * Speed;
        _isTimeNew = false;
        if (_fadeRate == 0)
            return;

        float step = (float)(seconds * _fadeRate);
        if (MathF.Abs(_fadeTarget - _weight) > step)
            _weight += MathF.CopySign(step, _fadeTarget - _weight);
        else
            EndFade();
    }

    /// <summary>The next event that has come due. Only forward playback raises events.</summary>
    internal ClipEvent? TakeEvent() =>
        Enabled && Speed > 0 && _events.TryTake(Clip.EventSchedule, _time, RoundLength, out ClipEvent? due) ? due : null;

    private void EndFade()
    {
        Weight = _fadeTarget;
        if (_fadeTarget <= 0)
            Stop();
    }
}
