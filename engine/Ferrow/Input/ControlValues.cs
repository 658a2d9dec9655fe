namespace Ferrow;

/// <summary>
/// The buffered values of a device's keys, buttons and axes. Input fed between two frames is visible throughout the next one. A
/// value that came and went in between is kept too, so a quick tap still gives a press and a release.
/// </summary>
internal sealed class ControlValues(int count)
{
    /// <summary>The threshold at which a control counts as held.</summary>
    public const float PressPoint = 0.5f;

    private readonly float[] _fed = new float[count];
    private readonly bool[] _isNew = new bool[count];
    private readonly float[] _before = new float[count];
    private readonly float[] _passing = new float[count];
    private readonly float[] _now = new float[count];
    private bool _wasFed;
    private bool _isSettled = true;

    /// <summary>True when a value came and went within this frame.</summary>
    public bool HasTransient { get; private set; }
    public bool IsAnyHeld { get; private set; }
    public bool WasAnyPressed { get; private set; }

    public void Feed(int control, float value)
    {
        if (_fed[control] == value)
            return;
        _passing[control] = _isNew[control] ? _fed[control] : _now[control];
        _isNew[control] = true;
        _fed[control] = value;
        _wasFed = true;
    }

    public void ReleaseAll()
    {
        for (int i = 0; i < _fed.Length; i++)
            Feed(i, 0);
    }

    /// <summary>Latches the input fed since the last frame.</summary>
    public void BeginFrame()
    {
        if (!_wasFed && _isSettled)
            return;
        _isSettled = !_wasFed;
        _wasFed = HasTransient = IsAnyHeld = WasAnyPressed = false;
        for (int i = 0; i < _now.Length; i++)
        {
            _before[i] = _now[i];
            if (!_isNew[i])
                _passing[i] = _now[i];
            _now[i] = _fed[i];
            _isNew[i] = false;
            HasTransient |= WasPressed(i) && WasReleased(i);
            IsAnyHeld |= IsHeld(i);
            WasAnyPressed |= WasPressed(i);
        }
    }

    /// <summary>True if the control is down right now, even if the frame has not latched that yet.</summary>
    public bool IsDown(int control) => IsHeld(_fed[control]);

    public float Get(int control, bool isTransient = false) => isTransient ? _passing[control] : _now[control];

    public bool IsHeld(int control) => IsHeld(_now[control]);

    public bool WasPressed(int control) =>
        IsHeld(_now[control])
            ? !IsHeld(_passing[control]) || !IsHeld(_before[control])
            : IsHeld(_passing[control]) && !IsHeld(_before[control]);

    public bool WasReleased(int control) =>
        !IsHeld(_now[control])
            ? IsHeld(_passing[control]) || IsHeld(_before[control])
            : !IsHeld(_passing[control]) && IsHeld(_before[control]);

    private static bool IsHeld(float value) => MathF.Abs(value) >= PressPoint;
}
