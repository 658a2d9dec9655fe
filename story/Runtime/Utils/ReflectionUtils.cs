using System.Reflection;

namespace Corvel;

/// <summary>Reflection helpers for a game's service and its content tools. The story layer itself does not use them.</summary>
public static class ReflectionUtils
{
    private const BindingFlags NonPublicField = BindingFlags.Instance | BindingFlags.NonPublic;

    /// <summary>Searches every loaded assembly. The interface itself is part of the result.</summary>
    public static IEnumerable<Type> GetTypesImplementingInterface(Type interfaceType) =>
        AppDomain.CurrentDomain.GetAssemblies().SelectMany(GetLoadableTypes).Where(interfaceType.IsAssignableFrom);

    /// <summary>Reads a non-public instance field.</summary>
    public static T? GetFieldValue<T>(string memberName, object instance) =>
        (T?)GetField(memberName, instance).GetValue(instance);

    /// <summary>Writes a non-public instance field.</summary>
    public static void SetFieldValue(string memberName, object instance, object? value) =>
        GetField(memberName, instance).SetValue(instance, value);

    private static FieldInfo GetField(string memberName, object instance)
    {
        // A type's own look-up does not return the private fields of its base classes.
        for (Type? type = instance.GetType(); type is not null; type = type.BaseType)
        {
            if (type.GetField(memberName, NonPublicField) is { } field)
                return field;
        }
        throw new InvalidOperationException($"No non-public field \"{memberName}\" found on {instance.GetType().Name}");
    }

    /// <summary>An assembly with a missing optional dependency still has its other types.</summary>
    private static IEnumerable<Type> GetLoadableTypes(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException exception)
        {
            return exception.Types.OfType<Type>();
        }
    }
}
