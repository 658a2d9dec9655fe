namespace Veskar.Tests;

/// <summary>
/// Presses and releases anything in any frame, also while the game loads, fades or shows a cutscene. Where that quits the game, it
/// starts again.
/// </summary>
public sealed class RawInput(Play play, InputMethod device, Random random, bool isViewer = false)
{
    private const int Finger = 0;

    /// <summary>What players reach for. Any other key comes up now and then.</summary>
    private static readonly Key[] _likelyKeys =
    [
        Key.Escape,
        Key.Escape,
        Key.Space,
        Key.Return,
        Key.Tab,
        Key.J,
        Key.H,
        Key.Alpha1,
        Key.Alpha2,
        Key.Alpha3,
        Key.UpArrow,
        Key.DownArrow,
        Key.LeftArrow,
        Key.RightArrow,
        Key.Backspace,
    ];

    /// <summary>Three of the testers' keys hide the menus and change the speed of time without a sign.</summary>
    private static readonly Key[] _anyKeys =
    [
        .. Enum.GetValues<Key>().Where(key => key is not (Key.None or Key.KeypadMinus or Key.KeypadMultiply or Key.KeypadDivide)),
    ];

    private static readonly string[] _buttons =
    [
        "start",
        "start",
        "buttonSouth",
        "buttonSouth",
        "buttonEast",
        "buttonWest",
        "buttonNorth",
        "select",
        "dpad/up",
        "dpad/down",
        "dpad/left",
        "dpad/right",
        "leftShoulder",
        "rightShoulder",
        "leftStick/x",
        "leftStick/y",
        "rightStick/x",
        "rightStick/y",
        "leftTrigger",
        "rightTrigger",
        "leftStickPress",
        "rightStickPress",
    ];

    private readonly List<System.Action> _releases = [];

    public void PressFor(float seconds)
    {
        for (float left = seconds; left > 0; left -= Play.FrameTime)
        {
            if (random.Next(3) == 0)
                Press();
            Step();
            if (_releases.Count > 0 && random.Next(3) == 0)
                Release();
        }
        while (_releases.Count > 0)
        {
            Release();
            Step();
        }

        // The story still has to answer the last press, which may have been on the button that quits. An open log console holds it up.
        play.Until(() => SettingsResolver.CustomPersistentGameObject is not null, "the end of the loader");
        if (CustomGameLogic.Instance.debugLogManager is { IsWindowVisible: true })
        {
            PressKey(Key.F3);
            Step();
            Release();
        }
        for (float left = 2; left > 0; left -= Play.FrameTime)
            Step();
        play.Until(() => Play.IsAtTitle || KickStarter.player is not null, "the first scene");
    }

    private void Step()
    {
        play.Frames();
        // A playthrough cannot be judged by what the player does next, so anybody but its viewer closes the window.
        if (!Play.HasQuit && (isViewer || !RuntimeGameState.IsAutomated))
            return;
        _releases.Clear();
        play.Relaunch();
    }

    private void Release()
    {
        _releases[0]();
        _releases.RemoveAt(0);
    }

    private void Press()
    {
        bool usesKeys = device != InputMethod.TouchScreen && random.Next(device == InputMethod.KeyboardOrController ? 6 : 2) == 0;
        if (usesKeys)
            PressKey(Pick(random.Next(4) == 0 ? _anyKeys : _likelyKeys));
        else if (device == InputMethod.KeyboardOrController)
            PressButton(Pick(_buttons));
        else if (device == InputMethod.TouchScreen)
            Touch();
        else
            Click(button: random.Next(5) == 0 ? 1 : 0);
    }

    private void PressKey(Key key)
    {
        Input.Keyboard.Press(key);
        _releases.Add(() => Input.Keyboard.Release(key));
    }

    private void PressButton(string control)
    {
        Input.Gamepad.Set(control, control.Contains("Stick/") && random.Next(2) == 0 ? -1 : 1);
        _releases.Add(() => Input.Gamepad.Set(control, 0));
    }

    private void Click(int button)
    {
        Input.Mouse.MoveTo(RandomPlayer.ChoosePoint(random));
        Input.Mouse.Press(button);
        _releases.Add(() => Input.Mouse.Release(button));
    }

    private void Touch()
    {
        Input.Touchscreen.Press(Finger, RandomPlayer.ChoosePoint(random));
        _releases.Add(() => Input.Touchscreen.Release(Finger));
    }

    private T Pick<T>(T[] options) => options[random.Next(options.Length)];
}
