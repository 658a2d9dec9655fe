namespace Ink;

/// <summary>A choice's text and the tags written in it.</summary>
internal sealed record OptionText(string Text, string[] Tags)
{
    public static readonly OptionText Empty = new("", []);
}
