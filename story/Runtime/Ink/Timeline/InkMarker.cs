namespace Corvel;

/// <summary>A named moment of a timeline, for which the story waits with <c>&lt;&lt; marker Director:Title</c>.</summary>
public sealed class InkMarker : CustomTimelineMarker
{
    public string title = "";

    public static void OnNotify(InkMarker marker)
    {
        string? awaited = RuntimeGameState.InkAwaitingNotificationName;
        if (awaited is null)
            RuntimeGameState.AlreadyNotifiedTimelineNotifications.Add(marker.title);
        else if (awaited == marker.title)
            RuntimeGameState.InkAwaitingNotificationName = null;
        else
            Log.Error($"Ink marker notification \"{marker.title}\" recieved while awaiting \"{awaited}\"");
    }
}
