namespace Ferrow;

public static class Preferences
{
    public static string? GetText(string key) => throw null!;
    public static int? GetInt(string key) => throw null!;
    public static void Set(string key, string value) => throw null!;
    public static void Set(string key, int value) => throw null!;
    public static bool Has(string key) => throw null!;
    public static void Delete(string key) => throw null!;
}
