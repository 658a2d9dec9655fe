namespace TLW;

/// <summary>
/// The camera perspective, which decides what "up" means for movement: the game's setting, or the scene's override.
/// </summary>
public partial class SceneSettings
{
    public static CameraPerspective CameraPerspective
    {
        get
        {
            if (Overriding is { } scene)
                return scene.cameraPerspective;
            return KickStarter.Optional.settingsManager?.cameraPerspective ?? CameraPerspective.ThreeD;
        }
    }

    /// <summary>Characters move in screen space: up is up the screen.</summary>
    public static bool ActInScreenSpace() => FlatMovement is MovingTurning.ScreenSpace or MovingTurning.Ferrow2D;

    public static bool IsFerrow2D() => FlatMovement == MovingTurning.Ferrow2D;

    public static bool IsTopDown() => FlatMovement == MovingTurning.TopDown;

    public bool OverridesCameraPerspective()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (!overrideCameraPerspective)
            return false;
        if (cameraPerspective != settings.cameraPerspective)
            return true;
        return cameraPerspective == CameraPerspective.TwoD && movingTurning != settings.movingTurning;
    }

    private static SceneSettings? Overriding =>
        KickStarter.Optional.sceneSettings is { } scene && scene.OverridesCameraPerspective() ? scene : null;

    /// <summary>Null in a game that isn't 2D.</summary>
    private static MovingTurning? FlatMovement
    {
        get
        {
            if (CameraPerspective != CameraPerspective.TwoD)
                return null;
            return Overriding?.movingTurning ?? KickStarter.settingsManager.movingTurning;
        }
    }
}
