/*
 * Reads a character, the standard animation to replace and the new name, then queues the action
 * that ChangeStandard builds. Outside play the name is also checked against the character's
 * animator and name substitutions, so a mistake shows up while binding.
 */
namespace Corvel;

/// <summary><c>$standardAnim(character, Idle|Walk|Run|Talk, animation)</c> replaces one of a character's standard animations.</summary>
public sealed class StandardCharacterAnimationCommand : CharacterStagingCommand
{
    private AnimStandard _animStandard;
    private string _newStandardName = "";

    protected override void BindInk()
    {
        BindCharacter();
        _animStandard = NextEnum<AnimStandard>();
        _newStandardName = NextString();
        // The check needs a resolved character and a literal name; without either it is skipped,
        // not failed.
        if (!App.IsPlaying && !isLastParamRuntimeValue && charInfo?.Character is { } character)
            Validate(character);
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ChangeStandard(_animStandard, _newStandardName));

    private void Validate(Char character)
    {
        SpineReAnimator reAnimator = CharacterUtils.GetSpineReAnimator(character, shouldInitialize: true);
        List<AnimationNameSubstitution> substitutions = [];
        character.spriteChild?.GameObject.GetAll(substitutions);
        // Null means that the name was accepted; any text returned becomes the exception's
        // message.
        if (
            CharacterUtils.ValidateStandardAnimName(character, _newStandardName, reAnimator, substitutions, logError: false) is
            { } problem
        )
            throw new InkObjectReferenceException(problem);
    }
}
