namespace Ferrow;

/// <summary>
/// The player's devices, and the actions of the project's input map by their names. An action that the map does not have
/// reads as at rest.
/// </summary>
public static class Input
{
    public static Mouse Mouse => Current.Mouse;
    public static Keyboard Keyboard => Current.Keyboard;
    public static Gamepad Gamepad => Current.Gamepad;
    public static Touchscreen Touchscreen => Current.Touchscreen;

    /// <summary>Each frame, when the actions have been worked out.</summary>
    public static event Action? Updated
    {
        add => Current.Updated += value;
        remove => Current.Updated -= value;
    }

    /// <summary>A device was plugged in or out.</summary>
    public static event Action? DevicesChanged
    {
        add => Current.DevicesChanged += value;
        remove => Current.DevicesChanged -= value;
    }

    public static bool Has(string action) => Current.Map.Find(action) is not null;

    public static bool IsHeld(string action) => Current.Map.Find(action) is { IsHeld: true };

    public static bool WasPressed(string action) => Current.Map.Find(action) is { WasPressed: true };

    public static bool WasReleased(string action) => Current.Map.Find(action) is { WasReleased: true };

    /// <summary>The action's value as one number.</summary>
    public static float Axis(string action) => Current.Map.Find(action)?.Value ?? 0;

    private static InputSystem Current => GameRun.Current.Input;
}
