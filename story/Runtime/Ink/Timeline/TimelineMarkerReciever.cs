namespace Corvel;

/// <summary>On a director's object: lets the story layer's markers act when the timeline passes them.</summary>
public sealed class TimelineMarkerReciever : Component
{
    /// <summary>Makes the story wait for an ink marker, unless that has fired already. Each wait uses up one firing.</summary>
    public static void NewAwaitNotification(string notifyName)
    {
        if (!RuntimeGameState.AlreadyNotifiedTimelineNotifications.Remove(notifyName))
            RuntimeGameState.InkAwaitingNotificationName = notifyName;
    }

    public override void OnMarker(Director director, TimelineMarker marker)
    {
        if (marker is InkMarker inkMarker)
            InkMarker.OnNotify(inkMarker);
        else if (marker is StateMarker stateMarker)
            StateMarker.OnNotify(stateMarker);
    }
}
