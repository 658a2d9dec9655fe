namespace Ferrow;

/// <summary>The input devices, and the actions of the project's input map by name. An unknown action reads as zero.</summary>
public static class Input
{
    /// <summary>The mouse; without one it reads as at rest.</summary>
    public static Mouse Mouse => Current.Mouse;

    /// <summary>The keyboard.</summary>
    public static Keyboard Keyboard => Current.Keyboard;

    /// <summary>The game controller; without one it reads as at rest.</summary>
    public static Gamepad Gamepad => Current.Gamepad;

    /// <summary>The touchscreen; without one it has no touches.</summary>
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

    /// <summary>Whether the project's map has an action of this name.</summary>
    public static bool Has(string action) => Current.Map.Find(action) is not null;

    /// <summary>True while the action's value is at least 0.5 in size.</summary>
    public static bool IsHeld(string action) => Current.Map.Find(action) is { IsHeld: true };

    /// <summary>True in the frame in which a button action performs, or a value action becomes held.</summary>
    public static bool WasPressed(string action) => Current.Map.Find(action) is { WasPressed: true };

    /// <summary>True in the frame in which the action stops being held.</summary>
    public static bool WasReleased(string action) => Current.Map.Find(action) is { WasReleased: true };

    /// <summary>The action's value as one number.</summary>
    public static float Axis(string action) => Current.Map.Find(action)?.Value ?? 0;

    private static InputSystem Current => GameRun.Current.Input;
}
