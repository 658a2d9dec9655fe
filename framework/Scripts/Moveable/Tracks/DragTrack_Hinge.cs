namespace TLW;

/// <summary>
/// Keeps the object at its own position and turns it about its forward axis, like a door, a lever or a wheel. The radius only
/// places the regions and the circle onto which the pointer is projected.
/// </summary>
public class DragTrack_Hinge : CircularDragTrack
{
    private const float StartUpSeconds = 0.2f;

    /// <summary>A looping hinge stops after <see cref="maxRevolutions"/> turns.</summary>
    public bool limitRevolutions;
    public int maxRevolutions;

    /// <summary>A drag keeps acting along the track's up axis, however far the object has turned.</summary>
    public bool alignDragToFront;

    public override bool Loops => doLoop || maxAngle >= 360;

    protected override float BodyTravel => float.DegreesToRadians(MaxAngle);

    public override void Connect(Moveable_Drag draggable)
    {
        maxRevolutions = Math.Max(maxRevolutions, 1);
        base.Connect(draggable);
    }

    public override float GetDecimalAlong(Moveable_Drag draggable) => ProportionOf(draggable.Transform.Right);

    public override void SetPositionAlong(float proportion, Moveable_Drag draggable)
    {
        draggable.Transform.Position = Transform.Position;
        draggable.Transform.Rotation = TurnAt(proportion) * Transform.Rotation;
        base.SetPositionAlong(proportion, draggable);
    }

    public override void SnapToTrack(Moveable_Drag draggable, bool onStart)
    {
        draggable.Transform.Position = Transform.Position;
        if (onStart)
            SetPositionAlong(0, draggable);
    }

    public override void UpdateDraggable(Moveable_Drag draggable)
    {
        float previous = draggable.trackValue;
        float proportion = GetDecimalAlong(draggable);
        if (proportion is <= 0 or > 1)
            draggable.DrivenBody?.Spin = Vector3.Zero;
        // The position is reset in every frame, so gravity would otherwise build up speed without end.
        draggable.DrivenBody?.Velocity = Vector3.Zero;
        SetPositionAlong(Math.Clamp(proportion, 0, 1), draggable);

        if (Loops && limitRevolutions)
            CountRevolutions(previous, draggable);
        CheckRegions(draggable);
    }

    public override void ApplyDragForce(Vector3 force, Moveable_Drag draggable)
    {
        Transform axes = alignDragToFront ? Transform : draggable.Transform;
        Vector3 grabOffset = alignDragToFront ? draggable.grabPositionRelative : draggable.GetGrabPosition() - Transform.Position;
        Vector3 lever = grabOffset - AlongAxis(grabOffset);
        float along = Vector3.Dot(force, Vector3.Dot(lever, axes.Right) < 0 ? -axes.Up : axes.Up);
        if (!draggable.CanMoveBy(along))
            return;

        if (draggable.DrivenBody is { } body)
            body.Twist(
                Maths.Direction(draggable.Transform.Forward * along) * DivideOrZero(force.Length() * 0.43f, lever.Length())
            );
        else
            DragWithoutBody(along, Vector3.Dot(Maths.Direction(force), axes.Up), draggable);
    }

    public override void ApplyAutoForce(float targetProportion, float speed, Moveable_Drag draggable, bool ignoreMaxSpeed)
    {
        if (Time.Now <= StartUpSeconds)
            return;
        if (draggable.DrivenBody is { } body)
            body.Spin = GetVelocityTowards(targetProportion, speed, draggable, ignoreMaxSpeed);
        else
            SetPositionAlong(StepTowards(targetProportion, speed, draggable), draggable);
    }

    public override Vector3 GetForceToPosition(Moveable_Drag draggable, float targetProportion) =>
        draggable.Transform.Forward * GetPullTowards(targetProportion, draggable);

    public override float GetScreenPointProportionAlong(
        Vector2 screenPoint,
        Vector3 grabPositionRelative,
        Moveable_Drag? draggable
    )
    {
        bool isHeldAtFarSide =
            draggable is not null
            && Vector3.Dot(draggable.GetGrabPosition() - draggable.Transform.Position, draggable.Transform.Right) < 0;
        return ProjectFromScreen(screenPoint, AlongAxis(grabPositionRelative), isHeldAtFarSide ? 180 : 0, draggable);
    }

    private Vector3 AlongAxis(Vector3 offset) => Transform.Forward * Vector3.Dot(offset, Transform.Forward);

    private void CountRevolutions(float previous, Moveable_Drag draggable)
    {
        // The value jumps by nearly 1 where the object passes the seam. Without a rigid body the previous one is not wrapped yet.
        int revolutions = draggable.revolutions + (int)MathF.Round(previous - draggable.trackValue);
        draggable.revolutions = Math.Clamp(revolutions, 0, maxRevolutions - 1);
        if (revolutions == draggable.revolutions)
            return;
        SetPositionAlong(revolutions < 0 ? 0 : 1, draggable);
        draggable.Rigidbody?.Spin = Vector3.Zero;
    }
}
