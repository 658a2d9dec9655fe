/*
 * Turns a character's movement, talk and jump state into animator parameters, and carries out
 * actions that set a parameter or start a named state. Walk, run and talk all lead to PlayIdle,
 * which the derived engine supplies, so the values written must tell them apart. The two action
 * Run methods start an action on their first call and poll it with IsPlaying while isRunning is
 * set, using the frame stored in startFrame. Skipping uses the same starting methods without the
 * polling.
 */
namespace TLW;

/// <summary>
/// The base of the engines that write animator parameters and leave the choice of states to the controller's transitions. The
/// character holds the parameter names; a name that is empty, or that the controller lacks, is not written.
/// </summary>
public abstract class ParameterAnimEngine : AnimEngine
{
    public override void PlayWalk() => PlayIdle();

    public override void PlayRun() => PlayIdle();

    public override void PlayTalk() => PlayIdle();

    public override void PlayJump()
    {
        if (character is null)
            return;
        // This only raises the bool. Something else must lower it again, as PlayIdle does in
        // AnimEngine_SpritesFerrowComplex by writing IsJumping.
        if (WritesJump)
            SetBool(character.jumpParameter, true);
        AnimTalk(character);
    }

    public override void ActionCharAnimAssignValues(ActionCharAnim action, List<ActionParameter>? parameters)
    {
        if (action.methodMotivo == AnimMethodCharMotivo.ChangeParameterValue)
            action.AssignParameterValue(parameters);
    }

    public override float ActionCharAnimRun(ActionCharAnim action)
    {
        // On entry the flag says whether an earlier call started the action, and afterwards
        // whether to call again. The action must stay to the left of willWait: with the operands
        // swapped, an action that does not wait would never be carried out.
        action.isRunning = action.isRunning
            ? IsPlaying(character?.GetAnimator(), action.runtimeClip2D, action.layerInt, action.startFrame)
            : ActionCharAnimProcess(action, isSkipping: false) && action.willWait;
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionCharAnimSkip(ActionCharAnim action) => ActionCharAnimProcess(action, isSkipping: true);

    public override void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters)
    {
        // The animator is assigned for every method, since both changing a parameter and playing a
        // state need it.
        action.AssignAnimator(parameters);
        if (action.methodMotivo == AnimMethodMotivo.ChangeParameterValue)
            action.AssignParameterValue(parameters);
    }

    public override float ActionAnimRun(ActionAnim action)
    {
        // Starts and then polls as for characters, but on the action's own animator. The fade time
        // is an argument so that a derived engine can skip with a fade of 0.
        action.isRunning = action.isRunning
            ? IsPlaying(action.runtimeAnimator, action.runtimeClip2D, action.layerInt, action.startFrame)
            : ActionAnimProcess(action, action.fadeTime, isSkipping: false) && action.willWait;
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override PlayerData SavePlayerData(PlayerData playerData, Player player)
    {
        // The save data's animation fields hold parameter names here, and the run field holds the
        // turn parameter. LoadPlayerData relies on the same pairs, so change both together.
        playerData.playerWalkAnim = player.moveSpeedParameter;
        playerData.playerTalkAnim = player.talkParameter;
        playerData.playerRunAnim = player.turnParameter;
        return playerData;
    }

    public override void LoadPlayerData(PlayerData playerData, Player player)
    {
        player.moveSpeedParameter = playerData.playerWalkAnim;
        player.talkParameter = playerData.playerTalkAnim;
        player.turnParameter = playerData.playerRunAnim;
    }

    public override NPCData SaveNPCData(NPCData npcData, NPC npc)
    {
        // The pairs are those used for the player, with the turn parameter in the run field, and
        // LoadNPCData must match them.
        npcData.walkAnim = npc.moveSpeedParameter;
        npcData.talkAnim = npc.talkParameter;
        npcData.runAnim = npc.turnParameter;
        return npcData;
    }

    public override void LoadNPCData(NPCData npcData, NPC npc)
    {
        npc.moveSpeedParameter = npcData.walkAnim;
        npc.talkParameter = npcData.talkAnim;
        npc.turnParameter = npcData.runAnim;
    }

    /// <summary>Whether the character's jump parameter is written.</summary>
    protected abstract bool WritesJump { get; }

    /// <summary>Renames one of the character's standard parameters, and changes its speed and footstep sound.</summary>
    protected abstract void SetStandard(Char character, ActionCharAnim action);

    /// <summary>
    /// Changes only the name that later writes look up. The animator's parameter of the old name
    /// keeps its last value.
    /// </summary>
    protected static void RenameParameter(Char character, ActionCharAnim action)
    {
        switch (action.motivoCharParameter)
        {
            case MotivoCharParameter.MoveSpeedFloat:
                character.moveSpeedParameter = action.parameterName;
                break;
            case MotivoCharParameter.TalkBool:
                character.talkParameter = action.parameterName;
                break;
            case MotivoCharParameter.TurnFloat:
                character.turnParameter = action.parameterName;
                break;
        }
    }

    /// <summary>Writes the talk, lip sync and expression parameters.</summary>
    protected void AnimTalk(Char talker)
    {
        // Written on every call, so that the parameter also returns to false when the talking
        // stops.
        SetBool(talker.talkParameter, talker.isTalking);
        // Without lip sync these two parameters are not reset; they keep the values last written.
        if (talker.LipSyncGameObject())
        {
            SetInt(talker.phonemeParameter, talker.GetLipSyncFrame());
            SetFloat(talker.phonemeNormalisedParameter, talker.GetLipSyncNormalised());
        }
        if (talker.useExpressions)
            SetInt(talker.expressionParameter, talker.GetExpressionID());
    }

    /// <summary>The ground test runs only for a parameter that exists: it costs a physics query and may warn.</summary>
    protected void WriteGrounded(Char walker) => FindParameter(walker.isGroundedParameter)?.Bool = walker.IsGrounded(true);

    /// <summary>
    /// An assignment through ?. does nothing when no parameter is found, which is how this method
    /// and the two below skip a name without a warning.
    /// </summary>
    protected void SetFloat(string name, float value) => FindParameter(name)?.Float = value;

    protected void SetInt(string name, int value) => FindParameter(name)?.Int = value;

    protected void SetBool(string name, bool value) => FindParameter(name)?.Bool = value;

    /// <summary>Starts an object's action. True when a state was started that can be waited for.</summary>
    protected static bool ActionAnimProcess(ActionAnim action, float fadeTime, bool isSkipping)
    {
        // Without an animator nothing is started and false is returned, so Run does not wait.
        if (action.runtimeAnimator.OrNull() is not { } animator)
            return false;
        if (action.methodMotivo == AnimMethodMotivo.ChangeParameterValue)
            ChangeParameter(
                action,
                animator,
                action.parameterName,
                action.motivoParameterType,
                action.parameterValue,
                isSkipping
            );
        action.startFrame = Time.Frame;
        // Only a custom state can give true. A parameter change takes effect at once, so Run
        // returns 0 for it even if willWait is set.
        return action.methodMotivo == AnimMethodMotivo.PlayCustom
            && CrossFade(action, animator, action.runtimeClip2D, fadeTime, action.layerInt);
    }

    /// <summary>Starts a character's action. True when a state was started that can be waited for.</summary>
    private bool ActionCharAnimProcess(ActionCharAnim action, bool isSkipping)
    {
        // This comes before the animator check because renaming a parameter touches only the
        // character, and so works for one that has no animator.
        if (character is not null && action.methodMotivo == AnimMethodCharMotivo.SetStandard)
            SetStandard(character, action);
        if (character?.GetAnimator() is not { } animator)
            return false;
        if (action.methodMotivo == AnimMethodCharMotivo.ChangeParameterValue)
            ChangeParameter(
                action,
                animator,
                action.parameterName,
                action.motivoParameterType,
                action.parameterValue,
                isSkipping
            );
        action.startFrame = Time.Frame;
        return action.methodMotivo == AnimMethodCharMotivo.PlayCustom
            && CrossFade(action, animator, action.runtimeClip2D, action.fadeTime, action.layerInt);
    }

    /// <summary>
    /// True only if the blend was started, so that Run does not poll for a state that was never
    /// entered. An empty name is passed over silently, but a name missing from the layer is
    /// reported.
    /// </summary>
    private static bool CrossFade(Action action, Animator animator, string state, float share, int layer)
    {
        if (state.Length == 0)
            return false;
        if (!animator.Has(state, layer))
        {
            action.ReportWarning($"Cannot play clip {state} on {animator.Name}", animator);
            return false;
        }
        animator.Blend(state, share, layer);
        return true;
    }

    private static void ChangeParameter(
        Action action,
        Animator animator,
        string name,
        MotivoParameterType type,
        float value,
        bool isSkipping
    )
    {
        if (name.Length == 0)
            return;
        // A missing parameter is reported for an action, whereas the engine's own writes through
        // FindParameter drop it silently.
        if (animator.Find(name) is not { } parameter)
        {
            action.ReportWarning($"Cannot find parameter {name} on {animator.Name}", animator);
            return;
        }

        // One float serves every type. For a bool, 1 gives true and 0 or -1 gives false; for a
        // trigger it matters only when skipping.
        switch (type)
        {
            case MotivoParameterType.Float:
                parameter.Float = value;
                break;
            case MotivoParameterType.Int:
                parameter.Int = Maths.Whole(value);
                break;
            case MotivoParameterType.Bool:
                parameter.Bool = value > 0;
                break;

            // A trigger's value is its "ignore when skipping" switch.
            case MotivoParameterType.Trigger when !isSkipping || value < 1:
                // In normal play the trigger is set whatever its value. When skipping, 0 still
                // sets it, but 1 matches no case and leaves it alone.
                parameter.Bool = true;
                break;
        }
    }

    /// <summary>
    /// Looked up afresh for each write, so a renamed parameter takes effect at the next one. A
    /// missing character or animator also gives null.
    /// </summary>
    private AnimatorParameter? FindParameter(string name) => name.Length > 0 ? character?.GetAnimator()?.Find(name) : null;
}
