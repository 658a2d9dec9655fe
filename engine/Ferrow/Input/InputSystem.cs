namespace Ferrow;

/// <summary>Owns the input devices and updates the enabled input maps.</summary>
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

    /// <summary>The project's map, which is always enabled.</summary>
    public InputMap Map { get; private set; } = null!;

    public event Action? Updated;
    public event Action? DevicesChanged;

    /// <summary>Loads the project's map; a broken one stops the run from starting.</summary>
    public void Begin()
    {
        Map = GameRun.Current.Project.InputMap is { } path ? Load(path) : InputMap.Basic();
        Map.Enabled = true;
    }

    /// <summary>Latches the input fed since the last frame, then updates the actions.</summary>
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

    /// <summary>Releases all controls; a key released while the window has no focus would otherwise stay held.</summary>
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

    /// <summary>Adds or removes a map when it is enabled or disabled.</summary>
    public void Follow(InputMap map, bool isOn)
    {
        if (isOn)
            _maps.Add(map);
        else
            _maps.Remove(map);
    }

    /// <summary>Loads a copy, because a component may use the same asset and disable it.</summary>
    private static InputMap Load(string path) =>
        Types.Clone((InputMap)GameRun.Current.Assets.Need(path, typeof(InputMap), new ContentReader(Project.File))!);

    private void UpdateMaps()
    {
        bool hasPassing = false;
        foreach (IInputDevice device in _devices)
            hasPassing |= device.HasTransient;

        _walked.Clear();
        _walked.AddRange(_maps); // handlers may enable and disable maps
        foreach (InputMap map in _walked)
            map.BeginFrame();
        if (hasPassing)
            foreach (InputMap map in _walked)
                map.Update(isTransient: true);
        foreach (InputMap map in _walked)
            map.Update(isTransient: false);
    }
}
