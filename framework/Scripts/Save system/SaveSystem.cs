namespace TLW;

/// <summary>Saves and loads the game, and sets a scene up when it opens.</summary>
public partial class SaveSystem : Component
{
    public int CurrentPlayerID { get; set; }
    public LoadingGame loadingGame { get; private set; }
    public bool IsTakingSaveScreenshot { get; private set; }

    public void SetInitialPlayerID() => CurrentPlayerID = KickStarter.settingsManager.GetDefaultPlayerID();
    public void ClearAllData() => throw new NotImplementedException();
    public PlayerData? GetPlayerData(int playerID) => throw new NotImplementedException();
    public void InitAfterLoad(int saveID) => throw new NotImplementedException();
    public static void SaveAutoSave() => throw new NotImplementedException();
}
