namespace TLW;

/// <summary>The geometry that arcs and hinges share: a turn about the track's forward axis, starting at its right axis.</summary>
public abstract class CircularDragTrack : DragTrack
{
    /// <summary>In degrees. Rounding may put an object this far before the start, which must not read as a full turn.</summary>
    private const float StartTolerance = 0.01f;

    public float maxAngle = 60;
    public float radius = 2;
    public bool doLoop;

    public float MaxAngle => Loops ? 360 : maxAngle;

    internal override bool HasLength => MaxAngle >= SmallestDivisor;

    public override Vector3 GetGizmoPosition(float proportion) =>
        RotatePointAroundPivot(Transform.Position + Transform.Right * radius, Transform.Position, TurnAt(proportion));

    public override float GetMoveSoundIntensity(float deltaTrackValue) =>
        MathF.Abs(deltaTrackValue) * Time.Delta * 2500 * MaxAngle;

    protected Quaternion TurnAt(float proportion) => Maths.Turn(MaxAngle * proportion, Transform.Forward);

    /// <summary>The proportion at which a direction points. The gap outside the track is split between its two ends.</summary>
    protected float ProportionOf(Vector3 direction)
    {
        float degrees = float.RadiansToDegrees(
            MathF.Atan2(Vector3.Dot(direction, Transform.Up), Vector3.Dot(direction, Transform.Right))
        );
        if (degrees < -StartTolerance)
            degrees += 360;
        return degrees > 0 && degrees <= 180 + MaxAngle / 2 ? DivideOrZero(degrees, MaxAngle) : 0;
    }

    /// <summary>The signed strength of the force that takes the object to a proportion.</summary>
    protected float GetPullTowards(float target, Moveable_Drag draggable) =>
        GetOffset(draggable.trackValue, Loops ? target : Math.Clamp(target, 0, 1)) * 1000;

    /// <summary>The proportion that a screen point stands for, by its angle round the track's centre on screen.</summary>
    /// <param name="shift">Moves the whole circle in the world.</param>
    /// <param name="extraDegrees">Added to the point's angle.</param>
    protected float ProjectFromScreen(Vector2 screenPoint, Vector3 shift, float extraDegrees, Moveable_Drag? draggable)
    {
        Vector2 centre = ToScreen(Transform.Position + shift);
        Vector2 start = ToScreen(GetGizmoPosition(0) + shift) - centre;
        float end = Loops ? 360 : GetScreenAngle(start, ToScreen(GetGizmoPosition(1) + shift) - centre);
        float degrees = (GetScreenAngle(start, screenPoint - centre) + extraDegrees) % 360;
        if (degrees > end / 2 + 180)
            degrees -= 360;

        float proportion = DivideOrZero(degrees, end);
        if (!Loops || draggable is null)
            return proportion;
        return draggable.GetPositionAlong() + GetOffset(draggable.GetPositionAlong(), proportion);
    }

    /// <summary>From 0 to 360, in the direction in which the track runs as the camera sees it.</summary>
    private float GetScreenAngle(Vector2 from, Vector2 to)
    {
        bool isSeenFromBehind =
            KickStarter.CameraMain is { } camera && Vector3.Dot(Transform.Forward, camera.Transform.Forward) < 0;
        float degrees = Maths.SignedAngle(
            new Vector3(from, 0),
            new Vector3(to, 0),
            isSeenFromBehind ? -Vector3.UnitZ : Vector3.UnitZ
        );
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
