/*
 * Copies a value between an inventory item's property and a variable, in the direction that method
 * gives. AssignValues resolves the variable and its component, and Run then hands over to
 * ReadProperty or WriteProperty. Reading takes one stack from FindStackToRead, while writing
 * visits each stack found for a specific item, or the selected one. Both directions share
 * TypesMatch, which refuses unequal types with a warning, and Copy, which moves the value by type.
 * Only reading ends with Upload, since there the variable is what has changed.
 */
namespace TLW;

/// <summary>Copies an item's property into a variable, or a variable into the property.</summary>
public class ActionInvProperty : Action
{
    public enum Method
    {
        PropertyToVariable,
        VariableToProperty,
    }

    public enum SetVarAsPropertyMethod
    {
        SpecificItem,
        SelectedItem,
        LastSelectedItem,
    }

    public Method method;
    public SetVarAsPropertyMethod setVarAsPropertyMethod;
    public int invID;
    public int invParameterID = -1;
    public int propertyID;
    public bool useLiveValues; // reads the carried stack instead of the item's definition
    /// <summary>
    /// Has an effect only together with useLiveValues, and only on integer and float values.
    /// </summary>
    public bool multiplyByItemCount;

    public VariableLocation varLocation;
    public int variableID;
    public int varParameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    private GVar? _runtimeVariable;
    private Variables? _runtimeVariables;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Property to Variable";
    public override string Description => "Copies between an item's property and a variable.";

    /// <summary>The variable or the item may have been changed since.</summary>
    public override bool RepeatsWhenSkipped => false;

    private bool IsForSpecificItem => setVarAsPropertyMethod == SetVarAsPropertyMethod.SpecificItem;

    /// <param name="itemID">Negative means the selected item.</param>
    public static ActionInvProperty CreateNew_ToGlobalVariable(int variableID, int propertyID, int itemID = -1) =>
        Create(VariableLocation.Global, null, variableID, propertyID, itemID);

    public static ActionInvProperty CreateNew_ToLocalVariable(int variableID, int propertyID, int itemID = -1) =>
        Create(VariableLocation.Local, null, variableID, propertyID, itemID);

    public static ActionInvProperty CreateNew_ToComponentVariable(
        Variables variables,
        int variableID,
        int propertyID,
        int itemID = -1
    ) => Create(VariableLocation.Component, variables, variableID, propertyID, itemID);

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, invParameterID, invID);
        _runtimeVariables = AssignFile(variablesConstantID, variables);
        // The component goes in by reference, so AssignVariable can replace it. ReadProperty later
        // passes the same field to Upload.
        _runtimeVariable = AssignVariable(parameters, varParameterID, varLocation, variableID, ref _runtimeVariables);
    }

    public override float Run()
    {
        if (_runtimeVariable == null)
            LogWarning($"Cannot find {varLocation} Variable with ID {variableID}");
        else if (method == Method.PropertyToVariable)
            ReadProperty(_runtimeVariable);
        else
        {
            // A specific item may be carried in several stacks, and the variable's value is
            // written to each one that GetInstances returns.
            foreach (InvInstance stack in IsForSpecificItem ? KickStarter.runtimeInventory.GetInstances(invID) : FindSelected())
                WriteProperty(stack, _runtimeVariable);
        }
        return 0;
    }

    /// <summary>
    /// A negative itemID selects SelectedItem, and invID is then not read. method and useLiveValues
    /// keep their defaults, so the new action copies from the item's definition into the variable.
    /// </summary>
    private static ActionInvProperty Create(
        VariableLocation location,
        Variables? variables,
        int variableID,
        int propertyID,
        int itemID
    ) =>
        new()
        {
            varLocation = location,
            variables = variables,
            variableID = variableID,
            propertyID = propertyID,
            setVarAsPropertyMethod = itemID < 0 ? SetVarAsPropertyMethod.SelectedItem : SetVarAsPropertyMethod.SpecificItem,
            invID = itemID,
        };

    /// <summary>The selected or last selected stack; none, with a warning, when it is not valid.</summary>
    private InvInstance[] FindSelected()
    {
        RuntimeInventory inventory = KickStarter.runtimeInventory;
        InvInstance? stack =
            setVarAsPropertyMethod == SetVarAsPropertyMethod.SelectedItem
                ? inventory.SelectedInstance
                : inventory.LastSelectedInstance;
        if (InvInstance.IsValid(stack))
            return [stack];
        LogWarning("No Inventory item currently selected");
        return [];
    }

    /// <summary>
    /// Gives the stack whose property is read, or null once a warning has been logged. With
    /// useLiveValues it is the carried stack; without it, a new instance made from the item's
    /// definition, so values changed on the carried stack do not show.
    /// </summary>
    private InvInstance? FindStackToRead()
    {
        if (!IsForSpecificItem)
        {
            InvInstance? selected = FindSelected().FirstOrDefault();
            // A null selection is returned as it is, because FindSelected has already logged the
            // warning.
            return useLiveValues || selected == null ? selected : new InvInstance(selected.invItem);
        }

        // The two sources can fail for different reasons, an item not carried or an unknown ID, so
        // the warning below names the inventory only for live values.
        InvInstance? stack = useLiveValues ? KickStarter.runtimeInventory.GetInstance(invID) : new InvInstance(invID);
        if (InvInstance.IsValid(stack))
            return stack;
        LogWarning($"Cannot find Inventory item with ID {invID}{(useLiveValues ? " in the Player's inventory" : "")}");
        return null;
    }

    private void ReadProperty(GVar variable)
    {
        if (FindStackToRead() is not { } stack)
            return;
        if (stack.GetProperty(propertyID) is not { } property)
        {
            LogWarning($"Cannot find property with ID {propertyID} on Inventory item {stack.itemID}");
            return;
        }

        // A translatable string variable that reads a string property goes through Copy, which
        // also carries the line ID over. Another string variable gets the property's display text
        // in the current language, whatever the property's type, so an integer property can be
        // read into it without a type warning.
        bool keepsLineID = variable.canTranslate && property.type == VariableType.String;
        if (variable.type == VariableType.String && !keepsLineID)
            variable.TextValue = property.GetDisplayValue(Options.GetLanguage());
        else if (TypesMatch(variable, property))
            Copy(property, variable, useLiveValues && multiplyByItemCount ? stack.count : 1);
        else
            return;
        // Reached only after a value was copied. The paths that find no property or unequal types
        // return earlier.
        variable.Upload(varLocation, _runtimeVariables);
    }

    /// <summary>
    /// Changes the property on the given stack itself. A stack without that property is skipped
    /// with a warning, and the loop in Run goes on with the next.
    /// </summary>
    private void WriteProperty(InvInstance stack, GVar variable)
    {
        if (stack.GetProperty(propertyID) is not { } property)
            LogWarning($"Cannot find property with ID {propertyID} on Inventory item ID {stack.itemID}");
        else if (TypesMatch(variable, property))
            Copy(variable, property, 1);
    }

    /// <summary>
    /// Logs the mismatch itself, so callers only have to stop.
    /// </summary>
    private bool TypesMatch(GVar variable, InvVar property)
    {
        if (variable.type != property.type)
            LogWarning(
                $"Cannot assign {varLocation} Variable {variable.label}'s value from '{property.label}' property because their types do not match."
            );
        return variable.type == property.type;
    }

    /// <summary>
    /// Switches on the target's type and reads the matching field of the source, so both must have
    /// the same type. The callers check this with TypesMatch first.
    /// </summary>
    private static void Copy(GVar from, GVar to, int multiplier)
    {
        switch (to.type)
        {
            case VariableType.Integer:
                to.IntegerValue = from.val * multiplier;
                break;
            case VariableType.Float:
                to.FloatValue = from.floatVal * multiplier;
                break;
            case VariableType.String:
                // Without a new line ID, the old text's translations would still be shown.
                to.textValLineID = from.canTranslate ? from.textValLineID : -1;
                to.CreateRuntimeTranslations();
                to.TextValue = from.textVal;
                break;
            // The value is the index of a choice and not a quantity, so the multiplier is left
            // out.
            case VariableType.PopUp:
                to.IntegerValue = from.val;
                break;
            // The remaining types have no single field to copy here and are left to
            // CopyFromVariable, which gets no multiplier.
            default:
                to.CopyFromVariable(from, VariableLocation.Local);
                break;
        }
    }
}
