namespace TLW;

/// <summary>The active player's frame update and direct control: movement locks, jumping, tank turning, locked paths and tilt.</summary>
public partial class Player
{
    public PlayerMoveLock runningLocked;
    public bool upMovementLocked;
    public bool downMovementLocked;
    public bool leftMovementLocked;
    public bool rightMovementLocked;
    public bool freeAimLocked;
    public bool jumpingLocked;

    /// <summary>Keeps the head from turning to the selected hotspot.</summary>
    public bool lockHotspotHeadTurning;

    /// <summary>Keeps direct control from leaving the walkable area of a 2D scene.</summary>
    public bool autoStickToNavMesh;

    /// <summary>The turning input while tank turning; negative to the left.</summary>
    private float? _tankTurnFloat;

    /// <summary>Inverts the run input.</summary>
    public bool toggleRun { get; set; }

    /// <summary>What the player keeps facing under direct control, so that sideways input strafes around it.</summary>
    public Transform? DirectMovementTargetLock
    {
        get => field.OrNull();
        set;
    }

    public override bool IsJumping => Jumping.IsInAir;

    public override void _LateUpdate()
    {
        base._LateUpdate();
        if (autoStickToNavMesh && KickStarter.stateHandler.IsInGameplay())
            SnapToNavMesh2D();
    }

    public bool AllDirectionsLocked() => upMovementLocked && downMovementLocked && leftMovementLocked && rightMovementLocked;

    public override bool CanBeDirectControlled() =>
        KickStarter.stateHandler.gameState == GameState.Normal
        && KickStarter.settingsManager.movementMethod is MovementMethod.Direct or MovementMethod.FirstPerson
        && !(upMovementLocked || downMovementLocked || leftMovementLocked || rightMovementLocked);

    public override bool IsCapableOfJumping() => Body.Controller is not null || Body.Rigidbody is { IsKinematic: false };

    /// <summary>Returns whether the player has left the ground.</summary>
    public bool Jump(bool mustBeGrounded = true, bool mustNotBeMidJump = true) =>
        Jumping.TryStart(mustBeGrounded, mustNotBeMidJump);

    public void TankTurnLeft(float intensity = 1) => TankTurn(-intensity);

    public void TankTurnRight(float intensity = 1) => TankTurn(intensity);

    public override void StopTankTurning()
    {
        lookDirection = TransformForward;
        _tankTurnFloat = null;
    }

    public override float GetTurnFloat() => _tankTurnFloat ?? turnFloat;

    public void ForceTurnFloat(float value) => turnFloat = value;

    /// <summary>Constrains direct control to a path, until the path ends or the player is given another one.</summary>
    public void SetLockedPath(
        Paths pathOb,
        bool canReverse = false,
        PathSnapping pathSnapping = PathSnapping.SnapToStart,
        int startingNode = 0
    ) => PathLock.Lock(pathOb, canReverse, pathSnapping, startingNode);

    public bool IsLockedToPath() => PathLock.IsLocked;

    public void ReverseDirectPathDirection()
    {
        if (PathLock.Reverse())
            PathFollower.Update();
    }

    public bool IsTilting() => FirstPersonCameraComponent?.IsTilting() ?? false;

    public float GetTilt() => FirstPersonCameraComponent?.GetTilt() ?? 0;

    /// <summary>Pitches the first-person camera so that it looks at the height of a point.</summary>
    public void SetTilt(Vector3 lookAtPosition, bool isInstant)
    {
        if (!FirstPersonCamera.Alive())
            return;
        float rise = Maths.Direction(lookAtPosition - FirstPersonCamera.Position).Y;
        SetTilt(-float.RadiansToDegrees(MathF.Asin(Math.Clamp(rise, -1, 1))), isInstant);
    }

    public void SetTilt(float pitchAngle, bool isInstant) => FirstPersonCameraComponent?.SetPitch(pitchAngle, isInstant);

    public void SetHotspotHeadTurnLock(bool state) => lockHotspotHeadTurning = state;

    public override void SetHeadTurnTarget(
        Transform? target,
        Vector3 targetOffset,
        bool isInstant,
        HeadFacing headFacing = HeadFacing.Manual
    )
    {
        if (headFacing == HeadFacing.Hotspot && lockHotspotHeadTurning && IsActivePlayer())
            ClearHeadTurnTarget(false, HeadFacing.Hotspot);
        else
            base.SetHeadTurnTarget(target, targetOffset, isInstant, headFacing);
    }

    /// <summary>A partly deflected stick lowers the speed.</summary>
    protected internal override void Accelerate()
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool isSteered =
            settings.magnitudeAffectsDirect
            && settings.movementMethod == MovementMethod.Direct
            && IsActivePlayer()
            && !IsMovingToHotspot()
            && KickStarter.stateHandler.IsInGameplay();
        float missingDeflection = isSteered ? 1 - KickStarter.playerInput.moveKeys.Length() : 0;
        Speed.Accelerate(reduction: missingDeflection / 2);
    }

    internal override int GetNextNode(Paths path) =>
        IsLockedToPath() && IsActivePlayer() && KickStarter.stateHandler.IsInGameplay()
            ? PathLock.GetNextNode(path)
            : base.GetNextNode(path);

    internal override void OnPathDropped() => PathLock.Release();

    /// <summary>The active player follows input; an inactive one behaves as an NPC.</summary>
    protected override void UpdateBehaviour()
    {
        if (IsActivePlayer())
        {
            UpdateActivePlayer();
            return;
        }
        base.UpdateBehaviour();
        Jumping.EndOnLanding();
    }

    private void UpdateActivePlayer()
    {
        StateHandler state = KickStarter.stateHandler;
        if (!state.MovementIsOff)
            FirstPersonCameraComponent?._UpdateFPCamera();
        bool hasJumped = Jumping.IsRequested(state) && Jump();
        hotspotDetector.OrNull()?._Update();

        if (activePath is not null)
            WalkAlongPath(FollowsPaths(state));
        else if (charState == CharState.Move && !state.IsInGameplay() && !state.IsPaused())
            StartDecelerating();

        if (!hasJumped)
            Jumping.EndOnLanding();
    }

    private void TankTurn(float turn)
    {
        _tankTurnFloat = turn;
        turnFloat = turn;
        lookDirection = (1 - MathF.Abs(turn)) * TransformForward + turn * TransformRight;
    }

    /// <summary>Under direct control a path alone does not start the walk during gameplay: the input does.</summary>
    private bool FollowsPaths(StateHandler state)
    {
        SettingsManager settings = KickStarter.settingsManager;
        return settings.movementMethod switch
        {
            MovementMethod.PointAndClick or MovementMethod.None => true,
            MovementMethod.StraightToCursor when settings.singleTapStraight || PathfindUpdateFrequency > 0 => true,
            _ => (state.IsInCutscene() && !IsLockedToPath()) || IsMovingToHotspot(),
        };
    }

    private void SnapToNavMesh2D()
    {
        if (
            !SceneSettings.IsFerrow2D()
            || IsMovingAlongPath()
            || IsMovingToHotspot()
            || KickStarter.settingsManager.movementMethod == MovementMethod.PointAndClick
        )
            return;
        if (KickStarter.sceneSettings.navMesh.OrNull() is not { PolygonCollider2Ds.Length: > 0 } navMesh)
            return;

        Vector2 place = Transform.Position.AsVector2();
        Vector2 nearest = navMesh.GetNearestPoint(place);
        if (!Maths.Same(nearest, place))
            Teleport(new Vector3(nearest, Transform.Position.Z));
    }
}
