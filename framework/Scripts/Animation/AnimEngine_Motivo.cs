/*
 * Drives a 3D character by writing its state into animator parameters and leaving the choice of
 * animation to the animator. The per-frame methods write speed, talking, turning, height and head
 * angles; speech is the exception, as it blends directly to named states. Object actions branch on
 * methodMotivo: blend shapes are handled with the helpers of AnimEngine, and the rest goes to the
 * base class.
 */
namespace TLW;

/// <summary>Animates 3D characters through animator parameters, with root motion and with look-at and limb IK.</summary>
public class AnimEngine_Motivo : ParameterAnimEngine
{
    /// <summary>The cross-fade to a line's head and mouth states, as a share of the state before.</summary>
    private const float SpeechFade = 0.1f;

    public override bool IKEnabled => true;

    /// <summary>
    /// The jump parameter is written for players only; for other characters PlayIdle leaves it
    /// untouched.
    /// </summary>
    protected override bool WritesJump => character is { IsPlayer: true };

    public override void Declare(Char newCharacter)
    {
        // The base call has to come first, because AnimEngine.Declare sets the turning style to
        // Script and would undo the next line.
        base.Declare(newCharacter);
        turningStyle = TurningStyle.RootMotion;
        updateHeadAlways = newCharacter is { ikHeadTurning: true };
    }

    public override void PlayIdle()
    {
        if (character is null)
            return;
        SetFloat(character.moveSpeedParameter, character.GetMoveSpeed(true));
        AnimTalk(character);
        SetFloat(character.turnParameter, character.GetTurnFloat());
        if (WritesJump)
            SetBool(character.jumpParameter, character.IsJumping);
    }

    public override void PlayVertical()
    {
        if (character is null)
            return;
        // Height change and grounding are written together, so the animator sees both from the
        // same call.
        SetFloat(character.verticalMovementParameter, character.GetHeightChange());
        WriteGrounded(character);
    }

    public override void TurnHead(Vector2 angles)
    {
        if (character is null)
            return;
        SetFloat(character.headYawParameter, angles.X);
        SetFloat(character.headPitchParameter, angles.Y);
    }

    public override void OnSetExpression() => ShowExpressionAsShape();

    public override void ActionSpeechRun(ActionSpeech action)
    {
        if (character?.GetAnimator() is not { } animator)
            return;
        // An empty name leaves that layer as it is, so a line may animate the head, the mouth,
        // both or neither.
        if (action.headClip2D.Length > 0)
            animator.Blend(action.headClip2D, SpeechFade, character.headLayer);
        if (action.mouthClip2D.Length > 0)
            animator.Blend(action.mouthClip2D, SpeechFade, character.mouthLayer);
    }

    /// <summary>A skipped line is not animated.</summary>
    public override void ActionSpeechSkip(ActionSpeech action) { }

    public override void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters)
    {
        // Assigning, running and skipping must test the same field, or an action would be run
        // without the target that its method needs.
        if (action.methodMotivo == AnimMethodMotivo.BlendShape)
            action.AssignShapeable(parameters);
        else
            base.ActionAnimAssignValues(action, parameters);
    }

    public override float ActionAnimRun(ActionAnim action) =>
        action.methodMotivo == AnimMethodMotivo.BlendShape ? RunBlendShape(action) : base.ActionAnimRun(action);

    public override void ActionAnimSkip(ActionAnim action)
    {
        // ChangeShape is called directly because RunBlendShape treats a running action as finished
        // and would not change the shape.
        if (action.methodMotivo == AnimMethodMotivo.BlendShape)
            ChangeShape(action, action.fadeTime);
        else
            ActionAnimProcess(action, action.fadeTime, isSkipping: true);
    }

    public override float ActionCharRenderRun(ActionCharRender action)
    {
        ApplyScaleLock(action);
        return 0;
    }

    protected override void SetStandard(Char character, ActionCharAnim action)
    {
        // Renaming applies to every parameter kind, while speed scales and sound belong to the
        // move speed parameter alone.
        RenameParameter(character, action);
        if (action.motivoCharParameter != MotivoCharParameter.MoveSpeedFloat)
            return;
        if (action.changeSpeed)
        {
            // Two action values serve as the scales: with newSpeed 2 and parameterValue 5, walking
            // is set to 2 and running to 5.
            character.walkSpeedScale = action.newSpeed;
            character.runSpeedScale = action.parameterValue;
        }
        // The sound is applied even when the speeds are left unchanged.
        action.ApplySound(character);
    }
}
