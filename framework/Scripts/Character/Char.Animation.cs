namespace TLW;

/// <summary>The animation engine and its settings, footsteps, head turning, hands, and control by a timeline.</summary>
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

    // Footsteps
    public AudioClip? walkSound;
    public AudioClip? runSound; // null: the walk sound
    public Sound? soundChild;
    public AudioSource? audioSource; // null: the sound child's source

    // Head turning
    public float headTurnSpeed = 4;
    public Transform? neckBone; // where the head looks from

    // Look-at IK, and the shares of the turn that it gives to head, body and eyes
    public bool ikHeadTurning;
    public float headIKTurnFactor = 1;
    public float bodyIKTurnFactor;
    public float eyesIKTurnFactor = 1;

    public Transform? leftHandBone;
    public Transform? rightHandBone;

    public AnimEngine? animEngine => Animation.Engine;

    /// <summary>Whether the animator is on the character's own object, not on a child.</summary>
    public bool animatorIsOnRoot => Animation.IsAnimatorOnRoot;

    public HeadFacing headFacing => Head.Facing;
    public Transform? headTurnTarget => Head.Target;
    public Vector3 headTurnTargetOffset => Head.TargetOffset;

    public IKLimbController LeftHandIKController { get; } = new();
    public IKLimbController RightHandIKController { get; } = new();

    /// <summary>The timeline clip that drives the standard animations now.</summary>
    public CharacterAnimationShot? ActiveCharacterAnimationShot { get; set; }

    public bool AnimationControlledByAnimationShot => ActiveCharacterAnimationShot != null;

    /// <summary>While it is set, the look-at IK follows it in place of the character's own head turning.</summary>
    public Transform? timelineHeadTurnTarget => TimelineControl.HeadTarget;

    /// <summary>In the target's local space.</summary>
    public Vector3 timelineHeadTurnTargetOffset => TimelineControl.HeadTargetOffset;
    public float timelineHeadTurnWeight => TimelineControl.HeadWeight;
    public bool timelineHeadTurnOverride => timelineHeadTurnTarget is not null;

    // The engine and its components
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
    public void ResetAnimationEngine() => Animation.ResetEngine();

    /// <summary>The animator of the sprite child, or else the custom one, or else the character's own.</summary>
    public Animator? GetAnimator() => Animation.FindAnimator();

    /// <summary>Forgets the cached animator.</summary>
    public void ResetAnimator() => Animation.ForgetAnimator();

    public ClipPlayer? GetAnimation() => Animation.FindClipPlayer();

    /// <summary>Removes all clips but idle, walk and run from the clip players of the sprite child and the character.</summary>
    public void ResetBaseClips() => Animation.ResetBaseClips();

    public Shapeable? GetShapeable() => GameObject.Get<Shapeable>(Scope.Children);

    /// <summary>Whether, and in which space, root motion moves the character.</summary>
    public RootMotionType GetRootMotionType() => Animation.RootMotion;

    public override void OnIk(int layer)
    {
        if (animEngine is { IKEnabled: true } && GetAnimator() is { } animator)
            CharacterIK.SetGoals(this, animator);
    }

    // Head turning
    /// <summary>Turns the head towards a target. A hotspot does not replace a manual target.</summary>
    public virtual void SetHeadTurnTarget(
        Transform? target,
        Vector3 targetOffset,
        bool isInstant,
        HeadFacing headFacing = HeadFacing.Manual
    ) => Head.SetTarget(target, targetOffset, isInstant, headFacing);

    /// <summary>Clears the target only if it was set for this reason.</summary>
    public void ClearHeadTurnTarget(bool isInstant, HeadFacing headFacing)
    {
        if (this.headFacing == headFacing)
            ClearHeadTurnTarget(isInstant);
    }

    public void ClearHeadTurnTarget(bool isInstant) => Head.ClearTarget(isInstant);

    /// <summary>The point that is looked at; zero without a target.</summary>
    public Vector3 GetHeadTurnTarget() => Head.TargetPoint ?? Vector3.Zero;

    public bool IsMovingHead() => Head.IsMoving;

    public void SnapHeadMovement() => Head.Snap();

    /// <summary>A point one step from the head, in the direction that the eased head angles give.</summary>
    public Vector3 CalculateIKHeadTurnPosition() => Head.CalculateLookAtPosition();

    // Hands
    public GameObject? leftHandHeldObject => Hands.GetHeld(Hand.Left);
    public GameObject? rightHandHeldObject => Hands.GetHeld(Hand.Right);

    public Transform? GetHandTransform(Hand hand) => hand == Hand.Left ? leftHandBone : rightHandBone;

    /// <summary>Attaches an object to a hand; false if the character has no such hand.</summary>
    public bool HoldObject(GameObject? objectToHold, Hand hand) => Hands.Hold(objectToHold, hand);

    public void ReleaseHeldObject(Hand hand, bool delete = false) => Hands.Release(hand, delete);

    public void ReleaseHeldObjects(bool delete = false)
    {
        ReleaseHeldObject(Hand.Left, delete);
        ReleaseHeldObject(Hand.Right, delete);
    }

    /// <summary>Puts an object back into the hand that held it in a saved game, without raising the hold event.</summary>
    internal void ResumeHolding(GameObject heldObject, Hand hand) => Hands.Attach(heldObject, hand);

    // Timelines
    public bool isUnderTimelineControl => TimelineControl.IsControlled;

    public void OnEnterTimeline(Director director, int trackIndex) => TimelineControl.SetControlled(true, director, trackIndex);

    public void OnExitTimeline(Director director, int trackIndex) => TimelineControl.SetControlled(false, director, trackIndex);

    public void SetTimelineHeadTurnOverride(Transform? target, Vector3 targetOffset, float weight) =>
        TimelineControl.OverrideHead(target, targetOffset, weight);

    public void ReleaseTimelineHeadTurnOverride() => TimelineControl.ReleaseHead();
}
