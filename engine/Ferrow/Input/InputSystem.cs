namespace Ferrow;

/// <summary>The devices, and the maps whose actions follow them.</summary>
internal sealed class InputSystem
{
    private readonly IInputDevice[] _devices;
    private readonly List<InputMap> _maps = [];
    private readonly List<InputMap> _walked = [];
    private bool _hadGamepad;

    public InputSystem() => _devices = [Mouse, Keyboard, Gamepad];

    public Mouse Mouse { get; } = new();
    public Keyboard Keyboard { get; } = new();
    public Gamepad Gamepad { get; } = new();
    public Touchscreen Touchscreen { get; } = new();

    /// <summary>The project's own map, which is always on.</summary>
    public InputMap Map { get; private set; } = null!;

    public event Action? Updated;
    public event Action? DevicesChanged;

    /// <summary>Reads the project's map: a broken one ends the run before it begins.</summary>
    public void Begin()
    {
        Map = GameRun.Current.Project.InputMap is { } path ? Load(path) : InputMap.Basic();
        Map.Enabled = true;
    }

    /// <summary>Takes over what was fed to the devices since the last frame, then works out the actions.</summary>
    public void Update()
    {
        Mouse.BeginFrame();
        Keyboard.BeginFrame();
        Gamepad.BeginFrame();
        Touchscreen.BeginFrame(Mouse);
        if (_hadGamepad != Gamepad.IsConnected)
        {
            _hadGamepad = Gamepad.IsConnected;
            DevicesChanged.Raise();
        }
        UpdateMaps();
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

    public IInputDevice? FindDevice(string name)
    {
        foreach (IInputDevice device in _devices)
            if (device.Name == name)
                return device;
        return null;
    }

    /// <summary>A map was switched on or off.</summary>
    public void Follow(InputMap map, bool isOn)
    {
        if (isOn)
            _maps.Add(map);
        else
            _maps.Remove(map);
    }

    /// <summary>A copy, for the asset may also be somebody's own map, who switches it on and off.</summary>
    private static InputMap Load(string path) =>
        Types.Clone((InputMap)GameRun.Current.Assets.Need(path, typeof(InputMap), new ContentReader(Project.File))!);

    private void UpdateMaps()
    {
        bool hasPassing = false;
        foreach (IInputDevice device in _devices)
            hasPassing |= device.HasPassing;

        _walked.Clear();
        _walked.AddRange(_maps); // handlers may switch maps on and off
        foreach (InputMap map in _walked)
            map.BeginFrame();
        if (hasPassing)
            foreach (InputMap map in _walked)
                map.Update(inPassing: true);
        foreach (InputMap map in _walked)
            map.Update(inPassing: false);
    }
}
