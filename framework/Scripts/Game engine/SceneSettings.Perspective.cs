namespace TLW;

/// <summary>How the game is seen, and so what "up" means to those who walk: the whole game's way, or the scene's own.</summary>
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

    /// <summary>Characters move as the picture shows it, up being up the screen.</summary>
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

    /// <summary>None in a game that isn't flat.</summary>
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
