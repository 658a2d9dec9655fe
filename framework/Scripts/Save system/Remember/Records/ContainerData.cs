namespace TLW;

/// <summary>A container's items. The first three fields are only filled in older saves.</summary>
public class ContainerData : RememberData
{
    public string _linkedIDs = "";
    public string _counts = "";
    public string _IDs = "";
    public string collectionData = "";
}
