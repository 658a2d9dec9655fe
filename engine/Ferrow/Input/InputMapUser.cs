namespace Ferrow;

/// <summary>
/// Owns an input map that is enabled while the component is. An assigned map is copied, so changes do not affect its other users.
/// </summary>
public class InputMapUser : Component
{
    private InputMap? _given;
    private InputMap? _map;

    /// <summary>Its own copy of the map that it was given.</summary>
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
