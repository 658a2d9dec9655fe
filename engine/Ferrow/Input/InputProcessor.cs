using System.Numerics;

namespace Ferrow;

public abstract class InputProcessor
{
    public abstract Vector2 Process(Vector2 value, InputControl control);
}
