using System.Globalization;

namespace TLW;

/// <summary>
/// Formats and parses values in save texts, in the invariant culture. An unreadable value counts as 0, so that it does not ruin
/// the rest of a save.
/// </summary>
public static class SaveText
{
    public static string Of(int value) => value.ToString(CultureInfo.InvariantCulture);

    public static string Of(float value) => value.ToString(CultureInfo.InvariantCulture);

    public static string Of(Vector3 value) => $"{Of(value.X)},{Of(value.Y)},{Of(value.Z)}";

    public static int Int(ReadOnlySpan<char> text) => TryInt(text, out int value) ? value : 0;

    public static float Float(ReadOnlySpan<char> text) => TryFloat(text, out float value) ? value : 0;

    /// <summary>Reads "x,y,z"; any other number of parts is the zero vector.</summary>
    public static Vector3 Vector3(ReadOnlySpan<char> text)
    {
        Span<Range> parts = stackalloc Range[4];
        return text.Split(parts, ',') == 3
            ? new Vector3(Float(text[parts[0]]), Float(text[parts[1]]), Float(text[parts[2]]))
            : default;
    }

    public static bool TryInt(ReadOnlySpan<char> text, out int value) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    public static bool TryFloat(ReadOnlySpan<char> text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
