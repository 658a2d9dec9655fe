using System.Numerics;

namespace Ferrow;

/// <summary>
/// An object's position, rotation and scale relative to its parent: a node of the scene graph. World values are computed lazily,
/// so moving a parent costs the same however many children it has.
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

    /// <summary>Null for a root; change it with <see cref="SetParent"/>.</summary>
    public Transform? Parent { get; private set; }

    /// <summary>Its direct children, inactive ones included.</summary>
    public IReadOnlyList<Transform> Children => ChildList;

    /// <summary>The children as a list, for iterating without allocation.</summary>
    internal List<Transform> ChildList { get; } = [];

    /// <summary>Incremented whenever the world transform changes, so that caches of it can be invalidated.</summary>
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

    /// <summary>The position in the world.</summary>
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }

    /// <summary>The rotation in the world.</summary>
    public Quaternion Rotation
    {
        get
        {
            Resolve();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    /// <summary>The rotation as Euler angles in degrees, each from 0 to below 360.</summary>
    public Vector3 Angles
    {
        get => Maths.Angles(Rotation);
        set => Rotation = Maths.Rotation(value);
    }

    /// <summary>The world scale; exact unless a parent is both rotated and non-uniformly scaled.</summary>
    public Vector3 Scale => Parent is null ? OwnScale : Parent.Scale * OwnScale;

    /// <summary>The position relative to the parent.</summary>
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

    /// <summary>The rotation relative to the parent.</summary>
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

    /// <summary>The rotation relative to the parent, as Euler angles in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => Maths.Angles(_localRotation);
        set => LocalRotation = Maths.Rotation(value);
    }

    /// <summary>The scale relative to the parent.</summary>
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

    /// <summary>Its z axis in the world. Setting it turns the object.</summary>
    public Vector3 Forward
    {
        get => DirectionToWorld(Vector3.UnitZ);
        set => Rotation = Maths.Look(value);
    }

    /// <summary>Its x axis in the world. Setting it turns the object.</summary>
    public Vector3 Right
    {
        get => DirectionToWorld(Vector3.UnitX);
        set => Rotation = Maths.Look(value) * Maths.Turn(-90, Vector3.UnitY);
    }

    /// <summary>Its y axis in the world. Setting it turns the object.</summary>
    public Vector3 Up
    {
        get => DirectionToWorld(Vector3.UnitY);
        set => Rotation = Maths.Look(value) * Maths.Turn(90, Vector3.UnitX);
    }

    /// <summary>Reparents the object; null makes it a root of its scene.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent)
            return;
        if (parent is not null && parent.IsUnder(this))
            throw new InvalidOperationException($"\"{Name}\" cannot hang below itself.");
        Vector3 position = Position;
        Quaternion rotation = Rotation;
        Vector3 scale = Scale;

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

    /// <summary>True if the other transform is this one or one of its ancestors.</summary>
    public bool IsUnder(Transform other)
    {
        for (Transform? at = this; at is not null; at = at.Parent)
            if (at == other)
                return true;
        return false;
    }

    /// <summary>Finds a child by name, or a descendant by path ("Body/Head"), including inactive ones.</summary>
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

    /// <summary>Transforms a local point to world space.</summary>
    public Vector3 PointToWorld(Vector3 p) => Vector3.Transform(p, ToWorld);

    /// <summary>Transforms a world point to local space.</summary>
    public Vector3 PointToLocal(Vector3 p)
    {
        if (Matrix4x4.Invert(ToWorld, out Matrix4x4 toLocal))
            return Vector3.Transform(p, toLocal);
        // With a zero in the scale the matrix has no inverse; the other axes can still be converted.
        Vector3 turned = Vector3.Transform(p - Position, Quaternion.Conjugate(Rotation));
        Vector3 scale = Scale;
        return new Vector3(Shrink(turned.X, scale.X), Shrink(turned.Y, scale.Y), Shrink(turned.Z, scale.Z));
    }

    /// <summary>Transforms a local vector to world space, with rotation and scale.</summary>
    public Vector3 VectorToWorld(Vector3 v) => Vector3.TransformNormal(v, ToWorld);

    /// <summary>Rotates a local direction to world space, keeping its length.</summary>
    public Vector3 DirectionToWorld(Vector3 d) => Vector3.Transform(d, Rotation);

    /// <summary>Rotates the object around an axis through a world point, changing both position and rotation.</summary>
    public void TurnAround(Vector3 point, Vector3 axis, float degrees)
    {
        Quaternion turn = Maths.Turn(degrees, axis);
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = turn * Rotation;
    }

    /// <summary>The local position; a <see cref="RectTransform"/> computes it from its anchors.</summary>
    internal virtual Vector3 Place
    {
        get => _localPosition;
        set => _localPosition = value;
    }

    /// <summary>The local scale; a canvas computes it from the window size.</summary>
    internal virtual Vector3 OwnScale
    {
        get => _localScale;
        set => _localScale = value;
    }

    /// <summary>Called when children are added, removed, activated or deactivated, so that a layout can be invalidated.</summary>
    internal virtual void ChildrenChanged() { }

    /// <summary>Marks the cached world transform as dirty, here and in all descendants.</summary>
    internal void MarkMoved()
    {
        if (_isStale)
            return; // the descendants are dirty too, because reading any of them cleans this one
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

    /// <summary>Replaces another transform on the same object.</summary>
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
        Sequence = old.Sequence;
        _version = old._version;
        _localRotation = old._localRotation;
        _localScale = old._localScale;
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
