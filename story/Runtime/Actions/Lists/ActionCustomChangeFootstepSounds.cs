namespace Corvel;

/// <summary>Runs the list that picks a character's footstep sounds for a ground material.</summary>
public class ActionCustomChangeFootstepSounds() : ActionCustomRunActionListBase(nameof(KnownActionList._ChangeFootstepSounds))
{
    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Change footstep sounds (Pellwick)";
    public override string Description => "Changes the footstep sounds of a character.";
}
