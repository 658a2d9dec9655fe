namespace Ferrow;

public sealed class Timeline : FerrowObject
{
    public IReadOnlyList<Track> Tracks { get => throw null!; }
    public IReadOnlyList<TimelineMarker> Markers { get => throw null!; }
}
