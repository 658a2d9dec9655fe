namespace Corvel;

/// <summary>Facts about the story that its compiled form does not expose. <c>./stories</c> derives them from the sources.</summary>
public sealed class GameMetadata
{
    public StoryMetadata? Story { get; set; }

    /// <summary>By item ID, the IDs of the players that may carry the item.</summary>
    public Dictionary<int, List<int>> ItemOwners { get; set; } = [];

    /// <summary>By objective ID, the ID of the player whose journal lists it.</summary>
    public Dictionary<int, int> ObjectiveOwners { get; set; } = [];

    /// <summary>The names that may stand before the colon of a speech or choice line.</summary>
    public List<string> AcceptedSpeakerNames { get; set; } = [];
}

public sealed class StoryMetadata
{
    public List<KnotMeadata> Knots { get; set; } = [];

    /// <summary>The sections outside any knot.</summary>
    public List<string> Stitches { get; set; } = [];
}

public sealed class KnotMeadata
{
    public string Name { get; set; } = "";
    public List<string> Stitches { get; set; } = [];

    public override string ToString() => Name;
}
