/*
 * Gives one variable a new value that is entered, added, random, calculated, or read from an
 * animator or a menu. AssignValues must run first: it applies the parameters, converts tokens and
 * looks up the variable. Run then branches on the variable's type, and a helper for that type
 * works out the value from the set methods that concern it. Afterwards the variable is uploaded
 * and the change announced. The text is also offered for translation, in the form in which it was
 * entered.
 */
namespace TLW;

/// <summary>Sets a variable.</summary>
public partial class ActionVarSet : Action, ITranslatable
{
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    /// <summary>
    /// Applies to integers, floats and pop-ups. The other types ignore it.
    /// </summary>
    public SetVarMethod setVarMethod;
    public SetVarMethodString setVarMethodString;
    /// <summary>
    /// Applies to flags, integers and floats. For numbers it is tested first, so an animator
    /// parameter takes precedence over setVarMethod.
    /// </summary>
    public SetVarMethodIntBool setVarMethodIntBool;
    public SetVarMethodVector setVarMethodVector;

    /// <summary>For a pop-up: an increase past the last label wraps round to the first.</summary>
    public bool doLoop;

    // The new value, by the variable's type
    public int setParameterID = -1;
    /// <summary>
    /// Its meaning depends on setVarMethod: the new value, the amount to add, or the upper bound of
    /// a random number. For a pop-up it is a label index or a step.
    /// </summary>
    public int intValue;
    public float floatValue;
    public BoolValue boolValue;
    public string stringValue = "";
    public int lineID = -1;
    public bool preProcessTokens = true;
    public string formula = "";
    public Vector3 vector3Value;
    public GameObject? gameObjectValue;
    public FerrowObject? ferrowObjectValue;

    // Other sources of the value
    public string menuName = "";
    public string elementName = "";
    public int slotNumber;
    public int slotNumberParameterID = -1;
    public bool slotAccountsForOffset;
    public Animator? animator;
    public string parameterName = "";

    private GVar? _variable;
    private Variables? _component;
    /// <summary>
    /// The prepared text is kept apart from stringValue, so that the entered text and its tokens
    /// survive for translation and for the next run.
    /// </summary>
    private string _text = "";
    private string _formula = "";
    private GameObject? _object;
    private FerrowObject? _asset;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Set";
    public override string Description => "Sets the value of a global, local or component variable.";

    /// <summary>
    /// The variable may have been changed since. But a skip replaces the objects that the cutscene has spawned, so their variables
    /// and those that refer to an object are set again.
    /// </summary>
    public override bool RepeatsWhenSkipped =>
        _variable is { type: VariableType.GameObject }
        || (location == VariableLocation.Component && IsSpawnedByCutscene(_component));

    /// <summary>
    /// The single setParameterID is offered to the fields of several types, because the variable's
    /// type is not known until the lookup at the end. Run reads just the fields for that type.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters)
    {
        intValue = AssignInteger(parameters, setParameterID, intValue);
        boolValue = AssignBoolean(parameters, setParameterID, boolValue);
        floatValue = AssignFloat(parameters, setParameterID, floatValue);
        vector3Value = AssignVector3(parameters, setParameterID, vector3Value);
        slotNumber = AssignInteger(parameters, slotNumberParameterID, slotNumber);
        _object = AssignFile(parameters, setParameterID, 0, gameObjectValue);
        _asset = AssignObject(parameters, setParameterID, ferrowObjectValue);
        _text = AssignString(parameters, setParameterID, stringValue);
        // Converts after the parameter has been applied, so tokens inside a text that came from a
        // parameter are converted too. The formula below is converted regardless of this setting.
        if (preProcessTokens)
            _text = ConvertTokens(_text, parameters);
        _formula = ConvertTokens(AssignString(parameters, setParameterID, formula), parameters);

        _component = AssignFile(variablesConstantID, variables);
        // The component is passed by reference, so the lookup can replace it. Run must upload with
        // the component left here.
        _variable = AssignVariable(parameters, parameterID, location, variableID, ref _component);
    }

    /// <summary>
    /// The action has a single text, so the index is ignored.
    /// </summary>
    public string GetTranslatableString(int index) => stringValue;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Variable;

    public override float Run()
    {
        // Without a variable nothing is set or announced, and the list goes on.
        if (_variable is not { } variable)
            return 0;
        switch (variable.type)
        {
            case VariableType.Boolean:
                variable.BooleanValue = GetFlag();
                break;
            case VariableType.String:
                // The line ID goes along with the text, so that the two stay together in the
                // variable.
                variable.SetStringValue(GetText(variable), lineID);
                break;
            case VariableType.GameObject:
                // Objects and assets have no set method: the value replaces the old one, and null
                // empties the variable.
                variable.GameObjectValue = _object;
                break;
            case VariableType.FerrowObject:
                variable.FerrowObjectValue = _asset;
                break;
            case VariableType.Vector3:
                bool isAdded = setVarMethodVector == SetVarMethodVector.IncreaseByValue;
                variable.Vector3Value = isAdded ? variable.Vector3Value + vector3Value : vector3Value;
                break;
            case VariableType.Integer:
                variable.IntegerValue = GetInteger(variable);
                break;
            case VariableType.Float:
                variable.FloatValue = GetFloat(variable);
                break;
            case VariableType.PopUp:
                // A pop-up stores the index of its label as an integer.
                variable.IntegerValue = GetLabelIndex(variable);
                break;
        }
        // Comes after the switch, so that the new value is the one uploaded.
        variable.Upload(location, _component);
        KickStarter.actionListManager.VariableChanged();
        return 0;
    }

    /// <summary>
    /// A missing animator or parameter gives false.
    /// </summary>
    private bool GetFlag() =>
        setVarMethodIntBool == SetVarMethodIntBool.EnteredHere ? boolValue == BoolValue.True : AnimatorParameter?.Bool ?? false;

    /// <summary>
    /// With an animator as the source, a missing animator or parameter sets the variable to 0
    /// rather than leaving it unchanged.
    /// </summary>
    private int GetInteger(GVar variable)
    {
        if (setVarMethodIntBool == SetVarMethodIntBool.SetAsMotivoParameter)
            return AnimatorParameter?.Int ?? 0;
        return setVarMethod switch
        {
            SetVarMethod.IncreaseByValue => variable.IntegerValue + intValue,
            SetVarMethod.SetAsRandom => Chance.Int(0, intValue),
            SetVarMethod.Formula => CalculateInteger(),
            _ => intValue,
        };
    }

    /// <summary>
    /// Follows the same order as GetInteger. A formula's double is narrowed to a float, and a
    /// result that is not finite is passed on as it is.
    /// </summary>
    private float GetFloat(GVar variable)
    {
        if (setVarMethodIntBool == SetVarMethodIntBool.SetAsMotivoParameter)
            return AnimatorParameter?.Float ?? 0;
        return setVarMethod switch
        {
            SetVarMethod.IncreaseByValue => variable.FloatValue + floatValue,
            SetVarMethod.SetAsRandom => Chance.Float(0, floatValue),
            SetVarMethod.Formula => (float)TaleGame.CalculateFormula(_formula),
            _ => floatValue,
        };
    }

    private int GetLabelIndex(GVar variable)
    {
        int count = variable.GetNumPopUpValues();
        switch (setVarMethod)
        {
            case SetVarMethod.SetAsRandom:
                return Chance.Int(0, count);
            case SetVarMethod.Formula:
                return CalculateInteger();
            case SetVarMethod.IncreaseByValue:
                // A negative intValue steps backwards.
                int sum = variable.IntegerValue + intValue;
                // The remainder takes the sign of the sum in C#, so count is added before a second
                // remainder. With 4 labels, 3 + 2 = 5 becomes 1, and 0 - 1 = -1 becomes 3. The
                // test of count prevents a division by zero. Without doLoop the sum is returned
                // unwrapped.
                return doLoop && count > 0 ? (sum % count + count) % count : sum;
            default:
                return intValue;
        }
    }

    /// <summary>
    /// Combining appends the prepared text to the end of the variable's current text.
    /// </summary>
    private string GetText(GVar variable) =>
        setVarMethodString switch
        {
            SetVarMethodString.CombinedWithOtherString => variable.TextValue + _text,
            SetVarMethodString.SetAsMenuElementText => GetElementText(),
            _ => _text,
        };

    /// <summary>
    /// Reads what a menu element shows in the current language. An input box returns its contents
    /// directly; other elements are prepared for the wanted slot and asked for its label. If the
    /// menu or element is missing, the result is empty text, which Run still stores.
    /// </summary>
    private string GetElementText()
    {
        if (PlayerMenus.GetMenuWithName(menuName) is not { } menu || menu.GetElementWithName(elementName) is not { } element)
        {
            LogWarning($"Could not find MenuInput '{elementName}' in Menu '{menuName}'");
            return "";
        }
        int language = Options.GetLanguage();
        if (element is MenuInput input)
        {
            bool isReversed = KickStarter.runtimeLanguages.LanguageReadsRightToLeft(language);
            // For a right-to-left language the contents are reversed. Reversing runes instead of
            // chars keeps surrogate pairs whole.
            return isReversed ? string.Concat(input.GetContents().EnumerateRunes().Reverse()) : input.GetContents();
        }
        menu.Recalculate();
        // Turns a position in the whole list into a visible slot: number 5 with an offset of 3 is
        // slot 2. The menu is recalculated first, before the offset is read.
        int slot = slotAccountsForOffset ? slotNumber - element.GetOffset() : slotNumber;
        // Prepares the element for the same slot and language that GetLabel is then asked for.
        element.PreDisplay(slot, language, isActive: false);
        return element.GetLabel(slot, language);
    }

    private int CalculateInteger()
    {
        double result = TaleGame.CalculateFormula(_formula);
        // The cast cuts off the fraction towards zero, so 2.9 gives 2 and -2.9 gives -2. NaN and
        // infinity have no defined int value in an unchecked cast, so they are given a fixed one.
        return double.IsFinite(result) ? (int)result : int.MinValue;
    }

    /// <summary>
    /// Looked up anew at each use. It is null if no name is entered, or if the animator or
    /// parameter is missing; the callers then fall back to false or 0.
    /// </summary>
    private AnimatorParameter? AnimatorParameter => parameterName.Length > 0 ? animator.OrNull()?.Find(parameterName) : null;
}

/// <summary>How a number is set.</summary>
public enum SetVarMethod
{
    /// <summary>
    /// The first member is the default of a new action, so the factories set a value without naming
    /// a method.
    /// </summary>
    SetValue,
    IncreaseByValue,
    SetAsRandom,
    Formula,
}

/// <summary>Where a new number or flag comes from.</summary>
public enum SetVarMethodIntBool
{
    EnteredHere,
    SetAsMotivoParameter,
}

/// <summary>Where a new text comes from.</summary>
public enum SetVarMethodString
{
    EnteredHere,
    SetAsMenuElementText,
    CombinedWithOtherString,
}

/// <summary>How a vector is set.</summary>
public enum SetVarMethodVector
{
    SetValue,
    IncreaseByValue,
}
