namespace Ferrow;

/// <summary>How one letter looks, once its text's style and the tags around it are taken together.</summary>
/// <param name="Size">Height of the letter's square.</param>
/// <param name="Rise">How far it stands above the line's base.</param>
/// <param name="Color">A colour of its own, instead of the text's.</param>
internal readonly record struct LetterLook(float Size, float Rise, TextMarks Marks, Color? Color, bool IsUpper)
{
    public bool IsBold => (Marks & TextMarks.Bold) != 0;
    public bool IsItalic => (Marks & TextMarks.Italic) != 0;
}
