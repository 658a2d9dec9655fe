namespace TLW;

/// <summary>Whether a drag pushes the object by the pointer's movement, or draws it to the pointer's place along the track.</summary>
public enum DragMovementCalculation
{
    DragVector,
    CursorPosition,
}

/// <summary>The friction and bounce of a track's end colliders.</summary>
public class ColliderMaterial
{
    public float friction = 0.6f;
    public float bounce;
}

/// <summary>
/// Constrains a <see cref="Moveable_Drag"/> to one degree of freedom, measured as a proportion from 0 to 1. An object with a
/// rigid body is moved by forces, any other is placed directly. All state is on the draggable, so several can share a track.
/// </summary>
public abstract class DragTrack : Component
{
    /// <summary>Lengths, angles and masses below this count as zero.</summary>
    internal const float SmallestDivisor = 1e-4f;

    /// <summary>The cosine of the widest angle between drag and track that still moves an object without a rigid body.</summary>
    private const float LeastAlignment = 0.3f;

    public ColliderMaterial? colliderMaterial;
    public DragMovementCalculation dragMovementCalculation;

    /// <summary>A released object settles at the centre of the region that it is in.</summary>
    public bool doSnapping;
    public List<TrackSnapData> allTrackSnapData = [];
    public float snapSpeed = 100;
    public bool onlySnapOnPlayerRelease;

    /// <summary>Keeps an object at one end from jumping to the other when the pointer circles round the outside.</summary>
    public bool preventEndToEndJumping;

    /// <summary>Which of a region's two snap lists runs.</summary>
    public ActionListSource actionListSource;

    public virtual bool TypeSupportsSnapConnections => false;

    /// <summary>The grab icon keeps its offset from the object instead of turning with it.</summary>
    public virtual bool IconIsStationary => false;
    public virtual bool Loops => false;
    public virtual bool UsesEndColliders => false;

    internal virtual bool HasLength => true;

    /// <summary>From end to end, in the unit in which a body's velocity on this track is given: world units or radians.</summary>
    protected virtual float BodyTravel => float.PositiveInfinity;
    internal bool FollowsCursor => dragMovementCalculation == DragMovementCalculation.CursorPosition;

    /// <summary>The proportion that the object's transform stands for.</summary>
    public virtual float GetDecimalAlong(Moveable_Drag draggable) => 0;

    public virtual void SetPositionAlong(float proportion, Moveable_Drag draggable) => draggable.trackValue = proportion;

    /// <summary>Called when a draggable is put on the track.</summary>
    public virtual void Connect(Moveable_Drag draggable)
    {
        if (!HasLength)
            TLWDebug.LogWarning($"Track {Name} has no length, so {draggable.Name} cannot move along it.", this);
        AssignColliders(draggable);
    }

    public void OnDisconnect(Moveable_Drag draggable) => TrackEnds.Remove(draggable);

    public virtual void ApplyDragForce(Vector3 force, Moveable_Drag draggable) { }

    /// <summary>The proportion that a screen point stands for; outside 0 to 1 beyond the ends.</summary>
    public virtual float GetScreenPointProportionAlong(
        Vector2 screenPoint,
        Vector3 grabPositionRelative,
        Moveable_Drag? draggable
    ) => 0;

    /// <summary>Moves the object one step towards a proportion, faster the farther away it is.</summary>
    public virtual void ApplyAutoForce(float targetProportion, float speed, Moveable_Drag draggable, bool ignoreMaxSpeed) { }

    /// <summary>Called in every frame.</summary>
    public virtual void UpdateDraggable(Moveable_Drag draggable)
    {
        draggable.trackValue = GetDecimalAlong(draggable);
        CheckRegions(draggable);
    }

    /// <summary>Moves the object to the nearest point of the track.</summary>
    public virtual void SnapToTrack(Moveable_Drag draggable, bool onStart) { }

    /// <summary>The point in the world that stands for a proportion.</summary>
    public virtual Vector3 GetGizmoPosition(float proportion) => Transform.Position;

    public virtual Vector3 GetForceToPosition(Moveable_Drag draggable, float targetProportion) => Vector3.Zero;

    public virtual float GetMoveSoundIntensity(float deltaTrackValue) => 0;

    /// <summary>The part of a force that moves the object forwards along the track.</summary>
    public virtual float GetForceDotProduct(Vector3 force, Moveable_Drag draggable) => 0;

    public virtual void AssignColliders(Moveable_Drag draggable) => DragCollisions.LimitTrackedObject(draggable);

    public void OnLetGo(Moveable_Drag draggable) => DoSnapCheck(draggable);

    public TrackSnapData? GetSnapData(int regionID)
    {
        foreach (TrackSnapData region in allTrackSnapData)
        {
            if (region.ID == regionID)
                return region;
        }
        return null;
    }

    public float GetRegionPositionAlong(int regionID)
    {
        if (GetSnapData(regionID) is { } region)
            return region.positionAlong;
        TLWDebug.LogWarning($"Could not find snap point with ID {regionID} on Track {Name}", this);
        return 0;
    }

    public bool IsWithinTrackRegion(float trackValue, int regionID) => GetSnapData(regionID)?.IsWithinRegion(trackValue) ?? false;

    /// <summary>In pixels.</summary>
    public float GetMinDistanceToScreenPoint(Vector2 screenPoint, Moveable_Drag? draggable)
    {
        float proportion = GetScreenPointProportionAlong(screenPoint, Vector3.Zero, draggable);
        return Vector2.Distance(screenPoint, ToScreen(GetGizmoPosition(proportion)));
    }

    internal static Vector2 ToScreen(Vector3 point) => KickStarter.CameraMain?.WorldToScreen(point).AsVector2() ?? Vector2.Zero;

    /// <summary>From one proportion to another; on a looping track the shorter way round.</summary>
    internal float GetOffset(float from, float to) => Loops ? to - from - MathF.Round(to - from) : to - from;

    /// <summary>The first enabled region that contains the value.</summary>
    internal TrackSnapData? FindRegionAt(float trackValue)
    {
        foreach (TrackSnapData region in allTrackSnapData)
        {
            if (region.IsWithinRegion(trackValue))
                return region;
        }
        return null;
    }

    protected static Vector3 RotatePointAroundPivot(Vector3 point, Vector3 pivot, Quaternion rotation) =>
        pivot + Vector3.Transform(point - pivot, rotation);

    protected static float DivideOrZero(float value, float divisor) => MathF.Abs(divisor) < SmallestDivisor ? 0 : value / divisor;

    /// <summary>The next proportion of an object without a rigid body. It never overshoots, however long the frame was.</summary>
    protected static float StepTowards(float target, float speed, Moveable_Drag draggable) =>
        Maths.Lerp(draggable.trackValue, target, Time.Delta * speed * 100);

    /// <summary>The velocity, linear or angular, that takes a rigid body towards a proportion, but never past it.</summary>
    protected Vector3 GetVelocityTowards(float target, float speed, Moveable_Drag draggable, bool ignoreMaxSpeed)
    {
        Vector3 velocity = GetForceToPosition(draggable, target) * speed / (draggable.Rigidbody?.Mass ?? 1);
        if (!ignoreMaxSpeed)
            velocity = draggable.LimitToMaxSpeed(velocity);

        // Measured anew, because a long frame has several physics steps but updates trackValue only once.
        float distanceLeft = MathF.Abs(GetOffset(GetDecimalAlong(draggable), target)) * BodyTravel;
        float arrivalSpeed = distanceLeft / Time.Step;
        return velocity.Length() > arrivalSpeed ? Maths.Direction(velocity) * arrivalSpeed : velocity;
    }

    /// <summary>Drags an object that has no rigid body.</summary>
    /// <param name="alignment">The cosine of the angle between the drag and the track.</param>
    protected void DragWithoutBody(float forceAlong, float alignment, Moveable_Drag draggable)
    {
        if (MathF.Abs(alignment) < LeastAlignment)
            return;
        float speed = Time.Delta * 0.01f / MathF.Max(draggable.simulatedMass, SmallestDivisor);
        ApplyAutoForce(draggable.trackValue + forceAlong, speed, draggable, false);
    }

    protected void CheckRegions(Moveable_Drag draggable)
    {
        DoRegionAudioCheck(draggable);
        if (!onlySnapOnPlayerRelease)
            DoSnapCheck(draggable);
        DoConnectionCheck(draggable);
    }

    private void DoRegionAudioCheck(Moveable_Drag draggable)
    {
        TrackSnapData? region = FindRegionAt(draggable.trackValue);
        if (region?.soundOnEnter is { } sound && region.ID != draggable.regionID)
            Audio.PlayAt(sound, region.GetWorldPosition(this));
        draggable.regionID = region?.ID ?? -1;
    }

    private void DoSnapCheck(Moveable_Drag draggable)
    {
        // A snap must not replace a scripted movement, or no action could take the object out of a region.
        if (!doSnapping || draggable.IsHeld || draggable.IsAutoMoving())
            return;

        // The offset is signed, so of two overlapping regions the one nearer the track's start wins.
        TrackSnapData? chosen = null;
        float smallestOffset = float.PositiveInfinity;
        foreach (TrackSnapData region in allTrackSnapData)
        {
            float offset = region.GetDistanceFrom(draggable.trackValue);
            if (offset >= smallestOffset)
                continue;
            smallestOffset = offset;
            chosen = region;
        }
        chosen?.MoveTo(draggable, snapSpeed);
    }

    private void DoConnectionCheck(Moveable_Drag draggable)
    {
        // Only the player's drag switches tracks; a pointer that merely hovers must not divert a scripted movement.
        if (!TypeSupportsSnapConnections || !draggable.IsHeld)
            return;
        foreach (TrackSnapData region in allTrackSnapData)
        {
            if (draggable.track == this && region.IsAtCentre(draggable.GetPositionAlong()))
                region.EvaluateConnectionPoints(this, draggable, KickStarter.playerInput.GetDragForce(draggable));
        }
    }
}
