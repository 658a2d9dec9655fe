namespace Corvel;

/// <summary>A configured scene, with the names of its settings record resolved.</summary>
public sealed class SceneData(SceneInfo sceneInfo, PlayerData defaultPlayer)
{
    public const int NoTrack = -1;

    public SceneInfo SceneInfo { get; } = sceneInfo;
    public PlayerData DefaultPlayer { get; } = defaultPlayer;
    public string Path { get; } = PathUtils.GetSceneAssetPath(sceneInfo.Name);

    /// <summary>The framework's track ID, or <see cref="NoTrack"/>.</summary>
    public int MusicStorageId { get; init; } = NoTrack;
    public int AmbienceStorageId { get; init; } = NoTrack;

    /// <summary>The players that can be played here, the default player first.</summary>
    public PlayerData[] ActivePlayers { get; init; } = [];

    /// <summary>The active players, followed by those that are only present.</summary>
    public PlayerData[] Players { get; init; } = [];
    public PlayerData[] UnassociatedPlayers { get; init; } = [];
    public string Name => SceneInfo.Name;
    public bool HasMultiplePlayers => ActivePlayers.Length > 1;

    public override string ToString() => Name;
}
