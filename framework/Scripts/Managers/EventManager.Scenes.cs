namespace TLW;

/// <summary>Scenes that are left, loaded and started, the state the game is in, and the framework's own switch.</summary>
public partial class EventManager
{
    public delegate void Delegate_NoParameters();
    public delegate void Delegate_OnCompleteScenePreload(string nextSceneName);
    public delegate void Delegate_OnDelayChangeScene(SceneInfo sceneInfo, System.Action callback);
    public delegate void Delegate_AfterSceneChange(LoadingGame loadingGame);
    public delegate void Delegate_Scene(SubScene subScene);
    public delegate void Delegate_ChangeGameState(GameState gameState);

    public static event Delegate_OnCompleteScenePreload? OnBeforeChangeScene;
    public static event Delegate_OnDelayChangeScene? OnDelayChangeScene;
    public static event Delegate_OnCompleteScenePreload? OnCompleteScenePreload;
    public static event Delegate_OnCompleteScenePreload? OnAwaitSceneActivation;
    public static event Delegate_AfterSceneChange? OnAfterChangeScene;
    public static event Delegate_NoParameters? OnInitialiseScene;
    public static event Delegate_NoParameters? OnStartScene;
    public static event Delegate_Scene? OnAddSubScene;
    public static event Delegate_ChangeGameState? OnEnterGameState;
    public static event Delegate_ChangeGameState? OnExitGameState;
    public static event Delegate_NoParameters? OnManuallyTurnTLWOn;
    public static event Delegate_NoParameters? OnManuallyTurnTLWOff;

    public void Call_OnBeforeChangeScene(string nextSceneName) => OnBeforeChangeScene?.Invoke(nextSceneName);

    /// <summary>Whoever listens holds the change back until he calls back; with nobody there it goes on at once.</summary>
    public void Call_OnDelayChangeScene(SceneInfo sceneInfo, System.Action callback)
    {
        if (OnDelayChangeScene is null) callback();
        else OnDelayChangeScene(sceneInfo, callback);
    }

    public void Call_OnCompleteScenePreload(string nextSceneName) => OnCompleteScenePreload?.Invoke(nextSceneName);
    public void Call_OnAwaitSceneActivation(string nextSceneName) => OnAwaitSceneActivation?.Invoke(nextSceneName);
    public void Call_OnAfterChangeScene(LoadingGame loadingGame) => OnAfterChangeScene?.Invoke(loadingGame);
    public void Call_OnInitialiseScene() => OnInitialiseScene?.Invoke();
    public void Call_OnStartScene() => OnStartScene?.Invoke();
    public void Call_OnAddSubScene(SubScene subScene) => OnAddSubScene?.Invoke(subScene);

    public void Call_OnChangeGameState(GameState oldGameState, GameState newGameState)
    {
        OnExitGameState?.Invoke(oldGameState);
        OnEnterGameState?.Invoke(newGameState);
    }

    public void Call_OnManuallySwitchTLW(bool turnOn) => (turnOn ? OnManuallyTurnTLWOn : OnManuallyTurnTLWOff)?.Invoke();
}
