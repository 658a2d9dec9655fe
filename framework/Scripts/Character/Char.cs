namespace TLW;

/// <summary>
/// Somebody who walks, turns, talks and is animated. Each of his subjects has a file of its own; here are his life and his frame.
/// In every frame his head is aimed, his picture turned and animated by what he is doing; then he picks up speed or slows down,
/// goes on along his path, takes his step and turns.
/// </summary>
public partial class Char : RegisteredComponent
{
    /// <summary>What the framework does for him when he is to move.</summary>
    public MotionControl motionControl;

    public CharState charState { get; set; }

    public virtual bool IsPlayer => false;

    public MotionControl GetMotionControl() => motionControl;

    /// <summary>Whether this is the character that the player controls now.</summary>
    public virtual bool IsActivePlayer() => false;

    /// <summary>Whether keys or a stick move him now, which leaves no spot for him to arrive at.</summary>
    public virtual bool CanBeDirectControlled() => false;

    public void ForceIdle() => charState = CharState.Idle;

    public override void OnWake() => _Awake();

    public virtual void _Awake()
    {
        ownPath = GameObject.Get<Paths>() ?? GameObject.Add<Paths>();
        charState = CharState.Idle;
        PrepareAnimation();
        PreparePhysics();

        // Only now is it known whether his object turns; a picture that doesn't begins by facing as it was placed.
        TransformRotation = Transform.Rotation;
        _newRotation = TransformRotation;
        StartAnimation();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnManuallyTurnTLWOff += OnManuallyTurnTLWOff;
        EventManager.OnStartSpeech_Alt += OnStartSpeech;
        EventManager.OnStopSpeech_Alt += OnStopSpeech;
        EventManager.OnChangeLanguage += OnChangeLanguage;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnManuallyTurnTLWOff -= OnManuallyTurnTLWOff;
        EventManager.OnStartSpeech_Alt -= OnStartSpeech;
        EventManager.OnStopSpeech_Alt -= OnStopSpeech;
        EventManager.OnChangeLanguage -= OnChangeLanguage;
    }

    public virtual void _Update()
    {
        CalculateHeadTurn();
        UpdateWallReductionFactor();
        CalcHeightChange();
        FaceSprite();
        AnimUpdate();
        UpdateSpeed();
        PathUpdate();
        Body.PhysicsUpdate();
        if (!antiGlideMode)
            MoveUpdate();
    }

    public virtual void _LateUpdate()
    {
        if (antiGlideMode)
        {
            // The sprite of this frame is known only now.
            MoveUpdate();
            FaceSprite();
        }
        if (spriteChild.Alive())
            UpdateSpriteChild(SceneSettings.IsTopDown(), SceneSettings.IsFerrow2D());
        UpdateScale();
    }

    public virtual void _FixedUpdate()
    {
        Body.MoveRigidbody(_velocity);
        DoTurn(fromFixedUpdate: true);
    }

    private void FaceSprite()
    {
        if (spriteChild.Alive())
            PrepareSpriteChild(SceneSettings.IsTopDown(), SceneSettings.IsFerrow2D());
    }

    private void OnManuallyTurnTLWOff() => EndPath();
}
