namespace TLW;

/// <summary>The asset references of a renderer's materials.</summary>
public class MaterialData : RememberData
{
    public string _materialIDs = "";
}
