namespace TLW;

/// <summary>A button press or axis value made by a script or a menu. It expires in real time, so also while paused.</summary>
internal sealed class SimulatedInput
{
    private const float Seconds = 0.1f;

    private SimulateInputType _type;
    private string _name = "";
    private float _value;
    private float _endTime;

    public void Start(SimulateInputType type, string name, float value)
    {
        _type = type;
        _name = name;
        _value = value;
        _endTime = Time.RealNow + Seconds;
    }

    public void Stop() => _name = "";

    /// <summary>Whether this button is simulated. It counts for one read only.</summary>
    public bool TakeButton(string name)
    {
        if (!IsActive(SimulateInputType.Button, name) || _value <= 0)
            return false;
        Stop();
        return true;
    }

    public float? GetAxis(string name) => IsActive(SimulateInputType.Axis, name) ? _value : null;

    private bool IsActive(SimulateInputType type, string name) => _type == type && _name == name && Time.RealNow <= _endTime;
}
