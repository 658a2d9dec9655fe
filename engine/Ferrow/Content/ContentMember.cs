/*
 * Lets content code read and write a field or a property through one type. Open is the way in: it
 * applies the rules for what content may set and gives null for the rest. An instance holds either
 * a field or a property, and Get, Set and MayBeNull branch on which one is present.
 */
using System.Reflection;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>A field or property that content can set.</summary>
internal sealed class ContentMember
{
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private ContentMember(string name, FieldInfo field)
    {
        Name = name;
        Type = ContentType.Of(field.FieldType);
        _field = field;
        IsFixed = field.IsInitOnly;
    }

    private ContentMember(string name, PropertyInfo property, bool isFixed)
    {
        Name = name;
        Type = ContentType.Of(property.PropertyType);
        _property = property;
        IsFixed = isFixed;
    }

    public string Name { get; }
    public ContentType Type { get; }

    /// <summary>A read-only list: it is filled, never replaced.</summary>
    public bool IsFixed { get; }

    /// <summary>Its index in the order in which members are set.</summary>
    public int Index { get; set; }

    /// <summary>Wraps a field or property; null if content cannot set it.</summary>
    public static ContentMember? Open(MemberInfo info)
    {
        if (info is not (FieldInfo or PropertyInfo) || info.IsDefined(typeof(IgnoreDataMemberAttribute)))
            return null;
        DataMemberAttribute? opened = info.GetCustomAttribute<DataMemberAttribute>();
        string name = opened?.Name ?? info.Name;
        // A public property needs no [DataMember] if it is declared in this module; elsewhere it
        // does, while a public field is open anywhere.
        bool isEngine = info.Module == typeof(ContentMember).Module;
        ContentMember? member = info switch
        {
            FieldInfo field when field.IsPublic || opened is not null => new ContentMember(name, field),
            PropertyInfo { GetMethod: { } get, SetMethod: var set } property
                when opened is not null || (isEngine && get.IsPublic) => new ContentMember(
                name,
                property,
                isFixed: set is null || (opened is null && !set.IsPublic)
            ),
            _ => null,
        };
        // A fixed member can only be filled in place, so a get-only list passes but a get-only int
        // is refused, even with [DataMember].
        return member switch
        {
            null or { Type.Kind: ContentKind.None } => null,
            { Type.Kind: ContentKind.Any } when opened is null => null,
            { IsFixed: true, Type.Kind: not (ContentKind.List or ContentKind.Dictionary) } => null,
            _ => member,
        };
    }

    /// <summary>
    /// With DoNotWrapExceptions, an exception from the getter arrives as itself, not inside a
    /// TargetInvocationException.
    /// </summary>
    public object? Get(object owner) =>
        _field is not null
            ? _field.GetValue(owner)
            : _property!.GetValue(owner, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>
    /// Check IsFixed first: a property without a setter throws here.
    /// </summary>
    public void Set(object owner, object? value)
    {
        if (_field is not null)
            _field.SetValue(owner, value);
        else
            _property!.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>True when the member is declared nullable. Slow, so it is checked once per class.</summary>
    public bool MayBeNull()
    {
        var context = new NullabilityInfoContext();
        // Code compiled without nullable annotations yields Unknown, which counts as nullable
        // here.
        return (_field is not null ? context.Create(_field) : context.Create(_property!)).ReadState != NullabilityState.NotNull;
    }
}
