namespace Ferrow;

/// <summary>Brings pointer, moves and submits to the controls.</summary>
internal sealed class InterfaceSystem
{
    public void HandleInput() { }
}
