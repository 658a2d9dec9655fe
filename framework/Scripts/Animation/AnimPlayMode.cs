namespace TLW;

/// <summary>What follows when a custom animation has been played.</summary>
public enum AnimPlayMode
{
    PlayOnce,
    PlayOnceAndClamp,
    Loop,
}
