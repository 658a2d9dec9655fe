namespace Corvel;

/// <summary>A configured playable character: its settings record joined with the framework's player entry.</summary>
public sealed class PlayerData(PlayerInfo playerInfo, PlayerPrefab playerPrefab)
{
    public PlayerInfo PlayerInfo { get; } = playerInfo;
    public PlayerPrefab PlayerPrefab { get; } = playerPrefab;

    /// <summary>The player hotspot on the player's template; the dummy player has none.</summary>
    public Hotspot? Hotspot { get; internal set; }
    public int Id => PlayerInfo.Id;
    public string Name => PlayerInfo.Name;
    public string InkName => field ??= InkUtils.GameNameToInkListItemName(Name);
    public bool IsDummyPlayer => Id == LibraryConstants.DummyPlayerId;

    public override string ToString() => Name;
}
