namespace TLW;

/// <summary>The asset references of a renderer's materials. Not built yet: <c>RememberMaterial</c>, which needs materials.</summary>
public class MaterialData : RememberData
{
    public string _materialIDs = "";
}
