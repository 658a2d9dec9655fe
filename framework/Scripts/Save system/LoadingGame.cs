namespace TLW;

/// <summary>Whether, and where, a saved game is being loaded.</summary>
public enum LoadingGame
{
    No,
    InSameScene,
    InNewScene,
    JustSwitchingPlayer,
}
