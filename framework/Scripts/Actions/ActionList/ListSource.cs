namespace TLW;

/// <summary>Where the list that an action works on is kept.</summary>
public enum ListSource
{
    InScene,
    AssetFile,
}
