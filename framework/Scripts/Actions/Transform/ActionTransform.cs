/*
 * Works out the end value of a position, rotation or scale change, or the pose of a marker, and
 * hands it to a Moveable, which carries the change out. AssignValues resolves the moveable,
 * marker, vector and variable and must run first. Run starts the change on its first call, and on
 * later calls just checks whether to go on waiting. Skip goes through the same Move method with a
 * duration of zero. ResultOfRun links the two: it holds the goal that Run found, so that a skip
 * ends at the same place.
 */
namespace TLW;

/// <summary>Moves, rotates or scales a <see cref="Moveable"/>, at once or over time.</summary>
public class ActionTransform : Action
{
    // With scaleDuration: the share of the transition time that one unit or one degree takes.
    private const float TimePerUnit = 0.2f;
    private const float TimePerDegree = 0.01f;

    /// <summary>
    /// When set, the moveable is the Moveable component on the player's object, linkedProp is
    /// ignored and parameterID is read as a player parameter.
    /// </summary>
    public bool isPlayer;
    public int playerID = -1;
    public Moveable? linkedProp;
    public int constantID;
    public int parameterID = -1;

    public TransformType transformType;
    public ToBy toBy;
    /// <summary>
    /// Only counts for CopyMarker and for To changes of position or rotation; AssignValues clears
    /// it for the rest.
    /// </summary>
    public bool inWorldSpace;

    public Marker? marker;
    public int markerID;
    public int markerParameterID = -1;

    public SetVectorMethod setVectorMethod;
    public Vector3 newVector;
    public int newVectorParameterID = -1;
    public VariableLocation variableLocation;
    public int vectorVarID;
    public int vectorVarParameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    /// <summary>
    /// In seconds; with zero or less the change happens at once and Run does not wait.
    /// </summary>
    public float transitionTime;
    public int transitionTimeParameterID = -1;

    /// <summary>Makes the duration grow with the size of the change.</summary>
    public bool scaleDuration;
    public MoveMethod moveMethod;
    public Curve timeCurve = Curve.Ease();

    /// <summary>Interpolates the angles, which allows turns of more than 180 degrees.</summary>
    public bool doEulerRotation;

    /// <summary>Stops the moveable's other running changes.</summary>
    public bool clearExisting = true;

    private Player? _player;
    private Moveable? _moveable;
    private Marker? _marker;
    private GVar? _variable;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Transform";
    public override string Description => "Moves, rotates or scales an object.";

    public static ActionTransform CreateNew(
        Moveable objectToMove,
        Marker markerToMoveTo,
        bool inWorldSpace = true,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    )
    {
        // The vector stays at its default, as a marker move takes its goal from the marker.
        ActionTransform action = Create(
            objectToMove,
            TransformType.CopyMarker,
            ToBy.To,
            default,
            inWorldSpace,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );
        action.marker = markerToMoveTo;
        return action;
    }

    /// <summary>
    /// There is no choice of space for a relative change, since AddTo works out local values.
    /// </summary>
    public static ActionTransform CreateNew_TranslateBy(
        Moveable objectToMove,
        Vector3 amount,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Translate,
            ToBy.By,
            amount,
            false,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public static ActionTransform CreateNew_TranslateTo(
        Moveable objectToMove,
        Vector3 position,
        bool inWorldSpace = true,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Translate,
            ToBy.To,
            position,
            inWorldSpace,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public static ActionTransform CreateNew_RotateBy(
        Moveable objectToMove,
        Vector3 eulerAngles,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Rotate,
            ToBy.By,
            eulerAngles,
            false,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public static ActionTransform CreateNew_RotateTo(
        Moveable objectToMove,
        Vector3 eulerAngles,
        bool inWorldSpace = true,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Rotate,
            ToBy.To,
            eulerAngles,
            inWorldSpace,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public static ActionTransform CreateNew_ScaleBy(
        Moveable objectToMove,
        Vector3 scaleVector,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Scale,
            ToBy.By,
            scaleVector,
            false,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public static ActionTransform CreateNew_ScaleTo(
        Moveable objectToMove,
        Vector3 scaleVector,
        float transitionTime = 1,
        MoveMethod moveMethod = MoveMethod.Smooth,
        Curve? timeCurve = null,
        bool waitUntilFinish = false
    ) =>
        Create(
            objectToMove,
            TransformType.Scale,
            ToBy.To,
            scaleVector,
            false,
            new(transitionTime, moveMethod, timeCurve, waitUntilFinish)
        );

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _player = isPlayer ? AssignPlayer(playerID, parameters, parameterID) : null;
        _moveable = isPlayer ? _player?.GameObject.Get<Moveable>() : AssignFile(parameters, parameterID, constantID, linkedProp);
        _marker = AssignFile(parameters, markerParameterID, markerID, marker);
        transitionTime = AssignFloat(parameters, transitionTimeParameterID, transitionTime);
        newVector = AssignVector3(parameters, newVectorParameterID, newVector);
        // A marker move needs no vector variable, and it keeps inWorldSpace as set, even when toBy
        // is By.
        if (transformType == TransformType.CopyMarker)
            return;

        // AddTo returns local values, so the moveable must not read the result as a world position
        // or rotation.
        if (transformType == TransformType.Scale || toBy == ToBy.By)
            inWorldSpace = false;
        if (setVectorMethod == SetVectorMethod.FromVector3Variable)
        {
            Variables? component = AssignFile(variablesConstantID, variables);
            _variable = AssignVariable(parameters, vectorVarParameterID, variableLocation, vectorVarID, ref component);
        }
    }

    public override float Run()
    {
        if (!_moveable.Alive())
        {
            // _player is only set with isPlayer, so this tells a player without a Moveable from a
            // missing object. Because of the isRunning test, a moveable that is lost during the
            // wait ends the wait without a warning.
            if (!isRunning && _player.Alive())
                LogWarning($"The player {_player} requires a Moveable component to be moved.", _player);
            return StopWaiting();
        }
        // Run is called again while it waits. Starting the move each time would restart it, and
        // with By would add the vector again and again.
        if (!isRunning)
            Move(_moveable, MathF.Max(transitionTime, 0), isSkipping: false);
        if (transitionTime <= 0)
            return StopWaiting();
        // A moveable that is switched off does not advance, and would block the list for ever.
        return WaitWhile(willWait && _moveable.IsActiveAndEnabled && _moveable.IsMoving(transformType));
    }

    /// <summary>
    /// Zero seconds take the moveable straight to the goal. A goal stored by Run is used; if the
    /// action has not played, Move finds one now.
    /// </summary>
    public override void Skip()
    {
        if (_moveable.Alive())
            Move(_moveable, 0, isSkipping: true);
    }

    private static ActionTransform Create(
        Moveable moveable,
        TransformType type,
        ToBy toBy,
        Vector3 vector,
        bool inWorldSpace,
        Timing timing
    ) =>
        new()
        {
            linkedProp = moveable,
            transformType = type,
            toBy = toBy,
            newVector = vector,
            inWorldSpace = inWorldSpace,
            transitionTime = timing.Seconds,
            moveMethod = timing.Method,
            timeCurve = timing.Curve ?? Curve.Ease(),
            willWait = timing.Waits,
        };

    private void Move(Moveable moveable, float seconds, bool isSkipping)
    {
        // The object, the marker or the variable may have changed since this action played.
        object? played = isSkipping ? ResultOfRun : null;
        if (transformType == TransformType.CopyMarker)
        {
            // Without a marker there is no goal: nothing moves and ResultOfRun stays as it was.
            if (!_marker.Alive())
                return;
            Pose goal = played as Pose ?? Pose.Of(_marker.Transform, inWorldSpace);
            ResultOfRun = goal;
            moveable.Move(goal, moveMethod, inWorldSpace, seconds, timeCurve);
            return;
        }

        // The end value is stored, not the offset, so a relative change is not added twice. From x
        // = 2, moving by 1 stores 3; a skip halfway, at 2.5, still ends at 3, not 3.5.
        Vector3 target = played as Vector3? ?? FindTarget(moveable.Transform);
        ResultOfRun = target;
        // The distance scales the time: with 2 seconds set, a distance of 10 units gives 2 * 10 *
        // 0.2 = 4 seconds, and one of 90 degrees gives 2 * 90 * 0.01 = 1.8. A skip passes zero,
        // which stays zero.
        if (scaleDuration)
            seconds *=
                GetDistance(moveable.Transform, target) * (transformType == TransformType.Rotate ? TimePerDegree : TimePerUnit);
        moveable.Move(target, moveMethod, inWorldSpace, seconds, transformType, doEulerRotation, timeCurve, clearExisting);
    }

    private Vector3 FindTarget(Transform transform)
    {
        // A missing variable counts as the zero vector: By then leaves the object as it is, while
        // To makes zero the target.
        Vector3 vector = setVectorMethod == SetVectorMethod.EnteredHere ? newVector : _variable?.Vector3Value ?? Vector3.Zero;
        return toBy == ToBy.By ? AddTo(transform, vector) : vector;
    }

    /// <summary>The local value at which a relative change ends.</summary>
    private Vector3 AddTo(Transform transform, Vector3 offset)
    {
        if (transformType == TransformType.Translate)
            return transform.LocalPosition + offset;
        if (transformType == TransformType.Scale)
            return transform.LocalScale + offset;
        // Adding the angles keeps whole turns, but is only right about a single axis.
        if (IsAboutOneAxis(offset))
            return transform.LocalAngles + offset;
        // The offset turns the world rotation about the world axes, and the inverse of the
        // parent's rotation makes the result local. Without a parent, world and local rotation are
        // the same.
        Quaternion parent = transform.Parent?.Rotation ?? Quaternion.Identity;
        return Maths.Angles(Quaternion.Inverse(parent) * Maths.Rotation(offset) * transform.Rotation);
    }

    /// <summary>
    /// Needs exactly two zero angles: (0, 90, 0) passes. (90, 90, 0) has one and (0, 0, 0) has
    /// three, so both go through quaternions in AddTo.
    /// </summary>
    private static bool IsAboutOneAxis(Vector3 angles) =>
        new[] { angles.X, angles.Y, angles.Z }.Count(angle => Maths.Same(angle, 0)) == 2;

    private float GetDistance(Transform transform, Vector3 target) =>
        transformType switch
        {
            _ when toBy == ToBy.By => target.Length(),
            TransformType.Translate => Vector3.Distance(transform.LocalPosition, target),
            TransformType.Rotate => Vector3.Distance(transform.Angles, target),
            _ => Vector3.Distance(transform.LocalScale, target),
        };

    /// <summary>
    /// Carries the settings that the factory methods share to Create, where a null curve becomes
    /// the default ease.
    /// </summary>
    private readonly record struct Timing(float Seconds, MoveMethod Method, Curve? Curve, bool Waits);
}

/// <summary>Whether a vector is the target of a change or is added to the current value.</summary>
public enum ToBy
{
    To,
    By,
}

/// <summary>
/// EnteredHere comes first and so is the default; Create relies on it, as it fills newVector
/// without setting the method.
/// </summary>
public enum SetVectorMethod
{
    EnteredHere,
    FromVector3Variable,
}
