using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace Ferrow;

/// <summary>
/// The type registry, from short names to classes: for content, for engines chosen by name and for component look-ups. It holds
/// the public types of every assembly in the program's folder that references Ferrow, directly or indirectly. Where two classes
/// share a short name, each is found as "Namespace.Name" only.
/// </summary>
public static class Types
{
    private static readonly ConcurrentDictionary<string, Type[]> _named = new();
    private static readonly List<Assembly> _assemblies = FindAssemblies();
    private static bool _areInitialised;

    static Types()
    {
        foreach (Assembly assembly in _assemblies)
        {
            foreach (Type type in assembly.GetExportedTypes())
            {
                Enter(type.Name, type);
                Enter($"{type.Namespace}.{type.Name}", type);
            }
        }
    }

    /// <summary>The class of this name; null for an unknown name and for one that several classes share.</summary>
    public static Type? Find(string name) => _named.TryGetValue(name, out Type[]? types) && types.Length == 1 ? types[0] : null;

    /// <summary>A new object of the class of this name, or null when there is none that can be made without arguments.</summary>
    public static object? Create(string name) =>
        Find(name) is { } type && ContentType.Of(type) is { CanCreate: true } it ? it.Create() : null;

    /// <summary>Registers an alias for a class; false if the name is taken.</summary>
    public static bool Register(string name, Type type) => _named.TryAdd(name, [type]);

    /// <summary>A new record or data asset with the same content: nested records and lists are copied, references are kept.</summary>
    public static T Clone<T>(T record)
        where T : class => Copier.Clone(record);

    /// <summary>Gives an existing record the content of another, copied as by <see cref="Clone"/>.</summary>
    public static void CopyFields<T>(T from, T to)
        where T : class => Copier.CopyFields(from, to);

    /// <summary>Runs the module initialisers of all our assemblies, dependencies first: they register names and resets.</summary>
    internal static void LoadAssemblies()
    {
        if (_areInitialised)
            return;
        _areInitialised = true;
        foreach (Assembly assembly in _assemblies)
            RuntimeHelpers.RunModuleConstructor(assembly.ManifestModule.ModuleHandle);
    }

    /// <summary>
    /// All classes of this name that are assignable to <paramref name="kind"/>, which usually resolves an ambiguous name.
    /// </summary>
    internal static Type[] FindAll(string name, Type kind) =>
        _named.TryGetValue(name, out Type[]? types) ? Array.FindAll(types, kind.IsAssignableFrom) : [];

    /// <summary>True for types of the engine and of what builds on it: the only ones that content may fill.</summary>
    internal static bool IsOurs(Type type) => _assemblies.Contains(type.Assembly);

    private static void Enter(string name, Type type) =>
        _named.AddOrUpdate(name, static (_, added) => [added], static (_, others, added) => [.. others, added], type);

    private static List<Assembly> FindAssemblies()
    {
        Dictionary<string, List<string>> references = [];
        foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (!IsOfRuntime(name) && ReadReferences(file) is { } names)
                references[name] = names;
        }

        List<string> ours = [];
        foreach (string name in references.Keys.Order(StringComparer.Ordinal))
            Visit(name);
        return ours.ConvertAll(Assembly.Load);

        void Visit(string name)
        {
            if (!references.Remove(name, out List<string>? below))
                return;
            below.ForEach(Visit);
            if (name == "Ferrow" || below.Exists(ours.Contains))
                ours.Add(name);
        }
    }

    /// <summary>A self-contained build has some 170 of these beside the program.</summary>
    private static bool IsOfRuntime(string name) =>
        name.StartsWith("System.", StringComparison.Ordinal) || name.StartsWith("Microsoft.", StringComparison.Ordinal);

    /// <summary>The assemblies that a file references, read without loading it; null for a native library.</summary>
    private static List<string>? ReadReferences(string file)
    {
        using var image = new PEReader(File.OpenRead(file));
        if (!image.HasMetadata)
            return null;
        MetadataReader reader = image.GetMetadataReader();
        return [.. reader.AssemblyReferences.Select(handle => reader.GetString(reader.GetAssemblyReference(handle).Name))];
    }
}
