namespace Ferrow;

public static class Types
{
    internal static void LoadAssemblies() { }
    public static Type? Find(string name) => throw null!;
    public static object? Create(string name) => throw null!;
    public static bool Register(string name, Type type) => throw null!;
    public static T Clone<T>(T record) where T : class => throw null!;
}
