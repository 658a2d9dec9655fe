namespace TLW;

/// <summary>The character's <see cref="AnimEngine"/>, and the standard animation that it is asked for in each frame.</summary>
public partial class Char
{
    public AnimationEngine animationEngine = AnimationEngine.SpritesFerrow;
    public string customAnimationClass = ""; // with Custom
    public Animator? customAnimator; // when it is not on the sprite child
    public TalkingAnimation talkingAnimation;

    // The clips of the legacy engine, and the bones that limit a custom clip to a part of the body
    public Clip? idleAnim;
    public Clip? walkAnim;
    public Clip? runAnim;
    public Clip? talkAnim;
    public Clip? turnLeftAnim;
    public Clip? turnRightAnim;
    public Clip? headLookLeftAnim;
    public Clip? headLookRightAnim;
    public Clip? headLookUpAnim;
    public Clip? headLookDownAnim;
    public Transform? upperBodyBone;
    public Transform? leftArmBone;
    public Transform? rightArmBone;

    // The base names of the sprite engines' standard animations; the direction suffix is added to them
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
    public string phonemeParameter = "";
    public string phonemeNormalisedParameter = "";

    public bool crossfadeAnims;
    public float animCrossfadeSpeed = 0.2f; // seconds for the legacy engine, else a share of the state before
    public bool separateTalkingLayer; // the head has an animator layer of its own
    public int headLayer = 1;
    public int mouthLayer = 2;

    private Animator? _animator;
    private ClipPlayer? _animation;

    public AnimEngine? animEngine { get; private set; }

    /// <summary>Whether the animator is on the character's own object, not on a child.</summary>
    public bool animatorIsOnRoot { get; private set; }

    /// <summary>The timeline clip that drives the standard animations now.</summary>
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

    /// <summary>Recreates the animation engine from its class name.</summary>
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

    public ClipPlayer? GetAnimation() => _animation.Alive() ? _animation : _animation = GameObject.Get<ClipPlayer>();

    /// <summary>Removes all clips but idle, walk and run from the clip players of the sprite child and the character.</summary>
    public void ResetBaseClips()
    {
        RemoveCustomClips(spriteChild.OrNull()?.GameObject.Get<ClipPlayer>());
        RemoveCustomClips(GetAnimation());
    }

    public override void OnIk(int layer)
    {
        if (animEngine is { IKEnabled: true } && GetAnimator() is { } animator)
            CharacterIK.SetGoals(this, animator);
    }

    public Shapeable? GetShapeable() => GameObject.Get<Shapeable>(Scope.Children);

    /// <summary>Forgets the cached animator.</summary>
    public void ResetAnimator() => _animator = null;

    /// <summary>Clears the locks that were set for the previous scene.</summary>
    public void OnInitialiseScene()
    {
        headFacing = HeadFacing.None;
        lockDirection = false;
        lockScale = false;
        StopLipSync();
        ReleaseSorting();
    }

    private void RemoveCustomClips(ClipPlayer? player)
    {
        for (int i = (player?.States.Count ?? 0) - 1; i >= 0; i--)
        {
            string name = player!.States[i].Name;
            if (name != idleAnim?.Name && name != walkAnim?.Name && name != runAnim?.Name)
                player.Remove(name);
        }
    }

    /// <summary>The first half of waking: creates the engine and finds the components that it uses.</summary>
    private void PrepareAnimation()
    {
        FindMouth();
        speechSound = GameObject.Get<Sound>();
        ResetAnimationEngine();
        ResetBaseClips();
        GetAnimator();
        FindSprite();
        speechAudioSource ??= GameObject.Get<AudioSource>();
        audioSource ??= soundChild.OrNull()?.GameObject.Get<AudioSource>();
    }

    /// <summary>The second half, after the physics set-up: starts the idle animation.</summary>
    private void StartAnimation()
    {
        TaleGame.AssignMixerGroup(speechAudioSource, SoundType.Speech);
        TaleGame.AssignMixerGroup(audioSource, SoundType.SFX);
        displayLineID = lineID;
        if (GetAnimation() is { } player)
            TaleGame.PlayAnimClip(
                player,
                TaleGame.GetAnimLayerInt(AnimLayer.Base),
                idleAnim,
                AnimationBlendMode.Blend,
                WrapMode.Loop
            );
        else if (spriteChild.Alive())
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
