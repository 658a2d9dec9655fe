namespace TLW;

/// <summary>A mouth shape, as the index of a phoneme group, and the game time at which it starts.</summary>
public record struct LipSyncShape(int frame, float timeIndex)
{
    /// <summary>A shape that starts <paramref name="time"/> animation frames from now.</summary>
    public LipSyncShape(int frame, float time, float speed, float fps = 15)
        : this(frame, time / speed / fps + Time.Now) { }
}
