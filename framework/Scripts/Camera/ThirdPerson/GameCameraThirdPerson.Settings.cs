namespace TLW;

/// <summary>The orbit camera's settings, which its collaborators read. Angles are in degrees, distances in world units.</summary>
public partial class GameCameraThirdPerson
{
    public enum InitialDirection
    {
        BehindTarget,
        PreviousCameraSpin,
        PreviousCameraDirection,
        PreviousCameraRelativePosition,
        SetAngles,
        None,
    }

    public enum ZoomMethod
    {
        None,
        AxisControlsDistance,
        ButtonControlsFOV,
    }

    public enum UpdateMethod
    {
        Update,
        LateUpdate,
    }

    /// <summary>The focal point's height and the camera's distance at the highest, middle or lowest pitch.</summary>
    public sealed class RegionInfluence(float heightOffset, float distance)
    {
        public float heightOffset = heightOffset;
        public float distance = distance;

        public RegionInfluence()
            : this(1.5f, 2) { }

        public float HeightOffset => heightOffset;
        public float Distance => distance;
    }

    public UpdateMethod updateMethod = UpdateMethod.LateUpdate;

    // Input; the vectors are (spin, pitch)
    public string spinAxis = "CursorHorizontal";
    public string pitchAxis = "CursorVertical";
    public bool requireLockedCursor;
    public bool allowCutsceneControl;
    public bool allowConversationControl;
    public Vector2 inputInfluence = new(3, 3);
    public Vector2 maxInput = new(3, 3);
    public Vector2 inputSmoothing = new(0.3f, 0.3f);

    // The angles when the player is set and, with initialOnSwitch, whenever this camera is attached
    public InitialDirection initialDirection;
    public Vector2 intialDirectionAngles;
    public bool initialOnSwitch;

    // Spin
    public float spinAcceleration = 8;
    public bool doLimitSpin;
    public float minSpin = -80;
    public float maxSpin = 80;
    public float spinLimitOffset;

    // Pitch
    public float pitchAcceleration = 8;
    public float minPitch = -80;
    public float maxPitch = 80;

    /// <summary>The share of the spin range, from each limit inwards, in which the pitch range narrows.</summary>
    public float edgeCurvature;
    public Curve edgeCurve = new()
    {
        Keys = { new(0, 0), new(0.2f, 0.003f), new(0.715f, 0.263f, 1, 1), new(0.9363f, 0.648f, 2.5f, 2.5f), new(1, 1, 11, 0) },
    };

    // Swinging behind the target once there has been no spin input for targetSpinDelay seconds
    public bool targetMovementInfluencesSpin = true;
    public float targetSpinAcceleration = 2;
    public float targetSpinInfluence = 1;
    public float targetSpinDelay = 2;
    public bool targetMovementInfluencesPitch = true;
    public float targetPitchInfluence = 1;
    public float targetPitchRestAngle;

    /// <summary>By how many degrees at most a rising target pitches the view up.</summary>
    public float heightChangeInfluenceLimit = 10;

    // Height and distance
    public RegionInfluence topRegion = new();
    public RegionInfluence midRegion = new();
    public RegionInfluence bottomRegion = new();
    public Curve heightOffsetCurve = new() { Keys = { new(-1, -1), new(1, 1) } };
    public float heightOffset;
    public float horizontalOffset;

    /// <summary>The distance from a resting target. Rewritten every frame from the three regions.</summary>
    public float normalDistance = 2;
    public float fastDistanceFactor = 2;
    public float distanceAcceleration = 5;
    public float distanceInfluenceAcceleration = 10;
    public bool focalPointIsTarget = true;

    // Collisions; the default mask hits nothing
    public bool detectCollisions = true;
    public int collisionLayerMask;
    public float minimumDistance = 0.2f;
    public float wallSeparator = 0.1f;
    public float maxRaycastDistance = 5;

    public Curve lookAtCurve = Curve.Ease();

    public ZoomMethod zoomMethod;
    public string zoomAxis = "Mouse ScrollWheel";
    public float zoomSpeed = 1;

    /// <summary>The closest zoom, as a share of the normal distance or field of view.</summary>
    public float zoomLimit = 0.5f;
}
