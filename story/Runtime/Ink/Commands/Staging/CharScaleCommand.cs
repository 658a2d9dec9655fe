/*
 * Turns the second parameter into a scale lock: 80 gives RenderLock.Set with scale 80, while
 * "release" is kept as null and gives RenderLock.Release with scale -1.
 */
namespace Corvel;

/// <summary><c>$charScale(character, percentage|release)</c> locks a character's scale.</summary>
public sealed class CharScaleCommand : CharacterStagingCommand
{
    private int? _newScalePercentage;

    protected override void BindInk()
    {
        BindCharacter();
        _newScalePercentage = NextRelease() ? null : NextInt();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(
            inkAction,
            ChangeRenderLock(scaleLock: SetOrRelease(_newScalePercentage is null), scale: _newScalePercentage ?? -1)
        );
}
