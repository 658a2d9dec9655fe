namespace Corvel;

/// <summary>What the story's source says about an objective.</summary>
public sealed class ObjectiveInkComment : InkComment
{
    public string? Description { get; set; }
    public string? Owner { get; set; }

    public override string ToString() => $"Description: \"{Description}\" Owner:\"{Owner}\"";
}
