namespace Ferrow;

/// <summary>A clip as a track's mixer sees it.</summary>
/// <param name="Weight">Its blend weight: 0 while it does not play, eased in and out while it does.</param>
/// <param name="Time">Seconds since its start; below 0 before it, above <paramref name="Duration"/> after its end.</param>
public record struct ClipInput(ClipBehaviour? Behaviour, float Weight, double Time, double Duration)
{
    /// <summary>True also at the very start of an ease, where its weight is still 0.</summary>
    internal readonly bool IsPlaying => Weight > 0 || (Time >= 0 && Time < Duration);
}
