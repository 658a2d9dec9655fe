namespace Ferrow.Window;

/// <summary>Maps the window library's key codes to the engine's keys.</summary>
internal static class KeyTable
{
    private const int ByPosition = 1 << 30;

    // What the keys with the scan codes from 4 on type on a US keyboard.
    private const int FirstTypingKey = 4;
    private const int FirstDigitKey = 30;
    private const string TypedInUs = "abcdefghijklmnopqrstuvwxyz1234567890\r\u001b\b\t -=[]\\\\;'`,./";

    private static readonly Dictionary<int, Key> _keys = new()
    {
        [13] = Key.Return,
        [27] = Key.Escape,
        [8] = Key.Backspace,
        [9] = Key.Tab,
        [32] = Key.Space,
        [127] = Key.Delete,
        ['.'] = Key.Period,
        [','] = Key.Comma,
        [';'] = Key.Semicolon,
        ['\''] = Key.Quote,
        ['`'] = Key.BackQuote,
        ['/'] = Key.Slash,
        ['\\'] = Key.Backslash,
        ['-'] = Key.Minus,
        ['='] = Key.Equals,
        ['['] = Key.LeftBracket,
        [']'] = Key.RightBracket,
        [ByPosition | 73] = Key.Insert,
        [ByPosition | 74] = Key.Home,
        [ByPosition | 75] = Key.PageUp,
        [ByPosition | 77] = Key.End,
        [ByPosition | 78] = Key.PageDown,
        [ByPosition | 79] = Key.RightArrow,
        [ByPosition | 80] = Key.LeftArrow,
        [ByPosition | 81] = Key.DownArrow,
        [ByPosition | 82] = Key.UpArrow,
        [ByPosition | 84] = Key.KeypadDivide,
        [ByPosition | 85] = Key.KeypadMultiply,
        [ByPosition | 86] = Key.KeypadMinus,
        [ByPosition | 87] = Key.KeypadPlus,
        [ByPosition | 88] = Key.KeypadEnter,
        [ByPosition | 98] = Key.Keypad0,
        [ByPosition | 99] = Key.KeypadPeriod,
        [ByPosition | 224] = Key.LeftControl,
        [ByPosition | 225] = Key.LeftShift,
        [ByPosition | 226] = Key.LeftAlt,
        [ByPosition | 228] = Key.RightControl,
        [ByPosition | 229] = Key.RightShift,
        [ByPosition | 230] = Key.RightAlt,
    };

    static KeyTable()
    {
        AddRow('a', Key.A, 26);
        AddRow('0', Key.Alpha0, 10);
        AddRow(ByPosition | 58, Key.F1, 12);
        AddRow(ByPosition | 89, Key.Keypad1, 9);
    }

    /// <summary>The key that types this code.</summary>
    public static Key Find(int code) => _keys.GetValueOrDefault(code);

    /// <summary>
    /// The key that types this code or, if there is none, the US key in its position. The position decides for the digits, since a
    /// French keyboard types them only with Shift, and for all keys of a layout without Latin letters: a Greek one types a
    /// semicolon where the Q is.
    /// </summary>
    public static Key Find(int code, int scanCode, bool isLatin)
    {
        Key typing = Find(code);
        bool isDigit = scanCode is >= FirstDigitKey and < FirstDigitKey + 10;
        if (isLatin && typing != Key.None && !isDigit)
            return typing;
        int index = scanCode - FirstTypingKey;
        return index >= 0 && index < TypedInUs.Length ? Find(TypedInUs[index]) : typing;
    }

    private static void AddRow(int code, Key first, int count)
    {
        for (int i = 0; i < count; i++)
            _keys[code + i] = first + i;
    }
}
