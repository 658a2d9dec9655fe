/*
 * Picks a character's standard animation from its state and passes it to an animation engine that
 * is created by class name. Prepare builds the engine, strips leftover clips and finds the
 * animator, and ShowFirstPose can then draw the idle pose. After that Update runs the frame: lip
 * sync, head, body animation with its footsteps, then hand IK. Without an engine Update does
 * nothing at all, so footsteps and head turning stop as well.
 */
namespace TLW;

/// <summary>Owns a character's <see cref="AnimEngine"/>, and asks it each frame for the standard animation of the current state.</summary>
internal sealed class CharacterAnimator(Char character)
{
    private ClipPlayer? _clipPlayer;

    public AnimEngine? Engine { get; private set; }

    /// <summary>The animator that was found last; reading it starts no search.</summary>
    public Animator? CachedAnimator { get; private set; }
    public bool IsAnimatorOnRoot { get; private set; }

    /// <summary>
    /// Reads the cached animator only, so the result stays None until FindAnimator has found one
    /// that moves the root, has a controller and is enabled.
    /// </summary>
    public RootMotionType RootMotion
    {
        get
        {
            if (CachedAnimator is not { MovesRoot: true, Controller: not null, Enabled: true })
                return RootMotionType.None;
            return Engine is { isSpriteBased: true } ? RootMotionType.TwoD : RootMotionType.ThreeD;
        }
    }

    public void Prepare()
    {
        ResetEngine();
        ResetBaseClips();
        FindAnimator();
    }

    public void ResetEngine()
    {
        // An empty custom class name falls back to the base engine's own class name.
        string customClass = character.customAnimationClass.Length > 0 ? character.customAnimationClass : nameof(AnimEngine);
        Engine = AnimEngine.Create(character.animationEngine, customClass);
        if (Engine != null)
            Engine.Declare(character);
        else
            TLWDebug.LogWarning($"Could not create animation engine for {character.Name}", character);
    }

    /// <summary>
    /// The sprite child's animator comes first, then the custom one, then the one on the character
    /// itself. The result is kept while it is alive, so a changed sprite child or custom animator
    /// only counts after ForgetAnimator.
    /// </summary>
    public Animator? FindAnimator()
    {
        if (CachedAnimator.Alive())
            return CachedAnimator;
        Animator? own = character.GameObject.Get<Animator>();
        CachedAnimator = character.spriteChild.OrNull()?.GameObject.Get<Animator>() ?? character.customAnimator.OrNull() ?? own;
        // False when the sprite child is the character's own transform, even though the animator
        // then sits on the root.
        IsAnimatorOnRoot = own != null && CachedAnimator == own && character.spriteChild != character.Transform;
        return CachedAnimator;
    }

    public void ForgetAnimator() => CachedAnimator = null;

    public ClipPlayer? FindClipPlayer() => _clipPlayer = _clipPlayer.OrNull() ?? character.GameObject.Get<ClipPlayer>();

    public void ResetBaseClips()
    {
        RemoveCustomClips(character.spriteChild.OrNull()?.GameObject.Get<ClipPlayer>());
        RemoveCustomClips(FindClipPlayer());
    }

    /// <summary>Shows the idle pose, so that the character is drawn correctly before its first update.</summary>
    public void ShowFirstPose()
    {
        if (FindClipPlayer() is { } player)
        {
            int layer = TaleGame.GetAnimLayerInt(AnimLayer.Base);
            TaleGame.PlayAnimClip(player, layer, character.idleAnim, AnimationBlendMode.Blend, WrapMode.Loop);
        }
        else if (character.spriteChild.Alive())
            character.InitSpriteChild();
        character.UpdateScale();
        Engine?.TurnHead(Vector2.Zero);
        Engine?.PlayIdle();
    }

    /// <summary>
    /// The order matters: lip sync and head turning come before the check for an animation shot, so
    /// they go on while a shot controls the body. Footsteps, body animation and hand IK are left
    /// alone during the shot.
    /// </summary>
    public void Update()
    {
        if (Engine is not { } engine)
            return;
        if (character.isTalking)
            character.Voice.AdvanceLipSync();
        if (character.IsMovingHead() || engine.updateHeadAlways)
            character.Head.AnimateHeadTurn();
        if (character.AnimationControlledByAnimationShot)
            return;

        PlayStandardAnimation(engine);
        engine.PlayVertical();
        if (!engine.IKEnabled)
            return;
        character.LeftHandIKController.Update();
        character.RightHandIKController.Update();
    }

    private void PlayStandardAnimation(AnimEngine engine)
    {
        // A jump does not count as walking, so the footstep sound stops in the air even if the
        // state is still Move.
        bool isWalking = character is { charState: CharState.Move, IsJumping: false };
        if (isWalking)
            CharacterFootsteps.Play(character);
        else
            CharacterFootsteps.Stop(character);

        // Jumping outranks every state, Custom included. Otherwise a character in the Custom state
        // gets no standard animation, so that whatever it is playing is not replaced.
        if (character.IsJumping)
            engine.PlayJump();
        else if (isWalking && character.isRunning)
            engine.PlayRun();
        else if (isWalking)
            engine.PlayWalk();
        else if (character.charState != CharState.Custom)
            PlayStanding(engine);
    }

    private void PlayStanding(AnimEngine engine)
    {
        // Turning wins over talking, and a negative turnFloat means a turn to the left.
        bool isTurning = character.IsTurning();
        bool hasTalkAnimation =
            character is { talkingAnimation: TalkingAnimation.Standard } or { animationEngine: AnimationEngine.Custom };
        if (isTurning && character.turnFloat < 0)
            engine.PlayTurnLeft();
        else if (isTurning)
            engine.PlayTurnRight();
        else if (hasTalkAnimation && character.isTalking)
            engine.PlayTalk();
        else
            engine.PlayIdle();
    }

    private void RemoveCustomClips(ClipPlayer? player)
    {
        if (player is null)
            return;
        // Counts down because removing a clip shortens the list; counting up would skip the entry
        // after each removed one. A base clip that is not set protects no name.
        for (int i = player.States.Count - 1; i >= 0; i--)
        {
            string name = player.States[i].Name;
            if (name != character.idleAnim?.Name && name != character.walkAnim?.Name && name != character.runAnim?.Name)
                player.Remove(name);
        }
    }
}
