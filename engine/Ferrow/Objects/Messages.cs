using System.Reflection;

namespace Ferrow;

/// <summary>Calls methods by name, as content and animation events ask for them.</summary>
internal static class Messages
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<(Type, string, bool), MethodInfo?> _methods = [];

    /// <summary>Calls the method if the target has it; a method without parameters accepts a message with an argument.</summary>
    public static bool Deliver(object target, string name, object? argument)
    {
        if (Find(target.GetType(), name, argument is not null) is not { } method) return false;
        try
        {
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [argument], null);
        }
        catch (Exception exception)
        {
            Log.Error(exception, target as FerrowObject);
        }
        return true;
    }

    /// <summary>
    /// The method of this name with at most one parameter, whatever its visibility. Where there are several forms, the message
    /// means the one that takes just what it brings.
    /// </summary>
    public static MethodInfo? Find(Type type, string name, bool hasArgument)
    {
        if (_methods.TryGetValue((type, name, hasArgument), out MethodInfo? method)) return method;
        for (Type? at = type; at is not null && method is null; at = at.BaseType)
        {
            method = at.GetMethods(AnyMethod | BindingFlags.DeclaredOnly)
                .Where(m => m.Name == name && m.GetParameters().Length <= 1)
                .MinBy(m => Math.Abs(m.GetParameters().Length - (hasArgument ? 1 : 0)));
        }
        return _methods[(type, name, hasArgument)] = method;
    }
}
