namespace TLW;

/// <summary>A named set of values that a list of variables can be given at once.</summary>
public class VarPreset
{
    public string label = "New preset";
    public int ID;
    public List<PresetValue> presetValues = [];

    public VarPreset() { }

    /// <summary>A new preset of the variables' present values, for a list whose presets have the given IDs.</summary>
    public VarPreset(List<GVar> vars, int[] idArray)
    {
        ID = NewID.For(idArray);
        UpdateCollection(vars);
    }

    /// <summary>Keeps one value for each variable of the list, and none for variables that are gone.</summary>
    public void UpdateCollection(List<GVar> vars)
    {
        foreach (GVar variable in vars)
            UpdateCollection(variable);
        presetValues.RemoveAll(value => !vars.Exists(variable => variable.id == value.id));
    }

    public void UpdateCollection(GVar variable) => GetPresetValue(variable);

    public PresetValue GetPresetValue(GVar variable)
    {
        if (GetPresetValue(variable.id) is { } known)
            return known;
        PresetValue added = new(variable);
        presetValues.Add(added);
        return added;
    }

    public PresetValue? GetPresetValue(int variableID) => presetValues.Find(value => value.id == variableID);
}
