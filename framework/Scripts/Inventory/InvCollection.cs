namespace TLW;

/// <summary>The inventory items that a player or a container holds.</summary>
public class InvCollection
{
    /// <summary>The fields after the count, of an item that is as its definition says: properties, switched-off interactions and combinations, scene item.</summary>
    private const string AsDefined = "_:#:#:";

    public List<InvInstance> InvInstances { get; } = [];

    public bool IsPlayerInventory() =>
        KickStarter.Optional.runtimeInventory is not null && KickStarter.runtimeInventory.PlayerInvCollection == this;

    /// <summary>The live container whose content this is, or none.</summary>
    public Container? GetSourceContainer()
    {
        foreach (Container container in KickStarter.stateHandler.Containers)
        {
            if (container.InvCollection == this)
                return container;
        }
        return null;
    }

    /// <summary>The items as the save text "ID:count:...|ID:count:...".</summary>
    public string GetSaveData() =>
        string.Join(
            '|',
            InvInstances
                .Where(InvInstance.IsValid)
                .Select(static item => $"{SaveText.Of(item.itemID)}:{SaveText.Of(item.count)}:{AsDefined}")
        );

    /// <summary>Items that the game no longer has are left out.</summary>
    public static InvCollection LoadData(string dataString)
    {
        InvCollection collection = new();
        foreach (string record in dataString.Split('|'))
        {
            string[] fields = record.Split(':');
            if (fields.Length < 2 || !SaveText.TryInt(fields[0], out int itemID))
                continue;
            InvInstance item = new()
            {
                itemID = itemID,
                count = SaveText.Int(fields[1]),
                invItem = KickStarter.inventoryManager.GetItem(itemID),
            };
            if (InvInstance.IsValid(item))
                collection.InvInstances.Add(item);
        }
        return collection;
    }
}
