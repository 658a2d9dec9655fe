/*
 * Changes one group of blend shapes over a fade time and waits for that time to pass. AssignValues
 * finds the Shapeable, on the player or on a given object; Run and Skip both go through Change,
 * which reports whether there was a Shapeable to work on. Run starts the change on its first call
 * and ends on the next.
 */
namespace TLW;

/// <summary>Makes one key of a <see cref="Shapeable"/>'s group the active one, or disables all its keys.</summary>
public class ActionBlendShape : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Shapeable? shapeObject;
    public int constantID;
    public int parameterID = -1;

    public int shapeGroupID;
    public bool disableAllKeys;
    public int shapeKeyID;
    public float shapeValue;

    public float fadeTime;
    public MoveMethod moveMethod = MoveMethod.Smooth;
    public Curve timeCurve = Curve.Ease();

    private Shapeable? _shapeable;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Blend shape";
    public override string Description => "Changes the active key of a group of blend shapes.";

    /// <summary>
    /// Left-out arguments give a linear move here, whereas an action built without this method
    /// starts with Smooth.
    /// </summary>
    public static ActionBlendShape CreateNew_SetActiveKey(
        Shapeable shapeable,
        int groupID,
        int keyID,
        float newKeyValue,
        float transitionTime = 0,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    ) =>
        new()
        {
            shapeObject = shapeable,
            shapeGroupID = groupID,
            shapeKeyID = keyID,
            shapeValue = newKeyValue,
            fadeTime = transitionTime,
            moveMethod = moveMethod,
            timeCurve = timeCurve ?? Curve.Ease(),
        };

    /// <summary>
    /// Key 0 and value 0 only fill the arguments; with disableAllKeys set, Change does not read
    /// them.
    /// </summary>
    public static ActionBlendShape CreateNew_DisableAllKeys(
        Shapeable shapeable,
        int groupID,
        float transitionTime = 0,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    )
    {
        ActionBlendShape action = CreateNew_SetActiveKey(shapeable, groupID, 0, 0, transitionTime, moveMethod, timeCurve);
        action.disableAllKeys = true;
        return action;
    }

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _shapeable = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.GetShapeable()
            : AssignFile(parameters, parameterID, constantID, shapeObject);

    /// <summary>
    /// The order of the operands matters: on the second call isRunning is true, so Change is not
    /// repeated and the action ends. Without a Shapeable, Change returns false and the action ends
    /// on the first call.
    /// </summary>
    public override float Run() => !isRunning && Change(fadeTime) ? WaitSeconds(fadeTime) : StopWaiting();

    public override void Skip() => Change(0);

    private bool Change(float seconds)
    {
        if (!_shapeable.Alive())
        {
            // The warning covers the player only; a missing object fails quietly.
            if (isPlayer)
                LogWarning("Cannot BlendShape Player since cannot find Shapeable script on Player.");
            return false;
        }
        if (disableAllKeys)
            _shapeable.DisableAllKeys(shapeGroupID, seconds, moveMethod, timeCurve);
        else
            _shapeable.SetActiveKey(shapeGroupID, shapeKeyID, shapeValue, seconds, moveMethod, timeCurve);
        return true;
    }
}
