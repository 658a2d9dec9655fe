namespace TLW;

/// <summary>A junction from a track region to another track.</summary>
public class TrackSnapConnection
{
    public DragTrack? connectedTrack;

    public bool IsValid() => connectedTrack.OrNull() is { TypeSupportsSnapConnections: true, allTrackSnapData.Count: > 0 };

    /// <summary>The pointer's distance from the connected track, or the part of the drag force that runs along it.</summary>
    public float EvaluateInputScore(DragMovementCalculation calculation, Moveable_Drag draggable, Vector3 dragForce)
    {
        DragTrack? track = IsValid() ? connectedTrack : null;
        if (calculation == DragMovementCalculation.DragVector)
            return track?.GetForceDotProduct(dragForce, draggable) ?? 0;
        return track?.GetMinDistanceToScreenPoint(KickStarter.playerInput.mousePosition, draggable) ?? float.PositiveInfinity;
    }

    /// <summary>Puts the draggable on the connected track's nearest enabled region.</summary>
    public void MakeConnection(Moveable_Drag draggable)
    {
        if (connectedTrack.OrNull() is not { } track)
            return;
        TrackSnapData? nearest = track
            .allTrackSnapData.Where(region => region.IsEnabled)
            .MinBy(region => Vector3.DistanceSquared(region.GetWorldPosition(track), draggable.Transform.Position));
        if (nearest is not null)
            draggable.SnapToTrack(track, nearest.ID);
    }
}
