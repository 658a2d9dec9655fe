namespace TLW;

/// <summary>What happens when another item is used on an item.</summary>
public class InvCombineInteraction : InvInteractionBase
{
    /// <summary>The ID of the other item.</summary>
    public int combineID;

    public InvCombineInteraction() { }

    public InvCombineInteraction(int combineID, ActionListAsset? actionList = null)
    {
        this.combineID = combineID;
        this.actionList = actionList;
    }
}
