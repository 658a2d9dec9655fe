namespace TLW;

/// <summary>
/// A game camera for flat scenes, which follows its target without ever turning. All its movement is an offset from the place
/// that its author gave it. A camera without perspective goes there; one with perspective stays where it is and shifts its lens,
/// so that a painted background keeps its vanishing point.
/// </summary>
public partial class GameCamera2D : CursorInfluenceCamera
{
    // A locked axis doesn't follow the target; a limited one keeps between a least and a greatest offset
    public bool lockHorizontal = true;
    public bool lockVertical = true;
    public bool limitHorizontal;
    public bool limitVertical;
    public Vector2 constrainHorizontal;
    public Vector2 constrainVertical;

    /// <summary>The background that the view stays within. The limits are found from it, if the camera has no perspective.</summary>
    public SpriteRenderer? backgroundConstraint;
    public bool autoScaleToFitBackgroundConstraint; // a view larger than the background is made smaller

    public Vector2 freedom; // how far the target goes before the camera follows
    public float dampSpeed = 0.9f; // 0: follows without delay
    public Vector2 directionInfluence; // how far the view is ahead of the target, where that faces
    public Vector2 afterOffset; // how far the view is beside the target
    public bool doSnapping; // the view moves in steps of unitSnap
    public float unitSnap = 0.1f;

    private readonly LerpUtils.FloatLerp _xLerp = new();
    private readonly LerpUtils.FloatLerp _yLerp = new();
    private Vector2 _perspectiveOffset;
    private Vector2 _desiredOffset;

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
        if (Camera.OrthographicSize != _lastOrthographicSize)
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

    /// <summary>The cursor can't draw the view out of its limits either.</summary>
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

    /// <summary>The offset as it is applied.</summary>
    public Vector2 GetSnapOffset()
    {
        if (!doSnapping || unitSnap <= 0)
            return _perspectiveOffset;
        return new Vector2(MathF.Round(_perspectiveOffset.X / unitSnap), MathF.Round(_perspectiveOffset.Y / unitSnap)) * unitSnap;
    }

    /// <summary>Shows the place that the camera has without a target.</summary>
    public void SnapToOffset()
    {
        _perspectiveOffset = afterOffset;
        SetProjection();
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

    /// <summary>The offset at which a point of the scene is in the middle of the picture.</summary>
    public Vector2 GetOffsetForPosition(Vector3 target)
    {
        if (Camera.IsOrthographic)
        {
            if (SceneSettings.IsTopDown())
                return new Vector2(target.X, target.Z);
            return Transform.VectorToWorld(target with { Z = -target.Z }).AsVector2();
        }

        // How far the lens must be shifted for each unit beside the line of sight, at a distance of 1. Right near a plane of 0.3,
        // which scenes are tuned to.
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
        Vector2 goal = Target is { } it ? GetOffsetForPosition(it.Position) : Vector2.Zero;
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
            Transform.Position = FindPlace(GetSnapOffset());
            return;
        }
        Camera.ResetProjection();
        Camera.Projection = TaleGame.SetVanishingPoint(Camera, GetSnapOffset());
    }
}
