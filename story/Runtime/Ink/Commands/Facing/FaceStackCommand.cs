/*
 * A push stores the character's present direction at once and queues nothing, while a pop hands
 * the newest stored direction to the inherited QueueTurn.
 */
namespace Corvel;

/// <summary><c>$faceStack([character], push|pop)</c> remembers a facing direction or turns back to it. All characters share one stack.</summary>
public sealed class FaceStackCommand : FaceCommand
{
    private bool _isPush;

    /// <summary>
    /// The base binding is not called, since it would read a direction where this line has push or
    /// pop.
    /// </summary>
    protected override void BindInk()
    {
        BindCharacter(isLeftOut: parameters.Length == 1);
        _isPush = NextPushPop();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (AreAnimationsLocked)
            return 0;
        if (_isPush)
        {
            RuntimeGameState.PlayerFacingDirectionsStack.Push(CharacterUtils.GetFacingDirection(Character));
            return defaultPauseTime;
        }
        if (!RuntimeGameState.PlayerFacingDirectionsStack.TryPop(out CharDirection direction))
            throw new InkException("No facing direction has been pushed");
        return QueueTurn(inkAction, direction, isInstant: false);
    }
}
