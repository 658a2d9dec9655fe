namespace Corvel;

/// <summary>A timeline marker of the story layer. Its director needs a <see cref="TimelineMarkerReciever"/> on its object.</summary>
public abstract class CustomTimelineMarker : TimelineMarker;
