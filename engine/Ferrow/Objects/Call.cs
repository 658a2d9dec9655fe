using System.Reflection;
using System.Runtime.Serialization;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// A method call defined in content: <c>{ "target": "#Door:Hotspot", "method": "TurnOff" }</c>, with an "argument" if the method
/// takes one. Naming a property sets it. If the target is a scene object without that member, the call goes to its components.
/// </summary>
internal sealed class Call
{
    public FerrowObject? Target;
    public string Method = "";

    [DataMember(Name = "argument")]
    public object? Argument;

    public void Run()
    {
        if (!Target.Alive())
            return;
        if (!Messages.Deliver(Target, Method, Argument))
            (Target as GameObject)?.Send(Method, Argument);
    }

    /// <summary>Reads a call; the method decides how its argument is read.</summary>
    public static object Read(JsonElement json, ContentReader reader)
    {
        var call = new Call();
        if (json.ValueKind != JsonValueKind.Object)
            throw reader.Fail("a call in braces is needed: { \"target\", \"method\", \"argument\" }");
        reader.Fill(call, json, "argument");
        if (call.Target is null)
            throw reader.Fail("the call has no \"target\"");
        bool hasArgument = json.TryGetKey("argument", out JsonElement argument);
        if (FindMethod(call.Target, call.Method, hasArgument) is not { } method)
            throw reader.Fail($"{call.Target} has no method \"{call.Method}\"");
        call.Method = method.Name;
        if (!hasArgument)
            return call;
        reader.Enter("argument");
        if (method.GetParameters() is not [var parameter])
            throw reader.Fail($"\"{call.Method}\" takes none");
        call.Argument = reader.Read(argument, ContentType.Of(parameter.ParameterType));
        reader.Leave();
        return call;
    }

    private static MethodInfo? FindMethod(FerrowObject target, string name, bool hasArgument)
    {
        if (Messages.Find(target.GetType(), name, hasArgument) is { } own)
            return own;
        if (Messages.Find(target.GetType(), "set_" + name, hasArgument) is { } setter)
            return setter;
        if (target is not GameObject it)
            return null;
        foreach (Component component in it.Components)
            if (FindMethod(component, name, hasArgument) is { } method)
                return method;
        return null;
    }
}
