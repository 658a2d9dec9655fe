/*
 * Moves a draggable along a straight line and can turn it in step with the distance covered. Drags
 * and automatic moves act on a driven rigid body, or place the object directly when there is none.
 * UpdateDraggable then projects the object back onto the line, measures the track value there and
 * derives the rotation from that value. The order matters, because the value is a plain distance
 * from the start and is only meaningful on the line.
 */
namespace TLW;

/// <summary>How an object turns as it moves along a straight track: like a wheel, or about the track like a nut.</summary>
public enum DragRotationType
{
    None,
    Roll,
    Screw,
}

/// <summary>A straight rail that runs from its object's position along its up axis.</summary>
public class DragTrack_Straight : DragTrack
{
    public DragRotationType rotationType;
    public float maxDistance = 2;

    /// <summary>A screw is moved by turning it, not by dragging it along the rail.</summary>
    public bool dragMustScrew;
    /// <summary>
    /// Multiplies the turn of a screw, and a negative value reverses it. A larger thread also
    /// weakens the push from a drag.
    /// </summary>
    public float screwThread = 1;
    public bool generateColliders = true;

    public override bool TypeSupportsSnapConnections => true;
    public override bool UsesEndColliders => generateColliders;
    public override bool IconIsStationary => FollowsCursor || (rotationType != DragRotationType.None && !MustScrew);

    internal override bool HasLength => maxDistance >= SmallestDivisor;

    protected override float BodyTravel => maxDistance;

    private bool MustScrew => rotationType == DragRotationType.Screw && dragMustScrew;

    /// <summary>
    /// The distance has no sign, so a point 1 unit behind the start of a 2 unit rail would read
    /// 0.5. Callers that need a true proportion snap the object to the rail first.
    /// </summary>
    public override float GetDecimalAlong(Moveable_Drag draggable) =>
        DivideOrZero(Vector3.Distance(draggable.Transform.Position, Transform.Position), maxDistance);

    public override void SetPositionAlong(float proportion, Moveable_Drag draggable)
    {
        draggable.Transform.Position = GetGizmoPosition(proportion);
        SetRotation(proportion, draggable);
        base.SetPositionAlong(proportion, draggable);
    }

    public override void SnapToTrack(Moveable_Drag draggable, bool onStart)
    {
        // Signed, unlike GetDecimalAlong: an object behind the start gets a negative distance,
        // which the clamp turns into 0.
        float distance = Vector3.Dot(draggable.Transform.Position - Transform.Position, Transform.Up);
        float proportion = Math.Clamp(DivideOrZero(distance, maxDistance), 0, 1);
        if (onStart)
        {
            SetRotation(proportion, draggable);
            // At the start a rigid body is only turned and halted, and keeps its position. The
            // next UpdateDraggable brings it onto the rail.
            if (draggable.Rigidbody is { } restingBody)
            {
                restingBody.Halt();
                return;
            }
        }

        draggable.Transform.Position = GetGizmoPosition(proportion);
        if (draggable.DrivenBody is { } body)
            body.Velocity = Transform.Up * Vector3.Dot(body.Velocity, Transform.Up);
    }

    public override void UpdateDraggable(Moveable_Drag draggable)
    {
        SnapToTrack(draggable, false);
        draggable.trackValue = GetDecimalAlong(draggable);
        SetRotation(draggable.trackValue, draggable);
        CheckRegions(draggable);
    }

    public override float GetForceDotProduct(Vector3 force, Moveable_Drag draggable) =>
        Vector3.Dot(force, GetDragAxis(draggable));

    public override void ApplyDragForce(Vector3 force, Moveable_Drag draggable)
    {
        float along = GetForceDotProduct(force, draggable);
        if (!draggable.CanMoveBy(along))
            return;
        if (draggable.DrivenBody is not { } body)
        {
            // Both vectors are normalised because a screw's drag axis is as long as its grab
            // offset. The result is the cosine between force and axis, whatever the lever.
            DragWithoutBody(along, Vector3.Dot(Maths.Direction(force), Maths.Direction(GetDragAxis(draggable))), draggable);
            return;
        }

        if (MustScrew)
        {
            // Only the sign of the drag is kept; its strength now comes from the whole force and
            // the lever. A force of 10 at a lever of 4 gives 10 * 0.4 / 2 = 2.
            float lever = Vector3.Distance(draggable.GetGrabPosition(), draggable.Transform.Position);
            along = MathF.Sign(along) * DivideOrZero(force.Length() * 0.4f, MathF.Sqrt(lever));
        }
        if (rotationType == DragRotationType.Screw)
            along = DivideOrZero(along, MathF.Sqrt(MathF.Abs(screwThread)));
        // Even a screw is pushed along the rail and not twisted, since SetRotation derives its
        // turn from the distance covered.
        body.Push(Transform.Up * along);
    }

    public override void ApplyAutoForce(float targetProportion, float speed, Moveable_Drag draggable, bool ignoreMaxSpeed)
    {
        if (draggable.DrivenBody is { } body)
            body.Velocity = GetVelocityTowards(targetProportion, speed, draggable, ignoreMaxSpeed);
        else
            SetPositionAlong(Math.Clamp(StepTowards(targetProportion, speed, draggable), 0, 1), draggable);
    }

    /// <summary>
    /// A negative target counts as 0. From 0.5 to a target of 0.75 the force is 250 along the rail.
    /// </summary>
    public override Vector3 GetForceToPosition(Moveable_Drag draggable, float targetProportion) =>
        Transform.Up * ((MathF.Max(targetProportion, 0) - draggable.trackValue) * 1000);

    public override float GetScreenPointProportionAlong(
        Vector2 screenPoint,
        Vector3 grabPositionRelative,
        Moveable_Drag? draggable
    )
    {
        // Projects the pointer onto the rail as seen on screen. With the rail from (0, 0) to (200,
        // 0), a pointer at (50, 80) gives 50 * 200 / 40000 = 0.25. The result is not clamped, so a
        // pointer past an end gives less than 0 or more than 1.
        Vector2 start = ToScreen(Transform.Position);
        Vector2 rail = ToScreen(GetGizmoPosition(1)) - start;
        return DivideOrZero(Vector2.Dot(screenPoint - start, rail), rail.LengthSquared());
    }

    public override Vector3 GetGizmoPosition(float proportion) => Transform.Position + Transform.Up * (maxDistance * proportion);

    public override float GetMoveSoundIntensity(float deltaTrackValue) =>
        maxDistance * MathF.Abs(deltaTrackValue) * Time.Delta * 250000;

    public override void AssignColliders(Moveable_Drag draggable)
    {
        if (UsesEndColliders && draggable.UsesRigidbody)
        {
            // Moves each plate outwards by the collider radius so that the object's centre can
            // still reach 0 and 1. A 2 unit rail and a radius of 0.25 put them at -0.25 and 2.25.
            Vector3 margin = Transform.Up * draggable.colliderRadius;
            Ray lower = new(Transform.Position - margin, Transform.Up);
            Ray upper = new(GetGizmoPosition(1) + margin, -Transform.Up);
            TrackEnds.Place(this, draggable, lower, upper);
        }
        base.AssignColliders(draggable);
    }

    /// <summary>The drag that moves the object forwards. For a screw that is the grab offset, turned by a quarter.</summary>
    private Vector3 GetDragAxis(Moveable_Drag draggable) =>
        MustScrew
            ? Vector3.Cross(draggable.Transform.Up, draggable.GetGrabPosition() - draggable.Transform.Position)
            : Transform.Up;

    private void SetRotation(float proportion, Moveable_Drag draggable)
    {
        if (rotationType == DragRotationType.None)
            return;
        // Computed afresh from the proportion, so repeated calls add no turn. A distance of 2 with
        // a collider radius of 0.5 gives 2 radians, about 115 degrees.
        float degrees = float.RadiansToDegrees(DivideOrZero(maxDistance * proportion, draggable.colliderRadius) / 2);
        Quaternion turn =
            rotationType == DragRotationType.Screw
                ? Maths.Turn(degrees * screwThread, Transform.Up)
                : Maths.Turn(degrees, Transform.Forward);
        draggable.Transform.Rotation = turn * Transform.Rotation;
    }
}
