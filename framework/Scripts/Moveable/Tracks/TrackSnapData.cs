namespace TLW;

/// <summary>A region of a track. It can play a sound on entry, attract a released object, and be a junction to other tracks.</summary>
public class TrackSnapData
{
    private const float CentreTolerance = 0.01f;

    /// <summary>A disabled region plays no sound, runs no list and is no junction, but it still attracts.</summary>
    public bool isDisabled;
    public float positionAlong;

    /// <summary>How far the region reaches to each side of its centre.</summary>
    public float width = 0.1f;
    public int id;
    public List<TrackSnapConnection> connections = [];
    public Cutscene? cutsceneOnSnap;
    public ActionListAsset? actionListAssetOnSnap;
    public AudioClip? soundOnEnter;

    public TrackSnapData() { }

    /// <param name="idArray">The IDs of the track's other regions, in ascending order.</param>
    public TrackSnapData(float positionAlong, int[] idArray)
    {
        this.positionAlong = positionAlong;
        id = NewID.InOnePass(idArray);
    }

    public int ID => id;

    public bool IsEnabled
    {
        get => !isDisabled;
        set => isDisabled = !value;
    }

    public Vector3 GetWorldPosition(DragTrack track) => track.GetGizmoPosition(positionAlong);

    /// <summary>The signed offset from the value to the centre; infinite outside the region.</summary>
    public float GetDistanceFrom(float trackValue) => Contains(trackValue) ? positionAlong - trackValue : float.PositiveInfinity;

    public bool IsWithinRegion(float trackValue) => IsEnabled && Contains(trackValue);

    public void MoveTo(Moveable_Drag draggable, float speed) =>
        draggable.AutoMoveAlongTrack(positionAlong, speed, true, snapID: id);

    public void RunSnapCutscene(ActionListSource source)
    {
        if (source == ActionListSource.AssetFile)
            actionListAssetOnSnap.OrNull()?.Interact();
        else
            cutsceneOnSnap.OrNull()?.Interact();
    }

    /// <summary>Hands the draggable over to the connected track that suits the player's drag better than its own, if one does.</summary>
    public void EvaluateConnectionPoints(DragTrack track, Moveable_Drag draggable, Vector3 dragForce)
    {
        if (!IsEnabled || draggable.track != track)
            return;
        Vector2 pointer = KickStarter.playerInput.mousePosition;
        if (track.FollowsCursor && Vector2.Distance(DragTrack.ToScreen(draggable.Transform.Position), pointer) < 0.05f)
            return;

        float best = track.FollowsCursor
            ? track.GetMinDistanceToScreenPoint(pointer, draggable)
            : track.GetForceDotProduct(dragForce, draggable);
        TrackSnapConnection? chosen = null;
        foreach (TrackSnapConnection connection in connections)
        {
            float score = connection.EvaluateInputScore(track.dragMovementCalculation, draggable, dragForce);
            if (connection.IsValid() && (track.FollowsCursor ? score < best : IsStronger(score, best)))
            {
                best = score;
                chosen = connection;
            }
        }
        chosen?.MakeConnection(draggable);
    }

    internal bool IsAtCentre(float trackValue) => MathF.Abs(GetDistanceFrom(trackValue)) < CentreTolerance;

    /// <summary>Between equal forces the one that leads forwards wins.</summary>
    private static bool IsStronger(float force, float other) =>
        MathF.Abs(force) > MathF.Abs(other) || (MathF.Abs(force) == MathF.Abs(other) && force > other);

    private bool Contains(float trackValue) => MathF.Abs(positionAlong - trackValue) <= width;
}
