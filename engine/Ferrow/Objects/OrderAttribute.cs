namespace Ferrow;

/// <summary>Places a component's callbacks before (lower) or after (higher) those of other kinds; without it the order is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    internal int Order { get; } = order;
}
