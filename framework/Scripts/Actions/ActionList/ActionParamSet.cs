/*
 * Writes a new value into one action-list parameter, taken from entered fields, a random draw, a
 * variable, another parameter or an Animator. AssignValues comes first and resolves the target and
 * its source into private fields. Run then chooses by setParamMethod, and the Set methods choose
 * the field to write by the target's type. If a repeat could give a different value, Run stores a
 * copy in ResultOfRun, and Skip restores that copy instead of drawing or reading again.
 */
namespace TLW;

/// <summary>Sets a parameter of the running list, of another list, or of an asset.</summary>
public partial class ActionParamSet : Action
{
    /// <summary>Whether the parameter belongs to the list that runs this action.</summary>
    public bool changeOwn;
    /// <summary>
    /// This field and the next three count only when changeOwn is false.
    /// </summary>
    public ActionListSource actionListSource;
    public ActionList? actionList;
    public int actionListConstantID;
    public ActionListAsset? actionListAsset;
    public int parameterID = -1;

    public SetParamMethod setParamMethod;
    /// <summary>
    /// Looked up in the target's list, unlike ownParamID, which refers to the running list.
    /// </summary>
    public int parameterToCopyID = -1;

    /// <summary>A parameter of the running list that supplies the entered value.</summary>
    public int ownParamID = -1;

    // The entered value, in the field for the parameter's type. A random number also has an upper bound.
    public int intValue;
    /// <summary>
    /// Inclusive: SetRandom can draw this number itself.
    /// </summary>
    public int intValueMax;
    public float floatValue;
    public float floatValueMax;
    public string stringValue = "";
    public Vector3 vector3Value;
    public GameObject? gameobjectValue;
    /// <summary>
    /// Locates both gameobjectValue and variables. RecordConstantID fills it in when it is 0 and
    /// the target belongs to an asset.
    /// </summary>
    public int gameObjectConstantID;
    public FerrowObject? ferrowObjectValue;
    public Variables? variables;

    // The variable, or the animator's parameter, to copy from
    public int globalVariableID;
    /// <summary>
    /// A parameter of the running list that supplies the variable. It has to be of type
    /// GlobalVariable or ComponentVariable, according to the method.
    /// </summary>
    public int globalVariableParameterID = -1;
    public Animator? animator;
    public int animatorConstantID;
    public int animatorParameterID = -1;
    public string animatorParameterName = "";

    /// <summary>
    /// Resolved by AssignValues and read by Run. A null _parameter means the target was not found.
    /// </summary>
    private ActionParameter? _parameter;
    private ActionParameter? _parameterToCopy;
    private GameObject? _object;
    /// <summary>
    /// Must describe the same object as _object, since SetEntered stores the two together.
    /// </summary>
    private int _objectID;
    private Variables? _component;
    private GVar? _variable;
    private Animator? _animator;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Set parameter";
    public override string Description => "Sets the value of a parameter in an action list.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // Two lists are in play from here: target holds the parameter to write, while parameters,
        // from the running list, supplies values.
        List<ActionParameter>? target = changeOwn
            ? parameters
            : FindParameters(actionListSource, AssignFile(actionListConstantID, actionList), actionListAsset);
        _parameter = GetParameterWithID(target, parameterID);
        _parameterToCopy = GetParameterWithID(target, parameterToCopyID);
        // The source is left unresolved, as Run stops at the same test and warns.
        if (_parameter is null)
            return;

        // Has to precede the assignments below, because it may fill in the constant ID that they
        // read.
        if (_parameter.parameterType == ParameterType.GameObject)
            RecordConstantID();
        _object = AssignFile(gameObjectConstantID, gameobjectValue);
        _objectID = gameObjectConstantID;
        _component = AssignFile(gameObjectConstantID, variables);
        // Random and CopiedFromParameter have no case, as the bounds are plain fields and the
        // parameter to copy is already resolved.
        switch (setParamMethod)
        {
            case SetParamMethod.EnteredHere:
                AssignEnteredValue(parameters, _parameter.parameterType);
                break;
            case SetParamMethod.CopiedFromGlobalVariable:
                // A suitable parameter takes precedence; the fixed ID is the fallback.
                _variable = SourceVariable(parameters, ParameterType.GlobalVariable)
                    ?? GlobalVariables.GetVariable(globalVariableID);
                break;
            case SetParamMethod.CopiedFromComponentVariable:
                // The ID is settled first because the fallback below uses it to search the
                // component. A ComponentVariable parameter makes that search unnecessary, as it
                // names both component and variable.
                globalVariableID = AssignVariableID(parameters, globalVariableParameterID, globalVariableID);
                _variable = SourceVariable(parameters, ParameterType.ComponentVariable)
                    ?? _component.OrNull()?.GetVariable(globalVariableID);
                break;
            case SetParamMethod.CopiedFromAnimator:
                _animator = AssignFile(parameters, animatorParameterID, animatorConstantID, animator);
                break;
        }
    }

    public override float Run()
    {
        // Nothing is stored in ResultOfRun here, and the list carries on.
        if (_parameter is null)
        {
            LogWarning("Cannot set parameter value since it cannot be found!");
            return 0;
        }
        switch (setParamMethod)
        {
            case SetParamMethod.EnteredHere:
                SetEntered(_parameter);
                break;
            case SetParamMethod.Random:
                SetRandom(_parameter);
                break;
            case SetParamMethod.CopiedFromAnimator:
                SetFromAnimator(_parameter);
                break;
            case SetParamMethod.CopiedFromParameter:
                if (_parameterToCopy is null)
                    LogWarning("Cannot copy parameter value since it cannot be found!");
                else
                    _parameter.CopyValues(_parameterToCopy);
                break;
            // Covers both variable methods. If no variable was found, the parameter keeps its
            // value.
            default:
                if (_variable is not null)
                    SetFromVariable(_parameter, _variable);
                break;
        }
        // Taken after the switch, so the copy holds the new value. It is a separate object, so
        // later writes to the parameter do not alter it.
        if (MayChangeOnRepeat(_parameter))
            ResultOfRun = new ActionParameter(_parameter, alsoCopyValues: true);
        return 0;
    }

    /// <summary>A value that has been drawn or read is kept, as its source may have changed since.</summary>
    public override void Skip()
    {
        // Without a stored result, either the action has not played yet or repeating it is
        // harmless, so it runs normally.
        if (ResultOfRun is ActionParameter played)
            _parameter?.CopyValues(played);
        else
            Run();
    }

    /// <summary>An object is read again all the same, because a skip replaces those that the cutscene has spawned.</summary>
    private bool MayChangeOnRepeat(ActionParameter parameter) =>
        setParamMethod is not (SetParamMethod.EnteredHere or SetParamMethod.CopiedFromParameter)
        && parameter.parameterType != ParameterType.GameObject;

    /// <summary>
    /// Null when the parameter is missing or of another type, which lets AssignValues fall back on
    /// the entered variable.
    /// </summary>
    private GVar? SourceVariable(List<ActionParameter>? parameters, ParameterType type) =>
        GetParameterOfType(parameters, globalVariableParameterID, type)?.GetVariable();

    /// <summary>An asset's parameter outlives the scene, so it needs the object's constant ID to find it again.</summary>
    private void RecordConstantID()
    {
        // A parameter of the running list belongs to an asset exactly when this action does. For
        // another list, only a scene action that aims at an asset qualifies. A scene action
        // changing its own list therefore gives false, and the same action aimed at an asset gives
        // true.
        bool isOfAsset = changeOwn ? isAssetFile : !isAssetFile && actionListSource == ActionListSource.AssetFile;
        // An ID that is already set is kept.
        if (!isOfAsset || !gameobjectValue.Alive() || gameObjectConstantID != 0)
            return;
        // The general report is switched off because the warning below names the object and the
        // reason. The reference is still passed on when no ID is found.
        gameObjectConstantID = Serializer.GetConstantID(gameobjectValue, reportMissing: false);
        if (gameObjectConstantID == 0)
            LogWarning(
                $"The GameObject '{gameobjectValue.Name}' must have a Constant ID component in order to be passed as a parameter to an asset file.",
                gameobjectValue
            );
    }

    /// <summary>
    /// Lets a parameter of the running list replace the entered value. Most cases write the outcome
    /// back to the public field, which is where SetEntered reads it; objects and components go to
    /// the private fields instead.
    /// </summary>
    private void AssignEnteredValue(List<ActionParameter>? parameters, ParameterType type)
    {
        switch (type)
        {
            case ParameterType.GameObject:
                _object = AssignFile(parameters, ownParamID, gameObjectConstantID, gameobjectValue);
                // The constant ID takes precedence over the reference, so both must come from the same source.
                _objectID = GetParameterOfType(parameters, ownParamID, type)?.intValue ?? _objectID;
                break;
            case ParameterType.InventoryItem:
                intValue = AssignInvItemID(parameters, ownParamID, intValue);
                break;
            case ParameterType.Document:
                intValue = AssignDocumentID(parameters, ownParamID, intValue);
                break;
            case ParameterType.Objective:
                intValue = AssignObjectiveID(parameters, ownParamID, intValue);
                break;
            case ParameterType.String:
                stringValue = AssignString(parameters, ownParamID, stringValue);
                break;
            case ParameterType.Float:
                floatValue = AssignFloat(parameters, ownParamID, floatValue);
                break;
            case ParameterType.Boolean:
                // Only 1 counts as true: an entered 2 becomes False. The result is turned back
                // into a number, the form in which the parameter stores it.
                intValue = (int)AssignBoolean(parameters, ownParamID, intValue == 1 ? BoolValue.True : BoolValue.False);
                break;
            case ParameterType.FerrowObject:
                ferrowObjectValue = AssignObject(parameters, ownParamID, ferrowObjectValue);
                break;
            case ParameterType.Vector3:
                vector3Value = AssignVector3(parameters, ownParamID, vector3Value);
                break;
            case ParameterType.ComponentVariable:
                // Component and ID are taken together, since an ID from one component means
                // nothing in another. A parameter of a different type leaves the entered pair in
                // place.
                if (GetParameterWithID(parameters, ownParamID) is { parameterType: ParameterType.ComponentVariable } own)
                {
                    _component = own.variables;
                    intValue = own.intValue;
                }
                break;
            case ParameterType.GlobalVariable or ParameterType.LocalVariable:
                intValue = AssignVariableID(parameters, ownParamID, intValue);
                break;
            // Reached by the types that hold a plain number, such as Integer and PopUp.
            default:
                intValue = AssignInteger(parameters, ownParamID, intValue);
                break;
        }
    }

    /// <summary>
    /// Writes just the field that belongs to the parameter's type. The types must be grouped as in
    /// AssignEnteredValue, or a resolved value would end up in a field that is not read here.
    /// </summary>
    private void SetEntered(ActionParameter parameter)
    {
        switch (parameter.parameterType)
        {
            case ParameterType.GameObject:
                parameter.SetValue(_object, _objectID);
                break;
            case ParameterType.String:
                parameter.stringValue = stringValue;
                break;
            case ParameterType.Float:
                parameter.floatValue = floatValue;
                break;
            case ParameterType.FerrowObject:
                parameter.objectValue = ferrowObjectValue;
                break;
            case ParameterType.Vector3:
                parameter.vector3Value = vector3Value;
                break;
            case ParameterType.ComponentVariable:
                parameter.SetValue(_component, intValue);
                break;
            // Integers, booleans, pop-up indexes and IDs all live in intValue.
            default:
                parameter.intValue = intValue;
                break;
        }
    }

    private void SetRandom(ActionParameter parameter)
    {
        switch (parameter.parameterType)
        {
            case ParameterType.Float:
                parameter.floatValue = Chance.Float(floatValue, floatValueMax);
                break;
            case ParameterType.Integer:
                // Adding 1 makes the upper bound reachable, as Chance.Int leaves its own upper
                // bound out: 1 and 6 are passed as 1 and 7. The maximum must stay below
                // int.MaxValue for the sum to fit.
                parameter.intValue = Chance.Int(intValue, intValueMax + 1);
                break;
            case ParameterType.Boolean:
                // Gives 0 or 1, the two stored forms of a boolean.
                parameter.intValue = Chance.Int(0, 2);
                break;
            case ParameterType.PopUp:
                // The value is an index into the labels, so four labels give 0 to 3. Without label
                // data the parameter keeps its value.
                if (KickStarter.variablesManager.GetPopUpLabelData(parameter.popUpID) is { } labels)
                    parameter.intValue = Chance.Int(0, labels.Length);
                break;
            default:
                LogWarning($"Parameters of type '{parameter.parameterType}' cannot be set randomly.");
                break;
        }
    }

    /// <summary>
    /// A missing Animator or an empty name leaves the parameter as it was, with a warning.
    /// </summary>
    private void SetFromAnimator(ActionParameter parameter)
    {
        if (_animator is null)
        {
            LogWarning($"Cannot set the value of parameter {parameter.label}, because no Animator was found.");
            return;
        }
        if (animatorParameterName.Length == 0)
        {
            LogWarning("Cannot set a parameter value from Animator because no Animator parameter was named.");
            return;
        }
        // A name that the Animator does not have gives null, and the parameter is then set to 0 or
        // false instead of keeping its value.
        AnimatorParameter? source = _animator.Find(animatorParameterName);
        switch (parameter.parameterType)
        {
            case ParameterType.Float:
                parameter.floatValue = source?.Float ?? 0;
                break;
            case ParameterType.Integer or ParameterType.PopUp:
                parameter.intValue = source?.Int ?? 0;
                break;
            case ParameterType.Boolean:
                parameter.intValue = source is { Bool: true } ? 1 : 0;
                break;
            default:
                LogWarning($"Parameters of type '{parameter.parameterType}' cannot be set from an Animator.");
                break;
        }
    }

    /// <summary>
    /// Converts between the variable's type and the parameter's type where they differ.
    /// </summary>
    private void SetFromVariable(ActionParameter parameter, GVar variable)
    {
        switch (parameter.parameterType)
        {
            case ParameterType.GameObject:
                parameter.SetValue(variable.gameObjectVal);
                break;
            case ParameterType.String:
                // Takes the variable's value as text in the current language, so the variable need
                // not be a String.
                parameter.stringValue = variable.GetValue(Options.GetLanguage());
                break;
            case ParameterType.Float:
                // Variables other than Float keep their number in val, so an integer variable of 3
                // gives 3.0.
                parameter.floatValue = variable.type == VariableType.Float ? variable.floatVal : variable.val;
                break;
            case ParameterType.FerrowObject:
                parameter.objectValue = variable.objectVal;
                break;
            case ParameterType.Vector3:
                parameter.vector3Value = variable.vector3Val;
                break;
            case ParameterType.Integer or ParameterType.Boolean or ParameterType.PopUp:
                // A Float variable has to be made whole first, because its number is in floatVal
                // and not in val.
                parameter.intValue = variable.type == VariableType.Float ? Maths.Whole(variable.floatVal) : variable.val;
                break;
            // Must come before the general item case, which accepts only Integer variables. The
            // text is used to find an item, and if there is none the parameter keeps its ID.
            case ParameterType.InventoryItem when variable.type == VariableType.String:
                parameter.intValue = KickStarter.inventoryManager.GetItem(variable.textVal)?.id ?? parameter.intValue;
                break;
            case ParameterType.InventoryItem or ParameterType.Document or ParameterType.Objective:
                // The number is taken as the ID. A variable of another type changes nothing and
                // causes a warning.
                if (variable.type == VariableType.Integer)
                    parameter.intValue = variable.val;
                else if (parameter.parameterType == ParameterType.InventoryItem)
                    LogWarning("Only variables of type Integer or String can update an Inventory item parameter");
                else
                    LogWarning($"Only variables of type Integer can update a {parameter.parameterType} parameter");
                break;
        }
    }
}

/// <summary>Where a parameter's new value comes from.</summary>
public enum SetParamMethod
{
    /// <summary>
    /// The default for a new action, on which the CreateNew factories depend.
    /// </summary>
    EnteredHere,
    CopiedFromGlobalVariable,
    /// <summary>
    /// Supported for Float, Integer, Boolean and PopUp parameters; others get a warning and keep
    /// their value.
    /// </summary>
    Random,
    CopiedFromParameter,
    CopiedFromAnimator,
    CopiedFromComponentVariable,
}
