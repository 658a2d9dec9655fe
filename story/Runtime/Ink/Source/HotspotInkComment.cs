namespace Corvel;

/// <summary>What the story's source says about a hotspot.</summary>
public sealed class HotspotInkComment : InkComment
{
    public string? Label { get; set; }
    public bool AllPlayers { get; set; }

    public override string ToString() => $"Label: \"{Label}\" AllPlayers: {AllPlayers}";
}
