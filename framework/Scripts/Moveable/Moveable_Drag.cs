namespace TLW;

public enum DragMode
{
    LockToTrack,
    RotateOnly,
    MoveAlongPlane,
}

public enum DragTrackDirection
{
    NoRestriction,
    ForwardOnly,
    BackwardOnly,
}

/// <summary>The plane in which <see cref="DragMode.MoveAlongPlane"/> pushes the object.</summary>
public enum AlignDragMovement
{
    AlignToCamera,
    AlignToPlane,
}

/// <summary>An object that the player drags along a <see cref="DragTrack"/>, turns in place, or pushes across a plane.</summary>
public class Moveable_Drag : DragBase
{
    private const int DefaultLayerMask = 1;

    public DragMode dragMode;
    public DragTrack? track;
    public DragTrackDirection dragTrackDirection;

    /// <summary>The children stay where they were placed when the object is first snapped onto its track.</summary>
    public bool retainOriginalTransform;
    public bool setOnStart = true;
    public float trackValueOnStart;

    /// <summary>A little extra gravity while the object is not held.</summary>
    public bool applyGravity;

    public ActionListSource actionListSource;
    public Interaction? interactionOnMove;
    public Interaction? interactionOnDrop;
    public ActionListAsset? actionListAssetOnMove;
    public ActionListAsset? actionListAssetOnDrop;
    public int moveParameterID = -1;
    public int dropParameterID = -1;

    public AlignDragMovement alignMovement;
    public Transform? plane;
    public bool noGravityWhenHeld = true;

    /// <summary>The inertia of an object that moves along a track without a rigid body.</summary>
    public float simulatedMass = 0.2f;

    /// <summary>Half the object's length along its track. A sphere collider, even a disabled one, overrides it.</summary>
    public float colliderRadius = 0.5f;

    private readonly TrackDragging _trackDragging;
    private readonly TrackAutoMove _autoMove;
    private readonly FreeDragging _freeDragging;
    private readonly DragSounds _sounds;

    public Moveable_Drag()
    {
        moveWithRigidbody = true;
        _trackDragging = new TrackDragging(this, SpeedFactor);
        _autoMove = new TrackAutoMove(this);
        _freeDragging = new FreeDragging(this);
        _sounds = new DragSounds(this);
    }

    /// <summary>The position along the track, from 0 to 1.</summary>
    public float trackValue { get; internal set; }

    /// <summary>The full turns made on a hinge that limits them.</summary>
    public int revolutions { get; internal set; }

    /// <summary>The track region that the object is in; -1 for none.</summary>
    public int regionID { get; internal set; } = -1;
    public Collider3D? minCollider { get; internal set; }
    public Collider3D? maxCollider { get; internal set; }

    /// <summary>From the object to the point at which it was grabbed, as it was at that moment.</summary>
    public Vector3 grabPositionRelative { get; private set; }
    public float ColliderWidth => colliderRadius;
    public bool UsesRigidbody => DrivenBody is not null;

    /// <summary>The rigid body, if forces on it are what moves the object.</summary>
    internal Body3D? DrivenBody => moveWithRigidbody ? Rigidbody : null;
    internal DragTrack? ActiveTrack => dragMode == DragMode.LockToTrack ? track.OrNull() : null;

    protected override Vector3 IconPosition =>
        ActiveTrack is { IconIsStationary: true } ? Transform.Position + grabPositionRelative : GetGrabPosition();

    private DragList MoveList => new(actionListSource, interactionOnMove, actionListAssetOnMove, moveParameterID);
    private DragList DropList => new(actionListSource, interactionOnDrop, actionListAssetOnDrop, dropParameterID);

    public override void OnWake()
    {
        base.OnWake();
        if (UsesRigidbody)
            _freeDragging.SetGravity(true);
        if (GameObject.Get<SphereCollider3D>() is { } sphere)
            colliderRadius = sphere.Radius * Transform.LocalScale.X;
        WarnOfSetupFaults();
        if (ActiveTrack is { } activeTrack)
            StartRoutine(TrackStart.Place(this, activeTrack));
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnSetPlayer += OnSetPlayer;
    }

    public override void OnReady()
    {
        if (dragMode != DragMode.LockToTrack)
            LimitCollisions();
        _sounds.IgnoreJump();
        base.OnReady();
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnSetPlayer -= OnSetPlayer;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        track.OrNull()?.OnDisconnect(this);
    }

    public override void OnContact(in Contact contact)
    {
        if (contact is { Phase: ContactPhase.Began, IsTrigger: false } && _autoMove.IsBlockedBy(contact.Other.GameObject))
            StopAutoMove(false);
        base.OnContact(contact);
    }

    public override void UpdateMovement()
    {
        if (ActiveTrack is { } activeTrack)
            UpdateOnTrack(activeTrack);
        else if (dragMode == DragMode.RotateOnly && IsHeld && allowZooming && DistanceToCamera > 0)
            LimitZoom();

        _sounds.UpdateMoveSound();
    }

    public override void _FixedUpdate()
    {
        _sounds.OnPhysicsStep();
        if (_autoMove.IsActive)
            _autoMove.Step();
        else if (applyGravity && !IsHeld)
            DrivenBody?.Push(Physics3D.Gravity * Time.Delta);

        if (dragMode == DragMode.RotateOnly && !UsesRigidbody)
            _freeDragging.Spin();
    }

    public override void Grab(Vector3 grabPosition)
    {
        Hold(grabPosition);
        grabPositionRelative = grabPosition - Transform.Position;
        if (dragMode != DragMode.LockToTrack)
            RunMoveList();
        else if (ActiveTrack is { } activeTrack)
        {
            StopAutoMove(false);
            _trackDragging.Begin(activeTrack);
        }

        _freeDragging.SetHeld(true);
        EventManager.Call_OnGrabMoveable(this);
    }

    public override void LetGo(bool ignoreInteractions = false)
    {
        _autoMove.CanRaiseSnap = true;
        _freeDragging.SetHeld(false);
        if (ignoreInteractions)
            _trackDragging.StopCoasting();
        else
            DropList.Run(this);
        base.LetGo(ignoreInteractions);
        ActiveTrack?.OnLetGo(this);
    }

    public override void ApplyDragForce(Vector3 force, Vector3 inputPosition, float distanceToCamera)
    {
        DistanceToCamera = distanceToCamera;
        force = LimitToMaxSpeed(force * (SpeedFactor * distanceToCamera / 50));
        if (dragMode == DragMode.MoveAlongPlane)
            _freeDragging.PushAlongPlane(force);
        else if (dragMode == DragMode.RotateOnly)
            _freeDragging.Rotate(force);
        else if (ActiveTrack is { } activeTrack)
            _trackDragging.Drag(activeTrack, force, inputPosition.AsVector2());
    }

    /// <summary>The track value, plus the full turns on a hinge.</summary>
    public float GetPositionAlong() => track is DragTrack_Hinge ? trackValue + revolutions : trackValue;

    /// <summary>Puts the object on a track, which may be another one than it is on.</summary>
    public void SnapToTrack(DragTrack newTrack, float positionAlong)
    {
        if (!IsValidPosition(positionAlong))
            return;
        StopAutoMove(false);
        if (newTrack != ActiveTrack)
        {
            track.OrNull()?.OnDisconnect(this);
            dragMode = DragMode.LockToTrack;
            track = newTrack;
            revolutions = 0;
            newTrack.Connect(this);
            _trackDragging.ForgetPointerOffset();
        }
        newTrack.SetPositionAlong(positionAlong, this);
        _sounds.IgnoreJump();
    }

    public void SnapToTrack(DragTrack newTrack, int regionID) => SnapToTrack(newTrack, newTrack.GetRegionPositionAlong(regionID));

    /// <summary>Moves the object to a position on its track; at once with a speed of 0.</summary>
    /// <param name="layerMask">A collision with an object on one of these layers stops the movement.</param>
    /// <param name="snapID">The region whose snap list runs on arrival; -1 for none.</param>
    public void AutoMoveAlongTrack(
        float target,
        float speed,
        bool removePlayerControl,
        int layerMask = DefaultLayerMask,
        int snapID = -1
    )
    {
        if (ActiveTrack is not { } activeTrack)
        {
            TLWDebug.LogWarning($"Cannot move {Name} along a track, because no track has been assigned to it", this);
            return;
        }
        if (!IsValidPosition(target))
            return;

        target = Math.Clamp(target, 0, 1);
        if (snapID < 0)
            _autoMove.CanRaiseSnap = true;
        if (speed <= 0 || !activeTrack.HasLength)
        {
            SnapToTrack(activeTrack, target);
            return;
        }
        if (removePlayerControl)
            IsHeld = false;
        _autoMove.Start(target, speed, layerMask, snapID);
    }

    public void StopAutoMove(bool snapToTarget = true)
    {
        _trackDragging.StopCoasting();
        _autoMove.Stop(snapToTarget);
        DrivenBody?.Halt();
    }

    /// <param name="beAccurate">False also ends in the last hundredth of the track, and when something holds the object up.</param>
    public bool IsAutoMoving(bool beAccurate = true) =>
        _autoMove.IsActive && (beAccurate || !(_autoMove.IsNearTarget || _autoMove.IsHeldUp));

    /// <summary>As <see cref="AutoMoveAlongTrack"/>, with the movement already over.</summary>
    internal void SkipAlongTrack(float target, bool removePlayerControl)
    {
        AutoMoveAlongTrack(target, 0, removePlayerControl);
        _autoMove.Hold();
    }

    /// <summary>Puts the object where a saved game has it, at rest.</summary>
    internal void RestoreOnTrack(DragTrack savedTrack, float savedValue, int savedRevolutions, bool wasAutoMoving)
    {
        // A start position that is still pending would overwrite the saved one.
        StopRoutines();
        SnapToTrack(savedTrack, savedValue);
        if (wasAutoMoving)
            _autoMove.Hold();
        revolutions = savedRevolutions;

        // Entering a region and snapping to it happened before the game was saved, and must not be repeated.
        regionID = savedTrack.FindRegionAt(savedValue)?.ID ?? -1;
        _autoMove.CanRaiseSnap = !savedTrack.allTrackSnapData.Exists(region => region.IsAtCentre(savedValue));
    }

    /// <summary>Whether the direction restriction permits a change of the track value with this sign.</summary>
    internal bool CanMoveBy(float change) =>
        dragTrackDirection switch
        {
            DragTrackDirection.ForwardOnly => change >= 0,
            DragTrackDirection.BackwardOnly => change <= 0,
            _ => true,
        };

    internal void RunMoveList() => MoveList.RunUnlessRunning(this);

    private void UpdateOnTrack(DragTrack activeTrack)
    {
        if (!IsValidPosition(Transform.Position.LengthSquared()))
            activeTrack.SetPositionAlong(trackValue, this);
        activeTrack.UpdateDraggable(this);
        if (DrivenBody is { } body && !(Maths.Same(body.Velocity, Vector3.Zero) && Maths.Same(body.Spin, Vector3.Zero)))
            RunMoveList();

        if (_autoMove.IsActive)
            _autoMove.CheckArrival();
        else if (!UsesRigidbody)
            _trackDragging.Coast();

        // With end colliders the collision itself plays the sound.
        if (!activeTrack.UsesEndColliders)
            _sounds.UpdateEndSound();
    }

    private bool IsValidPosition(float value)
    {
        if (!float.IsFinite(value))
            TLWDebug.LogWarning($"{Name} was given a position that is not a number, and keeps its place on its track.", this);
        return float.IsFinite(value);
    }

    private void OnSetPlayer(Player? player)
    {
        if (dragMode == DragMode.LockToTrack && player.Alive())
            DragCollisions.LimitPlayer(this, player);
    }

    private void WarnOfSetupFaults()
    {
        if (dragMode == DragMode.RotateOnly && DrivenBody is { } body && (body.Freeze & Freeze3D.Rotation) != 0)
        {
            TLWDebug.LogWarning(
                $"Draggable {Name} has a Drag Mode of 'RotateOnly', but its rigidbody rotation is constrained. This may lead to inconsistent behaviour, and using a HingeTrack is advised instead.",
                this
            );
        }
        if (ActiveTrack is { UsesEndColliders: true } && GameObject.Get<SphereCollider3D>() is null)
        {
            TLWDebug.LogWarning(
                $"Cannot calculate the collider radius of the draggable object {Name}. It should carry a sphere collider, even a disabled one.",
                this
            );
        }
        if (MoveList.PausesGameplay)
        {
            string list = actionListSource == ActionListSource.AssetFile ? "ActionList on move" : "Interaction on move";
            TLWDebug.LogWarning(
                $"The Draggable {Name}'s '{list}' is set to Pause Gameplay - this should be set to Run In Background to prevent issues.",
                this
            );
        }
    }
}
