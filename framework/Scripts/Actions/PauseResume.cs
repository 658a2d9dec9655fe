namespace TLW;

/// <summary>What an action does to another list.</summary>
public enum PauseResume
{
    Pause,
    Resume,
}
