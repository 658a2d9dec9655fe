namespace Corvel;

/// <summary><c>$playerMovement(on|off)</c> allows or forbids the player to walk.</summary>
public sealed class PlayerMovementCommand : InkCommand
{
    private bool _isOn;

    protected override void BindInk() => _isOn = NextOnOff();

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ActionPlayerLock.CreateNew(_isOn ? LockType.Enabled : LockType.Disabled));
}
