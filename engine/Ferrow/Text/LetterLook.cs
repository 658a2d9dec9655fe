namespace Ferrow;

/// <summary>A character's resolved style: the text's style combined with the enclosing tags.</summary>
/// <param name="Size">The font size (em height).</param>
/// <param name="Rise">The offset above the baseline.</param>
/// <param name="Color">A colour of its own, instead of the text's.</param>
internal readonly record struct LetterLook(float Size, float Rise, TextMarks Marks, Color? Color, bool IsUpper)
{
    public bool IsBold => (Marks & TextMarks.Bold) != 0;
    public bool IsItalic => (Marks & TextMarks.Italic) != 0;
}
