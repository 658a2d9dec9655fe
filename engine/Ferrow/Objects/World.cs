namespace Ferrow;

/// <summary>All scene objects of a run, in creation order. It runs their per-frame callbacks and deferred destructions.</summary>
internal sealed class World
{
    public static readonly Comparison<Component> InCallbackOrder = static (a, b) =>
        a.Traits.Order != b.Traits.Order ? a.Traits.Order.CompareTo(b.Traits.Order) : a.Sequence.CompareTo(b.Sequence);
    public static readonly IComparer<Component> ByCallbackOrder = Comparer<Component>.Create(InCallbackOrder);

    private readonly CallbackList _steps = new(Callback.Step);
    private readonly CallbackList _updates = new(Callback.Update);
    private readonly CallbackList _lates = new(Callback.Late);
    private readonly CallbackList _guis = new(Callback.Gui);
    private readonly List<Component> _unready = [];
    private readonly List<Component> _becomingReady = [];
    private readonly List<(FerrowObject Object, double Due)> _pendingDestruction = [];
    private readonly List<FerrowObject> _dying = [];
    private readonly List<GameObject> _objects = [];
    private bool _hasGaps;
    private long _lastSequence;

    /// <summary>Everything in a scene, in order of creation; destroyed objects stay listed until the next clean-up.</summary>
    public List<GameObject> Objects => _objects;

    /// <summary>Puts a tree of objects into a scene and wakes what is active in it.</summary>
    public void Enter(GameObject root, Scene scene)
    {
        Place(root, scene);
        Activation.Refresh(root);
    }

    /// <summary>Puts an object tree into a scene without waking it; it can be found from now on.</summary>
    public void Place(GameObject root, Scene scene)
    {
        if (root.Scene == scene)
            return;
        if (root.Transform.Parent is null)
        {
            root.Scene?.Roots.Remove(root);
            scene.Roots.Add(root);
        }
        Register(root, scene);
    }

    public void Remove(GameObject root)
    {
        if (root.Transform.Parent is null)
            root.Scene?.Roots.Remove(root);
        _hasGaps = true;
    }

    /// <summary>Registers a newly enabled component for callbacks from the next pass on.</summary>
    public void Join(Component component)
    {
        if (!component.IsReady)
            _unready.Add(component);
        _steps.Join(component);
        _updates.Join(component);
        _lates.Join(component);
        _guis.Join(component);
    }

    public void Leave(Component component)
    {
        _steps.Leave(component);
        _updates.Leave(component);
        _lates.Leave(component);
        _guis.Leave(component);
    }

    public void RunSteps() => _steps.Run();

    public void RunUpdates() => _updates.Run();

    public void RunLates() => _lates.Run();

    public void RunGuis() => _guis.Run();

    /// <summary>
    /// Calls <see cref="Component.OnReady"/> on new components; one that is disabled by now gets it when next enabled.
    /// </summary>
    public void MakeReady()
    {
        if (_unready.Count == 0)
            return;
        _becomingReady.AddRange(_unready);
        _unready.Clear();
        _becomingReady.Sort(InCallbackOrder);
        foreach (Component component in _becomingReady)
            if (component is { IsOn: true, IsReady: false })
                component.MakeReady();
        _becomingReady.Clear();
    }

    public void DestroyLater(FerrowObject it, float after) =>
        _pendingDestruction.Add((it, after > 0 ? GameRun.Current.Clock.Now + after - Clock.Tolerance : 0));

    /// <summary>Runs the destructions that are due, including those that they request in turn.</summary>
    public void CleanUp()
    {
        while (TakeDue())
        {
            foreach (FerrowObject it in _dying)
                Destroy(it);
            _dying.Clear();
        }
        if (!_hasGaps)
            return;
        _hasGaps = false;
        _objects.RemoveAll(static it => it.IsDestroyed);
        GameRun.Current.Physics.RemoveDestroyed();
        GameRun.Current.Physics3D.RemoveDestroyed();
    }

    /// <summary>Calls the action for every enabled component; for rare application-wide events.</summary>
    public void ForEachOn(Action<Component> call)
    {
        List<Component> all = [];
        foreach (GameObject it in _objects)
        foreach (Component component in it.Components)
            if (component.IsOn)
                all.Add(component);
        all.Sort(InCallbackOrder);
        foreach (Component component in all)
        {
            if (!component.IsOn)
                continue;
            try
            {
                call(component);
            }
            catch (Exception exception)
            {
                Log.Error(exception, component);
            }
        }
    }

    /// <summary>Assigns a component its sequence number as it enters a scene.</summary>
    public void Number(Component component)
    {
        component.Sequence = ++_lastSequence;
        component.EngineEnterScene();
    }

    private static void Destroy(FerrowObject it)
    {
        try
        {
            it.DestroyNow();
        }
        catch (InvalidOperationException exception) // it cannot be destroyed alone; there is no caller to throw to, and the rest must proceed
        {
            Log.Error(exception, it);
        }
    }

    private void Register(GameObject it, Scene scene)
    {
        bool isNew = it.Scene is null;
        it.Scene = scene;
        if (isNew)
        {
            _objects.Add(it);
            foreach (Component component in it.Components)
                Number(component);
        }
        foreach (Transform child in it.Transform.ChildList)
            Register(child.GameObject, scene);
    }

    private bool TakeDue()
    {
        if (_pendingDestruction.Count == 0)
            return false;
        double now = GameRun.Current.Clock.Now;
        int kept = 0;
        for (int i = 0; i < _pendingDestruction.Count; i++)
        {
            (FerrowObject it, double due) = _pendingDestruction[i];
            if (due > now)
                _pendingDestruction[kept++] = _pendingDestruction[i];
            else if (!it.IsDestroyed)
                _dying.Add(it);
        }
        _pendingDestruction.RemoveRange(kept, _pendingDestruction.Count - kept);
        return _dying.Count > 0;
    }
}
