namespace Ferrow;

public abstract class TimelineMarker
{
    public double Time;
}
