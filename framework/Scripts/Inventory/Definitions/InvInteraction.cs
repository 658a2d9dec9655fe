namespace TLW;

/// <summary>What happens when a verb (a cursor icon) is used on an item.</summary>
public class InvInteraction : InvInteractionBase
{
    public CursorIcon icon = new();

    public InvInteraction() { }

    public InvInteraction(CursorIcon icon, ActionListAsset? actionList = null)
    {
        this.icon = icon;
        this.actionList = actionList;
    }
}
