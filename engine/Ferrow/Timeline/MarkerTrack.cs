namespace Ferrow;

/// <summary>The markers of a timeline.</summary>
public sealed class MarkerTrack : Track
{
    /// <summary>In any order; they are raised in order of time.</summary>
    public List<TimelineMarker> Markers = [];
}
