using System.Collections;

namespace TLW;

/// <summary>Keeps what is known about the game and its playable characters, and sets a scene up when it opens.</summary>
public partial class SaveSystem : Component
{
    /// <summary>How saved games are written down.</summary>
    public static iFileFormatHandler FileFormatHandler { get; } = new FileFormatHandler_Json();
    public static iFileFormatHandler OptionsFileFormatHandler => FileFormatHandler;

    private SaveData _saveData = new();

    /// <summary>What the next scene start must restore.</summary>
    public LoadingGame loadingGame { get; private set; }

    public bool IsInitialisingAfterLoad { get; private set; }
    public bool IsTakingSaveScreenshot { get; private set; }

    public int CurrentPlayerID
    {
        get => _saveData.mainData.currentPlayerID;
        set => _saveData.mainData.currentPlayerID = value;
    }

    public override void OnEnable() => EventManager.OnAddSubScene += OnAddSubScene;

    public override void OnDisable() => EventManager.OnAddSubScene -= OnAddSubScene;

    public void SetInitialPlayerID() => CurrentPlayerID = KickStarter.settingsManager.GetDefaultPlayerID();

    public void ClearAllData() => _saveData = new SaveData();

    /// <summary>Sets up the scene that has just opened, or into which a game has been loaded (then with its save ID).</summary>
    public void InitAfterLoad(int saveID)
    {
        if (!KickStarter.settingsManager.IsInLoadingScene())
            StartRoutine(SetUpScene());
    }

    /// <summary>Its parts are routines of their own: when something in the scene fails, the rest of it still starts.</summary>
    private IEnumerator SetUpScene()
    {
        IsInitialisingAfterLoad = true;
        yield return StartRoutine(InitialiseScene());

        PlayerData? playerData = GetPlayerData(CurrentPlayerID);
        LoadingGame cause = loadingGame;
        loadingGame = LoadingGame.No;
        yield return StartRoutine(
            cause == LoadingGame.JustSwitchingPlayer ? ReturnToPlayer(playerData) : StartAfresh(playerData)
        );

        AssetLoader.UnloadAssets();
        IsInitialisingAfterLoad = false;
        EventManager.Call_OnAfterChangeScene(cause);
    }

    private static IEnumerator InitialiseScene()
    {
        KickStarter.mainCamera?.OnInitialiseScene();
        KickStarter.playerInteraction.StopMovingToHotspot();
        KickStarter.runtimeInventory.OnInitialiseScene();
        KickStarter.playerCursor.OnInitialiseScene();
        KickStarter.playerMenus.OnInitialiseScene();
        KickStarter.sceneChanger.OnInitialiseScene();
        KickStarter.stateHandler.OnInitialiseScene();
        KickStarter.options.OnInitialiseScene();
        KickStarter.dialog.OnInitialiseScene();
        yield return KickStarter.playerSpawner.PreparePlayer();
        EventManager.Call_OnInitialiseScene();
    }

    private static IEnumerator StartAfresh(PlayerData? playerData)
    {
        playerData?.UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneIndex);
        playerData?.UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneName);
        yield return KickStarter.levelStorage.ReturnCurrentLevelData();
        KickStarter.sceneSettings.OnStart();
    }

    private IEnumerator ReturnToPlayer(PlayerData? playerData)
    {
        if (playerData != null)
        {
            ReturnCameraData(playerData, true);
            KickStarter.sceneChanger.LoadPlayerData(playerData, true);
        }
        yield return KickStarter.levelStorage.ReturnCurrentLevelData();
        KickStarter.playerInput.OnLoad();
        KickStarter.sceneSettings.OnLoad();
        KickStarter.playerMenus.ResetInventoryBoxes();
    }

    /// <summary>Asked for when a list marked so has ended, so it must never stop the game.</summary>
    public static void SaveAutoSave() => TLWDebug.LogWarning("Cannot autosave - saving to files is not built yet.");

    public static void LoadAutoSave() => TLWDebug.LogWarning("Could not load autosave - file does not exist.");
}
