namespace TLW;

/// <summary>The inventory items that a player or a container holds.</summary>
public class InvCollection
{
    public bool IsPlayerInventory() => throw new NotImplementedException();

    /// <summary>The live container whose content this is, or none.</summary>
    public Container? GetSourceContainer() => throw new NotImplementedException();

    public static InvCollection LoadData(string dataString) => throw new NotImplementedException();
}
