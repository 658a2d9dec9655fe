namespace TLW;

/// <summary>The inventory items that a player or a container holds. Not built yet: saving one that holds anything.</summary>
public class InvCollection
{
    public List<InvInstance> InvInstances { get; } = [];

    public bool IsPlayerInventory() => KickStarter.runtimeInventory.Alive() && KickStarter.runtimeInventory.PlayerInvCollection == this;

    /// <summary>The live container whose content this is, or none.</summary>
    public Container? GetSourceContainer()
    {
        foreach (Container container in KickStarter.stateHandler.Containers)
        {
            if (container.InvCollection == this) return container;
        }
        return null;
    }

    public string GetSaveData() => InvInstances.Count == 0 ? "" : throw new NotImplementedException();

    public static InvCollection LoadData(string dataString) =>
        dataString.Length == 0 ? new InvCollection() : throw new NotImplementedException();
}
