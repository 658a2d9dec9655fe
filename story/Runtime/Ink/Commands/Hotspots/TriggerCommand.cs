/*
 * Binding resolves the trigger and the wanted state, and running queues an action that sends
 * TurnOn or TurnOff to the trigger's object.
 */
namespace Corvel;

/// <summary><c>$trigger(trigger, on|off)</c> switches a trigger.</summary>
public sealed class TriggerCommand : InkCommand
{
    private TLW_Trigger _trigger = null!;
    private bool _isOn;

    protected override void BindInk()
    {
        _trigger = NextRequiredComponent<TLW_Trigger>();
        _isOn = NextOnOff();
        _trigger?.EnsureComponent<RememberTrigger>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        var message = ActionSendMessage.CreateNew(_trigger.GameObject);
        message.messageToSend = _isOn ? MessageToSend.TurnOn : MessageToSend.TurnOff;
        return Queue(inkAction, message);
    }
}
