using System.Collections;
using System.Numerics;

namespace Ferrow;

/// <summary>
/// Makes deep copies (clones) of object trees with their components, and of single records. A copy gets everything that content
/// can set; private state starts from its defaults. References within the original are remapped to the copy; assets stay shared.
/// </summary>
internal sealed class Copier
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>Copies an object into its original's scene, a template into the active one, or either below another parent.</summary>
    public static GameObject Copy(GameObject original, Transform? parent, (Vector3 Position, Quaternion Rotation)? place)
    {
        GameObject copy = Copy(original);
        Transform transform = copy.Transform;
        if (place is { } at)
        {
            transform.LocalPosition = parent is null ? at.Position : parent.PointToLocal(at.Position);
            transform.LocalRotation = parent is null ? at.Rotation : Quaternion.Conjugate(parent.Rotation) * at.Rotation;
        }
        if (parent is null)
            GameRun.Current.World.Enter(copy, original.Scene ?? Scenes.Active);
        else
            transform.SetParent(parent, keepWorld: false);
        return copy;
    }

    /// <summary>Copies an object without putting it into any scene: nothing in it wakes.</summary>
    public static GameObject Copy(GameObject original)
    {
        var copier = new Copier();
        GameObject copy = copier.CopyTree(original);
        copier.Fill(original, copy);
        return copy;
    }

    /// <summary>Copies a record or a data asset with its records and lists; objects and assets that it refers to are shared.</summary>
    public static T Clone<T>(T original)
        where T : class
    {
        var copier = new Copier();
        return (T)copier.CopyRecord(original, ContentType.Of(original.GetType()));
    }

    /// <summary>Like <see cref="Clone"/>, but into a record that exists.</summary>
    public static void CopyFields<T>(T from, T to)
        where T : class => new Copier().FillMembers(from, to, ContentType.Of(typeof(T)));

    private GameObject CopyTree(GameObject original)
    {
        var copy = new GameObject(original.Name, original.Transform is RectTransform)
        {
            Tag = original.Tag,
            Layer = original.Layer,
            IsActive = original.IsActive,
        };
        foreach (Component component in original.Components)
            if (component is not Transform)
                copy.Add((Component)ContentType.Of(component.GetType()).Create()).Enabled = component.Enabled;
        for (int i = 0; i < original.Components.Count; i++)
            _copies.Add(original.Components[i], copy.Components[i]);
        _copies.Add(original, copy);
        foreach (Transform child in original.Transform.ChildList)
            CopyTree(child.GameObject).Transform.SetParent(copy.Transform, keepWorld: false);
        return copy;
    }

    private void Fill(GameObject original, GameObject copy)
    {
        Transform from = original.Transform,
            to = copy.Transform;
        to.LocalPosition = from.LocalPosition;
        to.LocalRotation = from.LocalRotation;
        to.LocalScale = from.LocalScale;
        for (int i = 0; i < original.Components.Count; i++)
            FillMembers(original.Components[i], copy.Components[i], ContentType.Of(original.Components[i].GetType()));
        for (int i = 0; i < from.ChildList.Count; i++)
            Fill(from.ChildList[i].GameObject, to.ChildList[i].GameObject);
    }

    private void FillMembers(object original, object copy, ContentType type)
    {
        foreach (ContentMember member in type.Members)
        {
            object? value = member.Get(original);
            if (member.IsFixed)
                FillItems(value, member.Get(copy), member.Type);
            else
                member.Set(copy, member.Type.IsValue ? value : CopyValue(value));
        }
    }

    private object? CopyValue(object? value)
    {
        if (value is null)
            return null;
        if (_copies.TryGetValue(value, out object? copy))
            return copy;
        ContentType type = ContentType.Of(value.GetType());
        return type.Kind switch
        {
            _ when type.IsValue => value,
            ContentKind.Record => CopyRecord(value, type),
            ContentKind.List or ContentKind.Dictionary => CopyItems(value, type),
            _ => value,
        };
    }

    private object CopyRecord(object original, ContentType type)
    {
        if (!type.CanCreate)
            return original; // no serialisable members, only constructor state
        object copy = type.Create();
        _copies.TryAdd(original, copy); // records may have circular references
        FillMembers(original, copy, type);
        return copy;
    }

    private object CopyItems(object original, ContentType type)
    {
        object copy = type.Type.IsArray ? Array.CreateInstance(type.Item!.Type, ((Array)original).Length) : type.Create();
        FillItems(original, copy, type);
        return copy;
    }

    private void FillItems(object? original, object? copy, ContentType type)
    {
        switch (original, copy)
        {
            case (Array from, Array to):
                for (int i = 0; i < from.Length; i++)
                    to.SetValue(CopyValue(from.GetValue(i)), i);
                break;
            case (IList from, IList to):
                to.Clear();
                foreach (object? item in from)
                    to.Add(type.Item!.IsValue ? item : CopyValue(item));
                break;
            case (IDictionary from, IDictionary to):
                to.Clear();
                foreach (DictionaryEntry entry in from)
                    to.Add(entry.Key, CopyValue(entry.Value));
                break;
        }
    }
}
