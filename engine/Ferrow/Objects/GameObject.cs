using System.Numerics;

namespace Ferrow;

/// <summary>
/// An entity in a scene: a name, a transform and components. An object without a scene is a template (prefab): it can be read and
/// copied, and never wakes.
/// </summary>
public sealed class GameObject : FerrowObject
{
    private readonly List<Component> _components = []; // the transform first, the others in the order added
    private bool _isActive = true;

    /// <summary>Makes an active object at its parent's origin, or at the active scene's.</summary>
    public GameObject(string name = "Object", Transform? parent = null)
        : this(name, parent is RectTransform)
    {
        if (parent is not null)
            Transform.SetParent(parent, keepWorld: false);
        else
            GameRun.Current.World.Enter(this, Scenes.Active);
    }

    /// <summary>Creates an object outside any scene, for a builder that places it later.</summary>
    internal GameObject(string name, bool isRect)
    {
        Name = name;
        Transform = isRect ? new RectTransform() : new Transform();
        Attach(Transform);
    }

    /// <summary>Its position, rotation and scale, and its place in the hierarchy.</summary>
    public Transform Transform { get; private set; }

    /// <summary>The scene it is in; a template has none.</summary>
    public Scene? Scene { get; internal set; }

    /// <summary>A label by which code recognises it, such as "MainCamera".</summary>
    public string Tag { get; set; } = "Untagged";

    /// <summary>The layer index, 0 to 31, by which cameras and physics queries filter.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own active flag, regardless of its parents.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value)
                return;
            _isActive = value;
            Transform.Parent?.ChildrenChanged();
            Activation.Refresh(this);
        }
    }

    /// <summary>True when it is in a scene and it and all its parents are active.</summary>
    public bool IsActiveInScene { get; internal set; }

    internal List<Component> Components => _components;

    /// <summary>Adds a component; on an active object it wakes inside the call.</summary>
    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component; on an active object it wakes inside the call.</summary>
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    /// <summary>The first component of this kind; interfaces and base classes count.</summary>
    public T? Get<T>(Scope scope = Scope.Self)
        where T : class
    {
        foreach (Component component in _components)
            if (component is T found)
                return found;
        switch (scope)
        {
            case Scope.Parents:
                return Transform.Parent?.GameObject.Get<T>(scope);
            case Scope.Children or Scope.AllChildren:
                foreach (Transform child in Transform.ChildList)
                {
                    if (scope == Scope.Children && !child.GameObject._isActive)
                        continue;
                    if (child.GameObject.Get<T>(scope) is { } below)
                        return below;
                }
                return null;
            default:
                return null;
        }
    }

    /// <summary>The first component whose class, or a class it derives from, has this short name.</summary>
    public Component? Get(string typeName, Scope scope = Scope.Self)
    {
        if (Types.Find(typeName) is not { } type)
            return null;
        List<Component> all = [];
        GetAll(all, scope);
        return all.Find(type.IsInstanceOfType);
    }

    /// <summary>Replaces the list's content with all components of this kind.</summary>
    public void GetAll<T>(List<T> into, Scope scope = Scope.Self)
        where T : class
    {
        into.Clear();
        Collect(into, scope);
    }

    /// <summary>Instantiates a deep copy in the original's scene, or under another parent: see <see cref="Copier"/>.</summary>
    public GameObject Copy(Transform? parent = null) => Copier.Copy(this, parent, null);

    /// <summary>Instantiates a deep copy at a world position and rotation.</summary>
    public GameObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Copier.Copy(this, parent, (position, rotation));

    /// <summary>Moves a root object and its children to another scene.</summary>
    public void MoveTo(Scene scene)
    {
        if (Transform.Parent is not null)
            throw new InvalidOperationException($"\"{Name}\" has a parent: only root objects can be moved to a scene.");
        GameRun.Current.World.Enter(this, scene);
    }

    /// <summary>Calls the method of this name on every component that has one; false when none has.</summary>
    public bool Send(string method, object? argument = null, bool below = false)
    {
        // The receivers are collected first: one of them may reparent or destroy itself.
        List<Component> receivers = ComponentListPool.Borrow();
        Collect(receivers, below ? Scope.Children : Scope.Self);
        bool wasHeard = false;
        foreach (Component receiver in receivers)
            if (!receiver.IsDestroyed)
                wasHeard |= Messages.Deliver(receiver, method, argument);
        ComponentListPool.Return(receivers);
        return wasHeard;
    }

    /// <summary>Adds a component created by the caller; on an active object it wakes immediately.</summary>
    internal Component Add(Component component)
    {
        if (component is Transform transform)
        {
            ReplaceTransform(transform);
        }
        else
        {
            if (component.NeedsRectangle && Transform is not RectTransform)
                Add(new RectTransform());
            Attach(component);
            component.EnginePresenceChanged();
        }
        if (Scene is not null)
            GameRun.Current.World.Number(component);
        component.WakeAndEnable();
        return component;
    }

    internal void Attach(Component component)
    {
        component.GameObject = this;
        _components.Add(component);
    }

    internal void Remove(Component component) => _components.Remove(component);

    internal override void Dismantle()
    {
        Activation.TakeDown(this);
        GameRun.Current.World.Remove(this);
        Transform.Detach();
        MarkDestroyed();
    }

    /// <summary>Marks the object, its components and its children as destroyed, without callbacks.</summary>
    internal void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        foreach (Transform child in Transform.ChildList)
            child.GameObject.MarkDestroyed();
        foreach (Component component in _components)
            component.MarkDestroyed();
        IsActiveInScene = false;
        base.Dismantle();
    }

    private void Collect<T>(List<T> into, Scope scope)
        where T : class
    {
        foreach (Component component in _components)
            if (component is T found)
                into.Add(found);
        if (scope == Scope.Parents)
            Transform.Parent?.GameObject.Collect(into, scope);
        if (scope is not (Scope.Children or Scope.AllChildren))
            return;
        foreach (Transform child in Transform.ChildList)
            if (scope == Scope.AllChildren || child.GameObject._isActive)
                child.GameObject.Collect(into, scope);
    }

    private void ReplaceTransform(Transform transform)
    {
        Transform old = Transform;
        transform.GameObject = this;
        _components[0] = transform;
        Transform = transform;
        transform.TakeOver(old);
        old.MarkDestroyed();
    }
}
