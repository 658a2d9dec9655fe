/*
 * Holds a scene's variables and presets, and gives scripts static getters and setters that find a
 * variable by ID in the current scene's holder. When there is no holder or no such variable, the
 * getters fall back to zero, false or empty text, and the setters do nothing. Look-ups return the
 * listed GVar itself, so a change made through the result is a change to the scene's variable.
 */
namespace TLW;

/// <summary>The variables of one scene, on its engine object. They change in place, and the scene's save data keeps them.</summary>
public class LocalVariables : Component, ITranslatable
{
    public List<GVar> localVars = [];
    public List<VarPreset> varPresets = [];

    /// <summary>Called when the framework starts in the scene.</summary>
    public void OnInitGameEngine()
    {
        foreach (GVar variable in localVars)
            variable.CreateRuntimeTranslations();
        BackupAllValues();
    }

    public void BackupAllValues() => localVars.BackupAll();

    public void AssignFromPreset(VarPreset varPreset)
    {
        // Pairs are matched by ID, not by position, so the preset may be in another order. A
        // variable without an entry keeps its value, and an entry whose ID is not in the list is
        // ignored. Unlike the preset assignment for globals, no Upload follows.
        foreach (GVar variable in localVars)
        foreach (PresetValue value in varPreset.presetValues)
            if (value.id == variable.id)
                variable.AssignPreset(value);
    }

    public void AssignFromPreset(int varPresetID)
    {
        if (GetPreset(varPresetID) is { } preset)
            AssignFromPreset(preset);
    }

    public VarPreset? GetPreset(int varPresetID) => varPresets.WithID(varPresetID);

    /// <summary>
    /// The index is a position in localVars, not a variable ID, and one outside the list throws.
    /// </summary>
    public string GetTranslatableString(int index) => localVars[index].GetTranslatableString(index);

    public int GetTranslationID(int index) => localVars[index].GetTranslationID(index);

    public TLW_TextType GetTranslationType(int index) => localVars[index].GetTranslationType(index);

    // Static access to a scene's variables; without a holder, the current scene's.

    public static List<GVar>? GetAllVars() => KickStarter.Optional.localVariables?.localVars;

    /// <summary>
    /// The fallback picks the holder, not the variable: if a given holder lacks the ID, the result
    /// is null and the current scene is not searched.
    /// </summary>
    public static GVar? GetVariable(int id, LocalVariables? localVariables = null) =>
        (localVariables.OrNull() ?? KickStarter.Optional.localVariables)?.localVars.WithID(id);

    /// <summary>
    /// Labels must match exactly, including case, and the first match wins.
    /// </summary>
    public static GVar? GetVariable(string name, LocalVariables? localVariables = null) =>
        (localVariables.OrNull() ?? KickStarter.Optional.localVariables)?.localVars.WithLabel(name);

    public static int GetIntegerValue(int id) => GetVariable(id)?.IntegerValue ?? 0;

    public static bool GetBooleanValue(int id) => GetVariable(id)?.BooleanValue ?? false;

    public static float GetFloatValue(int id) => GetVariable(id)?.FloatValue ?? 0;

    public static Vector3 GetVector3Value(int id) => GetVariable(id)?.Vector3Value ?? default;

    public static string GetStringValue(int id, int languageNumber = 0) => GetVariable(id)?.GetValue(languageNumber) ?? "";

    public static string GetPopupValue(int id, int languageNumber = 0) => GetStringValue(id, languageNumber);

    public static void SetIntegerValue(int id, int value)
    {
        if (GetVariable(id) is { } variable)
            variable.IntegerValue = value;
    }

    public static void SetBooleanValue(int id, bool value)
    {
        if (GetVariable(id) is { } variable)
            variable.BooleanValue = value;
    }

    public static void SetStringValue(int id, string value) => GetVariable(id)?.SetStringValue(value);

    public static void SetFloatValue(int id, float value)
    {
        if (GetVariable(id) is { } variable)
            variable.FloatValue = value;
    }

    public static void SetVector3Value(int id, Vector3 value)
    {
        if (GetVariable(id) is { } variable)
            variable.Vector3Value = value;
    }

    /// <summary>
    /// Stores the choice as the variable's integer, so GetIntegerValue reads back what was set
    /// here, while GetPopupValue returns text.
    /// </summary>
    public static void SetPopupValue(int id, int value) => SetIntegerValue(id, value);
}
