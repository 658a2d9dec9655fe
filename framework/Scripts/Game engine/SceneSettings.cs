namespace TLW;

/// <summary>What a scene's author sets for the scene as a whole.</summary>
public class SceneSettings : Component
{
    public PlayerStart? defaultPlayerStart;

    /// <summary>Plays the sounds that belong to nobody in particular.</summary>
    public Sound? defaultSound;

    /// <summary>Where the lists below are kept.</summary>
    public ActionListSource actionListSource;
    public Cutscene? cutsceneOnVarChange;
    public ActionListAsset? actionListAssetOnVarChange;

    // What the scenes look like, by the game's settings.
    public static CameraPerspective CameraPerspective => KickStarter.settingsManager.cameraPerspective;
    public static bool IsTopDown() => CameraPerspective == CameraPerspective.TwoD && KickStarter.settingsManager.movingTurning == MovingTurning.TopDown;
    public static bool IsFerrow2D() => CameraPerspective == CameraPerspective.TwoD && KickStarter.settingsManager.movingTurning == MovingTurning.Ferrow2D;

    public void OnInitGameEngine() { }
    public void OnStart() => KickStarter.stateHandler.PlayGlobalOnStart();
    public void OnLoad() { }

    /// <summary>Where that character enters the scene.</summary>
    public PlayerStart? GetPlayerStart(int playerID) => defaultPlayerStart;
}
