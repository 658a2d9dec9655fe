namespace TLW;

/// <summary>
/// A 2D game camera, which follows its target without rotating. All its movement is an offset from its authored position. An
/// orthographic camera moves by that offset; a perspective one stays in place and uses lens shift, so that a painted background
/// keeps its vanishing point.
/// </summary>
public class GameCamera2D : CursorInfluenceCamera
{
    // A locked axis doesn't follow the target; a limited one stays between a minimum and a maximum offset
    public bool lockHorizontal = true;
    public bool lockVertical = true;
    public bool limitHorizontal;
    public bool limitVertical;
    public Vector2 constrainHorizontal;
    public Vector2 constrainVertical;

    /// <summary>The background that the view stays within. It sets the limits of an orthographic camera.</summary>
    public SpriteRenderer? backgroundConstraint;
    public bool autoScaleToFitBackgroundConstraint; // zooms in if the view is larger than the background

    public Vector2 freedom; // the dead zone: how far the target moves before the camera follows
    public float dampSpeed = 0.9f; // 0: follows without delay
    public Vector2 directionInfluence; // the look-ahead in the target's facing direction
    public Vector2 afterOffset; // a constant offset from the target
    public bool doSnapping; // the view moves in steps of unitSnap
    public float unitSnap = 0.1f;

    private readonly LerpUtils.FloatLerp _xLerp = new();
    private readonly LerpUtils.FloatLerp _yLerp = new();
    private readonly BackgroundLimits _backgroundLimits;
    private Vector2 _perspectiveOffset;
    private Vector2 _desiredOffset;
    private Vector3 _originalPosition;
    private bool _hasOriginalPosition;

    public GameCamera2D() => _backgroundLimits = new BackgroundLimits(this);

    private bool IsConstrainedX => limitHorizontal && !lockHorizontal;
    private bool IsConstrainedY => limitVertical && !lockVertical;

    /// <summary>True if it has no target and will not get one.</summary>
    private bool HasNoTarget =>
        Target == null
        && (
            !targetIsPlayer
            || KickStarter.Optional.settingsManager is { player: null, playerSwitching: PlayerSwitching.DoNotAllow }
        );

    private static Quaternion CorrectRotation => SceneSettings.IsTopDown() ? Maths.Turn(90, Vector3.UnitX) : Quaternion.Identity;

    public override SortMode TransparencySortMode => SortMode.Depth;

    public override bool Is2D() => true;

    public override void OnWake()
    {
        SetOriginalPosition();
        base.OnWake();
    }

    public override void OnEnable()
    {
        EventManager.OnTeleport += OnTeleport;
        EventManager.OnUpdatePlayableScreenArea += UpdateBackgroundConstraint;
        base.OnEnable();
    }

    public override void OnReady()
    {
        base.OnReady();
        ResetTarget();
        MoveCameraInstant();
    }

    public override void OnDisable()
    {
        EventManager.OnTeleport -= OnTeleport;
        EventManager.OnUpdatePlayableScreenArea -= UpdateBackgroundConstraint;
        base.OnDisable();
    }

    public override void _Update()
    {
        if (_backgroundLimits.IsOutOfDate)
            UpdateBackgroundConstraint();
        MoveCamera();
    }

    public override void MoveCameraInstant()
    {
        if (!Camera.Alive())
            return;
        SetOriginalPosition();
        if (!lockHorizontal || !lockVertical)
            SetDesired();
        if (!lockHorizontal)
            _perspectiveOffset.X = _desiredOffset.X;
        if (!lockVertical)
            _perspectiveOffset.Y = _desiredOffset.Y;
        _xLerp.Reset();
        _yLerp.Reset();
        SetProjection();
    }

    /// <summary>The cursor's influence, clamped so that the view stays within its limits.</summary>
    public override Vector2 CreateRotationOffset()
    {
        Vector2 offset = base.CreateRotationOffset();
        if (!followCursor)
            return offset;

        if (IsConstrainedX)
            offset.X = ConstrainAxis(_perspectiveOffset.X + offset.X, constrainHorizontal) - _perspectiveOffset.X;
        if (IsConstrainedY)
            offset.Y = ConstrainAxis(_perspectiveOffset.Y + offset.Y, constrainVertical) - _perspectiveOffset.Y;
        return offset;
    }

    public override Vector2 GetPerspectiveOffset() => GetSnapOffset();

    public void SetPerspectiveOffset(Vector2 perspectiveOffset) => _perspectiveOffset = perspectiveOffset;

    /// <summary>The offset after snapping.</summary>
    public Vector2 GetSnapOffset()
    {
        if (!doSnapping || unitSnap <= 0)
            return _perspectiveOffset;
        return new Vector2(MathF.Round(_perspectiveOffset.X / unitSnap), MathF.Round(_perspectiveOffset.Y / unitSnap)) * unitSnap;
    }

    /// <summary>Moves to the position that the camera has without a target.</summary>
    public void SnapToOffset()
    {
        _perspectiveOffset = afterOffset;
        SetProjection();
    }

    /// <summary>Recomputes the limits from the current background, view size and aspect ratio.</summary>
    public void UpdateBackgroundConstraint()
    {
        bool canMove = !lockHorizontal || !lockVertical;
        (Vector2? x, Vector2? y) = _backgroundLimits.Find(
            backgroundConstraint,
            canMove && limitHorizontal,
            canMove && limitVertical,
            autoScaleToFitBackgroundConstraint
        );
        constrainHorizontal = x ?? constrainHorizontal;
        constrainVertical = y ?? constrainVertical;
        if (x != null || y != null)
            MoveCameraInstant();
    }

    /// <summary>Records the position that the offsets count from, unless that has been done.</summary>
    public void SetOriginalPosition()
    {
        if (!_hasOriginalPosition)
            ForceRecordOriginalPosition();
    }

    /// <summary>Makes the offsets count from the current position.</summary>
    public void ForceRecordOriginalPosition()
    {
        // Where a background sets limits, the offsets count from the world's origin, as the background's edges do.
        // A camera without a target would then lose its position, so that becomes part of its offset.
        if (!_hasOriginalPosition && backgroundConstraint.Alive() && Camera is { IsOrthographic: true })
        {
            Vector3 position = Transform.Position;
            Vector2 counted = new(IsConstrainedX ? position.X : 0, IsConstrainedY ? position.Y : 0);
            if (HasNoTarget)
                afterOffset += counted;
            Transform.Position = position - new Vector3(counted, 0);
        }
        _originalPosition = Transform.Position;
        _hasOriginalPosition = true;
    }

    /// <summary>Sets the camera up for the scene's perspective: looking down in a top-down scene, else along z.</summary>
    public void SetCorrectRotation()
    {
        if (SceneSettings.IsFerrow2D())
            Camera.IsOrthographic = true;
        Transform.Rotation = CorrectRotation;
    }

    public bool IsCorrectRotation() =>
        SceneSettings.CameraPerspective != CameraPerspective.TwoD || Maths.Same(Transform.Rotation, CorrectRotation);

    /// <summary>The offset that centres the view on a point of the scene.</summary>
    public Vector2 GetOffsetForPosition(Vector3 target)
    {
        if (Camera.IsOrthographic)
        {
            if (SceneSettings.IsTopDown())
                return new Vector2(target.X, target.Z);
            return Transform.VectorToWorld(target with { Z = -target.Z }).AsVector2();
        }

        // The lens shift per unit of sideways offset, at a distance of 1. Accurate for a near plane of about 0.3, which scenes
        // are tuned to.
        float shift = 1 / (93 - 299 * Camera.Near);
        Vector3 way = target - Transform.Position;
        if (SceneSettings.IsTopDown())
            return new Vector2(way.X, way.Z) * (-shift / way.Y);
        return new Vector2(Vector3.Dot(way, Transform.Right), Vector3.Dot(way, Transform.Up))
            * (shift / Vector3.Dot(way, Transform.Forward));
    }

    private void MoveCamera()
    {
        if (!lockHorizontal || !lockVertical)
        {
            SetDesired();
            if (!lockHorizontal)
                _perspectiveOffset.X = Damp(_xLerp, _perspectiveOffset.X, _desiredOffset.X);
            if (!lockVertical)
                _perspectiveOffset.Y = Damp(_yLerp, _perspectiveOffset.Y, _desiredOffset.Y);
        }
        else if (!Camera.IsOrthographic)
        {
            _perspectiveOffset = afterOffset;
        }
        SetProjection();
    }

    private float Damp(LerpUtils.FloatLerp lerp, float offset, float desired) =>
        dampSpeed > 0 ? lerp.Update(offset, desired, dampSpeed) : desired;

    private void SetDesired()
    {
        Vector2 goal = Target is { } followed ? GetOffsetForPosition(followed.Position) : Vector2.Zero;
        _desiredOffset.X = afterOffset.X + DeadZone.Follow(goal.X, _perspectiveOffset.X, freedom.X, _desiredOffset.X);
        _desiredOffset.Y = afterOffset.Y + DeadZone.Follow(goal.Y, _perspectiveOffset.Y, freedom.Y, _desiredOffset.Y);

        if (directionInfluence != Vector2.Zero)
        {
            Vector3 up = SceneSettings.IsTopDown() ? Transform.Up : Transform.Forward;
            _desiredOffset +=
                directionInfluence * new Vector2(Vector3.Dot(TargetForward, Transform.Right), Vector3.Dot(TargetForward, up));
        }

        if (limitHorizontal)
            _desiredOffset.X = ConstrainAxis(_desiredOffset.X, constrainHorizontal);
        if (limitVertical)
            _desiredOffset.Y = ConstrainAxis(_desiredOffset.Y, constrainVertical);
    }

    private void SetProjection()
    {
        if (Camera.IsOrthographic)
        {
            Transform.Position = GetPositionAt(GetSnapOffset());
            return;
        }
        Camera.ResetProjection();
        Camera.Projection = TaleGame.SetVanishingPoint(Camera, GetSnapOffset());
    }

    private Vector3 GetPositionAt(Vector2 offset) => _originalPosition + Transform.Right * offset.X + Transform.Up * offset.Y;

    /// <summary>A camera with a target returns to it in the next frame; any other stays where it was teleported.</summary>
    private void OnTeleport(GameObject teleported)
    {
        if (teleported != GameObject || !Camera.IsOrthographic)
            return;

        Vector3 way = Transform.Position - GetPositionAt(GetSnapOffset());
        Vector2 followed = new(
            lockHorizontal ? 0 : Vector3.Dot(way, Transform.Right),
            lockVertical ? 0 : Vector3.Dot(way, Transform.Up)
        );
        _originalPosition += way - Transform.Right * followed.X - Transform.Up * followed.Y;
        if (HasNoTarget)
            afterOffset += followed;
        MoveCameraInstant();
    }
}
