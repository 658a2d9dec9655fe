/*
 * Turns the second parameter into a direction lock: a CharDirection gives RenderLock.Set with that
 * direction, while "release" is kept as null and gives RenderLock.Release with Down, the default
 * of ChangeRenderLock.
 */
namespace Corvel;

/// <summary><c>$spriteDirection(character, direction|release)</c> locks the direction in which a character is drawn.</summary>
public sealed class CharSpriteDirectionCommand : CharacterStagingCommand
{
    private CharDirection? _charDirection;

    protected override void BindInk()
    {
        BindCharacter();
        _charDirection = NextRelease() ? null : NextEnum<CharDirection>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(
            inkAction,
            ChangeRenderLock(directionLock: SetOrRelease(_charDirection is null), direction: _charDirection ?? CharDirection.Down)
        );
}
