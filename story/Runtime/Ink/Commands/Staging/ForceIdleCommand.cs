namespace Corvel;

/// <summary><c>$forceIdle(character, [nomix])</c> restarts a character's idle animation, whatever a timeline has left behind.</summary>
public sealed class ForceIdleCommand : CharacterCommand
{
    private bool _skipNextMixDuration;

    public static void ForceIdle(Char? character, bool skipNextMixDuration)
    {
        if (!character.Alive())
            throw new InvalidOperationException("No character specified");

        string state = character.idleAnimSprite;
        if (character.spriteDirectionData.HasDirections())
            state += character.GetSpriteDirection();

        GameObject? spriteChild = character.spriteChild?.GameObject;
        if (skipNextMixDuration)
            Find.Component<SpineReAnimator>(spriteChild).skipNextMixDuration = true;

        // A timeline drives the skeleton directly, so the animator is usually still in this state: only a start time re-enters it.
        Find.Component<Animator>(spriteChild).Play(state, layer: 0, time: 0);
        character.ForceIdle();
    }

    protected override void BindInk()
    {
        BindCharacter();
        _skipNextMixDuration = NextBoolString("nomix", throwOnFail: false);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        ForceIdle(Character, _skipNextMixDuration);
        return defaultPauseTime;
    }
}
