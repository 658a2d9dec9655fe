/*
 * Announces the steps of a scene change, the start of a scene, game state changes and the manual
 * switch of the framework. Nearly everything is raised through RaiseSafely, which is given the
 * event and a lambda that calls one listener with the arguments. Two steps let listeners take
 * control: delaying the change and activating the loaded scene. For these the bool result of
 * RaiseSafely decides whether the method carries on by itself or leaves that to a listener.
 */
namespace TLW;

/// <summary>Scene changes and starts, game state changes, and turning the framework on and off.</summary>
public partial class EventManager
{
    public delegate void Delegate_NoParameters();
    public delegate void Delegate_OnCompleteScenePreload(string nextSceneName);
    /// <summary>
    /// Whoever subscribes takes on the duty to invoke the callback, since the scene change waits
    /// for it.
    /// </summary>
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

    public static void Call_OnBeforeChangeScene(string nextSceneName) =>
        RaiseSafely(OnBeforeChangeScene, listener => listener(nextSceneName));

    /// <summary>A listener delays the change until it invokes the callback; without listeners it goes on at once.</summary>
    public static void Call_OnDelayChangeScene(SceneInfo sceneInfo, System.Action callback)
    {
        // The callback runs here if there is no listener or RaiseSafely returns false. On true it
        // is left to the listeners, as calling it here as well would continue the change twice.
        if (OnDelayChangeScene is null || !RaiseSafely(OnDelayChangeScene, listener => listener(sceneInfo, callback)))
            callback();
    }

    public static void Call_OnCompleteScenePreload(string nextSceneName) =>
        RaiseSafely(OnCompleteScenePreload, listener => listener(nextSceneName));

    /// <summary>A listener is expected to call <see cref="SceneChanger.ActivateLoadedScene"/>.</summary>
    public static void Call_OnAwaitSceneActivation(string nextSceneName)
    {
        // On false nobody has taken over, so the scene is activated here; otherwise the loaded
        // scene would stay waiting.
        if (!RaiseSafely(OnAwaitSceneActivation, listener => listener(nextSceneName)))
            KickStarter.sceneChanger.ActivateLoadedScene();
    }

    public static void Call_OnAfterChangeScene(LoadingGame loadingGame) =>
        RaiseSafely(OnAfterChangeScene, listener => listener(loadingGame));

    /// <summary>
    /// The lambda is static because it captures nothing; the ones that pass arguments on cannot be.
    /// </summary>
    public static void Call_OnInitialiseScene() => RaiseSafely(OnInitialiseScene, static listener => listener());

    public static void Call_OnStartScene() => RaiseSafely(OnStartScene, static listener => listener());

    public static void Call_OnAddSubScene(SubScene subScene) => RaiseSafely(OnAddSubScene, listener => listener(subScene));

    public static void Call_OnChangeGameState(GameState oldGameState, GameState newGameState)
    {
        // The old state is left before the new one is entered, so listeners can undo one state
        // before they set up the next. The two are not compared: equal states would still raise
        // both events.
        RaiseSafely(OnExitGameState, listener => listener(oldGameState));
        RaiseSafely(OnEnterGameState, listener => listener(newGameState));
    }

    /// <summary>
    /// Invoked directly and not through RaiseSafely, so an exception from a listener reaches the
    /// caller.
    /// </summary>
    public static void Call_OnManuallySwitchTLW(bool turnOn) => (turnOn ? OnManuallyTurnTLWOn : OnManuallyTurnTLWOff)?.Invoke();
}
