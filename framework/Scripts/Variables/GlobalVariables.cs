/*
 * Finds global variables by ID or label and reads or writes their values. Typed getters go through
 * Read, which can refresh the variable from its link and warns about an unknown ID; setters go
 * through the private Set, which writes first and uploads afterwards. The list belongs to the
 * runtime variables and is null while these are absent, in which case getters return a default and
 * setters do nothing.
 */
namespace TLW;

/// <summary>
/// Access to the game's global variables. With <c>synchronise</c>, the value is fetched from the variable's link before a read,
/// and sent to it after a write.
/// </summary>
public static class GlobalVariables
{
    public static List<GVar>? GetAllVars() => KickStarter.Optional.runtimeVariables?.globalVars;

    /// <summary>
    /// Doesn't synchronise by default, unlike the typed getters, so a plain look-up leaves script
    /// links alone.
    /// </summary>
    public static GVar? GetVariable(int id, bool synchronise = false) => Synchronised(GetAllVars()?.WithID(id), synchronise);

    public static GVar? GetVariable(string name, bool synchronise = false) =>
        Synchronised(GetAllVars()?.WithLabel(name), synchronise);

    public static int GetIntegerValue(int id, bool synchronise = true) => Read(id, synchronise)?.IntegerValue ?? 0;

    public static bool GetBooleanValue(int id, bool synchronise = true) => Read(id, synchronise)?.BooleanValue ?? false;

    public static float GetFloatValue(int id, bool synchronise = true) => Read(id, synchronise)?.FloatValue ?? 0;

    public static Vector3 GetVector3Value(int id, bool synchronise = true) => Read(id, synchronise)?.Vector3Value ?? default;

    /// <summary>The display text in that language.</summary>
    public static string GetStringValue(int id, bool synchronise = true, int languageNumber = 0) =>
        Read(id, synchronise)?.GetValue(languageNumber) ?? "";

    /// <summary>The chosen label in that language.</summary>
    public static string GetPopupValue(int id, bool synchronise = true, int languageNumber = 0) =>
        Read(id, synchronise) is { } variable ? variable.GetPopUpForIndex(variable.IntegerValue, languageNumber) : "";

    public static void SetIntegerValue(int id, int value, bool synchronise = true) =>
        Set(id, value, synchronise, static (variable, value) => variable.IntegerValue = value);

    public static void SetBooleanValue(int id, bool value, bool synchronise = true) =>
        Set(id, value, synchronise, static (variable, value) => variable.BooleanValue = value);

    public static void SetStringValue(int id, string value, bool synchronise = true) =>
        Set(id, value, synchronise, static (variable, value) => variable.SetStringValue(value));

    public static void SetFloatValue(int id, float value, bool synchronise = true) =>
        Set(id, value, synchronise, static (variable, value) => variable.FloatValue = value);

    public static void SetVector3Value(int id, Vector3 value, bool synchronise = true) =>
        Set(id, value, synchronise, static (variable, value) => variable.Vector3Value = value);

    /// <summary>
    /// For a pop-up, the IntegerValue setter clamps the number: with three labels, 5 is stored as
    /// 2.
    /// </summary>
    public static void SetPopupValue(int id, int value, bool synchronise = true) => SetIntegerValue(id, value, synchronise);

    public static void BackupAll() => GetAllVars()?.BackupAll();

    public static void UploadAll()
    {
        if (GetAllVars() is not { } variables)
            return;
        foreach (GVar variable in variables)
            variable.Upload();
    }

    /// <summary>
    /// Only script links react; Download does nothing for variables linked to the options.
    /// </summary>
    public static void DownloadAll()
    {
        if (GetAllVars() is not { } variables)
            return;
        foreach (GVar variable in variables)
            variable.Download();
    }

    private static GVar? Read(int id, bool synchronise)
    {
        GVar? variable = GetVariable(id, synchronise);
        // A null list means the runtime variables aren't available, so only a miss in an existing
        // list is reported.
        if (variable is null && GetAllVars() != null)
            TLWDebug.LogWarning($"Variable with ID={id} not found");
        return variable;
    }

    /// <summary>
    /// Download changes the variable itself, so callers get the same instance with its new value; a
    /// null passes through.
    /// </summary>
    private static GVar? Synchronised(GVar? variable, bool synchronise)
    {
        if (synchronise)
            variable?.Download();
        return variable;
    }

    /// <summary>
    /// The value reaches the callback as an argument, which lets the callers use static lambdas
    /// that capture nothing.
    /// </summary>
    private static void Set<T>(int id, T value, bool synchronise, Action<GVar, T> set)
    {
        if (GetVariable(id) is not { } variable)
            return;
        set(variable, value);
        // The upload must follow the write, because a listener on the link reads the value from
        // the variable.
        if (synchronise)
            variable.Upload();
    }
}
