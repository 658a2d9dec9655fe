/*
 * Parses a colour from a span, without making a string of it. Find tries the names first, in any
 * case, and then the hexadecimal forms; null means that neither fits. Both ways end in Unpack,
 * which expects red in the highest byte and alpha in the lowest.
 */
using System.Globalization;

namespace Ferrow;

/// <summary>Colours as they are written in texts: by name, or as "#RRGGBB" or "#RRGGBBAA".</summary>
internal static class ColorNames
{
    private static readonly Dictionary<string, uint> _names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = 0x000000FF,
        ["white"] = 0xFFFFFFFF,
        ["grey"] = 0x808080FF,
        ["gray"] = 0x808080FF,
        ["red"] = 0xFF0000FF,
        ["green"] = 0x008000FF,
        ["blue"] = 0x0000FFFF,
        ["yellow"] = 0xFFFF00FF,
        ["orange"] = 0xFFA500FF,
        ["purple"] = 0x800080FF,
        ["brown"] = 0xA52A2AFF,
        ["cyan"] = 0x00FFFFFF,
        ["magenta"] = 0xFF00FFFF,
        ["lightblue"] = 0xADD8E6FF,
        ["silver"] = 0xC0C0C0FF,
    };
    /// <summary>
    /// Static fields are initialised in textual order, so this must stay below _names.
    /// </summary>
    private static readonly Dictionary<string, uint>.AlternateLookup<ReadOnlySpan<char>> _byName = _names.GetAlternateLookup<
        ReadOnlySpan<char>
    >();

    public static Color? Find(ReadOnlySpan<char> text) =>
        _byName.TryGetValue(text, out uint rgba) ? Unpack(rgba) : FindNumber(text);

    /// <summary>Only "#RRGGBB" and "#RRGGBBAA".</summary>
    public static Color? FindNumber(ReadOnlySpan<char> text)
    {
        if (text is not ['#', .. { Length: 6 or 8 } digits])
            return null;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgba))
            return null;
        // Six digits lack alpha, so they move up a byte and become opaque: FF8000 turns into
        // FF8000FF.
        return Unpack(digits.Length == 6 ? rgba << 8 | 0xFF : rgba);
    }

    /// <summary>
    /// Each byte is scaled to 0 to 1, so 0x80 becomes 128 / 255, about 0.502.
    /// </summary>
    private static Color Unpack(uint rgba) =>
        new((rgba >> 24) / 255f, (rgba >> 16 & 0xFF) / 255f, (rgba >> 8 & 0xFF) / 255f, (rgba & 0xFF) / 255f);
}
