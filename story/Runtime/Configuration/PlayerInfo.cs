namespace Corvel;

/// <summary>A playable character in the settings file. Exactly one has the ID 0: the dummy player of the title screen.</summary>
public sealed class PlayerInfo
{
    public int Id { get; set; }

    /// <summary>The name of the framework's player object.</summary>
    public string Name { get; set; } = "";

    /// <summary>Further names for story lines. The first speaks lines without a speaker where this is the default player.</summary>
    public List<string> InkAliases { get; set; } = [];
}
