/*
 * Gives one fixed answer per query: false, zero, an empty string, the zero vector or null. No
 * state is kept and no argument is looked at, so the calls may come in any order, and a value
 * passed to a setter is dropped.
 */
namespace TLW;

/// <summary>The place for a bridge to a visual scripting package. This game has none, so every operation does nothing.</summary>
public static class PlayMakerIntegration
{
    /// <summary>
    /// Lets a caller tell an absent bridge from a variable that really holds 0 or false, which the
    /// getters can't show.
    /// </summary>
    public static bool IsDefinePresent() => false;

    public static bool HasFSM(GameObject gameObject) => false;

    public static void CallEvent(GameObject linkedObject, string eventName, string fsmName = "") { }

    public static int GetInt(string variableName, Variables? variables = null) => 0;

    public static bool GetBool(string variableName, Variables? variables = null) => false;

    public static string GetString(string variableName, Variables? variables = null) => "";

    public static float GetFloat(string variableName, Variables? variables = null) => 0;

    public static Vector3 GetVector3(string variableName, Variables? variables = null) => default;

    /// <summary>
    /// Null is the regular result here, so callers have to handle it.
    /// </summary>
    public static GameObject? GetGameObject(string variableName, Variables? variables = null) => null;

    public static FerrowObject? GetObject(string variableName, Variables? variables = null) => null;

    /// <summary>
    /// After a call with the value 5, GetInt for the same name still returns 0.
    /// </summary>
    public static void SetInt(string variableName, int value, Variables? variables = null) { }

    public static void SetBool(string variableName, bool value, Variables? variables = null) { }

    public static void SetString(string variableName, string value, Variables? variables = null) { }

    public static void SetFloat(string variableName, float value, Variables? variables = null) { }

    public static void SetVector3(string variableName, Vector3 value, Variables? variables = null) { }

    public static void SetGameObject(string variableName, GameObject? value, Variables? variables = null) { }

    public static void SetObject(string variableName, FerrowObject? value, Variables? variables = null) { }
}
