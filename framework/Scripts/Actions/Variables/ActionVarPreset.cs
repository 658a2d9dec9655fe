namespace TLW;

/// <summary>Gives all global or all local variables the values of a preset.</summary>
public class ActionVarPreset : Action
{
    /// <summary>An asset has no local presets: it always applies a global one.</summary>
    public VariableLocation location;
    public int presetID;
    public int parameterID = -1;

    /// <summary>Skips the variables that are stored with the player's options.</summary>
    public bool ignoreOptionLinked;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Assign preset";
    public override string Description => "Assigns the values of a preset to all global or local variables.";

    /// <summary>The variables may have been changed since.</summary>
    public override bool RepeatsWhenSkipped => false;

    private bool IsLocal => location == VariableLocation.Local && !isAssetFile;

    public static ActionVarPreset CreateNew_Global(int presetID) => new() { presetID = presetID };

    public static ActionVarPreset CreateNew_Local(int presetID) =>
        new() { location = VariableLocation.Local, presetID = presetID };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        presetID = AssignVariableID(parameters, parameterID, presetID);

    public override float Run()
    {
        if (IsLocal)
            SceneVariables?.AssignFromPreset(presetID);
        else
            KickStarter.runtimeVariables.AssignFromPreset(presetID, ignoreOptionLinked);
        return 0;
    }
}
