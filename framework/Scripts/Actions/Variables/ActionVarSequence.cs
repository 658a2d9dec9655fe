namespace TLW;

/// <summary>Follows the next of its outputs each time it runs.</summary>
public class ActionVarSequence : ActionCheckMultiple
{
    /// <summary>Begins again with the first output after the last, which otherwise repeats.</summary>
    public bool doLoop;

    /// <summary>Counts in an integer variable, which survives saving and loading. It holds the next output's number, from 1.</summary>
    public bool saveToVariable;
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    /// <summary>The index of the next output when no variable counts.</summary>
    public int ownVarValue;

    private GVar? _variable;
    private Variables? _component;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Run sequence";
    public override string Description => "Follows a different output each time it is run.";

    public static ActionVarSequence CreateNew(int numOutputs, bool doLoop) => new() { numSockets = numOutputs, doLoop = doLoop };

    public override void ResetAssetValues() => ownVarValue = 0;

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _component = AssignFile(variablesConstantID, variables);
        _variable = saveToVariable ? AssignVariable(parameters, parameterID, location, variableID, ref _component) : null;
    }

    public override int GetNextOutputIndex()
    {
        if (numSockets <= 0)
            return -1;
        return saveToVariable ? CountInVariable() : CountOwn();
    }

    /// <summary>Each run of an asset has copies of its actions, so the count is kept in the original.</summary>
    private int CountOwn()
    {
        ActionVarSequence counter = (ActionVarSequence)Original;
        int output = counter.ownVarValue;
        counter.ownVarValue = After(output);
        return output;
    }

    private int CountInVariable()
    {
        if (_variable is null)
            return -1;
        if (_variable.type != VariableType.Integer)
        {
            LogWarning("'Variable: Run sequence' Action is referencing a Variable that does not exist or is not an Integer!");
            return -1;
        }
        int output = Math.Max(_variable.IntegerValue, 1) - 1;
        _variable.IntegerValue = After(output) + 1;
        _variable.Upload(location, _component);
        return output;
    }

    private int After(int output)
    {
        if (output + 1 < numSockets)
            return output + 1;
        return doLoop ? 0 : numSockets - 1;
    }
}
