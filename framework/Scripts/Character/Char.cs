namespace TLW;

/// <summary>
/// A character that walks, turns, talks and is animated. The class holds the settings and the public operations, a subject to
/// each file; the collaborators listed here hold the run-time state and do the work. Each frame runs in this order: head turning,
/// sprite facing, animation, speed, path following, gravity, movement and turning.
/// </summary>
public partial class Char : RegisteredComponent
{
    /// <summary>Whether the framework moves and turns the character, only turns it, or does neither.</summary>
    public MotionControl motionControl;

    // The collaborators exist before waking, because a player's default record is saved from its template.
    public Char()
    {
        RoutePlanner = new RoutePlanner(this);
        PathFollower = new PathFollower(this);
        Arrival = new ExactArrival(this);
        Speed = new CharacterSpeed(this);
        Motor = new CharacterMotor(this);
        Turning = new CharacterTurning(this);
        Body = new CharacterBody(this);
        Animation = new CharacterAnimator(this);
        SpriteFacing = new SpriteFacing(this);
        SpriteView = new SpriteView(this);
        Head = new HeadTurning(this);
        Hands = new CharacterHands(this);
        TimelineControl = new TimelineControl(this);
        Voice = new CharacterVoice(this);
    }

    public CharState charState { get; set; }

    public virtual bool IsPlayer => false;

    // Movement
    internal RoutePlanner RoutePlanner { get; }
    internal PathFollower PathFollower { get; }
    internal ExactArrival Arrival { get; }
    internal CharacterSpeed Speed { get; }
    internal CharacterMotor Motor { get; }
    internal CharacterTurning Turning { get; }
    internal CharacterBody Body { get; }

    // Appearance and speech
    internal CharacterAnimator Animation { get; }
    internal SpriteFacing SpriteFacing { get; }
    internal SpriteView SpriteView { get; }
    internal HeadTurning Head { get; }
    internal CharacterHands Hands { get; }
    internal TimelineControl TimelineControl { get; }
    internal CharacterVoice Voice { get; }

    public MotionControl GetMotionControl() => motionControl;

    /// <summary>Whether this is the character that the player controls now.</summary>
    public virtual bool IsActivePlayer() => false;

    /// <summary>Whether keys or a stick can move the character now; it then has no exact destination.</summary>
    public virtual bool CanBeDirectControlled() => false;

    public void ForceIdle() => charState = CharState.Idle;

    public override void OnWake() => _Awake();

    public virtual void _Awake()
    {
        charState = CharState.Idle;
        displayLineID = lineID;
        RoutePlanner.FindComponents();
        Voice.FindComponents();
        CharacterFootsteps.Prepare(this);
        SpriteView.FindComponents();
        Animation.Prepare();

        // These depend on the kind of animation engine.
        SetAntiGlideState();
        Body.Prepare();
        Turning.StartFromTransform();
        Animation.ShowFirstPose();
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
        Head.CalculateHeadTurn();
        Body.UpdateSensors();
        SpriteFacing.Update();
        Animation.Update();
        Speed.Update();
        PathFollower.Update();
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
            SpriteFacing.Update();
        }
        UpdateSpriteChild(SceneSettings.IsTopDown(), SceneSettings.IsFerrow2D());
        UpdateScale();
    }

    public virtual void _FixedUpdate()
    {
        Body.MoveRigidbody(Motor.Velocity);
        Turning.Apply(fromFixedUpdate: true);
    }

    /// <summary>Clears the locks that were set for the previous scene.</summary>
    public void OnInitialiseScene()
    {
        Head.ClearTargetQuietly();
        lockDirection = false;
        lockScale = false;
        Voice.StopLipSync();
        ReleaseSorting();
    }

    private void MoveUpdate()
    {
        Motor.Update();
        Turning.Turn(isInstant: false);
        Turning.Apply(fromFixedUpdate: false);
    }

    private void OnManuallyTurnTLWOff() => EndPath();

    private void OnStartSpeech(Speech speech) => Voice.OnStartSpeech(speech);

    private void OnStopSpeech(Speech speech) => Voice.OnStopSpeech(speech);

    private void OnChangeLanguage(int language) => UpdateLabel(language);
}
