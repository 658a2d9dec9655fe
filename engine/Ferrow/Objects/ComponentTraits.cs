using System.Collections.Concurrent;
using System.Reflection;

namespace Ferrow;

/// <summary>Cached facts about a component class: its execution order, and which callbacks it overrides.</summary>
internal sealed class ComponentTraits
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> _traits = new();
    private static readonly Callback[] _callbacks = Enum.GetValues<Callback>();

    private readonly bool[] _overrides = new bool[_callbacks.Length];

    private ComponentTraits(Type type)
    {
        // The engine's components run first in each phase, so that they are ready for the others.
        bool isEngine = type.Assembly == typeof(Component).Assembly;
        Order = isEngine ? long.MinValue : type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        foreach (Callback callback in _callbacks)
            _overrides[(int)callback] = type.GetMethod("On" + callback, Type.EmptyTypes)!.DeclaringType != typeof(Component);
        HearsContacts = type.GetMethod(nameof(Component.OnContact))!.DeclaringType != typeof(Component);
    }

    /// <summary>Lower comes first.</summary>
    public long Order { get; }

    public bool HearsContacts { get; }

    public static ComponentTraits Of(Type type) => _traits.GetOrAdd(type, static t => new ComponentTraits(t));

    public bool Overrides(Callback callback) => _overrides[(int)callback];
}
