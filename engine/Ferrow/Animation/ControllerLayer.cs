namespace Ferrow;

/// <summary>
/// A layer of the state machine, with one current state at a time. Later layers override earlier ones where their clips animate
/// the same properties.
/// </summary>
internal sealed class ControllerLayer
{
    public string Name = "";

    /// <summary>The blend weight over the layers below, 0 to 1.</summary>
    public float Weight = 1;

    /// <summary>The first is the initial state.</summary>
    public List<ControllerState> States = [];

    private Dictionary<string, ControllerState>? _byName;

    public ControllerState? Find(string name)
    {
        if (_byName is null)
        {
            _byName = [];
            foreach (ControllerState state in States)
                _byName.TryAdd(state.Name, state);
        }
        return _byName.GetValueOrDefault(name);
    }

    public ControllerState? Find(int hash)
    {
        foreach (ControllerState state in States)
            if (state.Hash == hash)
                return state;
        return null;
    }
}
