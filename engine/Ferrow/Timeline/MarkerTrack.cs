namespace Ferrow;

public sealed class MarkerTrack : Track
{
    public List<TimelineMarker> Markers = new();
}
