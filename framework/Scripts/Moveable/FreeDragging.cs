namespace TLW;

/// <summary>Turns the player's drag into movement for a draggable that is not on a track: across a plane, or a turn in place.</summary>
internal sealed class FreeDragging(Moveable_Drag draggable)
{
    private const float TorqueDamping = 10;

    private readonly LerpUtils.Vector3Lerp _torqueLerp = new();
    private Vector3 _torque;
    private bool _hasWarnedOfMissingPlane;

    public void SetHeld(bool isHeld)
    {
        _hasWarnedOfMissingPlane = false;
        SetGravity(!isHeld);
        if (draggable.dragMode == DragMode.RotateOnly)
            draggable.Rigidbody?.Velocity = Vector3.Zero;
    }

    public void SetGravity(bool hasGravity)
    {
        if (draggable.dragMode != DragMode.LockToTrack && draggable.noGravityWhenHeld)
            draggable.Rigidbody?.HasGravity = hasGravity;
    }

    /// <summary>The force is applied off centre, so that a round object rolls.</summary>
    public void PushAlongPlane(Vector3 force)
    {
        Vector3 centre = draggable.Transform.Position;
        Vector3 lineOfSight = KickStarter.CameraMain!.Transform.Forward;
        float grabDistance = draggable.grabPositionRelative.Length();

        if (draggable.alignMovement == AlignDragMovement.AlignToCamera)
            draggable.Rigidbody?.Push(force, centre - lineOfSight * grabDistance);
        else if (draggable.plane.OrNull() is { } plane)
            draggable.Rigidbody?.Push(
                Vector3.Cross(Vector3.Cross(force, lineOfSight), plane.Up),
                centre + plane.Up * grabDistance
            );
        else if (!_hasWarnedOfMissingPlane)
        {
            _hasWarnedOfMissingPlane = true;
            TLWDebug.LogWarning($"No alignment plane assigned to {draggable.Name}", draggable);
        }
    }

    public void Rotate(Vector3 force)
    {
        if (draggable.DrivenBody is { } body)
            body.Twist(draggable.GetTorque(force));
        else
            _torque = _torqueLerp.Update(_torque, draggable.GetTorque(force), TorqueDamping);

        if (draggable.allowZooming)
            draggable.UpdateZoom();
    }

    /// <summary>One physics step of an object that turns without a rigid body. After its release the turning dies down.</summary>
    public void Spin()
    {
        if (_torque != Vector3.Zero)
            draggable.Transform.Rotation = Quaternion.Normalize(Maths.Rotation(_torque) * draggable.Transform.Rotation);
        if (!draggable.IsHeld)
            _torque = _torqueLerp.Update(_torque, Vector3.Zero, TorqueDamping);
    }
}
