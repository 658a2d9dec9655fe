namespace Corvel;

/// <summary>What the story's source says about an inventory item.</summary>
public sealed class ItemInkComment : InkComment
{
    public string? Label { get; set; }
    public string[] Owners { get; set; } = [];
    public string? Icon { get; set; }

    public override string ToString() => $"Label: \"{Label}\" Icon:\"{Icon}\" Owners: {Owners.Length}";
}
