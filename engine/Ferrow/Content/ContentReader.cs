using System.Collections;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Deserialises one content file into the fields of objects and records. It tracks its position, so that an error names file,
/// object and field. Types with a special format are in the table <see cref="ContentReaders"/>; all others are read by their
/// declared members.
/// </summary>
internal sealed class ContentReader(string file, Func<string, Type, FerrowObject>? findInFile = null)
{
    private readonly List<(string Name, int Index)> _place = []; // field names, and list indices (which have no name)

    /// <summary>The scene object that is being read; data assets have none.</summary>
    public string? Owner { get; set; }

    /// <summary>Sets the fields that the JSON object names; <paramref name="formatKeys"/> are not fields but belong to the file's format.</summary>
    public void Fill(object it, JsonElement json, params ReadOnlySpan<string> formatKeys)
    {
        ContentType type = ContentType.Of(it.GetType());
        List<(ContentMember Member, JsonElement Value)> found = [];
        foreach (JsonProperty property in json.EnumerateObject())
        {
            string key = property.Name;
            if (formatKeys.Contains(key, StringComparer.OrdinalIgnoreCase))
                continue;
            if (type.Find(key) is not { } member)
            {
                string hint = Spelling.Suggest(key, [.. type.Members.Select(static known => known.Name), .. formatKeys]);
                throw FailAt(key, $"{Describe(type.Type)} has no such field{hint}");
            }
            found.Add((member, property.Value));
        }
        found.Sort(static (a, b) => a.Member.Index.CompareTo(b.Member.Index));
        foreach ((ContentMember member, JsonElement value) in found)
        {
            Enter(member.Name);
            if (value.ValueKind == JsonValueKind.Null && member.Type.Kind != ContentKind.Reference && !member.MayBeNull())
                throw Fail("there must be a value");
            object? present = member.Type.Kind is ContentKind.Record || member.IsFixed ? member.Get(it) : null;
            object? read = Read(value, member.Type, present);
            if (!member.IsFixed)
                member.Set(it, read);
            Leave();
        }
    }

    /// <summary>
    /// Reads a value of this type. A <paramref name="present"/> record or list is filled in place and keeps what the file omits.
    /// </summary>
    public object? Read(JsonElement json, ContentType type, object? present = null)
    {
        Type plain = Nullable.GetUnderlyingType(type.Type) ?? type.Type;
        if (json.ValueKind == JsonValueKind.Null)
            return plain.IsValueType && plain == type.Type ? throw Fail("there must be a value") : null;
        if (ContentReaders.Find(plain) is { } read)
            return read(json, this);
        if (plain.IsEnum)
            return ReadChoice(json, plain);
        return type.Kind switch
        {
            ContentKind.Reference => ReadReference(json, type),
            ContentKind.List => ReadList(json, type, present as IList),
            ContentKind.Dictionary => ReadDictionary(json, type, present as IDictionary),
            ContentKind.Record => ReadRecord(json, ContentType.Of(plain), present),
            _ => throw Fail($"{Describe(plain)} cannot be written in a file"),
        };
    }

    public T Read<T>(JsonElement json) => (T)Read(json, ContentType.Of(typeof(T)))!;

    /// <summary>
    /// Creates the record or asset that a JSON object describes, of the class it names with "type" or of the expected one, and
    /// sets its fields. <paramref name="keep"/> receives it before the fields are set, for circular references.
    /// </summary>
    public object ReadObject(JsonElement json, ContentType expected, object? present = null, Action<object>? keep = null)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw Fail($"{Describe(expected.Type)} in braces is needed, not {json.GetRawText()}");
        // Where the class has a field "type", that is what the file sets.
        bool namesType = json.TryGetKey("type", out JsonElement name) && expected.Find("type") is null;
        Type type = namesType ? FindType(ReadText(name), expected.Type) : present?.GetType() ?? expected.Type;
        if (typeof(Component).IsAssignableFrom(type))
            throw Fail("components are made on scene objects only");
        object it = present?.GetType() == type ? present : Create(ContentType.Of(type));
        keep?.Invoke(it);
        Fill(it, json, namesType ? ["type"] : []);
        return it;
    }

    /// <summary>A new object with its class's defaults.</summary>
    public object Create(ContentType type) =>
        type.CanCreate
            ? type.Create()
            : throw Fail(
                type.Type.IsAbstract
                    ? $"it needs a \"type\", for there are several kinds of {type.Type.Name}"
                    : $"{Describe(type.Type)} cannot be written in a file"
            );

    public JsonElement.ArrayEnumerator Items(JsonElement json) =>
        json.ValueKind == JsonValueKind.Array
            ? json.EnumerateArray()
            : throw Fail($"a list in brackets is needed, not {json.GetRawText()}");

    public string ReadText(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? json.GetString()! : throw Fail($"a text is needed, not {json.GetRawText()}");

    /// <summary>Reads an array of exactly the span's length into the span and returns it.</summary>
    public ReadOnlySpan<float> ReadNumbers(JsonElement json, Span<float> into)
    {
        if (json.ValueKind != JsonValueKind.Array || json.GetArrayLength() != into.Length)
            throw Fail($"{into.Length} numbers in brackets are needed, not {json.GetRawText()}");
        int count = 0;
        foreach (JsonElement number in json.EnumerateArray())
            into[count++] = (float)ReadNumber(number);
        return into;
    }

    public double ReadNumber(JsonElement json)
    {
        if (json.ValueKind != JsonValueKind.Number)
            throw Fail($"a number is needed, not {json.GetRawText()}");
        double number = json.GetDouble();
        // Infinity is refused because it spreads: one infinite position corrupts everything computed from it.
        return float.IsFinite((float)number) ? number : throw Fail($"{json.GetRawText()} is too large a number");
    }

    /// <summary>The only class of this name that fits the field.</summary>
    public Type FindType(string name, Type kind) =>
        Types.FindAll(name, kind) switch
        {
            [var type] => type,
            [] when Types.Find(name) is { } other => throw Fail($"{Describe(other)} is no {kind.Name}"),
            [] => throw Fail($"no class is called \"{name}\""),
            [var first, ..] => throw Fail($"several classes are called \"{name}\": write \"{first.Namespace}.{first.Name}\""),
        };

    /// <summary>
    /// Runs the read and adds the file position to any error, including those thrown by the game's own setters.
    /// </summary>
    public T Guard<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception exception) when (exception is not ContentException)
        {
            throw Fail(exception.Message);
        }
    }

    /// <summary>An error at the current position.</summary>
    public ContentException Fail(string problem)
    {
        string place = string.Concat(_place.Select(static step => step.Name == "" ? $"[{step.Index}]" : "." + step.Name))
            .TrimStart('.');
        return new ContentException(
            string.Join(": ", new[] { file, Owner, place, problem }.Where(part => !string.IsNullOrEmpty(part)))
        );
    }

    /// <summary>Pushes a name onto the position that errors report, while that part is being read.</summary>
    public void Enter(string part, int index = -1) => _place.Add((part, index));

    public void Leave() => _place.RemoveAt(_place.Count - 1);

    public ContentException FailAt(string field, string problem)
    {
        Enter(field);
        return Fail(problem);
    }

    private object ReadChoice(JsonElement json, Type type)
    {
        object? choice = json.ValueKind switch
        {
            JsonValueKind.String when Enum.TryParse(type, json.GetString(), ignoreCase: true, out object? named) => named,
            JsonValueKind.Number when json.TryGetInt32(out int number) => Enum.ToObject(type, number),
            _ => null,
        };
        bool isKnown = choice is not null && (type.IsDefined(typeof(FlagsAttribute), false) || Enum.IsDefined(type, choice));
        return isKnown ? choice! : throw Fail($"{json.GetRawText()} is none of {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>
    /// "#name" refers to an object in this file, any other string to an asset; an asset may also be written inline.
    /// </summary>
    private FerrowObject? ReadReference(JsonElement json, ContentType type)
    {
        if (json.ValueKind == JsonValueKind.Object)
            return (FerrowObject)ReadObject(json, type);
        string text = ReadText(json);
        if (!text.StartsWith('#'))
            return GameRun.Current.Assets.Need(text, type.Type, this);
        return findInFile is null
            ? throw Fail($"only scenes and templates hold objects: \"{text}\" leads nowhere")
            : findInFile(text, type.Type);
    }

    private object ReadRecord(JsonElement json, ContentType type, object? present)
    {
        // A record whose only member is a list may be written as that list.
        if (json.ValueKind == JsonValueKind.Array && type.Members is [{ Type.Kind: ContentKind.List } only])
        {
            object list = present ?? type.Create();
            object? read = Read(json, only.Type, only.Get(list));
            if (!only.IsFixed)
                only.Set(list, read);
            return list;
        }
        return ReadObject(json, type, present);
    }

    private object ReadList(JsonElement json, ContentType type, IList? present)
    {
        JsonElement.ArrayEnumerator items = Items(json);
        IList list = type.Type.IsArray
            ? Array.CreateInstance(type.Item!.Type, json.GetArrayLength())
            : present ?? (IList)type.Create();
        if (!type.Type.IsArray)
            list.Clear();
        int index = 0;
        foreach (JsonElement item in items)
        {
            Enter("", index++);
            object? value = ReadItem(item, type.Item!);
            if (type.Type.IsArray)
                list[index - 1] = value;
            else
                list.Add(value);
            Leave();
        }
        return list;
    }

    private object ReadDictionary(JsonElement json, ContentType type, IDictionary? present)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw Fail($"values by name in braces are needed, not {json.GetRawText()}");
        IDictionary values = present ?? (IDictionary)type.Create();
        foreach (JsonProperty property in json.EnumerateObject())
        {
            Enter(property.Name);
            values[property.Name] = ReadItem(property.Value, type.Item!);
            Leave();
        }
        return values;
    }

    /// <summary>Only references may be null: code that iterates a list of records relies on every item.</summary>
    private object? ReadItem(JsonElement json, ContentType type) =>
        json.ValueKind == JsonValueKind.Null && type.Kind != ContentKind.Reference
            ? throw Fail("there must be a value")
            : Read(json, type);

    private static string Describe(Type type) => type.Name[0] is 'A' or 'E' or 'I' or 'O' ? $"an {type.Name}" : $"a {type.Name}";
}
