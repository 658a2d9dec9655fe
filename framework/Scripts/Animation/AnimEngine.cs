namespace TLW;

/// <summary>
/// Turns a character's state into animation, and carries out the animation side of actions. Each animation system has a subclass,
/// created by name. Every operation has a working default, so a game's own engine overrides only what it needs.
/// </summary>
public class AnimEngine
{
    protected Char? character;

    public TurningStyle turningStyle { get; protected set; } = TurningStyle.Script;

    /// <summary>The character is drawn by a sprite child.</summary>
    public bool isSpriteBased { get; protected set; }

    /// <summary><see cref="TurnHead"/> is called every frame, not only while the head moves.</summary>
    public bool updateHeadAlways { get; protected set; }

    public virtual bool IKEnabled => false;

    /// <summary>Creates an animation engine of this kind; null if there is no such class.</summary>
    public static AnimEngine? Create(AnimationEngine kind, string customClass) =>
        Types.Create(kind == AnimationEngine.Custom ? customClass : $"{nameof(AnimEngine)}_{kind}") as AnimEngine;

    /// <summary>Binds the engine to its character.</summary>
    public virtual void Declare(Char newCharacter)
    {
        character = newCharacter;
        turningStyle = TurningStyle.Script;
        isSpriteBased = false;
    }

    // Called by the character every frame
    public virtual void PlayIdle() { }

    public virtual void PlayWalk() { }

    public virtual void PlayRun() { }

    public virtual void PlayTalk() { }

    public virtual void PlayVertical() { }

    public virtual void PlayJump() => PlayIdle();

    public virtual void PlayTurnLeft() => PlayIdle();

    public virtual void PlayTurnRight() => PlayIdle();

    public virtual void TurnHead(Vector2 angles) { }

    public virtual void OnSetExpression() { }

    // Called by actions; the result is the action's wait time
    public virtual void ActionCharAnimAssignValues(ActionCharAnim action, List<ActionParameter>? parameters) { }

    public virtual float ActionCharAnimRun(ActionCharAnim action) => 0;

    public virtual void ActionCharAnimSkip(ActionCharAnim action) => ActionCharAnimRun(action);

    public virtual void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters) { }

    public virtual float ActionAnimRun(ActionAnim action) => 0;

    public virtual void ActionAnimSkip(ActionAnim action) => ActionAnimRun(action);

    public virtual void ActionSpeechRun(ActionSpeech action) { }

    public virtual void ActionSpeechSkip(ActionSpeech action) => ActionSpeechRun(action);

    public virtual float ActionCharRenderRun(ActionCharRender action) => 0;

    // The engine's share of the character's save record
    public virtual PlayerData SavePlayerData(PlayerData playerData, Player player) => playerData;

    public virtual void LoadPlayerData(PlayerData playerData, Player player) { }

    public virtual NPCData SaveNPCData(NPCData npcData, NPC npc) => npcData;

    public virtual void LoadNPCData(NPCData npcData, NPC npc) { }

    /// <summary>Sets or releases the scale lock. A 3D character without a sprite child is scaled directly.</summary>
    protected void ApplyScaleLock(ActionCharRender action)
    {
        if (character is null || action.renderLock_scale == RenderLock.NoChange)
            return;
        character.lockScale = action.renderLock_scale == RenderLock.Set;
        if (!character.lockScale)
            return;

        float scale = action.scale / 100f;
        if (isSpriteBased || character.spriteChild.Alive())
            character.spriteScale = scale;
        else
            character.Transform.LocalScale = new Vector3(scale);
    }

    /// <summary>Sets or releases the direction lock, and replaces the set of sprite directions.</summary>
    protected void ApplyDirections(ActionCharRender action)
    {
        if (character is null)
            return;
        if (action.renderLock_direction == RenderLock.Set)
            character.SetSpriteDirection(action.direction);
        else if (action.renderLock_direction == RenderLock.Release)
            character.lockDirection = false;

        if (action.setNewDirections)
            character.spriteDirectionData = new SpriteDirectionData(action.spriteDirectionData);
    }

    protected void ApplySortingMapLock(ActionCharRender action)
    {
        if (action.renderLock_sortingMap != RenderLock.NoChange)
            character?.SetSortingMap(action.renderLock_sortingMap == RenderLock.Set ? action.runtimeSortingMap : null);
    }

    /// <summary>Activates the blend shape key that is labelled like the current expression, if the character asks for that.</summary>
    protected void ShowExpressionAsShape()
    {
        if (character is not { mapExpressionsToShapeable: true } || character.GetShapeable() is not { } shapeable)
            return;
        float seconds = character.expressionTransitionTime;
        if (character.CurrentExpression is { } expression)
            shapeable.SetActiveKey(character.expressionGroupID, expression.label, 100, seconds, MoveMethod.Smooth, null);
        else
            shapeable.DisableAllKeys(character.expressionGroupID, seconds, MoveMethod.Smooth, null);
    }

    /// <summary>Runs a blend shape action: starts the change, and waits out its time with one more call.</summary>
    protected static float RunBlendShape(ActionAnim action)
    {
        action.isRunning =
            !action.isRunning && ChangeShape(action, action.fadeTime) && action is { willWait: true, fadeTime: > 0 };
        return action.isRunning ? action.fadeTime : 0;
    }

    /// <summary>False when the action names no shape.</summary>
    protected static bool ChangeShape(ActionAnim action, float seconds)
    {
        if (action.shapeKey < 0 || action.runtimeShapeObject.OrNull() is not { } shapeable)
            return false;
        shapeable.Change(action.shapeKey, action.shapeValue, seconds);
        return true;
    }

    /// <summary>
    /// Whether a state that was requested in that frame is still to begin or still playing. False once another state has
    /// replaced it, or when the animator is destroyed or inactive: a list would wait for ever.
    /// </summary>
    protected static bool IsPlaying(Animator? animator, string state, int layer, long startFrame)
    {
        if (!animator.Alive() || !animator.IsActiveAndEnabled)
            return false;
        bool mayStillBegin = Time.Frame < startFrame + 2; // it may have been requested after this frame's animation update
        if (mayStillBegin || animator.Next(layer)?.Name == state)
            return true;
        return animator.Current(layer) is { Time: < 1 } current && current.Name == state;
    }
}
