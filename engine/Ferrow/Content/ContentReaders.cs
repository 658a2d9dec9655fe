using System.Numerics;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Custom JSON converters for types with a special format: a vector is an array, a colour a string. Whatever is not in this
/// table is read by its public fields, so a new record needs no entry. An entry is one line:
/// <code>[typeof(Thing)] = static (json, reader) => new Thing(reader.ReadText(json)),</code>
/// It throws <c>reader.Fail("what is wrong")</c>; the reader adds file, object and field.
/// </summary>
internal static class ContentReaders
{
    private static readonly Dictionary<Type, Func<JsonElement, ContentReader, object?>> _readers = new()
    {
        [typeof(string)] = static (json, reader) => reader.ReadText(json),
        [typeof(bool)] = static (json, reader) =>
            json.ValueKind is JsonValueKind.True or JsonValueKind.False
                ? json.GetBoolean()
                : throw reader.Fail($"true or false is needed, not {json.GetRawText()}"),
        [typeof(int)] = static (json, reader) => ReadInt(json, reader),
        [typeof(long)] = static (json, reader) =>
            json.ValueKind == JsonValueKind.Number && json.TryGetInt64(out long number)
                ? number
                : throw reader.Fail($"a whole number is needed, not {json.GetRawText()}"),
        [typeof(float)] = static (json, reader) => (float)reader.ReadNumber(json),
        [typeof(double)] = static (json, reader) => reader.ReadNumber(json),
        [typeof(Vector2)] = static (json, reader) => new Vector2(reader.ReadNumbers(json, stackalloc float[2])),
        [typeof(Vector3)] = static (json, reader) => new Vector3(reader.ReadNumbers(json, stackalloc float[3])),
        [typeof(Vector4)] = static (json, reader) => new Vector4(reader.ReadNumbers(json, stackalloc float[4])),
        [typeof(Quaternion)] = static (json, reader) =>
            Maths.Rotation(new Vector3(reader.ReadNumbers(json, stackalloc float[3]))),
        [typeof(Rect)] = static (json, reader) =>
            reader.ReadNumbers(json, stackalloc float[4]) is [var x, var y, var width, var height]
                ? new Rect(x, y, width, height)
                : default,
        [typeof(Color)] = static (json, reader) => ReadColor(json, reader),
        [typeof(Curve)] = static (json, reader) => ReadCurve(json, reader),
        [typeof(Call)] = Call.Read,
        [typeof(InputBinding)] = InputBinding.Read,
    };

    public static Func<JsonElement, ContentReader, object?>? Find(Type type) => _readers.GetValueOrDefault(type);

    /// <summary>An integer, or layer names, which are combined into a mask.</summary>
    private static int ReadInt(JsonElement json, ContentReader reader)
    {
        if (json.ValueKind == JsonValueKind.Number && json.TryGetInt32(out int number))
            return number;
        if (json.ValueKind != JsonValueKind.Array)
            throw reader.Fail($"a whole number is needed, not {json.GetRawText()}");
        int mask = 0;
        foreach (JsonElement name in json.EnumerateArray())
            mask |= 1 << ReadLayer(name, reader);
        return mask;
    }

    /// <summary>A layer's number by its name.</summary>
    public static int ReadLayer(JsonElement json, ContentReader reader) =>
        Layers.Find(reader.ReadText(json)) is var layer and >= 0
            ? layer
            : throw reader.Fail($"no layer is called {json.GetRawText()}");

    private static Color ReadColor(JsonElement json, ContentReader reader) =>
        ColorNames.FindNumber(reader.ReadText(json))
        ?? throw reader.Fail($"a colour like \"#FF8800\" or, with its opacity, \"#FF8800CC\" is needed, not {json.GetRawText()}");

    /// <summary>"linear", "ease", or a list of keys: [time, value] or [time, value, slope before, slope after].</summary>
    private static Curve ReadCurve(JsonElement json, ContentReader reader)
    {
        if (json.ValueKind != JsonValueKind.Array)
        {
            return reader.ReadText(json) switch
            {
                "linear" => Curve.Linear(),
                "ease" => Curve.Ease(),
                var text => throw reader.Fail($"a curve is \"linear\", \"ease\" or a list of keys, not \"{text}\""),
            };
        }
        var curve = new Curve();
        Span<float> numbers = stackalloc float[4];
        foreach (JsonElement key in json.EnumerateArray())
        {
            numbers.Clear();
            bool hasSlopes = key.ValueKind == JsonValueKind.Array && key.GetArrayLength() == 4;
            reader.ReadNumbers(key, hasSlopes ? numbers : numbers[..2]);
            curve.Keys.Add(new CurveKey(numbers[0], numbers[1], numbers[2], numbers[3]));
        }
        return curve;
    }
}
