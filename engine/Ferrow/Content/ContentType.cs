using System.Collections.Concurrent;
using System.Reflection;

namespace Ferrow;

/// <summary>
/// The members of a class that content can set: its public fields and, on the engine's own classes, the public properties that
/// have a setter or hold a list. [DataMember] exposes a non-public member under the name given there; [IgnoreDataMember] hides a
/// public one. Members are set in a fixed order, whatever the file's: a derived class's before its base's, each in declaration
/// order.
/// </summary>
internal sealed class ContentType
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, ContentType> _types = new();

    private readonly Dictionary<string, ContentMember> _byName = new(StringComparer.OrdinalIgnoreCase);
    private ContentMember[]? _members;
    private ContentMember[]? _leftEmpty;
    private bool _isExploring;

    private ContentType(Type type)
    {
        Type = type;
        Item =
            type.IsArray ? Of(type.GetElementType()!)
            : type.IsGenericType ? Of(type.GetGenericArguments()[^1])
            : null;
        Kind = FindKind();
        IsValue = type == typeof(string) || (type.IsValueType && !HoldsReferences(type));
        CanCreate = type.IsValueType || (!type.IsAbstract && type.GetConstructor(Type.EmptyTypes) is not null);
    }

    public Type Type { get; }
    public ContentKind Kind { get; }

    /// <summary>The element type of a list or dictionary.</summary>
    public ContentType? Item { get; }

    /// <summary>True when copies cannot affect each other through it, so it is copied by assignment.</summary>
    public bool IsValue { get; }
    public bool CanCreate { get; }

    public ContentMember[] Members
    {
        get
        {
            if (_members is not null)
                return _members;
            lock (_byName)
                return _members ??= FindMembers();
        }
    }

    public static ContentType Of(Type type) =>
        _types.TryGetValue(type, out ContentType? it) ? it : _types.GetOrAdd(type, new ContentType(type));

    /// <summary>The member of this name, ignoring case.</summary>
    public ContentMember? Find(string name) =>
        Members.Length > 0 && _byName.TryGetValue(name, out ContentMember? member) ? member : null;

    /// <summary>
    /// Creates an object with its class's defaults. Non-nullable members that the class leaves null get an empty string, list or
    /// record.
    /// </summary>
    public object Create()
    {
        object it = Activator.CreateInstance(Type)!;
        foreach (ContentMember member in _leftEmpty ?? FindLeftEmpty(it))
            member.Set(it, member.Type.CreateEmpty());
        return it;
    }

    private object CreateEmpty() =>
        Type == typeof(string) ? ""
        : Type.IsArray ? Array.CreateInstance(Item!.Type, 0)
        : Create();

    private ContentKind FindKind()
    {
        if (typeof(FerrowObject).IsAssignableFrom(Type))
            return ContentKind.Reference;
        if (Type == typeof(object))
            return ContentKind.Any;
        if (Nullable.GetUnderlyingType(Type) is { } value)
            return Of(value).Kind;
        if (Type == typeof(string) || Type.IsPrimitive || Type.IsEnum)
            return ContentKind.Plain;
        bool canHoldItems = Item is { Kind: not ContentKind.None };
        if (Type.IsArray)
            return canHoldItems ? ContentKind.List : ContentKind.None;
        if (Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>))
            return canHoldItems ? ContentKind.List : ContentKind.None;
        if (Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return canHoldItems && Type.GetGenericArguments()[0] == typeof(string) ? ContentKind.Dictionary : ContentKind.None;
        if (Types.IsOurs(Type))
            return Type.IsInterface || typeof(Delegate).IsAssignableFrom(Type) ? ContentKind.None : ContentKind.Record;
        return Type.IsValueType ? ContentKind.Plain : ContentKind.None;
    }

    private static bool HoldsReferences(Type value) =>
        value
            .GetFields(Declared)
            .Any(static field =>
                field.FieldType switch
                {
                    { IsPrimitive: true } or { IsEnum: true } => false,
                    { IsValueType: true } type => HoldsReferences(type),
                    var type => type != typeof(string),
                }
            );

    private ContentMember[] FindMembers()
    {
        List<ContentMember> members = [];
        // Names, enabled flags and transforms of scene objects are part of the file format, not members to fill.
        for (
            Type? at = Type;
            at is not null && Types.IsOurs(at) && at != typeof(Component) && at != typeof(Transform);
            at = at.BaseType
        )
        {
            foreach (MemberInfo info in at.GetMembers(Declared))
            {
                if (ContentMember.Open(info) is not { } member || !_byName.TryAdd(member.Name, member))
                    continue;
                member.Index = members.Count;
                members.Add(member);
            }
        }
        return [.. members];
    }

    /// <summary>Finds, on the first instance of a class, the non-nullable members that its constructor leaves null.</summary>
    private ContentMember[] FindLeftEmpty(object first)
    {
        if (Kind is not (ContentKind.Record or ContentKind.Reference))
            return _leftEmpty = [];
        _isExploring = true;
        ContentMember[] found = Array.FindAll(Members, member =>
            !member.IsFixed
            && member.Type.Kind != ContentKind.Reference
            && !member.Type.Type.IsValueType
            && member.Get(first) is null
            && !member.MayBeNull()
            && member.Type.CanBeginEmpty()
        );
        _isExploring = false;
        return _leftEmpty = found;
    }

    /// <summary>
    /// False for a record that contains its own type at any depth: creating an empty one would recurse forever.
    /// </summary>
    private bool CanBeginEmpty()
    {
        if (Kind != ContentKind.Record)
            return true;
        if (!CanCreate || _isExploring)
            return false;
        Create();
        return true;
    }
}
