using System.Numerics;

namespace Ferrow;

/// <summary>What made an input action start, perform or cancel.</summary>
public readonly struct InputContext
{
    internal InputContext(InputControl control, Vector2 value)
    {
        Control = control;
        Value2 = value;
    }

    /// <summary>The control that the player used; on the return to zero, the one used last.</summary>
    public InputControl Control { get; }

    /// <summary>The value as one number.</summary>
    public float Value => AsNumber(Value2);

    /// <summary>The value on both axes; a one-dimensional control uses x.</summary>
    public Vector2 Value2 { get; }

    /// <summary>Takes the larger component as the intended one: most sticks and wheels move a little on both axes.</summary>
    internal static float AsNumber(Vector2 value) => MathF.Abs(value.X) >= MathF.Abs(value.Y) ? value.X : value.Y;
}
