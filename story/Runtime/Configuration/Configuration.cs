/*
 * Turns the names in the settings into players, scenes, track IDs, item IDs and asset tables, all
 * within the constructor. The order of its steps matters: players are resolved first, because the
 * scenes are built from them. The managers in KickStarter must already hold their items, players
 * and tracks, since the lookups read them directly. An unknown track name throws out of the
 * constructor, so no half-built object reaches a caller.
 */
namespace Corvel;

/// <summary>
/// The settings file joined with the framework's managers and the asset references. Building it checks every name in the file,
/// so a mistake stops the start instead of surfacing in the middle of play.
/// </summary>
internal sealed class Configuration
{
    public Configuration(GameSettings settings, GameAssetReferences references)
    {
        ActionLists = RegisterActionLists(references.actionLists);
        AudioClips = RegisterByName(references.sounds, "sound");
        Sprites = RegisterByName(references.sprites, "sprite");
        // A configured label that matches no item adds no ID.
        DocumentItemIds =
        [
            .. KickStarter
                .inventoryManager.items.Where(item => settings.DocumentItems.Contains(item.label))
                .Select(item => item.id),
        ];

        AllPlayers = [.. settings.PlayerInfos.Select(CreatePlayer)];
        DummyPlayer = AllPlayers.ExactlyOne(player => player.IsDummyPlayer, "dummy player (Id 0)");
        // PlayerNamed searches this array, so it must be filled before the default player and the
        // scenes are resolved. The dummy player can therefore be neither the default player nor
        // named by a scene.
        NonDummyPlayers = Array.FindAll(AllPlayers, player => !player.IsDummyPlayer);
        DefaultPlayer = PlayerNamed(settings.DefaultPlayer);

        // SceneData works out its path through PathUtils, which reads SettingsResolver.Settings
        // and not the settings passed in here, so the resolver must already be able to supply
        // them.
        SceneData[] scenes = [.. settings.SceneInfos.Select(CreateScene), CreateTitleScene(settings.SoundSettings)];
        Scenes = [.. scenes.OrderBy(scene => scene.Name, StringComparer.InvariantCulture)];

        string pauseClip = settings.SoundSettings.PauseMusicClip;
        PauseMusicStorageId = FindTrack(KickStarter.settingsManager.musicStorages, pauseClip)
            ?? throw new InvalidOperationException($"Music storage for pause music \"{pauseClip}\" not found");
    }

    public Dictionary<KnownActionList, ActionListAsset> ActionLists { get; }
    public Dictionary<string, AudioClip> AudioClips { get; }
    public Dictionary<string, Sprite> Sprites { get; }
    public int[] DocumentItemIds { get; }
    public PlayerData[] AllPlayers { get; }
    public PlayerData[] NonDummyPlayers { get; }
    public PlayerData DummyPlayer { get; }
    public PlayerData DefaultPlayer { get; }
    public SceneData[] Scenes { get; }
    public int PauseMusicStorageId { get; }

    private static Dictionary<KnownActionList, ActionListAsset> RegisterActionLists(List<ActionListAsset?> assets)
    {
        Dictionary<KnownActionList, ActionListAsset> lists = [];
        foreach (ActionListAsset asset in assets.OfType<ActionListAsset>())
        {
            KnownActionList role = EnumUtils.ParseName<KnownActionList>(asset.Name)
                ?? throw new InvalidOperationException($"KnownActionList enum value {asset.Name} not found");
            // When two assets share a name, the later one replaces the earlier.
            lists[role] = asset;
        }

        // Outside play each enum value must have its asset; in play a missing role is just absent
        // from the dictionary. The loop throws at the first gap, so a second one shows only after
        // the first is filled.
        if (!App.IsPlaying)
        {
            foreach (KnownActionList missing in EnumUtils.GetValues<KnownActionList>().Except(lists.Keys))
            {
                throw new InvalidOperationException(
                    $"No action list found in GameAssetReferences matching KnownActionList enum value {missing}"
                );
            }
        }
        return lists;
    }

    /// <summary>A picture whose file is damaged reads as null. The log has named it, and the game goes on without it.</summary>
    private static Dictionary<string, T> RegisterByName<T>(List<T> assets, string kind)
        where T : FerrowObject
    {
        Dictionary<string, T> byName = [];
        foreach (T asset in assets.OfType<T>())
        {
            if (!byName.TryAdd(asset.Name, asset))
                throw new InvalidOperationException($"More than one {kind} named \"{asset.Name}\" found");
        }
        return byName;
    }

    private static PlayerData CreatePlayer(PlayerInfo info) =>
        new(
            info,
            KickStarter.settingsManager.players.ExactlyOne(
                entry => entry.playerOb?.Name == info.Name,
                $"player object named \"{info.Name}\""
            )
        );

    /// <summary>
    /// Null means that no track has the clip, which keeps a track with the ID 0 distinct from a
    /// missing one. The callers turn null into an error that names the clip.
    /// </summary>
    private static int? FindTrack(List<MusicStorage> tracks, string clip) =>
        tracks.AtMostOne(track => track.audioClip?.Name == clip, $"track with the clip \"{clip}\"")?.ID;

    private static int MusicOf(string scene, string clip) =>
        FindTrack(KickStarter.settingsManager.musicStorages, clip)
        ?? throw new InvalidOperationException($"Music storage \"{clip}\" not found for scene {scene}");

    private static int AmbienceOf(string scene, string clip) =>
        FindTrack(KickStarter.settingsManager.ambienceStorages, clip)
        ?? throw new InvalidOperationException($"Ambience storage \"{clip}\" not found for scene {scene}");

    private PlayerData PlayerNamed(string name) =>
        NonDummyPlayers.ExactlyOne(
            player => player.Name == name,
            $"player named \"{name}\" (PlayerInfos in GameSettings.json, Id other than 0)"
        );

    private SceneData CreateScene(SceneInfo info)
    {
        int music = string.IsNullOrWhiteSpace(info.MusicClip) ? SceneData.NoTrack : MusicOf(info.Name, info.MusicClip);
        int ambience = string.IsNullOrWhiteSpace(info.AmbienceClip)
            ? SceneData.NoTrack
            : AmbienceOf(info.Name, info.AmbienceClip);
        if (info.Players.Count == 0)
            throw new InvalidOperationException($"Scene \"{info.Name}\" names no players");

        // Union keeps the first-seen order and drops repeats: Players [A, B] with PassivePlayers
        // [B, C] gives A, B, C. The first active player is thus at index 0 and becomes the
        // default; the count check above makes sure that index exists. The dummy player cannot be
        // in this array, so it lands in UnassociatedPlayers.
        PlayerData[] players = [.. info.Players.Union(info.PassivePlayers).Select(PlayerNamed)];
        return new SceneData(info, players[0])
        {
            MusicStorageId = music,
            AmbienceStorageId = ambience,
            ActivePlayers = [.. info.Players.Select(PlayerNamed)],
            Players = players,
            UnassociatedPlayers = [.. AllPlayers.Except(players)],
        };
    }

    /// <summary>
    /// The player arrays stay empty here. Unlike in CreateScene, a blank clip does not mean
    /// NoTrack: the title music is looked up regardless.
    /// </summary>
    private SceneData CreateTitleScene(SoundSettings sound) =>
        new(new SceneInfo { Name = LibraryConstants.TitleScreenSceneName }, DummyPlayer)
        {
            MusicStorageId = MusicOf(LibraryConstants.TitleScreenSceneName, sound.TitleScreenMusicClip),
        };
}
