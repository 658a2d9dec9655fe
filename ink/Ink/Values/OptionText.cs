namespace Ink;

/// <summary>The text of an option, made piece by piece like a line, and the tags written in it.</summary>
internal sealed record OptionText(string Text, string[] Tags)
{
    public static readonly OptionText Empty = new("", []);
}
