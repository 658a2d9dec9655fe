/*
 * Binding reads an optional character and a direction, and running queues one camera-relative turn
 * that is waited for. QueueTurn builds that action apart from the bound fields, so a derived
 * command can pass a direction of its own.
 */
namespace Corvel;

/// <summary><c>$face(direction)</c> or <c>$face(character, direction, [instant])</c> turns a character.</summary>
public class FaceCommand : CharacterCommand
{
    private CharDirection _charDirection;
    private bool _isInstant;

    protected override void BindInk()
    {
        // A single parameter is the direction, and the character then counts as left out.
        BindCharacter(isLeftOut: parameters.Length == 1);
        _charDirection = NextEnum<CharDirection>();
        _isInstant = HasMoreParams && NextBoolString("instant");
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        AreAnimationsLocked ? 0 : QueueTurn(inkAction, _charDirection, _isInstant || RuntimeInk.GetIsGameHidden());

    protected float QueueTurn(ActionCustomRunInk inkAction, CharDirection direction, bool isInstant)
    {
        var turn = ActionCharFaceDirection.CreateNew(Character, direction, RelativeTo.Camera, isInstant, waitUntilFinish: true);
        turn.isPlayer = charInfo.IsPlayer;
        turn.playerID = charInfo.PlayerId;
        return Queue(inkAction, turn);
    }
}
