/*
 * Moves a draggable along an arc, with a track value that runs from 0 at the start to 1 at the
 * end. Drags and automatic moves push a driven rigid body or set its velocity; without one they
 * change the object's place on the track directly. UpdateDraggable then reads the proportion from
 * where the object stands, clamps it and writes position and rotation back, so a body that physics
 * has carried off the arc returns to it.
 */
namespace TLW;

/// <summary>An arc round its object's position. The dragged object's up axis points along the arc.</summary>
public class DragTrack_Curved : CircularDragTrack
{
    public bool generateColliders = true;

    public override bool TypeSupportsSnapConnections => true;
    public override bool Loops => doLoop || maxAngle == 360;
    public override bool UsesEndColliders => generateColliders && !Loops;

    internal override bool HasLength => base.HasLength && radius >= SmallestDivisor;

    /// <summary>
    /// The length of the arc: 90 degrees at radius 2 give about 3.14 units.
    /// </summary>
    protected override float BodyTravel => float.DegreesToRadians(MaxAngle) * radius;

    public override float GetDecimalAlong(Moveable_Drag draggable) =>
        ProportionOf(draggable.Transform.Position - Transform.Position);

    public override void SetPositionAlong(float proportion, Moveable_Drag draggable)
    {
        draggable.Transform.Position = GetGizmoPosition(proportion);
        draggable.Transform.Rotation = TurnAt(proportion) * Transform.Rotation;
        // On a nearly closed arc the collider of each end would otherwise stand in the way of the other end.
        draggable.minCollider.OrNull()?.Enabled = proportion <= 0.5f;
        draggable.maxCollider.OrNull()?.Enabled = proportion > 0.5f;
        base.SetPositionAlong(proportion, draggable);
    }

    public override void SnapToTrack(Moveable_Drag draggable, bool onStart)
    {
        // Only the speed along the object's up axis is kept, as the rest would carry the body off
        // the arc. This reads the axis before SetPositionAlong turns the object to its new
        // tangent.
        if (draggable.DrivenBody is { } body)
            body.Velocity = draggable.Transform.Up * Vector3.Dot(body.Velocity, draggable.Transform.Up);
        SetPositionAlong(Math.Clamp(GetDecimalAlong(draggable), 0, 1), draggable);
    }

    public override void UpdateDraggable(Moveable_Drag draggable)
    {
        SnapToTrack(draggable, false);
        CheckRegions(draggable);
    }

    public override float GetForceDotProduct(Vector3 force, Moveable_Drag draggable) =>
        Vector3.Dot(force, draggable.Transform.Up);

    public override void ApplyDragForce(Vector3 force, Moveable_Drag draggable)
    {
        float along = GetForceDotProduct(force, draggable);
        if (!draggable.CanMoveBy(along))
            return;
        if (draggable.DrivenBody is { } body)
            body.Push(draggable.Transform.Up * along);
        else
            DragWithoutBody(along, GetForceDotProduct(Maths.Direction(force), draggable), draggable);
    }

    public override void ApplyAutoForce(float targetProportion, float speed, Moveable_Drag draggable, bool ignoreMaxSpeed)
    {
        if (draggable.DrivenBody is { } body)
            body.Velocity = GetVelocityTowards(targetProportion, speed, draggable, ignoreMaxSpeed);
        else
            SetPositionAlong(StepTowards(targetProportion, speed, draggable), draggable);
    }

    public override Vector3 GetForceToPosition(Moveable_Drag draggable, float targetProportion) =>
        draggable.Transform.Up * GetPullTowards(targetProportion, draggable);

    public override float GetScreenPointProportionAlong(
        Vector2 screenPoint,
        Vector3 grabPositionRelative,
        Moveable_Drag? draggable
    ) => ProjectFromScreen(screenPoint, Vector3.Zero, 0, draggable);

    public override void AssignColliders(Moveable_Drag draggable)
    {
        if (UsesEndColliders && draggable.UsesRigidbody)
        {
            // The end plate lies in a plane through the arc's centre, so an object at the end is
            // radius * sin(margin) away from it, which this angle makes equal to the collider
            // radius. Radius 2 and collider radius 1 give 30 degrees. The clamp keeps Asin defined
            // when the collider is larger than the arc.
            float margin = float.RadiansToDegrees(MathF.Asin(Math.Clamp(DivideOrZero(draggable.colliderRadius, radius), 0, 1)));
            TrackEnds.Place(this, draggable, GetEnd(-margin, Transform.Up), GetEnd(maxAngle + margin, -Transform.Up));
        }
        base.AssignColliders(draggable);
    }

    private Ray GetEnd(float degrees, Vector3 facingAtStart)
    {
        // Point and facing take the same turn, so the facing stays tangent to the arc even for
        // angles before its start or past its end.
        Quaternion turn = Maths.Turn(degrees, Transform.Forward);
        return new Ray(
            RotatePointAroundPivot(GetGizmoPosition(0), Transform.Position, turn),
            Vector3.Transform(facingAtStart, turn)
        );
    }
}
