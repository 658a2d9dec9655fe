namespace Ferrow;

/// <summary>The markers of a timeline.</summary>
public sealed class MarkerTrack : Track
{
    public List<TimelineMarker> Markers = [];
}
