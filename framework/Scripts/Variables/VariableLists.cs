/*
 * Scans lists from the start for an ID or label and returns the first match, or null when there is
 * none, so that the holders of each scope share the same look-up rules.
 */
namespace TLW;

/// <summary>Operations on a list of variables of any scope. Look-ups allocate nothing.</summary>
public static class VariableLists
{
    public static GVar? WithID(this List<GVar> variables, int id)
    {
        // A plain loop avoids the closure that a lambda capturing the ID would allocate on each
        // call.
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
