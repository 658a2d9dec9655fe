namespace Corvel;

/// <summary>A character named by a story line.</summary>
public sealed class CharacterInfo
{
    /// <summary>Outside play a player has no scene object, and its template stands in.</summary>
    public Char? Character
    {
        get => field ?? (App.IsPlaying ? null : PlayerPrefab?.playerOb);
        set;
    }

    /// <summary>The framework's player entry, when the character is a player.</summary>
    public PlayerPrefab? PlayerPrefab { get; set; }
    public bool WasDefaultedToCurrentPlayer { get; set; }
    public bool IsPlayer => PlayerPrefab is not null;
    public Player? Player => Character as Player;
    public int PlayerId => (App.IsPlaying ? Player?.ID : PlayerPrefab?.ID) ?? -1;
}
