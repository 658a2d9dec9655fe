namespace TLW;

/// <summary>Where the list is kept that an action works on.</summary>
public enum ListSource
{
    InScene,
    AssetFile,
}
