namespace TLW;

/// <summary>Which point of a held object must stay on screen for the player to keep hold of it.</summary>
public enum OffScreenRelease
{
    GrabPoint,
    TransformCentre,
    DoNotRelease,
}

/// <summary>
/// The base of objects that the player grabs and moves with the pointer. <see cref="PlayerInput"/> grabs one, feeds it a drag
/// force in every physics step and lets it go. Like a hotspot, it is switched on and off by changing its layer.
/// </summary>
public abstract class DragBase : Moveable
{
    protected const float SpeedFactor = 0.16f;

    private const float DragWhileHeld = 20;

    /// <summary>When set, the player must stand inside it to grab the object.</summary>
    public InteractiveBoundary? interactiveBoundary;
    public _Camera? limitToCamera;
    public bool invertInput;

    /// <summary>The limit of the drag force.</summary>
    public float maxSpeed = 200;

    /// <summary>How much holding the object slows the player down, from 0 to 1.</summary>
    public float playerMovementReductionFactor;

    /// <summary>The weight of the camera's movement in the drag force.</summary>
    public float playerMovementInfluence = 1;

    // The "ZoomMoveable" axis moves the held object towards and away from the camera.
    public bool allowZooming;
    public float zoomSpeed = 60;
    public float minZoom = 1;
    public float maxZoom = 3;

    /// <summary>Divides the torque: higher values turn the object more slowly.</summary>
    public float rotationFactor = 1;
    public bool showIcon;
    public int iconID = -1;

    public AudioClip? moveSoundClip;
    public AudioClip? collideSoundClip;
    public float slideSoundThreshold = 0.03f;
    public float slidePitchFactor = 1;
    public bool onlyPlayLowerCollisionSound;

    public bool ignoreMoveableRigidbodies;
    public bool ignorePlayerCollider;
    public bool childrenShareLayer;
    public OffScreenRelease offScreenRelease;

    private Transform? _grabPoint;
    private CursorIconBase? _icon;
    private Sound? _collideSound;
    private float _freeDrag;
    private float _freeSpinDrag;
    private bool _isDamped;
    private bool _isOn = true;

    public bool IsHeld { get; protected internal set; }

    protected float DistanceToCamera { get; set; }
    protected int NumCollisions { get; private set; }
    protected internal Sound? MoveSound { get; private set; }

    /// <summary>Where the grab icon is drawn, in the world.</summary>
    protected virtual Vector3 IconPosition => GetGrabPosition();

    /// <summary>The main camera's transform; without one nothing can be held.</summary>
    protected static Transform View => KickStarter.CameraMain!.Transform;

    private Transform GrabPoint => _grabPoint ??= new GameObject($"{Name} (Grab point)", Transform).Transform;

    public override void OnWake()
    {
        GrabPoint.LocalPosition = Vector3.Zero;
        if (moveSoundClip is not null)
            MoveSound = AddSound(new GameObject($"{Name} (Move sound)", Transform));
        if (iconID >= 0)
            _icon = KickStarter.Optional.cursorManager?.GetCursorIconFromID(iconID);
        _collideSound = GameObject.Get<Sound>() ?? AddSound(GameObject);
    }

    public override void OnEnable()
    {
        base.OnEnable();
        KickStarter.Optional.stateHandler?.Register(this);
        EventManager.OnSwitchCamera += OnSwitchCamera;
    }

    /// <summary>In the first scene the state handler may not have existed yet when the component was enabled.</summary>
    public override void OnReady() => KickStarter.Optional.stateHandler?.Register(this);

    public override void OnDisable()
    {
        base.OnDisable();
        KickStarter.Optional.stateHandler?.Unregister(this);
        EventManager.OnSwitchCamera -= OnSwitchCamera;
    }

    public override void OnDestroy()
    {
        if (!IsHeld)
            return;
        IsHeld = false;
        EventManager.Call_OnDropMoveable(this);
    }

    public override void OnContact(in Contact contact)
    {
        if (contact.IsTrigger || contact.Other.GameObject == KickStarter.player?.GameObject)
            return;
        if (contact.Phase == ContactPhase.Ended)
            NumCollisions = Math.Max(NumCollisions - 1, 0);
        else if (contact.Phase == ContactPhase.Began)
        {
            NumCollisions++;
            if (Time.Now > 0)
                PlayCollideSound();
        }
    }

    /// <summary>Called by the state handler in every frame.</summary>
    public virtual void UpdateMovement() { }

    /// <summary>Called by the state handler in every physics step.</summary>
    public virtual void _FixedUpdate() { }

    /// <summary>Whether the player may lock or unlock the cursor while holding the object.</summary>
    public virtual bool CanToggleCursor() => false;

    public virtual void DrawGrabIcon()
    {
        if (!IsHeld || !showIcon || KickStarter.CameraMain is not { } camera)
            return;
        if (camera.WorldToScreen(Transform.Position).Z > 0)
            _icon?.Draw(camera.WorldToScreen(IconPosition).AsVector2());
    }

    public virtual void Grab(Vector3 grabPosition)
    {
        Hold(grabPosition);
        if (Rigidbody is { } body && !_isDamped)
        {
            _isDamped = true;
            _freeDrag = body.Drag;
            _freeSpinDrag = body.SpinDrag;
            body.Drag = DragWhileHeld;
            body.SpinDrag = DragWhileHeld;
        }
        EventManager.Call_OnGrabMoveable(this);
    }

    public virtual void LetGo(bool ignoreInteractions = false)
    {
        IsHeld = false;
        if (_isDamped)
        {
            _isDamped = false;
            Rigidbody?.Drag = _freeDrag;
            Rigidbody?.SpinDrag = _freeSpinDrag;
        }
        EventManager.Call_OnDropMoveable(this);
    }

    /// <summary>Called in every physics step while the object is held.</summary>
    /// <param name="force">The pointer's velocity in pixels a second, along the camera's axes.</param>
    public abstract void ApplyDragForce(Vector3 force, Vector3 inputPosition, float distanceToCamera);

    public void TurnOn()
    {
        PlaceOnLayer(HotspotLayers.Active);
        _isOn = true;
        if (KickStarter.mainCamera is { } mainCamera)
            LimitToActiveCamera(mainCamera.attachedCamera);
    }

    public void TurnOff()
    {
        PlaceOnLayer(HotspotLayers.Deactivated);
        _isOn = false;
    }

    /// <param name="accountForCamera">Counts an object that its camera limit hides as off.</param>
    public bool IsOn(bool accountForCamera = false)
    {
        if (IsDestroyed || (!_isOn && GameObject.Layer == HotspotLayers.Deactivated))
            return false;
        return !accountForCamera || !limitToCamera.Alive() || limitToCamera == KickStarter.mainCamera?.attachedCamera;
    }

    public bool CanGrab() => IsOn(true) && PlayerIsWithinBoundary();

    public bool PlayerIsWithinBoundary() => InteractiveBoundary.Admits(interactiveBoundary);

    public bool IsOnScreen()
    {
        if (offScreenRelease == OffScreenRelease.DoNotRelease)
            return true;
        if (KickStarter.mainCamera is not { } mainCamera || KickStarter.CameraMain is not { } camera)
            return false;
        Vector3 point = offScreenRelease == OffScreenRelease.GrabPoint ? GetGrabPosition() : Transform.Position;
        return mainCamera.GetPlayableScreenArea(false).Contains(camera.WorldToScreen(point).AsVector2());
    }

    public bool IsCloseToCamera(float distance) =>
        KickStarter.CameraMain is { } camera && Vector3.Distance(GetGrabPosition(), camera.Transform.Position) < distance;

    /// <summary>The point at which the object was grabbed; it moves and turns with the object.</summary>
    public Vector3 GetGrabPosition() => GrabPoint.Position;

    public void PlaceOnLayer(int layer)
    {
        if (layer < 0)
            return;
        GameObject.Layer = layer;
        if (!childrenShareLayer)
            return;
        foreach (Transform child in Transform.Children)
            child.GameObject.Layer = layer;
    }

    public void LimitCollisions() => DragCollisions.LimitFreeObject(this);

    /// <summary>Moves the object along the camera's line of sight by the zoom axis, more slowly within a unit of a limit.</summary>
    public virtual void UpdateZoom()
    {
        float zoom = Input.Axis("ZoomMoveable");
        float roomLeft = zoom < 0 ? DistanceToCamera - minZoom : maxZoom - DistanceToCamera;
        Vector3 push = Maths.Direction(Transform.Position - View.Position) * (MathF.Min(roomLeft, 1) * zoom * zoomSpeed);
        if (Rigidbody is { } body)
            body.Push(roomLeft < 0 ? -push : push);
        else if (roomLeft >= 0)
            Transform.Position += push * Time.Delta;
    }

    public void LimitZoom()
    {
        float limited = Maths.Clamp(DistanceToCamera, minZoom, maxZoom);
        if (limited == DistanceToCamera)
            return;
        // By direction rather than by ratio: the distance is measured once a step, and there may be several frames in between.
        Transform.Position = View.Position + Maths.Direction(Transform.Position - View.Position) * limited;
    }

    /// <summary>Loops the move sound while the intensity is above the threshold, at a pitch that follows it.</summary>
    public void PlayMoveSound(float intensity)
    {
        if (MoveSound is not { audioSource: { } source } sound)
            return;
        if (slidePitchFactor > 0)
            source.Pitch = Maths.Lerp(source.Pitch, MathF.Min(slidePitchFactor * intensity, 1), Time.Delta * 3);

        if (intensity >= slideSoundThreshold && !sound.IsPlaying())
            sound.Play(moveSoundClip, true);
        else if (intensity < slideSoundThreshold && sound.IsPlaying() && !sound.IsFading())
            sound.FadeOut(0.2f);
    }

    /// <summary>The draggable on a collider's object or on that of its rigid body.</summary>
    internal static DragBase? Of(Collider3D collider) =>
        collider.GameObject.Get<DragBase>() ?? collider.Body?.GameObject.Get<DragBase>();

    internal Vector3 LimitToMaxSpeed(Vector3 force) => force.Length() > maxSpeed ? Maths.Direction(force) * maxSpeed : force;

    protected void Hold(Vector3 grabPosition)
    {
        IsHeld = true;
        GrabPoint.Position = grabPosition;
    }

    /// <summary>The torque that rolls the object under a drag; none when it was grabbed at its very centre.</summary>
    protected internal Vector3 GetTorque(Vector3 force)
    {
        float divisor = 2.4f * rotationFactor * MathF.Sqrt(Vector3.Distance(GetGrabPosition(), Transform.Position));
        return MathF.Abs(divisor) < 0.01f ? Vector3.Zero : Vector3.Cross(force, View.Forward) / divisor;
    }

    protected internal void PlayCollideSound()
    {
        if (collideSoundClip is not null)
            _collideSound?.Play(collideSoundClip, false);
    }

    private static Sound AddSound(GameObject owner)
    {
        if (owner.Get<AudioSource>() is null)
            owner.Add<AudioSource>().Spatial = SceneSettings.IsFerrow2D() ? 0 : 1;
        Sound sound = owner.Add<Sound>();
        sound.soundType = SoundType.SFX;
        return sound;
    }

    private void OnSwitchCamera(_Camera? from, _Camera to, float seconds) => LimitToActiveCamera(to);

    private void LimitToActiveCamera(_Camera? activeCamera)
    {
        if (limitToCamera.Alive())
            PlaceOnLayer(activeCamera == limitToCamera && _isOn ? HotspotLayers.Active : HotspotLayers.Deactivated);
    }
}
