/*
 * Opens or closes a sub-scene and holds the list until the matching scene event arrives. The first
 * Run calls Start, which asks the SceneChoice to add or remove the scene and subscribes to
 * Scenes.Loaded or Scenes.Unloaded if something is under way. Later Runs only poll the shared flag
 * _isAwaitingCallback, which the event handlers clear through Unsubscribe. After a load, OnLoaded
 * also runs the new scene's start cutscene. AssignValues of the base class has to run first,
 * because Start reads the number and name it sets.
 */
namespace TLW;

/// <summary>Opens a scene beside the current one as a sub-scene, or closes one, and waits until that has happened.</summary>
public class ActionSceneAdd : SceneAction
{
    /// <summary>A load that never reports must not block the list for ever.</summary>
    private const int MaxPolls = 50;

    public SceneAddRemove sceneAddRemove;
    public bool runCutsceneOnStart;
    public bool runCutsceneIfAlreadyOpen;

    /// <summary>
    /// The scene of the latest Start, kept so that OnLoaded can tell its own load from that of
    /// another scene.
    /// </summary>
    private SceneChoice _scene;
    /// <summary>
    /// Set along with a subscription and cleared by Unsubscribe together with both handlers, so
    /// flag and handlers have to change as one.
    /// </summary>
    private bool _isAwaitingCallback;
    private int _polls;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Add or remove";
    public override string Description => "Opens or closes a sub-scene.";

    /// <summary>A repeat would run the start cutscene again, or reopen a scene that has been closed since.</summary>
    public override bool RepeatsWhenSkipped => false;

    /// <summary>Even a skip waits for the scene, because the following actions may work on it.</summary>
    public override bool RunNormallyWhenSkip => !HasPlayed || _isAwaitingCallback;

    public static ActionSceneAdd CreateNew_Add(int newSceneIndex, bool runCutsceneOnStart) =>
        new() { sceneNumber = newSceneIndex, runCutsceneOnStart = runCutsceneOnStart };

    public static ActionSceneAdd CreateNew_Add(string newSceneName, bool runCutsceneOnStart) =>
        new()
        {
            chooseSceneBy = ChooseSceneBy.Name,
            sceneName = newSceneName,
            runCutsceneOnStart = runCutsceneOnStart,
        };

    public static ActionSceneAdd CreateNew_Remove(int removeSceneIndex) =>
        new() { sceneAddRemove = SceneAddRemove.Remove, sceneNumber = removeSceneIndex };

    public static ActionSceneAdd CreateNew_Remove(string removeSceneName) =>
        new()
        {
            sceneAddRemove = SceneAddRemove.Remove,
            chooseSceneBy = ChooseSceneBy.Name,
            sceneName = removeSceneName,
        };

    public override float Run()
    {
        // During a skip, Run may be called with isRunning false while the callback is still due.
        // Counting that call as a poll keeps Start from requesting the same scene a second time.
        bool wasSkippedWhileWaiting = _isAwaitingCallback && ParentList is { IsSkipping: true };
        // Start sets the count to 0 and each later Run adds 1, so the 50th later Run drops the
        // handlers and ends the wait. A load that finishes after that no longer runs the start
        // cutscene.
        if (!isRunning && !wasSkippedWhileWaiting)
            Start();
        else if (++_polls >= MaxPolls)
            Unsubscribe();
        return WaitWhile(_isAwaitingCallback);
    }

    private void Start()
    {
        // Drops handlers left by an earlier run that never got its callback, since subscribing
        // again would register them twice. It also clears the flag, so the early return for an
        // invalid scene leaves nothing to wait for.
        Unsubscribe();
        _polls = 0;
        if (KickStarter.sceneSettings.OverridesCameraPerspective())
        {
            LogError(
                "The current scene overrides the default camera perspective - this feature should not be used in conjunction with multiple-open scenes."
            );
        }

        _scene = ChosenScene;
        if (!_scene.IsValid)
            return;
        if (sceneAddRemove == SceneAddRemove.Remove)
        {
            // False means that nothing is closing and no event is to be expected, so the action
            // neither subscribes nor waits.
            _isAwaitingCallback = _scene.Remove();
            if (_isAwaitingCallback)
                Scenes.Unloaded += OnUnloaded;
        }
        else if (_scene.AddAsSubScene())
        {
            // Only a load that has started is waited for. If none has, a scene that is already
            // open can run its cutscene at once, provided that runCutsceneIfAlreadyOpen and
            // runCutsceneOnStart are both set.
            _isAwaitingCallback = true;
            Scenes.Loaded += OnLoaded;
        }
        else if (runCutsceneIfAlreadyOpen && _scene.SubScene is { } open)
            RunStartCutscene(open);
    }

    /// <summary>The start cutscene runs even when the list has been ended meanwhile.</summary>
    private void OnLoaded(Scene scene)
    {
        // Another scene may finish loading in the meantime; the wait and the handlers then stay as
        // they are.
        if (!_scene.Is(scene))
            return;
        Unsubscribe();
        if (scene.Find<SubScene>() is { } subScene)
        {
            RunStartCutscene(subScene);
            return;
        }
        LogWarning(
            $"Could not find SubScene class for scene {_scene} - is it added to Ferrow's Build Settings?\nIf this is a non-TLW scene, add a SubScene component to it and check 'Self Initialise'."
        );
    }

    private void OnUnloaded(Scene scene) => Unsubscribe();

    private void RunStartCutscene(SubScene subScene)
    {
        if (!runCutsceneOnStart || subScene.SceneSettings is not { } settings)
            return;
        if (settings.actionListSource == ActionListSource.InScene)
            settings.cutsceneOnStart.OrNull()?.Interact();
        else
            settings.actionListAssetOnStart.OrNull()?.Interact();
    }

    private void Unsubscribe()
    {
        _isAwaitingCallback = false;
        Scenes.Loaded -= OnLoaded;
        Scenes.Unloaded -= OnUnloaded;
    }
}

public enum SceneAddRemove
{
    Add,
    Remove,
}
