/*
 * Changes an object's position, rotation and scale over time. The Move overloads turn a request
 * into Change records, kept in fields where null means that no such change is running. OnUpdate
 * calls Advance, which takes the current value from Step and writes it to the transform or the
 * body. Once the transition is over, Step returns the exact end and clears the field, so IsMoving,
 * GetTargetPosition and SaveData need only look at the fields. Saving stores the ends of running
 * changes, so a loaded object stands where they would have finished.
 */
namespace TLW;

/// <summary>
/// Lets action lists move, rotate and scale its object over time (tweening). The three changes run independently, each in the
/// space in which it was started.
/// </summary>
public class Moveable : Component
{
    /// <summary>Positions and rotations go through the object's body, which then pushes what is in the way.</summary>
    public bool moveWithRigidbody;

    /// <summary>A translation that would run into a collider is refused.</summary>
    public bool predictCollisions;

    private Change<Vector3>? _position;
    /// <summary>
    /// At most one of _angles and _rotation is set, because starting either kind of rotation clears
    /// the other.
    /// </summary>
    private Change<Vector3>? _angles;
    private Change<Quaternion>? _rotation;
    private Change<Vector3>? _scale;

    public Body3D? Rigidbody => GameObject.Get<Body3D>();

    private Body2D? Rigidbody2D => GameObject.Get<Body2D>();

    public override void OnEnable() => EventManager.OnManuallyTurnTLWOff += StopMoving;

    public override void OnDisable() => EventManager.OnManuallyTurnTLWOff -= StopMoving;

    public override void OnUpdate() => Advance(toEnd: false);

    /// <param name="newVector">A position, euler angles in degrees or a scale.</param>
    /// <param name="doEulerRotation">Interpolates the angles instead of taking the shortest turn.</param>
    /// <param name="clearExisting">Stops the other two changes.</param>
    public void Move(
        Vector3 newVector,
        MoveMethod moveMethod,
        bool inWorldSpace,
        float transitionTime,
        TransformType transformType,
        bool doEulerRotation,
        Curve? timeCurve,
        bool clearExisting
    )
    {
        // The check comes before anything is stopped, so a refused translation leaves the body and
        // the running changes as they were. Rotation and scaling are not checked.
        if (transformType == TransformType.Translate && WouldCollide(ToWorld(newVector, inWorldSpace)))
            return;
        HaltBody();
        // This has to precede the start below, or it would clear the new change as well.
        if (clearExisting)
            StopMoving();

        // The later branches treat any type other than Translate and Scale as a rotation.
        Transition transition = Transition.Start(transitionTime, moveMethod, timeCurve);
        if (transformType == TransformType.Translate)
            StartTranslation(newVector, inWorldSpace, transition);
        else if (transformType == TransformType.Scale)
            StartScaling(newVector, inWorldSpace, transition);
        else if (doEulerRotation)
            StartRotation(newVector, inWorldSpace, transition);
        else
            StartRotation(Maths.Rotation(newVector), inWorldSpace, transition);
    }

    /// <summary>Takes on the marker's position, rotation and scale together.</summary>
    public void Move(Marker marker, MoveMethod moveMethod, bool inWorldSpace, float transitionTime, Curve? timeCurve) =>
        Move(Pose.Of(marker.Transform, inWorldSpace), moveMethod, inWorldSpace, transitionTime, timeCurve);

    /// <summary>
    /// All three changes share one transition and so end together. Each start replaces the running
    /// change of its kind, which makes a call to StopMoving unnecessary. The translation has to
    /// start last, because it looks at whether the other two are still running.
    /// </summary>
    internal void Move(Pose goal, MoveMethod moveMethod, bool inWorldSpace, float transitionTime, Curve? timeCurve)
    {
        if (WouldCollide(ToWorld(goal.Position, inWorldSpace)))
            return;
        HaltBody();

        Transition transition = Transition.Start(transitionTime, moveMethod, timeCurve);
        StartRotation(goal.Rotation, inWorldSpace, transition);
        // The scale is converted here, so that the move ends alike whether it takes time or not.
        StartScaling(inWorldSpace ? ToLocalScale(goal.Scale) : goal.Scale, false, transition);
        // IsMoving answers for a marker by the translation, so that lasts as long as the other two even if it goes nowhere.
        StartTranslation(goal.Position, inWorldSpace, transition, evenIfThere: _rotation is not null || _scale is not null);
    }

    public bool IsMoving() => _position is not null || IsMoving(TransformType.Rotate) || _scale is not null;

    /// <summary>
    /// Any type other than Rotate and Scale, such as that of a marker, is answered by the
    /// translation.
    /// </summary>
    public bool IsMoving(TransformType transformType) =>
        transformType switch
        {
            TransformType.Rotate => _angles is not null || _rotation is not null,
            TransformType.Scale => _scale is not null,
            _ => _position is not null,
        };

    /// <summary>The world position at which the running translation ends; zero without one.</summary>
    public Vector3 GetTargetPosition() => _position is null ? Vector3.Zero : ToWorld(_position.End, _position.InWorldSpace);

    /// <summary>Stops all changes where they are.</summary>
    public void StopMoving()
    {
        // No value is written, so the object keeps what the last step gave it.
        _position = _angles = _scale = null;
        _rotation = null;
    }

    public void Kill() => StopMoving();

    /// <summary>Jumps to the end of all running changes.</summary>
    public void EndMovement() => Advance(toEnd: true);

    /// <summary>
    /// A 3D body takes precedence over a 2D one, and the 2D body receives only X and Y. Without a
    /// body the transform is written even if moveWithRigidbody is set.
    /// </summary>
    public void SetPosition(Vector3 position)
    {
        if (moveWithRigidbody && Rigidbody is { } body)
            body.MoveTo(position);
        else if (moveWithRigidbody && Rigidbody2D is { } body2D)
            body2D.MoveTo(position.AsVector2());
        else
            Transform.Position = position;
    }

    public void SetLocalPosition(Vector3 localPosition)
    {
        // Bodies are moved in world space, so the local position is converted through the parent
        // first.
        if (moveWithRigidbody && (Rigidbody is not null || Rigidbody2D is not null))
            SetPosition(ToWorld(localPosition, inWorldSpace: false));
        else
            Transform.LocalPosition = localPosition;
    }

    /// <summary>
    /// Only a 3D body is turned; an object with a 2D body has its transform written.
    /// </summary>
    public void SetRotation(Quaternion rotation)
    {
        if (moveWithRigidbody && Rigidbody is { } body)
            body.TurnTo(rotation);
        else
            Transform.Rotation = rotation;
    }

    public void SetLocalRotation(Quaternion localRotation)
    {
        // The world rotation is the parent's rotation times the local one. Without a parent the
        // two are equal.
        if (moveWithRigidbody && Rigidbody is { } body)
            body.TurnTo((Transform.Parent?.Rotation ?? Quaternion.Identity) * localRotation);
        else
            Transform.LocalRotation = localRotation;
    }

    /// <summary>Overwrites the current values in the record with the ends of the running changes, in the space that it is loaded in.</summary>
    public MoveableData SaveData(MoveableData data)
    {
        // Without a RememberMoveable the comparison is with null, so world space is used.
        bool savesWorldSpace = GameObject.Get<RememberMoveable>()?.saveTransformInSpace != Space.LocalSpace;
        if (_position is not null)
        {
            Vector3 end = GetTargetPosition();
            // Without a parent, world and local positions are the same and need no conversion.
            if (!savesWorldSpace && Transform.Parent is { } parent)
                end = parent.PointToLocal(end);
            data.LocX = end.X;
            data.LocY = end.Y;
            data.LocZ = end.Z;
        }
        // The end of a scale change is held as a local scale, so it needs no conversion.
        if (_scale is not null)
        {
            data.ScaleX = _scale.End.X;
            data.ScaleY = _scale.End.Y;
            data.ScaleZ = _scale.End.Z;
        }
        SaveRotation(data, savesWorldSpace);
        return data;
    }

    /// <summary>The caller has applied the record's position, angles and scale; only an orientation is left to this component.</summary>
    public void LoadData(MoveableData data)
    {
        StopMoving();
        // With doEulerRotation set, the four numbers are not a quaternion, and the angles that the
        // caller applied stand.
        if (!data.doEulerRotation)
            PlaceRotation(new Quaternion(data.RotX, data.RotY, data.RotZ, data.RotW), data.inWorldSpace);
    }

    /// <summary>
    /// An orientation is saved as a quaternion in the space it was started in, and inWorldSpace
    /// records which. Angles are converted to the space of the record, with W at 0. With no
    /// rotation running, the flags are still written but the record's RotX to RotW keep their
    /// current values.
    /// </summary>
    private void SaveRotation(MoveableData data, bool savesWorldSpace)
    {
        data.doEulerRotation = _rotation is null;
        data.inWorldSpace = _rotation?.InWorldSpace ?? savesWorldSpace;
        Vector4 end;
        if (_rotation is not null)
            end = _rotation.End.AsVector4();
        else if (_angles is not null)
            end = new Vector4(ConvertAngles(_angles.End, _angles.InWorldSpace, savesWorldSpace), 0);
        else
            return;
        data.RotX = end.X;
        data.RotY = end.Y;
        data.RotZ = end.Z;
        data.RotW = end.W;
    }

    // A change that takes no time, or that is at its end already, is applied at once.
    private void StartTranslation(Vector3 end, bool inWorldSpace, Transition transition, bool evenIfThere = false)
    {
        // Start and end must be in the same space, since the steps between them are interpolated
        // directly.
        Vector3 start = inWorldSpace ? Transform.Position : Transform.LocalPosition;
        _position = new(start, end, inWorldSpace, transition);
        // The field is set first because AdvancePosition reads it; that call then writes the end
        // and clears the field again.
        if (transition.IsOver || (Maths.Same(start, end) && !evenIfThere))
            AdvancePosition(toEnd: true);
    }

    /// <summary>
    /// Each angle is interpolated as a plain number: from 350 to 10 degrees, linear movement passes
    /// 180 halfway and covers 340 degrees. The quaternion overload would turn by 20.
    /// </summary>
    private void StartRotation(Vector3 endAngles, bool inWorldSpace, Transition transition)
    {
        Vector3 start = inWorldSpace ? Transform.Angles : Transform.LocalAngles;
        _rotation = null;
        _angles = new(start, endAngles, inWorldSpace, transition);
        if (transition.IsOver || Maths.Same(start, endAngles))
            AdvanceRotation(toEnd: true);
    }

    private void StartRotation(Quaternion end, bool inWorldSpace, Transition transition)
    {
        Quaternion start = inWorldSpace ? Transform.Rotation : Transform.LocalRotation;
        _angles = null;
        _rotation = new(start, end, inWorldSpace, transition);
        if (transition.IsOver || Maths.Same(start, end))
            AdvanceRotation(toEnd: true);
    }

    private void StartScaling(Vector3 end, bool inWorldSpace, Transition transition)
    {
        // A world scale is converted only if it is applied at once. Over time the given value is
        // used as a local scale, and the warning says so. The marker move converts beforehand and
        // passes false, so it does not come through here.
        if (inWorldSpace && transition.IsOver)
            end = ToLocalScale(end);
        else if (inWorldSpace)
            TLWDebug.LogWarning($"Cannot change the world-space scale value of {Name} over time.", this);
        _scale = new(Transform.LocalScale, end, false, transition);
        if (transition.IsOver || Maths.Same(_scale.Start, end))
            AdvanceScale(toEnd: true);
    }

    private void Advance(bool toEnd)
    {
        AdvancePosition(toEnd);
        AdvanceRotation(toEnd);
        AdvanceScale(toEnd);
    }

    private void AdvancePosition(bool toEnd)
    {
        if (_position is not { } change)
            return;
        // Step may clear the field, so the space is read from the copy taken above.
        Vector3 position = Step(ref _position, toEnd, Interpolate);
        if (change.InWorldSpace)
            SetPosition(position);
        else
            SetLocalPosition(position);
    }

    /// <summary>
    /// Angles are written to the transform itself, while an orientation goes through the body if
    /// moveWithRigidbody is set. The early return keeps a character's look direction untouched in
    /// frames without a rotation. After a step, the field is null only if the rotation has just
    /// ended, and that is when the character is updated.
    /// </summary>
    private void AdvanceRotation(bool toEnd)
    {
        if (_angles is { } angles)
            PlaceRotation(Maths.Rotation(Step(ref _angles, toEnd, Interpolate)), angles.InWorldSpace);
        else if (_rotation is { } rotation)
            ApplyRotation(Step(ref _rotation, toEnd, Interpolate), rotation.InWorldSpace);
        else
            return;

        // Otherwise a character would turn straight back to its old look direction.
        if (!IsMoving(TransformType.Rotate) && GameObject.Get<Char>() is { } character)
        {
            character.SetLookDirection(Transform.Forward, true);
            character.StopTurning();
        }
    }

    private void AdvanceScale(bool toEnd)
    {
        if (_scale is not null)
            Transform.LocalScale = Step(ref _scale, toEnd, Interpolate);
    }

    /// <summary>The value of a running change in this frame. The change is cleared when that is its end.</summary>
    private static T Step<T>(ref Change<T>? change, bool toEnd, Func<Change<T>, T> interpolate)
    {
        // Callers check that the change is running before they call.
        Change<T> running = change!;
        if (!toEnd && !running.Transition.IsOver)
            return interpolate(running);
        // Returning the stored end instead of an interpolated value makes the object arrive
        // exactly.
        change = null;
        return running.End;
    }

    /// <summary>
    /// Curved movement swings the vector round in an arc; the other methods differ only in the
    /// progress that the transition reports.
    /// </summary>
    private static Vector3 Interpolate(Change<Vector3> change) =>
        change.Transition.Method == MoveMethod.Curved
            ? TaleGame.Slerp(change.Start, change.End, change.Transition.Progress)
            : TaleGame.Lerp(change.Start, change.End, change.Transition.Progress);

    private static Quaternion Interpolate(Change<Quaternion> change) =>
        change.Transition.Method == MoveMethod.Curved
            ? Maths.Slerp(change.Start, change.End, change.Transition.Progress)
            : TaleGame.Lerp(change.Start, change.End, change.Transition.Progress);

    /// <summary>
    /// Goes through the body where there is one to use, unlike PlaceRotation.
    /// </summary>
    private void ApplyRotation(Quaternion rotation, bool inWorldSpace)
    {
        if (inWorldSpace)
            SetRotation(rotation);
        else
            SetLocalRotation(rotation);
    }

    /// <summary>Writes the transform itself, whether or not there is a body.</summary>
    private void PlaceRotation(Quaternion rotation, bool inWorldSpace)
    {
        if (inWorldSpace)
            Transform.Rotation = rotation;
        else
            Transform.LocalRotation = rotation;
    }

    /// <summary>
    /// Velocity left in a body that physics moves would carry the object on during the change. A
    /// kinematic body is left alone.
    /// </summary>
    private void HaltBody()
    {
        if (Rigidbody is { IsKinematic: false } body)
            body.Halt();
    }

    /// <summary>
    /// The target is a world position, and the test covers the straight line to it from where the
    /// object is now. FindObstacle gives null for a free path.
    /// </summary>
    private bool WouldCollide(Vector3 target)
    {
        if (!predictCollisions || FindObstacle(target - Transform.Position) is not var (collider, point))
            return false;
        TLWDebug.LogWarning($"Cannot move {Name} to {target} as it will collide with {collider} at {point}", this);
        return true;
    }

    private (Component Collider, Vector3 Point)? FindObstacle(Vector3 offset)
    {
        if (Rigidbody is { } body)
            return body.Sweep(offset, offset.Length(), out Hit3D hit) ? (hit.Collider, hit.Point) : null;
        // Without any body there is nothing to sweep, so the move goes ahead after the warning.
        if (Rigidbody2D is not { } body2D)
        {
            TLWDebug.LogWarning(
                $"A rigid body is required on {Name} to prevent collisions when a movement command is issued.",
                this
            );
            return null;
        }

        // At most five hits are looked at, triggers included, and only the entries that the sweep
        // filled are read. Triggers do not block, so the search goes on past them. The Z part of
        // the offset plays no role in 2D.
        var hits = new Hit2D[5];
        foreach (Hit2D hit in hits.AsSpan(0, body2D.Sweep(offset.AsVector2(), offset.AsVector2().Length(), hits)))
        {
            if (!hit.Collider.IsTrigger)
                return (hit.Collider, new Vector3(hit.Point, 0));
        }
        return null;
    }

    private Vector3 ToWorld(Vector3 position, bool inWorldSpace) =>
        !inWorldSpace && Transform.Parent is { } parent ? parent.PointToWorld(position) : position;

    /// <summary>
    /// Divides axis by axis: a world scale of 3 under a parent scaled by 2 becomes a local scale of
    /// 1.5.
    /// </summary>
    private Vector3 ToLocalScale(Vector3 worldScale)
    {
        Vector3 parent = Transform.Parent?.Scale ?? Vector3.One;
        return new Vector3(Divide(worldScale.X, parent.X), Divide(worldScale.Y, parent.Y), Divide(worldScale.Z, parent.Z));

        // A parent flattened to 0 on an axis would mean division by zero, so the scale is kept as
        // given there.
        static float Divide(float scale, float by) => Maths.Same(by, 0) ? scale : scale / by;
    }

    /// <summary>
    /// Goes by way of quaternions, since angles of parent and child cannot simply be added. With a
    /// parent turned 90 degrees about Y, a world angle of 120 about Y becomes 30 locally. In the
    /// same space the angles come back untouched, so 720 stays 720.
    /// </summary>
    private Vector3 ConvertAngles(Vector3 angles, bool fromWorldSpace, bool toWorldSpace)
    {
        if (fromWorldSpace == toWorldSpace || Transform.Parent is not { } parent)
            return angles;
        return Maths.Angles((toWorldSpace ? parent.Rotation : Quaternion.Inverse(parent.Rotation)) * Maths.Rotation(angles));
    }

    /// <summary>
    /// Start and End are both in the space that InWorldSpace names. The record is not altered while
    /// it runs; progress comes from the transition.
    /// </summary>
    private sealed record Change<T>(T Start, T End, bool InWorldSpace, Transition Transition);
}
