namespace TLW;

/// <summary>The playable characters.</summary>
public partial class SettingsManager
{
    public bool savePlayerReferencesWithAddressables; // templates of players are loaded by addressable key
    public PlayerSwitching playerSwitching = PlayerSwitching.DoNotAllow;
    public Player? legacyPlayer; // moves into playerPrefab when that is first read
    public PlayerPrefab? playerPrefab; // the one entry of a game without player switching
    public List<PlayerPrefab> players = []; // the entries of a game with player switching

    /// <summary>The one entry of a game without player switching.</summary>
    public PlayerPrefab PlayerPrefab
    {
        get
        {
            playerPrefab ??= new PlayerPrefab();
            if (!playerPrefab.playerOb.Alive() && legacyPlayer.Alive())
                playerPrefab.playerOb = legacyPlayer;
            return playerPrefab;
        }
    }

    /// <summary>The template of the one player of a game without player switching.</summary>
    public Player? player => PlayerPrefab.playerOb.OrNull();

    public PlayerPrefab? GetPlayerPrefab(int ID)
    {
        if (playerSwitching == PlayerSwitching.DoNotAllow)
            return PlayerPrefab;
        foreach (PlayerPrefab entry in players)
        {
            if (entry.ID == ID)
                return entry;
        }
        return null;
    }

    public int GetDefaultPlayerID()
    {
        if (playerSwitching == PlayerSwitching.DoNotAllow)
            return 0;
        foreach (PlayerPrefab entry in players)
        {
            if (entry.isDefault)
                return entry.ID;
        }
        return 0;
    }

    /// <summary>The ID of an entry without a character, so that a game can go on without a player.</summary>
    public int GetEmptyPlayerID()
    {
        if (playerSwitching == PlayerSwitching.DoNotAllow)
            return 0;
        foreach (PlayerPrefab entry in players)
        {
            if (!entry.IsValid(true))
                return entry.ID;
        }
        return 0;
    }

    public int[] GetPlayerIDArray()
    {
        int[] ids = [.. players.Select(entry => entry.ID)];
        Array.Sort(ids);
        return ids;
    }

    /// <summary>The characters of all entries that are in the open scenes.</summary>
    public Player?[] GetAllPlayerInstances()
    {
        if (playerSwitching == PlayerSwitching.DoNotAllow)
            return [KickStarter.player];
        return
        [
            .. players
                .Where(entry => entry.IsValid(false))
                .Select(entry => entry.GetSceneInstance())
                .Where(instance => instance.Alive()),
        ];
    }

    public void SetDefaultPlayer(Player? defaultPlayer)
    {
        if (!defaultPlayer.Alive())
            return;
        if (playerSwitching == PlayerSwitching.DoNotAllow)
            PlayerPrefab.playerOb = defaultPlayer;

        bool isListed = false;
        foreach (PlayerPrefab entry in players)
        {
            entry.isDefault = entry.playerOb == defaultPlayer;
            isListed |= entry.isDefault;
        }
        if (!isListed)
            players.Add(new PlayerPrefab(GetPlayerIDArray()) { playerOb = defaultPlayer, isDefault = true });
    }
}
