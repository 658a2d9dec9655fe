namespace Ferrow;

/// <summary>Brings pointer, moves and submits to the controls.</summary>
internal sealed class InterfaceSystem
{
    public void HandleInput() { }

    /// <summary>Adds the canvases that belong to this camera, or with null the ones that lie over everything.</summary>
    public void Paint(DrawList list, Camera? camera) { }
}
