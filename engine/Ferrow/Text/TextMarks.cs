namespace Ferrow;

/// <summary>Font style flags, such as bold and underline.</summary>
[Flags]
public enum TextMarks
{
    None = 0,
    Bold = 1,
    Italic = 2,
    Underline = 4,
    Strike = 8,
}
