namespace Corvel;

/// <summary><c>$walkSpeed(character, factor|release)</c> sets a walking speed as a multiple of the one in the game settings.</summary>
public sealed class WalkSpeedCommand : CharacterStagingCommand
{
    private float _newSpeedFactor;

    protected override void BindInk()
    {
        BindCharacter();
        _newSpeedFactor = NextRelease() ? 1 : NextFloat();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        ActionCharAnim action = ChangeStandard(AnimStandard.Walk, "");
        action.changeSpeed = true;
        action.newSpeed = SettingsResolver.Settings.PlayerSettings.WalkSpeedScale * _newSpeedFactor;
        return Queue(inkAction, action);
    }
}
