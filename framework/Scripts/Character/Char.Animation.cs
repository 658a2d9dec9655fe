namespace TLW;

/// <summary>
/// What animates him, and what he asks of it in each frame: to stand, talk, turn, walk or run. How that is shown is the affair of
/// his <see cref="AnimEngine"/>.
/// </summary>
public partial class Char
{
    public AnimationEngine animationEngine = AnimationEngine.SpritesFerrow;
    public string customAnimationClass = ""; // with Custom
    public Animator? customAnimator; // when it isn't on his sprite child
    public TalkingAnimation talkingAnimation;

    // The names of his standard animations, to which the direction that he faces is added
    public string idleAnimSprite = "idle";
    public string walkAnimSprite = "walk";
    public string runAnimSprite = "run";
    public string talkAnimSprite = "talk";

    // Names of animator parameters
    public string moveSpeedParameter = "Speed";
    public string verticalMovementParameter = "";
    public string isGroundedParameter = "";
    public string jumpParameter = "";
    public string turnParameter = "";
    public string talkParameter = "IsTalking";
    public string directionParameter = "Direction";
    public string angleParameter = "Angle";
    public string headYawParameter = "";
    public string headPitchParameter = "";
    public string expressionParameter = "";

    public bool crossfadeAnims;
    public float animCrossfadeSpeed = 0.2f; // as a share of the animation that is left
    public bool separateTalkingLayer; // his head moves by itself
    public int headLayer = 1;
    public int mouthLayer = 2;

    private Animator? _animator;

    public AnimEngine? animEngine { get; private set; }

    /// <summary>Whether what animates him also moves his own object, and not only a child of it.</summary>
    public bool animatorIsOnRoot { get; private set; }

    /// <summary>The clip of a timeline that animates him now.</summary>
    public CharacterAnimationShot? ActiveCharacterAnimationShot { get; set; }

    public bool AnimationControlledByAnimationShot => ActiveCharacterAnimationShot != null;

    public AnimEngine? GetAnimEngine()
    {
        if (animEngine == null)
            ResetAnimationEngine();
        return animEngine;
    }

    public void SetAnimEngine(AnimationEngine engine, string customClassName = "")
    {
        animationEngine = engine;
        if (engine == AnimationEngine.Custom)
            customAnimationClass = customClassName;
        ResetAnimationEngine();
    }

    /// <summary>Makes the engine anew, by the name of its class.</summary>
    public void ResetAnimationEngine()
    {
        animEngine = AnimEngine.Create(
            animationEngine,
            customAnimationClass.Length > 0 ? customAnimationClass : nameof(AnimEngine)
        );
        if (animEngine != null)
            animEngine.Declare(this);
        else
            TLWDebug.LogWarning($"Could not create animation engine for {Name}", this);
    }

    public Animator? GetAnimator()
    {
        if (_animator.Alive())
            return _animator;
        Animator? own = GameObject.Get<Animator>();
        _animator = spriteChild.OrNull()?.GameObject.Get<Animator>() ?? customAnimator.OrNull() ?? own;
        animatorIsOnRoot = _animator != null && _animator == own && spriteChild != Transform;
        return _animator;
    }

    public Shapeable? GetShapeable() => GameObject.Get<Shapeable>(Scope.Children);

    /// <summary>Forgets the cached animator.</summary>
    public void ResetAnimator() => _animator = null;

    /// <summary>Nothing that was fixed for one scene holds in the next.</summary>
    public void OnInitialiseScene()
    {
        headFacing = HeadFacing.None;
        lockDirection = false;
        lockScale = false;
        StopLipSync();
        ReleaseSorting();
    }

    /// <summary>The first half of his animation's waking: finds what belongs to it.</summary>
    private void PrepareAnimation()
    {
        FindMouth();
        speechSound = GameObject.Get<Sound>();
        ResetAnimationEngine();
        GetAnimator();
        FindSprite();
        speechAudioSource ??= GameObject.Get<AudioSource>();
        audioSource ??= soundChild.OrNull()?.GameObject.Get<AudioSource>();
    }

    /// <summary>The second half, once it is known how he moves: he is seen standing.</summary>
    private void StartAnimation()
    {
        TaleGame.AssignMixerGroup(speechAudioSource, SoundType.Speech);
        TaleGame.AssignMixerGroup(audioSource, SoundType.SFX);
        displayLineID = lineID;
        if (spriteChild.Alive())
            InitSpriteChild();
        UpdateScale();
        animEngine?.TurnHead(Vector2.Zero);
        animEngine?.PlayIdle();
    }

    private void AnimUpdate()
    {
        if (animEngine == null)
            return;
        if (isTalking)
            ProcessLipSync();
        if (IsMovingHead() || animEngine.updateHeadAlways)
            AnimateHeadTurn();
        if (AnimationControlledByAnimationShot)
            return;

        PlayStandardAnimation(animEngine);
        animEngine.PlayVertical();
        if (!animEngine.IKEnabled)
            return;
        LeftHandIKController.Update();
        RightHandIKController.Update();
    }

    private void PlayStandardAnimation(AnimEngine engine)
    {
        bool isWalking = charState == CharState.Move && !IsJumping;
        if (isWalking)
            PlayFootsteps();
        else
            StopFootsteps();

        if (IsJumping)
            engine.PlayJump();
        else if (isWalking && isRunning)
            engine.PlayRun();
        else if (isWalking)
            engine.PlayWalk();
        else if (charState != CharState.Custom)
            PlayStanding(engine);
    }

    private void PlayStanding(AnimEngine engine)
    {
        bool talks = isTalking && (talkingAnimation == TalkingAnimation.Standard || animationEngine == AnimationEngine.Custom);
        if (IsTurning() && turnFloat < 0)
            engine.PlayTurnLeft();
        else if (IsTurning())
            engine.PlayTurnRight();
        else if (talks)
            engine.PlayTalk();
        else
            engine.PlayIdle();
    }
}
