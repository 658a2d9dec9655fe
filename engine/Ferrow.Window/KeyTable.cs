namespace Ferrow.Window;

/// <summary>Maps the window library's key codes to the engine's keys.</summary>
internal static class KeyTable
{
    private const int ByPosition = 1 << 30;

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

    public static Key Find(int code) => _keys.GetValueOrDefault(code);

    private static void AddRow(int code, Key first, int count)
    {
        for (int i = 0; i < count; i++)
            _keys[code + i] = first + i;
    }
}
