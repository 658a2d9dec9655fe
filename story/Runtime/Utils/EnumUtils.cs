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

    /// <summary>The value of exactly that name. Unlike <c>Enum.TryParse</c>, this refuses numbers and lists of names.</summary>
    public static T? ParseName<T>(string? name)
        where T : struct, Enum => name is not null && Enum.IsDefined(typeof(T), name) ? Enum.Parse<T>(name) : null;
}
