namespace TLW;

/// <summary>An entry of a soundtrack's queue.</summary>
public readonly record struct QueuedSoundtrack(
    int trackID,
    bool trackLoop,
    float fadeTime = 0,
    bool isCrossfade = false,
    bool doResume = false,
    int newTimeSamples = 0,
    float loopingOverlapTime = 0
);
