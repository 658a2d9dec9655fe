/*
 * Writes a sprite character's speed, turn, angle, direction, talk and jump values to its animator,
 * whose controller then picks the sprites. The base class sends walk, run and talk to PlayIdle,
 * and both it and the turn methods end in WriteMovement, which writes the values they share. Head
 * yaw and vertical movement have calls of their own.
 */
namespace TLW;

/// <summary>Animates sprite characters through animator parameters: the controller picks the sprites from a direction or an angle.</summary>
public class AnimEngine_SpritesFerrowComplex : ParameterAnimEngine
{
    /// <summary>
    /// Read by PlayIdle and by the inherited PlayJump, so both leave the parameter alone for an NPC
    /// or a player who cannot jump.
    /// </summary>
    protected override bool WritesJump => character is { IsPlayer: true } && character.IsCapableOfJumping();

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        turningStyle = TurningStyle.Linear;
        isSpriteBased = true;
        updateHeadAlways = true;
        newCharacter.frameFlipping = TLW_2DFrameFlipping.None;
    }

    public override void PlayIdle()
    {
        if (character is null)
            return;
        if (WritesJump)
            SetBool(character.jumpParameter, character.IsJumping);
        // Walking and running arrive here too, so this speed is what tells them apart from
        // standing.
        WriteMovement(character.GetMoveSpeed(false), turn: 0);
    }

    public override void PlayTurnLeft() => WriteMovement(speed: 0, turn: -1);

    public override void PlayTurnRight() => WriteMovement(speed: 0, turn: 1);

    public override void PlayVertical()
    {
        if (character is null)
            return;
        SetFloat(character.verticalMovementParameter, character.GetHeightChange());
        if (character.IsCapableOfJumping())
            WriteGrounded(character);
    }

    public override void TurnHead(Vector2 angles)
    {
        if (character is null)
            return;
        // One correction in each direction brings a sum slightly outside the circle back: 350 + 30
        // = 380 becomes 20, and 10 - 30 = -20 becomes 340.
        float angle = float.RadiansToDegrees(angles.X) + character.GetSpriteAngle();
        if (angle > 360)
            angle -= 360;
        if (angle < 0)
            angle += 360;
        SetFloat(character.headYawParameter, Char.FlattenSpriteAngle(angle, character.angleSnapping));
    }

    public override void ActionAnimSkip(ActionAnim action) => ActionAnimProcess(action, fadeTime: 0, isSkipping: true);

    public override float ActionCharRenderRun(ActionCharRender action)
    {
        ApplyScaleLock(action);
        ApplyDirections(action);
        ApplySortingMapLock(action);
        return 0;
    }

    protected override void SetStandard(Char character, ActionCharAnim action)
    {
        // An empty name keeps the present parameter, yet the speed and sound below are still
        // applied if the action is about the move speed.
        if (action.parameterName.Length > 0)
            RenameParameter(character, action);
        if (action.motivoCharParameter == MotivoCharParameter.MoveSpeedFloat)
            action.ApplySpeedAndSound(character);
    }

    private void WriteMovement(float speed, float turn)
    {
        if (character is null)
            return;
        SetFloat(character.moveSpeedParameter, speed);
        AnimTalk(character);
        SetFloat(character.turnParameter, turn);
        SetFloat(character.angleParameter, character.GetSpriteAngle());
        // Without directions the parameter is not written and keeps its last value.
        if (character.spriteDirectionData.HasDirections())
            SetInt(character.directionParameter, character.GetSpriteDirectionInt());
    }
}
