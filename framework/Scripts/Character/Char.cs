namespace TLW;

/// <summary>
/// A character that walks, turns, talks and is animated. This file holds its lifecycle and frame update.
/// Each frame runs in this order: head turning, sprite facing, animation, speed, path following, gravity,
/// movement and turning.
/// </summary>
public partial class Char : RegisteredComponent
{
    /// <summary>Whether the framework moves and turns the character, only turns it, or does neither.</summary>
    public MotionControl motionControl;

    public CharState charState { get; set; }

    public virtual bool IsPlayer => false;

    public MotionControl GetMotionControl() => motionControl;

    /// <summary>Whether this is the character that the player controls now.</summary>
    public virtual bool IsActivePlayer() => false;

    /// <summary>Whether keys or a stick can move the character now; it then has no exact destination.</summary>
    public virtual bool CanBeDirectControlled() => false;

    public void ForceIdle() => charState = CharState.Idle;

    public override void OnWake() => _Awake();

    public virtual void _Awake()
    {
        ownPath = GameObject.Get<Paths>() ?? GameObject.Add<Paths>();
        charState = CharState.Idle;
        PrepareAnimation();
        PreparePhysics();
        PrepareTurning();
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
            // This frame's sprite is known only now.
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
