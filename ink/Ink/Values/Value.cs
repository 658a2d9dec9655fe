using System.Globalization;

namespace Ink;

/// <summary>A value of the story: what variables hold and what expressions work on. Numbers need no object of their own.</summary>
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

    /// <summary>A whole number, or a fraction when it is too large for one.</summary>
    public static Value Of(long whole) => whole == (int)whole ? Of((int)whole) : Of((float)whole);

    public static Value Of(float fraction) => new(ValueKind.Fraction, BitConverter.SingleToInt32Bits(fraction), null);

    public static Value Of(string text) => new(ValueKind.Text, 0, text);

    public static Value Of(OptionText text) => new(ValueKind.OptionText, 0, text);

    public static Value Of(InkList list) => new(ValueKind.List, 0, list);

    public static Value TargetOf(int place) => new(ValueKind.Target, place, null);

    public static Value ReferenceToGlobal(int global) => new(ValueKind.GlobalReference, global, null);

    public static Value ReferenceToTemporary(int slot) => new(ValueKind.TemporaryReference, slot, null);

    /// <summary>Reads a number as a story file or a saved state writes it: with a point or an exponent it is a fraction.</summary>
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

    /// <summary>The number of what a target or a reference stands for: a place, a global variable, the slot of a temporary one.</summary>
    public int Number => _bits;

    public bool IsReference => Kind is ValueKind.GlobalReference or ValueKind.TemporaryReference;

    /// <summary>The object the host has got for this value, if it asked before.</summary>
    public object? HostForm => _content;

    /// <summary>The same value, which remembers the object the host gets for it, so that asking again makes no new one.</summary>
    public Value With(object? hostForm) => new(Kind, _bits, hostForm);

    /// <summary>A number as it is in a calculation: truth values count as 0 and 1.</summary>
    public float AsFraction() => Kind == ValueKind.Fraction ? Fraction : Whole;

    /// <summary>Writes the value as the story prints it; what needs room for that gets it from the caller.</summary>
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
                // Very large and very small numbers would come with an exponent, which no reader of a story expects.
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
