namespace Ferrow;

/// <summary>The devices, and the actions bound to them.</summary>
internal sealed class InputSystem
{
    private bool _hadGamepad;

    public Mouse Mouse { get; } = new();
    public Keyboard Keyboard { get; } = new();
    public Gamepad Gamepad { get; } = new();
    public Touchscreen Touchscreen { get; } = new();

    public event Action? Updated;
    public event Action? DevicesChanged;

    /// <summary>Takes over what was fed to the devices since the last frame, then works out the actions.</summary>
    public void Update()
    {
        Mouse.BeginFrame();
        Keyboard.BeginFrame();
        Gamepad.BeginFrame();
        Touchscreen.BeginFrame();
        if (_hadGamepad != Gamepad.IsConnected)
        {
            _hadGamepad = Gamepad.IsConnected;
            DevicesChanged.Raise();
        }
        Updated.Raise();
    }

    /// <summary>Lets go of everything: what is released while the game is not looking would else be held for ever.</summary>
    public void ReleaseAll()
    {
        Mouse.ReleaseAll();
        Keyboard.ReleaseAll();
        Gamepad.ReleaseAll();
        Touchscreen.CancelAll();
    }
}
