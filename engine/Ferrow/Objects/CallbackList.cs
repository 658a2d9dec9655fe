/*
 * Runs one callback over a list kept sorted by World.ByCallbackOrder, so that Join and Leave can
 * find places by binary search. While Run walks the list, neither changes it, since that would
 * break the enumeration; Run applies joins and departures afterwards.
 */
namespace Ferrow;

/// <summary>
/// The components that receive one per-frame callback, in callback order. Components added during a pass wait for the next one,
/// and those disabled during it are skipped.
/// </summary>
internal sealed class CallbackList(Callback callback)
{
    private readonly List<Component> _members = [];
    private readonly List<Component> _newcomers = [];
    private bool _isWalking;
    private bool _hasLeavers;

    public void Join(Component component)
    {
        if (!component.Traits.Overrides(callback))
            return;
        if (_isWalking)
            _newcomers.Add(component);
        else
            Insert(component);
    }

    public void Leave(Component component)
    {
        if (!component.Traits.Overrides(callback))
            return;
        // The component stays listed until the pass ends; Run then recognises it by IsOn, which
        // Component.SwitchOff clears before leaving.
        if (_isWalking)
            _hasLeavers = true;
        else if (_members.BinarySearch(component, World.ByCallbackOrder) is var index and >= 0)
            _members.RemoveAt(index);
    }

    public void Run()
    {
        _isWalking = true;
        foreach (Component component in _members)
            if (component.IsOn && component.IsReady)
                component.Run(callback);
        _isWalking = false;

        if (_hasLeavers)
            _members.RemoveAll(static component => !component.IsOn);
        _hasLeavers = false;
        foreach (Component component in _newcomers)
            if (component.IsOn)
                Insert(component);
        _newcomers.Clear();
    }

    private void Insert(Component component)
    {
        int index = _members.BinarySearch(component, World.ByCallbackOrder);
        // One that left and rejoined during the same pass is still listed, and must not be added
        // twice.
        if (index < 0)
            _members.Insert(~index, component);
    }
}
