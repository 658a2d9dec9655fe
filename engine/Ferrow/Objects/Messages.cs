using System.Reflection;

namespace Ferrow;

/// <summary>
/// Calls methods by name, for content and animation events. Sending allocates nothing, because clips send a message at every
/// footstep.
/// </summary>
internal static class Messages
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<(Type, string, bool), Receiver?> _receivers = [];

    private sealed record Receiver(MethodInfo Method, MethodInvoker Invoker, bool TakesArgument);

    /// <summary>Calls the method if the target has it; a method without parameters accepts a message with an argument.</summary>
    public static bool Deliver(object target, string name, object? argument)
    {
        if (FindReceiver(target.GetType(), name, argument is not null) is not { } receiver)
            return false;
        try
        {
            if (receiver.TakesArgument)
                receiver.Invoker.Invoke(target, argument);
            else
                receiver.Invoker.Invoke(target);
        }
        catch (Exception exception)
        {
            Log.Error(exception, target as FerrowObject);
        }
        return true;
    }

    /// <summary>
    /// The method of this name with at most one parameter, of any visibility. Among overloads, the one whose parameter count
    /// matches the message is chosen.
    /// </summary>
    public static MethodInfo? Find(Type type, string name, bool hasArgument) => FindReceiver(type, name, hasArgument)?.Method;

    private static Receiver? FindReceiver(Type type, string name, bool hasArgument)
    {
        if (_receivers.TryGetValue((type, name, hasArgument), out Receiver? receiver))
            return receiver;
        MethodInfo? method = null;
        for (Type? at = type; at is not null && method is null; at = at.BaseType)
        {
            method = at.GetMethods(AnyMethod | BindingFlags.DeclaredOnly)
                .Where(m => m.Name == name && m.GetParameters().Length <= 1)
                .MinBy(m => Math.Abs(m.GetParameters().Length - (hasArgument ? 1 : 0)));
        }
        return _receivers[(type, name, hasArgument)] = method is null
            ? null
            : new Receiver(method, MethodInvoker.Create(method), method.GetParameters().Length > 0);
    }
}
