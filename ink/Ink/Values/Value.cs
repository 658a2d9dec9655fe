using System.Globalization;

namespace Ink;

/// <summary>A story value, as held by variables and used in expressions. Numbers are not boxed.</summary>
internal readonly struct Value
{
    private readonly object? _content;
    private readonly int _bits;

    private Value(ValueKind kind, int bits, object? content)
    {
        Kind = kind;
        _bits = bits;
        _content = content;
    }

    public ValueKind Kind { get; }

    public static Value Void => default;

    public static Value Of(bool truth) => new(ValueKind.Truth, truth ? 1 : 0, null);

    public static Value Of(int whole) => new(ValueKind.Whole, whole, null);

    /// <summary>An integer, or a float if it is too large.</summary>
    public static Value Of(long whole) => whole == (int)whole ? Of((int)whole) : Of((float)whole);

    public static Value Of(float fraction) => new(ValueKind.Fraction, BitConverter.SingleToInt32Bits(fraction), null);

    public static Value Of(string text) => new(ValueKind.Text, 0, text);

    public static Value Of(OptionText text) => new(ValueKind.OptionText, 0, text);

    public static Value Of(InkList list) => new(ValueKind.List, 0, list);

    public static Value TargetOf(int place) => new(ValueKind.Target, place, null);

    public static Value ReferenceToGlobal(int global) => new(ValueKind.GlobalReference, global, null);

    public static Value ReferenceToTemporary(int slot) => new(ValueKind.TemporaryReference, slot, null);

    /// <summary>Parses a JSON number: with a point or an exponent it is a float.</summary>
    public static Value OfNumber(ReadOnlySpan<byte> json)
    {
        if (!json.ContainsAny(".eE"u8) && long.TryParse(json, CultureInfo.InvariantCulture, out long whole))
            return Of(whole);
        float fraction = float.Parse(json, CultureInfo.InvariantCulture);
        return float.IsFinite(fraction) ? Of(fraction) : throw new FormatException("The number is too large");
    }

    public bool Truth => _bits != 0;
    public int Whole => _bits;
    public float Fraction => BitConverter.Int32BitsToSingle(_bits);
    public string Text => (string)_content!;
    public OptionText OptionText => (OptionText)_content!;
    public InkList List => (InkList)_content!;

    /// <summary>
    /// The index that a target or reference holds: of a place, a global variable or a temporary variable's slot.
    /// </summary>
    public int Number => _bits;

    public bool IsReference => Kind is ValueKind.GlobalReference or ValueKind.TemporaryReference;

    /// <summary>The cached host object for this value, if any.</summary>
    public object? HostForm => _content;

    /// <summary>A copy of the value that caches its host object, so that further reads allocate nothing.</summary>
    public Value With(object? hostForm) => new(Kind, _bits, hostForm);

    /// <summary>The value as a float; Booleans count as 0 and 1.</summary>
    public float AsFraction() => Kind == ValueKind.Fraction ? Fraction : Whole;

    /// <summary>Formats the value as the story prints it, using the caller's buffer if necessary.</summary>
    public ReadOnlySpan<char> Print(Span<char> room)
    {
        int length;
        switch (Kind)
        {
            case ValueKind.Text:
                return Text;
            case ValueKind.Truth:
                return Truth ? "true" : "false";
            case ValueKind.List:
                return List.ToString();
            case ValueKind.Whole:
                Whole.TryFormat(room, out length, default, CultureInfo.InvariantCulture);
                return room[..length];
            case ValueKind.Fraction:
                // Very large and very small numbers would otherwise print with an exponent, which is out of place in a story.
                bool isPlain = Math.Abs(Fraction) is 0 or (>= 1e-4f and < 1e7f);
                if (!isPlain)
                    return ((double)Fraction).ToString("0.##########", CultureInfo.InvariantCulture);
                Fraction.TryFormat(room, out length, default, CultureInfo.InvariantCulture);
                return room[..length];
            default:
                return "";
        }
    }

    public override string ToString() => Print(stackalloc char[32]).ToString();
}
