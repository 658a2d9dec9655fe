/*
 * Writes the variables of a Variables component as save text and puts loaded values back into the
 * same list, with a Download before each save and an Upload after each load.
 */
namespace TLW;

/// <summary>Saves the values of a <see cref="TLW.Variables"/> component.</summary>
public class RememberVariables : Remember
{
    private Variables? Variables => GameObject.Get<Variables>();

    public override string SaveData()
    {
        if (Variables is not { } variables)
            return "";

        // This must come before CreateVariablesData, which builds the text from the same list.
        foreach (GVar variable in variables.vars)
            variable.Download(VariableLocation.Component, variables);
        return Write(
            new VariablesData
            {
                variablesData = SaveSystem.CreateVariablesData(variables.vars, false, VariableLocation.Component),
            }
        );
    }

    public override void LoadData(string stringData)
    {
        if (Variables is not { } variables || Read<VariablesData>(stringData) is not { } data)
            return;

        // The existing variables are updated, not copied, so the Upload and backup below act on
        // the component's own entries.
        foreach (GVar variable in SaveSystem.UnloadVariablesData(data.variablesData, updateExistingVars: true, variables.vars))
        {
            variable.Upload(VariableLocation.Component, variables);
            variable.BackupValue();
        }
    }
}
