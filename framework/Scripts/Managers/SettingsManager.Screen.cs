namespace TLW;

/// <summary>Aspect ratio, camera and layer settings.</summary>
public partial class SettingsManager
{
    // Screen and camera
    public bool forceAspectRatio; // becomes aspectRatioEnforcement Fixed when that is first read
    public AspectRatioEnforcement aspectRatioEnforcement;
    public float wantedAspectRatio = 1.5f; // the minimum, with Range
    public float maxAspectRatio = 2.39f; // with Range
    public bool renderBorderCamera = true; // a separate camera paints the borders black
    public bool landscapeModeOnly = true; // not read: the platform decides the orientation
    public CameraPerspective cameraPerspective = CameraPerspective.ThreeD;
    public bool cacheCameraMain; // the engine's main camera is looked up only once
    public bool linearColorTextures; // screenshots are taken in linear colours
    public int cameraPerspective_int; // not read: use cameraPerspective
    public bool relyOnSafeArea = true; // the game keeps clear of notches and rounded corners
    public MovingTurning movingTurning = MovingTurning.Ferrow2D;

    // Layers, by name
    public string hotspotLayer = "Default";
    public string distantHotspotLayer = "DistantHotspot";
    public string navMeshLayer = "NavMesh";
    public string backgroundImageLayer = "BackgroundImage";
    public string deactivatedLayer = "Ignore Raycast";

    /// <summary>The view's width divided by its height; -1 for the screen's own.</summary>
    public float AspectRatio => AspectRatioEnforcement == AspectRatioEnforcement.NoneEnforced ? -1 : wantedAspectRatio;

    public AspectRatioEnforcement AspectRatioEnforcement
    {
        get
        {
            if (forceAspectRatio)
            {
                forceAspectRatio = false;
                aspectRatioEnforcement = AspectRatioEnforcement.Fixed;
            }
            return aspectRatioEnforcement;
        }
    }
}
