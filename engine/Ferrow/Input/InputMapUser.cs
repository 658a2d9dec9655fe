namespace Ferrow;

/// <summary>
/// Has an input map of its own, which is on while the component is. A map given to it is copied: what is done to this
/// one, nobody else notices.
/// </summary>
public class InputMapUser : Component
{
    private InputMap? _given;
    private InputMap? _map;

    public InputMap? Map
    {
        get => _map;
        set
        {
            if (value == _given || value == _map)
                return;
            if (_map is not null)
                _map.Enabled = false;
            _given = value;
            _map = value is null ? null : Types.Clone(value);
            if (_map is not null)
                _map.Enabled = IsOn;
        }
    }

    internal override void EngineEnable()
    {
        if (_map is not null)
            _map.Enabled = true;
    }

    internal override void EngineDisable()
    {
        if (_map is not null)
            _map.Enabled = false;
    }
}
