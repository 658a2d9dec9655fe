/*
 * Passes the name of a scene on to Run once its preload completes. There is no filter by name, so
 * a listener that waits for one scene must compare the value.
 */
namespace TLW;

/// <summary>A scene has been preloaded.</summary>
public class EventSceneCompletePreload : EventBase
{
    public override string EventName => "OnCompleteScenePreload";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.String, "Scene name")];

    public override void Register() => EventManager.OnCompleteScenePreload += OnCompleteScenePreload;

    public override void Unregister() => EventManager.OnCompleteScenePreload -= OnCompleteScenePreload;

    private void OnCompleteScenePreload(string sceneName) => Run(sceneName);
}
