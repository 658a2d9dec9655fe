namespace TLW;

/// <summary>What every list of variables can do, whatever its scope. Looking a variable up allocates nothing.</summary>
public static class VariableLists
{
    public static GVar? WithID(this List<GVar> variables, int id)
    {
        foreach (GVar variable in variables)
            if (variable.id == id)
                return variable;
        return null;
    }

    public static GVar? WithLabel(this List<GVar> variables, string label)
    {
        foreach (GVar variable in variables)
            if (variable.label == label)
                return variable;
        return null;
    }

    public static VarPreset? WithID(this List<VarPreset> presets, int id) => presets.Find(preset => preset.ID == id);

    public static void BackupAll(this List<GVar> variables)
    {
        foreach (GVar variable in variables)
            variable.BackupValue();
    }
}
