using System.Numerics;

namespace Ferrow;

/// <summary>
/// A game controller. Sticks and the d-pad consist of single controls ("leftStick/x", "dpad/up"), and map files may name them
/// whole ("leftStick", "dpad"). Buttons are named by position: "buttonSouth" is the lowest of the four.
/// </summary>
public sealed class Gamepad : IInputDevice
{
    /// <summary>A released stick never rests exactly at the centre.</summary>
    private const float DeadZone = 0.15f;

    /// <summary>The controls before this index are the sticks' axes.</summary>
    private const int FirstButton = 4;

    private static readonly string[] _controls =
    [
        "leftStick/x",
        "leftStick/y",
        "rightStick/x",
        "rightStick/y",
        "dpad/left",
        "dpad/right",
        "dpad/down",
        "dpad/up",
        "buttonSouth",
        "buttonEast",
        "buttonWest",
        "buttonNorth",
        "leftShoulder",
        "rightShoulder",
        "leftTrigger",
        "rightTrigger",
        "leftStickPress",
        "rightStickPress",
        "start",
        "select",
        "guide",
    ];
    private static readonly string[] _pairs = ["leftStick", "rightStick", "dpad"];

    private readonly ControlValues _values = new(_controls.Length);

    /// <summary>True from its first input until it is unplugged.</summary>
    public bool IsConnected { get; private set; }

    /// <summary>Whether any button is held; the sticks' axes do not count.</summary>
    public bool IsAnyButtonHeld => AnyButton(static (values, control) => values.IsHeld(control));

    /// <summary>Whether any button went down in this frame.</summary>
    public bool WasAnyButtonPressed => AnyButton(static (values, control) => values.WasPressed(control));

    string IInputDevice.Name => "gamepad";
    bool IInputDevice.HasTransient => _values.HasTransient;

    /// <summary>A control's value: sticks from -1 to 1, everything else from 0 to 1; 0 for a control that it does not have.</summary>
    public float Get(string control) => Array.IndexOf(_controls, control) is var index and >= 0 ? Get(index, false) : 0;

    /// <summary>Feeds a control's value; an unknown control throws.</summary>
    public void Set(string control, float value)
    {
        int index = Array.IndexOf(_controls, control);
        if (index < 0)
            throw new ArgumentException($"A gamepad has no control \"{control}\".", nameof(control));
        IsConnected = true;
        _values.Feed(index, value);
    }

    /// <summary>Marks it as unplugged and zeroes all its controls.</summary>
    public void Disconnect()
    {
        IsConnected = false;
        ReleaseAll();
    }

    internal void ReleaseAll() => _values.ReleaseAll();

    internal void BeginFrame() => _values.BeginFrame();

    int IInputDevice.Find(string control) =>
        Array.IndexOf(_pairs, control) is var pair and >= 0 ? _controls.Length + pair : Array.IndexOf(_controls, control);

    Vector2 IInputDevice.Read(int control, bool isTransient) =>
        (control - _controls.Length) switch
        {
            0 => Stick(0, isTransient),
            1 => Stick(2, isTransient),
            2 => new Vector2(Get(5, isTransient) - Get(4, isTransient), Get(7, isTransient) - Get(6, isTransient)),
            _ => new Vector2(Get(control, isTransient), 0),
        };

    private bool AnyButton(Func<ControlValues, int, bool> test)
    {
        for (int control = FirstButton; control < _controls.Length; control++)
        {
            if (test(_values, control))
                return true;
        }
        return false;
    }

    private float Get(int control, bool isTransient) =>
        control switch
        {
            0 or 1 => Stick(0, isTransient)[control],
            2 or 3 => Stick(2, isTransient)[control - 2],
            _ => _values.Get(control, isTransient),
        };

    private Vector2 Stick(int first, bool isTransient)
    {
        var stick = new Vector2(_values.Get(first, isTransient), _values.Get(first + 1, isTransient));
        return stick.Length() < DeadZone ? Vector2.Zero : stick;
    }
}
