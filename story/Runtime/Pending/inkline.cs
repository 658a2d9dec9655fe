// Not built yet: placeholders for the types that the line model and the story action call. Delete each when the real one lands.
#pragma warning disable CA1050

// Not built yet: the timeline command.
public sealed class TimelineCommand : Corvel.InkCommand
{
    public Director? director;
    public TimelinePlayMode playMode;
    public bool addNop;
}

public enum TimelinePlayMode
{
    Play,
}

// Not built yet: timeline preparation and markers.
public static class TimelineUtils
{
    public static void ProcessDirector(Director director) { }

    public static List<T> GetInkMarkersByDirector<T>(Director director) => [];
}

public sealed class InkMarker
{
    public string title = "";
}

public static class TimelineMarkerReciever
{
    public static void NewAwaitNotification(string notifyName) { }
}
