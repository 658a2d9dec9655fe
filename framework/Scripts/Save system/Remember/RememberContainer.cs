namespace TLW;

/// <summary>Saves the items in a container.</summary>
public class RememberContainer : Remember
{
    private Container? Container => GameObject.Get<Container>();

    public override string SaveData() =>
        Container is { } container ? Write(new ContainerData { collectionData = container.InvCollection.GetSaveData() }) : "";

    public override void LoadData(string stringData)
    {
        if (Container is not { } container || Read<ContainerData>(stringData) is not { } data)
            return;

        // An empty text is an emptied container, which must not get its starting items again.
        container.InvCollection = StringToIntArray(data._linkedIDs) is { } itemIDs
            ? new InvCollection(
                itemIDs.Zip(StringToIntArray(data._counts) ?? [], (itemID, count) => new InvInstance(itemID, count))
            )
            : InvCollection.LoadData(data.collectionData);
    }
}
