namespace TLW;

/// <summary>
/// Turns what a character does into what is seen of him. Each kind of animation has a class of its own, made by name;
/// everything here has a working default, so a game's own kind overrides only what it needs.
/// </summary>
public class AnimEngine
{
    protected Char? character;

    public TurningStyle turningStyle { get; protected set; } = TurningStyle.Script;

    /// <summary>The character is a flat picture: its object never turns.</summary>
    public bool isSpriteBased { get; protected set; }

    /// <summary>The head must be shown anew in every frame, not only while it turns.</summary>
    public bool updateHeadAlways { get; protected set; }

    public virtual bool IKEnabled => false;

    /// <summary>A new engine of that kind; none when there is no such class.</summary>
    public static AnimEngine? Create(AnimationEngine kind, string customClass) =>
        Types.Create(kind == AnimationEngine.Custom ? customClass : $"{nameof(AnimEngine)}_{kind}") as AnimEngine;

    /// <summary>Takes over a character.</summary>
    public virtual void Declare(Char newCharacter)
    {
        character = newCharacter;
        turningStyle = TurningStyle.Script;
        isSpriteBased = false;
    }

    // What the character asks for in each frame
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

    // What actions ask for; the answer is the action's wait
    public virtual void ActionCharAnimAssignValues(ActionCharAnim action, List<ActionParameter>? parameters) { }

    public virtual float ActionCharAnimRun(ActionCharAnim action) => 0;

    public virtual void ActionCharAnimSkip(ActionCharAnim action) => ActionCharAnimRun(action);

    public virtual void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters) { }

    public virtual float ActionAnimRun(ActionAnim action) => 0;

    public virtual void ActionAnimSkip(ActionAnim action) => ActionAnimRun(action);

    public virtual void ActionSpeechRun(ActionSpeech action) { }

    public virtual void ActionSpeechSkip(ActionSpeech action) => ActionSpeechRun(action);

    public virtual float ActionCharRenderRun(ActionCharRender action) => 0;

    // What a saved game knows of it
    public virtual PlayerData SavePlayerData(PlayerData playerData, Player player) => playerData;

    public virtual void LoadPlayerData(PlayerData playerData, Player player) { }

    public virtual NPCData SaveNPCData(NPCData npcData, NPC npc) => npcData;

    public virtual void LoadNPCData(NPCData npcData, NPC npc) { }

    /// <summary>
    /// Whether a state that was asked for in that frame is still on its way or under way. It isn't when something else has taken
    /// its place, or when the animator is gone or off: no list may wait for that.
    /// </summary>
    protected static bool IsPlaying(Animator? animator, string state, int layer, long startFrame)
    {
        if (!animator.Alive() || !animator.IsActiveAndEnabled)
            return false;
        bool mayStillBegin = Time.Frame < startFrame + 2; // it may have been asked for after this frame's animation
        if (mayStillBegin || animator.Next(layer)?.Name == state)
            return true;
        return animator.Current(layer) is { Time: < 1 } current && current.Name == state;
    }
}
