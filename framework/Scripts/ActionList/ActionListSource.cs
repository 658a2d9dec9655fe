namespace TLW;

/// <summary>Where a list's actions are kept: with the list in its scene, or in an asset.</summary>
public enum ActionListSource
{
    InScene,
    AssetFile,
}
