namespace TLW;

/// <summary>What a scene's author sets for the scene as a whole.</summary>
public class SceneSettings : Component
{
    /// <summary>Plays the sounds that belong to nobody in particular.</summary>
    public Sound? defaultSound;

    // What the scenes look like, by the game's settings.
    public static CameraPerspective CameraPerspective => KickStarter.settingsManager.cameraPerspective;
    public static bool IsTopDown() => CameraPerspective == CameraPerspective.TwoD && KickStarter.settingsManager.movingTurning == MovingTurning.TopDown;

    public void OnInitGameEngine() { }
    public void OnStart() => KickStarter.stateHandler.PlayGlobalOnStart();
    public void OnLoad() { }
}
