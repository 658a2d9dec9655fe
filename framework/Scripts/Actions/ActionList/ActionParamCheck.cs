/*
 * Compares one action-list parameter with an entered value or with a second parameter, and so
 * decides which branch the list takes. AssignValues has to come first: it resolves both parameters
 * into private fields, which GetNextOutputIndex and CheckCondition then read. The type of the
 * checked parameter selects the comparison, and with it the entered fields and condition operators
 * that count. A second parameter of an unsuitable type is passed over without a message, and the
 * entered value is used.
 */
namespace TLW;

/// <summary>Branches on a parameter of the running list, of another list, or of an asset.</summary>
public partial class ActionParamCheck : ActionCheck
{
    /// <summary>Whether the parameter belongs to the list that runs this action.</summary>
    public bool checkOwn = true;
    /// <summary>
    /// This field and the next three count only when checkOwn is false.
    /// </summary>
    public ActionListSource actionListSource;
    public ActionList? actionList;
    public int actionListConstantID;
    public ActionListAsset? actionListAsset;
    public int parameterID = -1;

    /// <summary>Another parameter of the same list, which takes the place of the entered value when its type fits.</summary>
    public int compareParameterID = -1;

    public IntCondition intCondition;
    public BoolCondition boolCondition;
    public VectorCondition vectorCondition;
    public GameObjectCompareType gameObjectCompareType;

    // The entered value, by the parameter's type
    public int intValue;
    /// <summary>
    /// For a Vector3 parameter this is the extra number handed to vectorCondition beside the two
    /// vectors.
    /// </summary>
    public float floatValue;
    public BoolValue boolValue = BoolValue.True;
    public string stringValue = "";
    public Vector3 vector3Value;
    public GameObject? compareObject;
    /// <summary>
    /// Serves two types: it locates compareObject for a GameObject, and compareVariables for a
    /// component variable.
    /// </summary>
    public int compareObjectConstantID;
    public FerrowObject? compareFerrowObject;

    /// <summary>The ID of an item, variable, document or objective.</summary>
    public int compareVariableID;
    public Variables? compareVariables;

    /// <summary>
    /// Both come from the same list, and stay null when the ID matches nothing there.
    /// </summary>
    private ActionParameter? _parameter;
    private ActionParameter? _compareParameter;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Check parameter";
    public override string Description => "Queries the value of a parameter in an action list.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // Replacing the argument makes both lookups below search the other list instead of the
        // running one.
        if (!checkOwn)
            parameters = FindParameters(actionListSource, AssignFile(actionListConstantID, actionList), actionListAsset);
        _parameter = GetParameterWithID(parameters, parameterID);
        // Comparing a parameter with itself would say nothing, so equal IDs count as no second
        // parameter. With both at 3, the entered value is used.
        _compareParameter = compareParameterID == parameterID ? null : GetParameterWithID(parameters, compareParameterID);
    }

    /// <summary>Without a parameter, or an ID to compare it with, there is no answer and the branch ends.</summary>
    public override int GetNextOutputIndex() =>
        _parameter is null || (HoldsID(_parameter.parameterType) && compareVariableID == -1) ? -1 : base.GetNextOutputIndex();

    public override bool CheckCondition()
    {
        if (_parameter is not { } parameter)
            return false;
        // Null when the second parameter is missing or of another type, which makes the arms below
        // fall back on the entered value.
        ActionParameter? other = CompareParameter(parameter.parameterType);
        // The order of the arms matters: the guarded GameObject arm and the guarded discard must
        // precede their general forms. Two arms also accept a second parameter of a different
        // type: an Integer supplies the constant ID for a GameObject, and a Float supplies the
        // extra number for a Vector3. Strings and booleans pass an equality result through
        // boolCondition, whereas objects and IDs are tested for plain equality. Tokens are
        // converted only in the entered string.
        return parameter.parameterType switch
        {
            ParameterType.GameObject when gameObjectCompareType == GameObjectCompareType.ConstantID => parameter.intValue
                == (CompareParameter(ParameterType.Integer)?.intValue ?? intValue),
            ParameterType.GameObject => IsSameObject(parameter, other),
            ParameterType.ComponentVariable => IsSameComponentVariable(parameter, other),
            ParameterType.String => boolCondition.Holds(
                parameter.stringValue == (other?.stringValue ?? TaleGame.ConvertTokens(stringValue, Options.GetLanguage()))
            ),
            ParameterType.Float => intCondition.Holds(parameter.floatValue, other?.floatValue ?? floatValue),
            ParameterType.Integer or ParameterType.PopUp => intCondition.Holds(parameter.intValue, other?.intValue ?? intValue),
            ParameterType.Boolean => boolCondition.Holds(parameter.intValue == (other?.intValue ?? (int)boolValue)),
            ParameterType.FerrowObject => parameter.objectValue.OrNull()
                == (other is null ? compareFerrowObject : other.objectValue).OrNull(),
            ParameterType.Vector3 => vectorCondition.Holds(
                parameter.vector3Value,
                other?.vector3Value ?? vector3Value,
                CompareParameter(ParameterType.Float)?.floatValue ?? floatValue
            ),
            _ when other is not null => parameter.intValue == other.intValue,
            _ => parameter.intValue == compareVariableID && SubjectExists(parameter.parameterType),
        };
    }

    /// <summary>
    /// These types keep their entered value as an ID in compareVariableID, where -1 means that none
    /// was chosen.
    /// </summary>
    private static bool HoldsID(ParameterType type) =>
        type
            is ParameterType.InventoryItem
                or ParameterType.GlobalVariable
                or ParameterType.LocalVariable
                or ParameterType.ComponentVariable
                or ParameterType.Document
                or ParameterType.Objective;

    /// <summary>
    /// With a Float as second parameter, asking for Vector3 gives null and asking for Float gives
    /// the parameter, so a caller can try several types.
    /// </summary>
    private ActionParameter? CompareParameter(ParameterType type) =>
        _compareParameter?.parameterType == type ? _compareParameter : null;

    /// <summary>
    /// A matching ID is not enough: if both sides hold 7 but no item 7 exists, the check fails.
    /// Local variables are looked up only when the action is not in an asset file.
    /// </summary>
    private bool SubjectExists(ParameterType type) =>
        type switch
        {
            ParameterType.InventoryItem => KickStarter.inventoryManager.GetItem(compareVariableID) is not null,
            ParameterType.Document => KickStarter.inventoryManager.GetDocument(compareVariableID) is not null,
            ParameterType.Objective => KickStarter.inventoryManager.GetObjective(compareVariableID) is not null,
            ParameterType.GlobalVariable => GlobalVariables.GetVariable(compareVariableID) is not null,
            ParameterType.LocalVariable => !isAssetFile && LocalVariables.GetVariable(compareVariableID) is not null,
            _ => false,
        };

    /// <summary>
    /// Tries the references first, then the constant IDs. Two sides that are both null count as the
    /// same object.
    /// </summary>
    private bool IsSameObject(ActionParameter parameter, ActionParameter? other)
    {
        GameObject? expected = (other is null ? AssignFile(compareObjectConstantID, compareObject) : other.gameObject).OrNull();
        if (expected == parameter.gameObject.OrNull())
            return true;

        // An object without a constant ID is stored with 0 or -1, which must not make two of them equal.
        int constantID = other?.intValue ?? compareObjectConstantID;
        // With 5120 on both sides the answer is true even though the references differ; with 0 on
        // both it is false.
        return constantID is not (0 or -1) && constantID == parameter.intValue;
    }

    private bool IsSameComponentVariable(ActionParameter parameter, ActionParameter? other)
    {
        // The variable ID is unique only within its component, so both halves must agree.
        if (other is not null)
            return parameter.intValue == other.intValue && parameter.variables == other.variables;
        // The variable must also exist in the component: a failed lookup gives a null ID, which
        // equals no number.
        return AssignFile(compareObjectConstantID, compareVariables) is { } component
            && component == parameter.variables
            && component.GetVariable(compareVariableID)?.id == parameter.intValue;
    }
}

/// <summary>What tells whether two scene objects are the same.</summary>
public enum GameObjectCompareType
{
    GameObject,
    /// <summary>
    /// Compares the stored ID as a plain number with intValue or an Integer parameter, so no object
    /// has to be found.
    /// </summary>
    ConstantID,
}
