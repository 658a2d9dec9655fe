namespace TLW;

/// <summary>One entry of the game's list of playable characters: who he is, and where he is when the game begins.</summary>
public class PlayerPrefab
{
    public Player? playerOb; // the template that he is made from
    public string? playerAssetReference; // in place of that, the key it is loaded by where the settings ask for keys
    public PlayerData? defaultPlayerData; // what is known about him at first, with such a key
    public int ID;
    public bool isDefault; // the game begins with him

    public int startingSceneIndex;
    public ChooseSceneBy chooseSceneBy;
    public string startingSceneName = "";
    public bool useSceneDefaultPlayerStart = true;
    public int startingPlayerStartID; // else the constant ID of the start he takes there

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

    /// <summary>-1 for the player with whom the game begins: he starts wherever it does.</summary>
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
        set => (startingSceneIndex, chooseSceneBy) = (value, ChooseSceneBy.Number);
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
        set => (startingSceneName, chooseSceneBy) = (value, ChooseSceneBy.Name);
    }

    /// <summary>Whether his template is named by a key, and must be loaded before he can be made.</summary>
    internal bool IsLoadedByKey => Settings.savePlayerReferencesWithAddressables && playerAssetReference != null;

    /// <summary>Whether it says who is to be made.</summary>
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

    /// <summary>The character himself, if he is in one of the open scenes.</summary>
    public Player? GetSceneInstance()
    {
        List<Player> players = [];
        Scenes.FindAll(players);
        return players.Find(player => player.id == ID && !player.IsLeaving);
    }

    /// <summary>What is known about him: as he is now, or as he was made.</summary>
    public PlayerData GetPlayerData() => GetSceneInstance()?.SaveData(new PlayerData()) ?? GetDefaultPlayerData();

    public PlayerData GetDefaultPlayerData()
    {
        if (IsLoadedByKey && defaultPlayerData != null)
            return Types.Clone(defaultPlayerData);
        return FindTemplate()?.SaveData(new PlayerData()) ?? new PlayerData();
    }

    /// <summary>Puts him where he is when the game begins.</summary>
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
