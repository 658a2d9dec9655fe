/*
 * Raises the trigger event directly, without moving anything into the trigger, and waits for the
 * sections that the event's listeners set off.
 */
namespace Corvel;

/// <summary><c>$_trigger(trigger, object)</c> lets the story layer react as if the object had entered the trigger.</summary>
public sealed class AutomateTriggerCommand : AutomationCommand
{
    public const string CommandName = "_trigger";

    private TLW_Trigger? _trigger;
    private GameObject? _collidingObject;

    protected override void BindInk()
    {
        _trigger = NextComponent<TLW_Trigger>();
        _collidingObject = NextGameObject();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // Only the trigger is required. A missing object is passed on as null and leaves empty
        // brackets in the description.
        if (_trigger is null)
            throw new InkException("No trigger given");
        AwaitSectionsOf(
            () => EventManager.Call_OnRunTrigger(_trigger, _collidingObject),
            $"Trigger \"{_trigger.Name}\" ({_collidingObject?.Name})"
        );
        return defaultPauseTime;
    }
}
