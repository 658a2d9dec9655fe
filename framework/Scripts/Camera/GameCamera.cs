/*
 * Works out where the camera should be for its target and moves it there, either in one step or by
 * a share of the remaining way per update. SetOriginalPosition stores the authored placement once,
 * and SetTargetOriginalPosition stores the point that the target's movement is measured from. Move
 * then calls SetDesired, which turns that movement into limited goals in _desired, and blends the
 * position, zoom and rotation towards them. A camera that looks at its target skips the goals for
 * pitch and spin and aims by direction instead. _desired outlives the frame, since dead zones and
 * a missing target fall back on its last values.
 */
namespace TLW;

/// <summary>
/// The general 3D game camera, fixed or tracking. Each of its six axes (x, y, z, pitch, spin, field of view) is either locked
/// or follows the target: original value + offset + gradient × the target's movement from a reference point, then limited
/// and smoothed.
/// </summary>
public class GameCamera : CursorInfluenceCamera
{
    /// <summary>
    /// Stops short of 90 degrees, where the view is vertical and spin can no longer be told apart
    /// from roll.
    /// </summary>
    private const float SteepestPitch = 85;

    /// <summary>The reference point is the scene's default player start instead of the target's first position.</summary>
    public bool actFromDefaultPlayerStart = true;

    public bool lockXLocAxis = true;
    public CameraLocConstrainType xLocConstrainType;
    public float xGradient = 1;
    public float xOffset;
    /// <summary>
    /// Only read for SideScrolling, which in turn ignores the gradient.
    /// </summary>
    public float xFreedom = 2;
    public bool limitX;
    public Vector2 constrainX;

    public bool lockYLocAxis = true;
    public CameraLocConstrainType yLocConstrainType = CameraLocConstrainType.TargetHeight;
    public float yGradientLoc = 1;
    public float yOffsetLoc;
    public float yFreedom = 2;
    public bool limitYLoc;
    public Vector2 constrainYLoc;

    public bool lockZLocAxis = true;
    public CameraLocConstrainType zLocConstrainType;
    public float zGradient = 1;
    public float zOffset;
    public float zFreedom = 2;
    public bool limitZ;
    public Vector2 constrainZ;

    // Pitch
    public bool lockXRotAxis = true;
    public CameraLocConstrainType xRotConstrainType = CameraLocConstrainType.TargetHeight;
    public float xGradientRot = 2;
    public float xOffsetRot;
    public bool limitXRot;
    public Vector2 constrainXRot;

    // Spin
    public bool lockYRotAxis = true;
    public CameraRotConstrainType yRotConstrainType;
    public float yGradient = 2;
    public float yOffset;
    public bool limitY;
    public Vector2 constrainY;

    // The point that LookAtTarget aims at, relative to the target
    public float targetHeight;
    public float targetXOffset;
    public float targetZOffset;

    /// <summary>How far the target's facing shifts the spin or the look-at point.</summary>
    public float directionInfluence;

    // Field of view, or the size of an orthographic camera
    public bool lockFOV = true;
    public float FOVGradient = 2;
    public float FOVOffset;
    public bool limitFOV;
    public Vector2 constrainFOV;

    /// <summary>The smoothing rate; 0 or less follows without delay.</summary>
    public float dampSpeed = 0.9f;
    public bool focalPointIsTarget;

    /// <summary>
    /// Null until the first SetOriginalPosition. The limits are never applied to it, so gradients
    /// count from the authored values.
    /// </summary>
    private Axes? _original;
    private Axes _desired;
    /// <summary>
    /// Null means that the reference point must be found again, as after a change of target.
    /// </summary>
    private Vector3? _originalTargetPosition;

    private bool IsPositionLocked => lockXLocAxis && lockYLocAxis && lockZLocAxis;
    /// <summary>
    /// Such a camera takes its pitch from the look direction too, even if lockXRotAxis is set.
    /// </summary>
    private bool LooksAtTarget => !lockYRotAxis && yRotConstrainType == CameraRotConstrainType.LookAtTarget;

    private float Zoom
    {
        get => Camera.IsOrthographic ? Camera.OrthographicSize : Camera.FieldOfView;
        set
        {
            if (Camera.IsOrthographic)
                Camera.OrthographicSize = value;
            else
                Camera.FieldOfView = value;
        }
    }

    /// <summary>Signed, since an upward pitch read as 350 degrees would be clamped to the steepest downward one.</summary>
    private float Pitch => Transform.Angles.X is var pitch && pitch > 180 ? pitch - 360 : pitch;

    public override void OnWake()
    {
        base.OnWake();
        if (Camera.Alive())
            SetOriginalPosition();
    }

    public override void OnReady()
    {
        base.OnReady();
        ResetTarget();
        if (target.Alive())
            MoveCameraInstant();
        else if (LooksAtTarget && !targetIsPlayer)
            TLWDebug.LogWarning($"{Name} has no target", this);
    }

    /// <summary>
    /// The base call comes first, because the new reference point is read from the target. Without
    /// clearing the old one, SetTargetOriginalPosition would return early and keep it.
    /// </summary>
    public override void SwitchTarget(Transform? newTarget)
    {
        base.SwitchTarget(newTarget);
        _originalTargetPosition = null;
        SetTargetOriginalPosition();
    }

    public override void _Update()
    {
        // The share applies to the way that is left, so the camera slows as it arrives: at a
        // dampSpeed of 0.9, a frame of 0.02 seconds covers 1.8% of it. The cap of 1 prevents
        // overshooting after a long frame.
        if (target.Alive())
            Move(dampSpeed > 0 ? MathF.Min(Time.Delta * dampSpeed, 1) : 1);
    }

    /// <summary>
    /// Also runs without a live target; the unlocked position and zoom then jump to the last values
    /// in _desired.
    /// </summary>
    public override void MoveCameraInstant()
    {
        if (!Camera.Alive())
            return;
        if (targetIsPlayer && KickStarter.player is { } player)
            target = player.Transform;
        Move(1);
    }

    public bool AllLocked() => IsPositionLocked && lockXRotAxis && lockYRotAxis && lockFOV;

    /// <summary>Records the placement that all axes count from. Only the first call has an effect.</summary>
    private Axes SetOriginalPosition()
    {
        if (_original is { } original)
            return original;
        _desired = new Axes(Transform.Position, Pitch, Transform.Angles.Y, Zoom);
        // This stores a copy, so the limiting that follows changes only _desired.
        _original = _desired;
        LimitDesired();
        return _original.Value;
    }

    /// <summary>
    /// Runs each time the target is followed, but returns early once a reference point is known.
    /// Without a default player start, that point is where the target stands at this moment.
    /// </summary>
    private void SetTargetOriginalPosition()
    {
        if (!target.Alive())
            ResetTarget();
        if (_originalTargetPosition != null || !target.Alive())
            return;
        PlayerStart? start = actFromDefaultPlayerStart ? KickStarter.Optional.sceneSettings?.defaultPlayerStart : null;
        _originalTargetPosition = start.Alive() ? start.Transform.Position : target.Position;
    }

    /// <summary>Moves every unlocked axis a share of the way to its desired value.</summary>
    private void Move(float share)
    {
        if (!AllLocked())
        {
            SetDesired();
            // The position changes before the rotation, because TurnToTarget aims from the new
            // position.
            if (!IsPositionLocked)
                Transform.Position = Vector3.Lerp(Transform.Position, _desired.Position, share);
            if (!lockFOV)
                Zoom = Maths.Lerp(Zoom, _desired.Zoom, share);
            if (LooksAtTarget)
                TurnToTarget(share);
            else if (!lockXRotAxis || !lockYRotAxis)
                Turn(share);
        }
        // Measures depth along the view, after the camera has moved and turned: a target 4 ahead
        // and 3 to the side gives 4. A target behind the camera gives 0.
        if (focalPointIsTarget && target.Alive())
            focalDistance = MathF.Max(Vector3.Dot(Transform.Forward, target.Position - Transform.Position), 0);
    }

    private void SetDesired()
    {
        Axes original = SetOriginalPosition();
        if (target.Alive())
            FollowTarget(original, target.Position);

        // FollowTarget fills in all three axes, so locked ones are put back to the current
        // position. The blend in Move then leaves them alone, even if something else has moved the
        // camera.
        Vector3 position = Transform.Position;
        _desired.Position = new Vector3(
            lockXLocAxis ? position.X : _desired.Position.X,
            lockYLocAxis ? position.Y : _desired.Position.Y,
            lockZLocAxis ? position.Z : _desired.Position.Z
        );
        LimitDesired();
        // Comes after the limits, so that a wider pitch range can't get past the steepest angle.
        _desired.Pitch = Math.Clamp(_desired.Pitch, -SteepestPitch, SteepestPitch);
    }

    private void FollowTarget(in Axes original, Vector3 targetPosition)
    {
        SetTargetOriginalPosition();
        Vector3 start = original.Position;
        Vector3 moved = targetPosition - _originalTargetPosition.GetValueOrDefault();
        // With TargetX, a start at 10, an offset of 1, a gradient of 0.5 and a target that moved
        // by 4, x becomes 1 + 10 + 0.5 × 4 = 13.
        _desired.Position = new Vector3(
            xOffset + FollowAlong(0, xLocConstrainType, xGradient, xFreedom),
            yOffsetLoc + FollowAlong(1, yLocConstrainType, yGradientLoc, yFreedom),
            zOffset + FollowAlong(2, zLocConstrainType, zGradient, zFreedom)
        );

        if (xRotConstrainType != CameraLocConstrainType.SideScrolling)
            _desired.Pitch = original.Pitch + xOffsetRot + xGradientRot * Measure(moved, xRotConstrainType);
        _desired.Spin = original.Spin + yOffset + yGradient * Measure(moved, (CameraLocConstrainType)yRotConstrainType);
        // Adds the most when the target faces the camera's right, subtracts when it faces left,
        // and does nothing when it faces straight along the view.
        _desired.Spin += directionInfluence * Vector3.Dot(TargetForward, Transform.Right);
        _desired.Zoom = original.Zoom + FOVOffset + FOVGradient * Measure(moved, CameraLocConstrainType.TargetIntoScreen);

        // SideScrolling compares current positions, not movement: with a freedom of 2 and the
        // camera at 10, a target at 13 gives 11, while one at 11 keeps the previous goal.
        float FollowAlong(int axis, CameraLocConstrainType type, float gradient, float freedom) =>
            type == CameraLocConstrainType.SideScrolling
                ? DeadZone.Follow(targetPosition[axis], Transform.Position[axis], freedom, _desired.Position[axis])
                : start[axis] + gradient * Measure(moved, type);
    }

    private float Measure(Vector3 moved, CameraLocConstrainType type) =>
        type switch
        {
            CameraLocConstrainType.TargetX => moved.X,
            CameraLocConstrainType.TargetZ => moved.Z,
            CameraLocConstrainType.TargetHeight => moved.Y,
            CameraLocConstrainType.TargetAcrossScreen => -PositionRelativeToCamera(moved).Z,
            CameraLocConstrainType.TargetIntoScreen => -PositionRelativeToCamera(moved).X,
            _ => 0,
        };

    /// <summary>
    /// Locked position axes are skipped, so a limit can't pull them away from where they are.
    /// </summary>
    private void LimitDesired()
    {
        _desired.Position = new Vector3(
            Limit(_desired.Position.X, limitX && !lockXLocAxis, constrainX),
            Limit(_desired.Position.Y, limitYLoc && !lockYLocAxis, constrainYLoc),
            Limit(_desired.Position.Z, limitZ && !lockZLocAxis, constrainZ)
        );
        _desired.Pitch = Limit(_desired.Pitch, limitXRot, constrainXRot, isAngle: true);
        _desired.Spin = Limit(_desired.Spin, limitY, constrainY, isAngle: true);
        _desired.Zoom = Limit(_desired.Zoom, limitFOV, constrainFOV);
    }

    private static float Limit(float value, bool isLimited, Vector2 range, bool isAngle = false) =>
        isLimited ? ConstrainAxis(value, range, isAngle) : value;

    private void Turn(float share)
    {
        Vector3 angles = Transform.Angles;
        if (!lockXRotAxis)
            angles.X = Maths.Lerp(Pitch, _desired.Pitch, share);
        // The remainder lies between -180 and 180, so the camera turns the short way: from 350 to
        // 10 degrees it adds 20 instead of going back 340.
        if (!lockYRotAxis)
            angles.Y += MathF.IEEERemainder(_desired.Spin - angles.Y, 360) * share;
        Transform.Angles = angles;
    }

    private void TurnToTarget(float share)
    {
        if (!target.Alive())
            return;
        Vector3 point = target.Position + new Vector3(targetXOffset, targetHeight, targetZOffset);
        Quaternion goal = Maths.Look(point + TargetForward * directionInfluence - Transform.Position);
        Transform.Rotation = Maths.Slerp(Transform.Rotation, goal, share);
        // The blend knows nothing of the spin limits, so they are enforced on its result at every
        // step.
        if (limitY)
            Transform.Angles = Transform.Angles with { Y = ConstrainAxis(Transform.Angles.Y, constrainY, isAngle: true) };
    }

    private record struct Axes(Vector3 Position, float Pitch, float Spin, float Zoom);
}

/// <summary>Which part of the target's movement a position axis or the pitch of a <see cref="GameCamera"/> follows.</summary>
public enum CameraLocConstrainType
{
    TargetX,
    TargetZ,
    TargetAcrossScreen,
    TargetIntoScreen,

    /// <summary>Keeps the target within a dead zone along the same world axis.</summary>
    SideScrolling,
    TargetHeight,
}

/// <summary>What the spin follows. The first four values must stay equal to those of <see cref="CameraLocConstrainType"/>.</summary>
public enum CameraRotConstrainType
{
    TargetX,
    TargetZ,
    TargetAcrossScreen,
    TargetIntoScreen,
    /// <summary>
    /// Has the same number as SideScrolling, for which Measure returns 0. The spin computed from it
    /// goes unused, as TurnToTarget replaces Turn.
    /// </summary>
    LookAtTarget,
}
