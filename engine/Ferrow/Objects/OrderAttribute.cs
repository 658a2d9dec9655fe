namespace Ferrow;

/// <summary>Sets a component class's execution order: lower runs earlier, and the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    internal int Order { get; } = order;
}
