namespace Corvel;

/// <summary><c>$charAnims(character, on|off)</c>: while off, the character's animator no longer drives its skeletons.</summary>
public sealed class CharAnimationsCommand : CharacterCommand
{
    private bool _isOn;

    public static void SetIsOn(Char character, bool isOn) =>
        Find.ComponentInChildren<SpineReAnimator>(character.GameObject).isBypassed = !isOn;

    protected override void BindInk()
    {
        BindCharacter();
        _isOn = NextOnOff();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        SetIsOn(Character, _isOn);
        return defaultPauseTime;
    }
}
