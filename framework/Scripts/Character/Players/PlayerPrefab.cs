namespace TLW;

/// <summary>An entry in the game's list of playable characters: its template and its starting position.</summary>
public class PlayerPrefab
{
    public Player? playerOb; // the character's template
    public string? playerAssetReference; // the template's key, used instead when the settings load by key
    public PlayerData? defaultPlayerData; // the initial data, when loading by key
    public int ID;
    public bool isDefault; // the game starts with this player

    public int startingSceneIndex;
    public ChooseSceneBy chooseSceneBy;
    public string startingSceneName = "";
    public bool useSceneDefaultPlayerStart = true;
    public int startingPlayerStartID; // otherwise the constant ID of the player start to use

    public PlayerPrefab() { }

    /// <summary>The one player of a game without a list.</summary>
    public PlayerPrefab(Player player) => playerOb = player;

    /// <summary>A new entry in a list with these IDs.</summary>
    public PlayerPrefab(int[] idArray)
    {
        ID = NewID.For(idArray);
        isDefault = idArray.Length == 0;
    }

    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>-1 for the default player, which starts in the game's first scene.</summary>
    public int StartingSceneIndex
    {
        get
        {
            if (isDefault)
                return -1;
            return chooseSceneBy == ChooseSceneBy.Number
                ? startingSceneIndex
                : KickStarter.sceneChanger.NameToIndex(startingSceneName);
        }
        set
        {
            startingSceneIndex = value;
            chooseSceneBy = ChooseSceneBy.Number;
        }
    }

    public string StartingSceneName
    {
        get
        {
            if (isDefault)
                return "";
            return chooseSceneBy == ChooseSceneBy.Name
                ? startingSceneName
                : KickStarter.sceneChanger.IndexToName(startingSceneIndex);
        }
        set
        {
            startingSceneName = value;
            chooseSceneBy = ChooseSceneBy.Name;
        }
    }

    /// <summary>Whether the template is named by a key, and must be loaded before spawning.</summary>
    internal bool IsLoadedByKey => Settings.savePlayerReferencesWithAddressables && playerAssetReference != null;

    /// <summary>Whether the entry names a template.</summary>
    public bool IsValid(bool warnIfNot)
    {
        if (!IsLoadedByKey)
            return playerOb.Alive();
        if (playerAssetReference!.Length > 0)
            return true;
        if (warnIfNot)
            TLWDebug.LogWarning($"Invalid runtime key for Player prefab {ID}");
        return false;
    }

    /// <summary>The spawned character, if it is in one of the open scenes.</summary>
    public Player? GetSceneInstance()
    {
        List<Player> players = [];
        Scenes.FindAll(players);
        return players.Find(player => player.id == ID && !player.IsLeaving);
    }

    /// <summary>The character's current data if it is spawned, or else its defaults, with which a restarted game begins.</summary>
    public PlayerData GetPlayerData()
    {
        Player? player = KickStarter.sceneChanger.IsRestarting ? null : GetSceneInstance();
        return player?.SaveData(new PlayerData()) ?? GetDefaultPlayerData();
    }

    public PlayerData GetDefaultPlayerData()
    {
        if (IsLoadedByKey && defaultPlayerData != null)
            return Types.Clone(defaultPlayerData);
        return FindTemplate()?.SaveData(new PlayerData()) ?? new PlayerData();
    }

    /// <summary>Writes the starting scene and position into the record.</summary>
    public void SetInitialPosition(PlayerData playerData)
    {
        TeleportPlayerStartMethod method = useSceneDefaultPlayerStart
            ? TeleportPlayerStartMethod.SceneDefault
            : TeleportPlayerStartMethod.EnteredHere;
        if (Settings.referenceScenesInSave == ChooseSceneBy.Name)
            playerData.UpdatePosition(StartingSceneName, method, startingPlayerStartID);
        else
            playerData.UpdatePosition(StartingSceneIndex, method, startingPlayerStartID);
    }

    public void RemoveFromScene()
    {
        if (IsValid(true))
            GetSceneInstance()?.RemoveFromScene();
    }

    private Player? FindTemplate()
    {
        if (!IsLoadedByKey)
            return playerOb.OrNull();
        AssetLoad<GameObject> load = Assets.Load<GameObject>(playerAssetReference!);
        load.Finish();
        return load.Result?.Get<Player>();
    }
}
