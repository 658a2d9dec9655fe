using System.Numerics;

namespace Ferrow;

/// <summary>Changes the value of a binding on its way to the action; map files name it by its class. Runs in every frame.</summary>
public abstract class InputProcessor
{
    /// <summary>Returns the value to use in place of the one read from the control.</summary>
    public abstract Vector2 Process(Vector2 value, InputControl control);
}
