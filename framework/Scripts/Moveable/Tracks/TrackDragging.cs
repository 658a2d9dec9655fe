namespace TLW;

/// <summary>Turns the player's drag into movement along a track, and lets an object without a rigid body coast on afterwards.</summary>
internal sealed class TrackDragging(Moveable_Drag draggable, float speedFactor)
{
    private const float ForceSmoothing = 10;
    private const float WeakestCoasting = 0.01f;

    // With CursorPosition: from the pointer's place along the track to the object's, as it was at the grab.
    private float _pointerOffset;
    private float _lastPointerPosition;
    private bool _isLockedAtEnd;

    // What coasting continues.
    private float? _lastTarget;
    private Vector3 _lastForce;
    private float _intensity;

    public void Begin(DragTrack track)
    {
        if (!track.FollowsCursor)
            return;
        _pointerOffset = draggable.trackValue - Project(track, KickStarter.playerInput.mousePosition);
        _isLockedAtEnd = false;
        _lastPointerPosition = draggable.trackValue;
    }

    /// <summary>The offset that was measured on one track means nothing on another.</summary>
    public void ForgetPointerOffset()
    {
        _pointerOffset = 0;
        _isLockedAtEnd = false;
    }

    public void StopCoasting()
    {
        _lastTarget = null;
        _lastForce = Vector3.Zero;
    }

    public void Drag(DragTrack track, Vector3 force, Vector2 pointer)
    {
        if (track.FollowsCursor)
        {
            FollowPointer(track, pointer);
            return;
        }

        if (!draggable.UsesRigidbody)
            force = TaleGame.Slerp(_lastForce, force, MathF.Min(Time.Delta * ForceSmoothing, 1));
        track.ApplyDragForce(force, draggable);
        _lastForce = force;
        if (!draggable.UsesRigidbody)
            draggable.RunMoveList();
    }

    public void Coast()
    {
        if (draggable.IsHeld)
        {
            _intensity = 1;
            return;
        }
        if (_intensity <= WeakestCoasting || draggable.ActiveTrack is not { } track)
            return;

        if (draggable.trackValue is > 0 and < 1)
        {
            if (!track.FollowsCursor)
                track.ApplyDragForce(_lastForce * _intensity, draggable);
            else if (_lastTarget is { } target && draggable.simulatedMass > 0)
                MoveTowards(track, target, _intensity);
        }
        _intensity = Maths.Lerp(_intensity, 0, Time.Delta * (draggable.simulatedMass + 2));
    }

    private void FollowPointer(DragTrack track, Vector2 pointer)
    {
        float target = Project(track, pointer) + _pointerOffset;
        if (track.preventEndToEndJumping && !track.Loops)
            target = HoldAtEnd(target);
        if (!draggable.CanMoveBy(track.GetOffset(draggable.trackValue, target)))
            return;
        _lastTarget = target;
        MoveTowards(track, target, 1);
        draggable.RunMoveList();
    }

    /// <summary>Once the pointer has passed an end, the target stays there until the pointer is over the track again.</summary>
    private float HoldAtEnd(float target)
    {
        bool isBeyondEnd = target is <= 0 or >= 1;
        if (!isBeyondEnd || !_isLockedAtEnd)
            _lastPointerPosition = target;
        _isLockedAtEnd = isBeyondEnd;
        return _lastPointerPosition;
    }

    private void MoveTowards(DragTrack track, float target, float intensity)
    {
        float speed = intensity * speedFactor * 0.02f / MathF.Max(draggable.simulatedMass, DragTrack.SmallestDivisor);
        track.ApplyAutoForce(draggable.trackValue + track.GetOffset(draggable.trackValue, target), speed, draggable, false);
    }

    private float Project(DragTrack track, Vector2 pointer) =>
        track.GetScreenPointProportionAlong(pointer, draggable.grabPositionRelative, draggable);
}
