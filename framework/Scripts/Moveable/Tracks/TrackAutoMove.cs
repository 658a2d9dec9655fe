namespace TLW;

/// <summary>Moves a draggable along its track without the player: for an action list, or to snap it to a region.</summary>
internal sealed class TrackAutoMove(Moveable_Drag draggable)
{
    private const float SpeedScale = 1 / 6000f;
    private const float NearDistance = 0.01f;
    private const float ArrivalDistance = 0.001f;

    private float _target;
    private float _speed;
    private int _blockingLayers;
    private int _snapID;

    public bool IsActive { get; private set; }

    /// <summary>A resting object is snapped again every frame, but its snap list runs only once for each release.</summary>
    public bool CanRaiseSnap { get; set; } = true;
    public bool IsNearTarget => DistanceLeft < NearDistance;

    private float DistanceLeft => MathF.Abs(draggable.ActiveTrack?.GetOffset(draggable.trackValue, _target) ?? 0);

    public void Start(float target, float speed, int blockingLayers, int snapID)
    {
        IsActive = true;
        _target = target;
        _speed = speed * SpeedScale;
        _blockingLayers = blockingLayers;
        _snapID = snapID;
    }

    public void Stop(bool snapToTarget)
    {
        if (IsActive && snapToTarget)
            draggable.ActiveTrack?.SetPositionAlong(_target, draggable);
        IsActive = false;
    }

    public bool IsBlockedBy(GameObject other) => IsActive && (_blockingLayers & Layers.Mask(other.Layer)) != 0;

    public void Step() => draggable.ActiveTrack?.ApplyAutoForce(_target, _speed, draggable, true);

    public void CheckArrival()
    {
        if (!IsNearTarget)
            return;
        if (DistanceLeft < ArrivalDistance)
            draggable.StopAutoMove(true);

        // Last, because the snap list may start another movement.
        if (CanRaiseSnap && draggable.ActiveTrack is { } track && track.GetSnapData(_snapID) is { IsEnabled: true } region)
        {
            CanRaiseSnap = false;
            region.RunSnapCutscene(track.actionListSource);
            EventManager.Call_OnDraggableSnap(draggable, track, region);
        }
    }
}
