using System.Text.Json;

namespace Corvel;

/// <summary>
/// Keeps the story layer's state as text in reserved global variables, so that it travels in the framework's saves and options.
/// A variable is looked up at every use, because a restart replaces the variable objects.
/// </summary>
public static class VariableUtils
{
    public static string GetLibraryVarName(LibraryVariable var) => $"Reserved/{var}";

    public static GVar GetGlobalVariable(LibraryVariable var) => GetGlobalVariable(GetLibraryVarName(var));

    public static GVar GetGlobalVariable(string variableName)
    {
        List<GVar> variables = App.IsPlaying ? KickStarter.runtimeVariables.globalVars : KickStarter.variablesManager.vars;
        return variables.Find(variable => variable.label == variableName)
            ?? throw new InvalidOperationException($"Global variable \"{variableName}\" not defined");
    }

    public static string GetInkState() => Read(LibraryVariable.InkState);

    /// <summary>The variable's value in a saved game's variables text; empty when it has none.</summary>
    public static string ReadFrom(string variablesText, LibraryVariable var)
    {
        GVar saved = new() { id = GetGlobalVariable(var).id, type = VariableType.String };
        SaveSystem.UnloadVariablesData(variablesText, updateExistingVars: true, [saved]);
        return saved.textVal;
    }

    public static void SetInkState(string json) => Write(LibraryVariable.InkState, json);

    public static ExtendedSaveState GetExtendedSaveState()
    {
        string json = Read(LibraryVariable.ExtendedSaveState);
        return string.IsNullOrWhiteSpace(json)
            ? ExtendedSaveState.CreateNew()
            : JsonUtils.Deserialize<ExtendedSaveState>(json, JsonUtils.Usage.ExtendedSaveState);
    }

    public static void SetExtendedSaveState(ExtendedSaveState state) =>
        Write(LibraryVariable.ExtendedSaveState, JsonUtils.Serialize(state, JsonUtils.Usage.ExtendedSaveState));

    /// <summary>A damaged profile gives the defaults: it is read at every start, and the player could never get past it.</summary>
    public static ExtendedOptionsState GetExtendedOptionsState()
    {
        string json = Read(LibraryVariable.ExtendedOptionsState);
        if (string.IsNullOrWhiteSpace(json))
            return ExtendedOptionsState.CreateNew();
        try
        {
            return JsonUtils.Deserialize<ExtendedOptionsState>(json, JsonUtils.Usage.ExtendedOptionsState);
        }
        catch (JsonException exception)
        {
            Log.Error($"{exception.Message} The defaults are used instead.");
            return ExtendedOptionsState.CreateNew();
        }
    }

    public static void SetExtendedOptionsState(ExtendedOptionsState state) =>
        Write(LibraryVariable.ExtendedOptionsState, JsonUtils.Serialize(state, JsonUtils.Usage.ExtendedOptionsState));

    public static string GetActionLog() => Read(LibraryVariable.ActionLog);

    public static void AppendToActionLog(string text) => Write(LibraryVariable.ActionLog, GetActionLog() + text);

    public static void ResetActionLog() => Write(LibraryVariable.ActionLog, "");

    private static string Read(LibraryVariable variable) => GetGlobalVariable(variable).textVal;

    private static void Write(LibraryVariable variable, string text) => GetGlobalVariable(variable).SetStringValue(text);
}

/// <summary>The reserved variables. The first four must exist as string variables; the slots are only reserved names.</summary>
public enum LibraryVariable
{
    InkState,
    ExtendedSaveState,

    /// <summary>The one that is linked to the options instead of being saved with a game.</summary>
    ExtendedOptionsState,
    ActionLog,
    Slot4,
    Slot5,
    Slot6,
    Slot7,
    Slot8,
    Slot9,
}
