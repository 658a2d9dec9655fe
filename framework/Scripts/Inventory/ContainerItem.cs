namespace TLW;

/// <summary>An item that a container holds at the start of the game.</summary>
public class ContainerItem
{
    /// <summary>The item's ID; -1 leaves a slot empty.</summary>
    public int linkedID;
    public int count = 1;
    public int id;

    public ContainerItem() { }

    /// <summary>A new entry for a container whose entries have the given IDs.</summary>
    public ContainerItem(int linkedID, int count = 1, int[]? idArray = null)
    {
        this.linkedID = linkedID;
        this.count = count;
        id = NewID.For(idArray ?? []);
    }

    public int ItemID => linkedID;
    public int Count => count;
    public InvItem? InvItem => KickStarter.Optional.inventoryManager?.GetItem(linkedID);
}
