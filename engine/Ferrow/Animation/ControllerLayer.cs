namespace Ferrow;

/// <summary>States of which one at a time is in force. Later layers lie over earlier ones, where their clips move the same things.</summary>
internal sealed class ControllerLayer
{
    public string Name = "";

    /// <summary>How much it covers what the layers below it do, 0 to 1.</summary>
    public float Weight = 1;

    /// <summary>The first one is where it begins.</summary>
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
