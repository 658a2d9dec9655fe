namespace TLW;

/// <summary>When a scene's start-up process runs.</summary>
public enum CallStartupProcess
{
    Start,
    FirstFrameUpdate,
}
