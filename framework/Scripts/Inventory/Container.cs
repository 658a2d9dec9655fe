namespace TLW;

/// <summary>A place in a scene that holds inventory items.</summary>
public class Container : RegisteredComponent
{
    public InvCollection InvCollection { get; } = new();
}
