namespace Ferrow;

/// <summary>A moment of a timeline that the components beside its director hear of.</summary>
public abstract class TimelineMarker
{
    /// <summary>Seconds from the start of the timeline.</summary>
    public double Time;
}
