namespace Ferrow;

/// <summary>The input devices, and the actions of the project's input map by name. An unknown action reads as zero.</summary>
public static class Input
{
    public static Mouse Mouse => Current.Mouse;
    public static Keyboard Keyboard => Current.Keyboard;
    public static Gamepad Gamepad => Current.Gamepad;
    public static Touchscreen Touchscreen => Current.Touchscreen;

    /// <summary>Raised every frame after the actions have been updated.</summary>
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
