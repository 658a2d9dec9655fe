namespace Ferrow;

public static class Input
{
    public static Mouse Mouse { get => throw null!; }
    public static Keyboard Keyboard { get => throw null!; }
    public static Gamepad Gamepad { get => throw null!; }
    public static Touchscreen Touchscreen { get => throw null!; }
    public static bool Has(string action) => throw null!;
    public static bool IsHeld(string action) => throw null!;
    public static bool WasPressed(string action) => throw null!;
    public static bool WasReleased(string action) => throw null!;
    public static float Axis(string action) => throw null!;
    public static event Action? Updated;
    public static event Action? DevicesChanged;
}
