namespace TLW;

/// <summary>Who draws a menu: the framework, or the engine's interface.</summary>
public enum MenuSource
{
    Talewright,
    FerrowUiPrefab,
    FerrowUiInScene,
}
