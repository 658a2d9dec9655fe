/*
 * Runs with a scene name before or after a scene change, as beforeAfter selects. HasWantedCause
 * then separates changes made by loading a save from all others, so one instance reacts to one of
 * the two kinds, not to both.
 */
namespace TLW;

/// <summary>The scene is about to change, or has changed.</summary>
public class EventSceneSwitch : EventBase
{
    public BeforeAfter beforeAfter;

    /// <summary>Listens to the changes that loading a saved game makes, instead of all the others.</summary>
    public bool dueToLoadingSave;

    public override string EventName => beforeAfter == BeforeAfter.Before ? "OnBeforeChangeScene" : "OnAfterChangeScene";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.String, "Scene name")];

    public override void Register()
    {
        EventManager.OnBeforeChangeScene += OnBeforeChangeScene;
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
    }

    public override void Unregister()
    {
        EventManager.OnBeforeChangeScene -= OnBeforeChangeScene;
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
    }

    private void OnBeforeChangeScene(string nextSceneName)
    {
        // This event carries no cause, so the save system's current loadingGame is read instead;
        // the later event brings its own.
        if (beforeAfter == BeforeAfter.Before && HasWantedCause(KickStarter.saveSystem.loadingGame))
            Run(nextSceneName);
    }

    private void OnAfterChangeScene(LoadingGame loadingGame)
    {
        if (beforeAfter == BeforeAfter.After && HasWantedCause(loadingGame))
            Run(SceneChanger.CurrentSceneName);
    }

    /// <summary>
    /// Equality makes the flag exclusive: with dueToLoadingSave false and InNewScene, false == true
    /// fails and nothing runs; with the flag true, the same change passes.
    /// </summary>
    private bool HasWantedCause(LoadingGame loadingGame) =>
        dueToLoadingSave == (loadingGame is LoadingGame.InSameScene or LoadingGame.InNewScene);

    public enum BeforeAfter
    {
        Before,
        After,
    }
}
