namespace TLW;

/// <summary>Follows one of its outputs at random.</summary>
public class ActionRandomCheck : ActionCheckMultiple
{
    /// <summary>Never takes the same output twice in a row.</summary>
    public bool disallowSuccessive;

    /// <summary>Keeps the last output in an integer variable, so that it survives saving and loading.</summary>
    public bool saveToVariable = true;
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    /// <summary>The last output when no variable keeps it.</summary>
    public int ownVarValue = -1;

    private GVar? _variable;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Check random number";
    public override string Description => "Follows a random output.";

    public static ActionRandomCheck CreateNew(int numOutcomes, bool disallowSuccessive) =>
        new()
        {
            numSockets = numOutcomes,
            disallowSuccessive = disallowSuccessive,
            saveToVariable = false,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        Variables? component = AssignFile(variablesConstantID, variables);
        _variable =
            saveToVariable && disallowSuccessive
                ? AssignVariable(parameters, parameterID, location, variableID, ref component)
                : null;
    }

    public override int GetNextOutputIndex()
    {
        if (numSockets <= 0)
        {
            LogWarning("Could not compute Random check because no values were possible!");
            return -1;
        }
        int outcome = Chance.Int(0, numSockets);
        if (numSockets < 2 || !disallowSuccessive)
            return outcome;

        GVar? store = _variable is { type: VariableType.Integer } ? _variable : null;
        if (saveToVariable && store is null)
            LogWarning("No Integer variable found!");
        // Each run of an asset has copies of its actions, so the outcome is kept in the original.
        ActionRandomCheck keeper = (ActionRandomCheck)Original;
        int last = store?.IntegerValue ?? keeper.ownVarValue;
        while (outcome == last)
            outcome = Chance.Int(0, numSockets);
        store?.IntegerValue = outcome;
        return keeper.ownVarValue = outcome;
    }
}
