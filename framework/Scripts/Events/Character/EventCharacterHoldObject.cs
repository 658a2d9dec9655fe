/*
 * Runs the action list when a chosen character, or whoever is the player, takes or drops an
 * object. Both events stay subscribed, and the handlers use holdDrop to let just one of them
 * through.
 */
namespace TLW;

/// <summary>A character takes an object into a hand, or drops it.</summary>
public class EventCharacterHoldObject : EventBase
{
    public HoldDrop holdDrop;
    /// <summary>
    /// When set, the character field is ignored. The player is looked up as the event arrives, so
    /// the condition follows a change of player.
    /// </summary>
    public bool isPlayer;
    public Char? character;

    public override string EventName => holdDrop == HoldDrop.Hold ? "OnCharacterHoldObject" : "OnCharacterDropObject";

    public override ParameterReference[] GetParameterReferences() =>
        [
            new(ParameterType.GameObject, "Character"),
            new(ParameterType.GameObject, "Held object"),
            new(ParameterType.Boolean, "In right hand?"),
        ];

    public override void Register()
    {
        EventManager.OnCharacterHoldObject += OnCharacterHoldObject;
        EventManager.OnCharacterDropObject += OnCharacterDropObject;
    }

    public override void Unregister()
    {
        EventManager.OnCharacterHoldObject -= OnCharacterHoldObject;
        EventManager.OnCharacterDropObject -= OnCharacterDropObject;
    }

    private void OnCharacterHoldObject(Char holder, GameObject heldObject, Hand hand)
    {
        // The order of the arguments has to follow GetParameterReferences, because Run pairs them
        // by position. Hand.Right arrives in the parameter as 1, another hand as 0.
        if (holdDrop == HoldDrop.Hold && (isPlayer ? holder == KickStarter.player : Matches(character, holder)))
            Run(holder.GameObject, heldObject, hand == Hand.Right);
    }

    private void OnCharacterDropObject(Char holder, GameObject heldObject, Hand hand)
    {
        if (holdDrop == HoldDrop.Drop && (isPlayer ? holder == KickStarter.player : Matches(character, holder)))
            Run(holder.GameObject, heldObject, hand == Hand.Right);
    }

    public enum HoldDrop
    {
        Hold,
        Drop,
    }
}
