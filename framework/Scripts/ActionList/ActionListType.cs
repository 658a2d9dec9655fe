namespace TLW;

/// <summary>Whether the player has to wait while a list runs.</summary>
public enum ActionListType
{
    PauseGameplay,
    RunInBackground,
}
