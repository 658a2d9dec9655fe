namespace Ferrow;

/// <summary>A timed event on a timeline, sent to the components on its director's object.</summary>
public abstract class TimelineMarker
{
    /// <summary>Seconds from the start of the timeline.</summary>
    public double Time;
}
