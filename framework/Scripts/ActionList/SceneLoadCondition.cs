namespace TLW;

/// <summary>Which ways of coming back to a scene count as loading it, in a game with several players.</summary>
public enum SceneLoadCondition
{
    All,
    DueToLoadingSave,
    DueToSwitchingPlayer,
}
