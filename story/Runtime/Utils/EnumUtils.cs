namespace Corvel;

/// <summary>The names and values of an enumeration, in value order.</summary>
public static class EnumUtils
{
    public static string[] GetNames<T>()
        where T : struct, Enum => Enum.GetNames<T>();

    public static T[] GetValues<T>()
        where T : struct, Enum => Enum.GetValues<T>();

    /// <summary>Case-sensitive; a number counts as a name.</summary>
    public static bool ContainsName<T>(string valueName)
        where T : struct, Enum => Enum.TryParse<T>(valueName, out _);
}
