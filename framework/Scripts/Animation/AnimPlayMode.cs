namespace TLW;

/// <summary>What follows when a custom animation has been played.</summary>
public enum AnimPlayMode
{
    PlayOnce,
    PlayOnceAndClamp,
    Loop,
}

/// <summary>The play modes of a clip on the base layer, which must not end: no layer lies below it.</summary>
public enum AnimPlayModeBase
{
    PlayOnceAndClamp = AnimPlayMode.PlayOnceAndClamp,
    Loop = AnimPlayMode.Loop,
}
