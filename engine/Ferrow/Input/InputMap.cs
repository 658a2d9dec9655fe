using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// A list of input actions and their bindings, read from a file:
/// <code>
/// { "actions": [
///     { "name": "Jump", "kind": "button", "bindings": [
///         "keyboard/space",
///         { "control": "gamepad/buttonSouth", "interaction": { "type": "Hold", "seconds": 0.5 } } ] },
///     { "name": "Move", "kind": "value", "bindings": [
///         { "control": "gamepad/leftStick", "processors": [ { "type": "Invert" } ] },
///         { "left": "keyboard/leftArrow", "right": "keyboard/rightArrow", "down": "keyboard/downArrow", "up": "keyboard/upArrow"
/// } ] } ] }
/// </code>
/// </summary>
public sealed class InputMap : FerrowObject
{
    private bool _isOn;

    [DataMember]
    internal List<InputAction> Actions { get; set; } = [];

    /// <summary>Whether its actions receive input. Disabling it cancels the actions in progress.</summary>
    [IgnoreDataMember]
    public bool Enabled
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            _isOn = value;
            foreach (InputAction action in Actions)
            {
                action.Map = this;
                if (value)
                    action.SwitchOn();
                else
                    action.SwitchOff();
            }
            GameRun.Current.Input.Follow(this, value);
        }
    }

    /// <summary>The action of this name, or null.</summary>
    public InputAction? Find(string name)
    {
        foreach (InputAction action in Actions)
            if (action.Name == name)
                return action;
        return null;
    }

    internal void BeginFrame()
    {
        foreach (InputAction action in Actions)
            action.BeginFrame();
    }

    internal void Update(bool isTransient)
    {
        foreach (InputAction action in Actions)
        {
            if (!_isOn)
                return;
            try
            {
                action.Update(isTransient);
            }
            catch (Exception exception) // from a processor or an interaction; the other actions still update
            {
                Log.Error(exception, this);
            }
        }
    }

    /// <summary>The default map for a game without one: enough to operate menus.</summary>
    internal static InputMap Basic() =>
        new()
        {
            Name = "Basic",
            Actions =
            [
                new InputAction
                {
                    Name = "Point",
                    Kind = InputActionKind.Value,
                    Bindings = [new InputBinding { Path = "mouse/position" }],
                },
                new InputAction
                {
                    Name = "Navigate",
                    Kind = InputActionKind.Value,
                    Bindings =
                    [
                        new InputBinding { Path = "gamepad/leftStick" },
                        new InputBinding { Path = "gamepad/dpad" },
                        new InputBinding
                        {
                            Left = "keyboard/leftArrow",
                            Right = "keyboard/rightArrow",
                            Down = "keyboard/downArrow",
                            Up = "keyboard/upArrow",
                        },
                    ],
                },
                new InputAction
                {
                    Name = "Submit",
                    Bindings = [new InputBinding { Path = "keyboard/return" }, new InputBinding { Path = "gamepad/buttonSouth" }],
                },
            ],
        };
}
