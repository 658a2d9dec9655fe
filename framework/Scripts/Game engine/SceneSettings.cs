namespace TLW;

/// <summary>What a scene's author sets for the scene as a whole.</summary>
public class SceneSettings : Component
{
    public void OnInitGameEngine() { }
    public void OnStart() => KickStarter.stateHandler.PlayGlobalOnStart();
    public void OnLoad() { }
}
