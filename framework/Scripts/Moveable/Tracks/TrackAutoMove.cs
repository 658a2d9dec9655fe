namespace TLW;

/// <summary>Moves a draggable along its track without the player: for an action list, or to snap it to a region.</summary>
internal sealed class TrackAutoMove(Moveable_Drag draggable)
{
    private const float SpeedScale = 1 / 6000f;
    private const float NearDistance = 0.01f;
    private const float ArrivalDistance = 0.001f;

    /// <summary>A rigid body that comes no nearer by this much within a second is held up.</summary>
    private const float LeastProgress = 0.0001f;

    /// <summary>The acceleration by gravity on a track that counts as level.</summary>
    private const float LeastPull = 0.01f;

    private const float HoldingSpeed = 200;

    private float _target;
    private float _speed;
    private int _blockingLayers;
    private int _snapID;
    private bool _isWeightless; // only during a physics step, so that the game can still switch the body's gravity
    private float _shortestDistance;
    private float _lastProgress; // game time

    public bool IsActive { get; private set; }

    /// <summary>A resting object is snapped again every frame, but its snap list runs only once for each release.</summary>
    public bool CanRaiseSnap { get; set; } = true;
    public bool IsNearTarget => DistanceLeft < NearDistance;

    /// <summary>Something stands in its way that it cannot push. It goes on as soon as that has left.</summary>
    public bool IsHeldUp => draggable.UsesRigidbody && Time.Now - _lastProgress > 1;

    private float DistanceLeft => MathF.Abs(draggable.ActiveTrack?.GetOffset(draggable.trackValue, _target) ?? 0);

    public void Start(float target, float speed, int blockingLayers, int snapID)
    {
        IsActive = true;
        _target = target;
        _speed = speed * SpeedScale;
        _blockingLayers = blockingLayers;
        _snapID = snapID;
        _shortestDistance = float.PositiveInfinity;
        _lastProgress = Time.Now;
    }

    /// <summary>Holds an object that has been placed where a movement would hold it.</summary>
    public void Hold()
    {
        Start(draggable.trackValue, HoldingSpeed, 0, -1);
        if (!WouldFall())
            Stop(false);
    }

    public void Stop(bool snapToTarget)
    {
        if (IsActive && snapToTarget)
            draggable.ActiveTrack?.SetPositionAlong(_target, draggable);
        IsActive = false;
        ReturnWeight();
    }

    public bool IsBlockedBy(GameObject other) => IsActive && (_blockingLayers & Layers.Mask(other.Layer)) != 0;

    public void Step()
    {
        ReturnWeight();
        draggable.ActiveTrack?.ApplyAutoForce(_target, _speed, draggable, true);
        // The drive gets weaker with the mass and the distance left, so a heavy body would come to rest far below its target.
        _isWeightless = WouldFall();
        if (_isWeightless)
            draggable.DrivenBody?.HasGravity = false;
    }

    public void CheckArrival()
    {
        ReturnWeight();
        if (DistanceLeft < _shortestDistance - LeastProgress)
        {
            _shortestDistance = DistanceLeft;
            _lastProgress = Time.Now;
        }
        if (!IsNearTarget)
            return;
        if (DistanceLeft < ArrivalDistance)
        {
            if (WouldFall())
                _blockingLayers = 0; // what touches it from now on must not make it fall
            else
                draggable.StopAutoMove(true);
        }

        // Last, because the snap list may start another movement.
        if (CanRaiseSnap && draggable.ActiveTrack is { } track && track.GetSnapData(_snapID) is { IsEnabled: true } region)
        {
            CanRaiseSnap = false;
            region.RunSnapCutscene(track.actionListSource);
            EventManager.Call_OnDraggableSnap(draggable, track, region);
        }
    }

    private void ReturnWeight()
    {
        if (_isWeightless)
            draggable.DrivenBody?.HasGravity = true;
        _isWeightless = false;
    }

    /// <summary>Gravity would take the object off its target, so the movement does not end there but holds it.</summary>
    private bool WouldFall()
    {
        if (draggable.DrivenBody is not { HasGravity: true } || draggable.ActiveTrack is not { } track)
            return false;
        float pull = track.GetForceDotProduct(Physics3D.Gravity, draggable);
        bool restsAtEnd = !track.Loops && _target == (pull > 0 ? 1 : 0);
        return MathF.Abs(pull) > LeastPull && !restsAtEnd;
    }
}
