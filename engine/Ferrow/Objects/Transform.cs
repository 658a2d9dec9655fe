using System.Numerics;

namespace Ferrow;

/// <summary>
/// An object's place, rotation and scale, relative to its parent's. World values are worked out when they are read after a
/// change, so that moving a parent costs the same however much hangs below it.
/// </summary>
public class Transform : Component
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private Quaternion _rotation = Quaternion.Identity;
    private bool _isStale = true;
    private int _version;

    public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => ChildList;

    /// <summary>The children as a list, which is walked without allocating.</summary>
    internal List<Transform> ChildList { get; } = [];

    /// <summary>Rises whenever anything about the place in the world has changed: for those who keep what they derived from it.</summary>
    internal int Version
    {
        get
        {
            Resolve();
            return _version;
        }
    }

    internal ref readonly Matrix4x4 ToWorld
    {
        get
        {
            Resolve();
            return ref _toWorld;
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Resolve();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    /// <summary>The rotation in degrees about x, y and z, each from 0 to below 360.</summary>
    public Vector3 Angles
    {
        get => Maths.Angles(Rotation);
        set => Rotation = Maths.Rotation(value);
    }

    /// <summary>The scale in the world; exact while no parent is both turned and stretched.</summary>
    public Vector3 Scale => Parent is null ? OwnScale : Parent.Scale * OwnScale;

    public Vector3 LocalPosition
    {
        get => Place;
        set
        {
            if (Place == value)
                return;
            Place = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value)
                return;
            _localRotation = Quaternion.Normalize(value);
            MarkMoved();
        }
    }

    public Vector3 LocalAngles
    {
        get => Maths.Angles(_localRotation);
        set => LocalRotation = Maths.Rotation(value);
    }

    public Vector3 LocalScale
    {
        get => OwnScale;
        set
        {
            if (OwnScale == value)
                return;
            OwnScale = value;
            MarkMoved();
        }
    }

    public Vector3 Forward
    {
        get => DirectionToWorld(Vector3.UnitZ);
        set => Rotation = Maths.Look(value);
    }
    public Vector3 Right
    {
        get => DirectionToWorld(Vector3.UnitX);
        set => Rotation = Maths.Look(value) * Maths.Turn(-90, Vector3.UnitY);
    }
    public Vector3 Up
    {
        get => DirectionToWorld(Vector3.UnitY);
        set => Rotation = Maths.Look(value) * Maths.Turn(90, Vector3.UnitX);
    }

    /// <summary>Hangs the object below another one, or with null at the top of its scene.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent)
            return;
        if (parent is not null && parent.IsUnder(this))
            throw new InvalidOperationException($"\"{Name}\" cannot hang below itself.");
        (Vector3 position, Quaternion rotation, Vector3 scale) = (Position, Rotation, Scale);

        Scene? scene = GameObject.Scene;
        if (Parent is null)
            scene?.Roots.Remove(GameObject);
        else
            Parent.ChildList.Remove(this);
        Parent?.ChildrenChanged();
        Parent = parent;
        if (parent is null)
            scene?.Roots.Add(GameObject);
        else
            parent.ChildList.Add(this);
        Parent?.ChildrenChanged();
        MarkMoved();

        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            Vector3 above = parent?.Scale ?? Vector3.One;
            LocalScale = new Vector3(Shrink(scale.X, above.X), Shrink(scale.Y, above.Y), Shrink(scale.Z, above.Z));
        }
        if (parent?.GameObject.Scene is { } newScene)
            GameRun.Current.World.Place(GameObject, newScene);
        Activation.Refresh(GameObject);
    }

    /// <summary>True for the transform itself and everything above it.</summary>
    public bool IsUnder(Transform other)
    {
        for (Transform? at = this; at is not null; at = at.Parent)
            if (at == other)
                return true;
        return false;
    }

    /// <summary>A child by name, or one further down by its path ("Body/Head"); switched-off ones too.</summary>
    public Transform? Find(string path)
    {
        Transform at = this;
        foreach (Range part in path.AsSpan().Split('/'))
        {
            if (at.FindChild(path.AsSpan()[part]) is not { } child)
                return null;
            at = child;
        }
        return at;
    }

    public Vector3 PointToWorld(Vector3 p) => Vector3.Transform(p, ToWorld);

    public Vector3 PointToLocal(Vector3 p)
    {
        if (Matrix4x4.Invert(ToWorld, out Matrix4x4 toLocal))
            return Vector3.Transform(p, toLocal);
        // A flattened object (a scale with a 0 in it) has no exact answer; along the other axes it still has one.
        Vector3 turned = Vector3.Transform(p - Position, Quaternion.Conjugate(Rotation));
        Vector3 scale = Scale;
        return new Vector3(Shrink(turned.X, scale.X), Shrink(turned.Y, scale.Y), Shrink(turned.Z, scale.Z));
    }

    /// <summary>Turns and scales a vector as the object is turned and scaled.</summary>
    public Vector3 VectorToWorld(Vector3 v) => Vector3.TransformNormal(v, ToWorld);

    /// <summary>Turns a direction as the object is turned; its length stays.</summary>
    public Vector3 DirectionToWorld(Vector3 d) => Vector3.Transform(d, Rotation);

    /// <summary>Swings the object about an axis through a point of the world, turning it along.</summary>
    public void TurnAround(Vector3 point, Vector3 axis, float degrees)
    {
        Quaternion turn = Maths.Turn(degrees, axis);
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = turn * Rotation;
    }

    /// <summary>Where the object's origin lies in its parent: a rectangle works it out from its anchors.</summary>
    internal virtual Vector3 Place
    {
        get => _localPosition;
        set => _localPosition = value;
    }

    /// <summary>How much the object itself is scaled: a canvas works it out from the window.</summary>
    internal virtual Vector3 OwnScale
    {
        get => _localScale;
        set => _localScale = value;
    }

    /// <summary>Children came, went or were switched on or off: a rectangle may lay out the others anew.</summary>
    internal virtual void ChildrenChanged() { }

    /// <summary>Tells everything below that its place in the world must be worked out anew.</summary>
    internal void MarkMoved()
    {
        if (_isStale)
            return; // then so is everything below, for nothing there can be read without this
        _isStale = true;
        foreach (Transform child in ChildList)
            child.MarkMoved();
    }

    internal override void Dismantle() =>
        throw new InvalidOperationException($"The transform of \"{Name}\" can only be destroyed with its object.");

    internal void Detach()
    {
        Parent?.ChildList.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
    }

    /// <summary>Takes the place of another transform of the same object.</summary>
    internal void TakeOver(Transform old)
    {
        Parent = old.Parent;
        if (Parent is not null)
            Parent.ChildList[Parent.ChildList.IndexOf(old)] = this;
        foreach (Transform child in old.ChildList)
        {
            child.Parent = this;
            ChildList.Add(child);
            child.MarkMoved();
        }
        old.ChildList.Clear();
        (Sequence, _version, _localRotation, _localScale) = (old.Sequence, old._version, old._localRotation, old._localScale);
        Place = old.Place;
        MarkMoved();
    }

    private void Resolve()
    {
        if (!_isStale)
            return;
        _isStale = false;
        _version++;
        Matrix4x4 local = Matrix4x4.CreateScale(OwnScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        local.Translation = Place;
        _toWorld = Parent is null ? local : local * Parent.ToWorld;
        _rotation = Parent is null ? _localRotation : Parent.Rotation * _localRotation;
    }

    private Transform? FindChild(ReadOnlySpan<char> name)
    {
        foreach (Transform child in ChildList)
            if (name.SequenceEqual(child.GameObject.Name))
                return child;
        return null;
    }

    private static float Shrink(float value, float by) => by == 0 ? value : value / by;
}
