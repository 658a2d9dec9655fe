/*
 * Supplies the framework's input by installing delegates on its PlayerInput. SetDelegates runs on
 * enable, on ready and at each scene initialisation, because the PlayerInput may be missing at
 * first and is replaced with the scene. Axis and button delegates go through GetInputAction, which
 * looks a name up in the map and caches the action. Mouse and touch delegates read the devices
 * directly, without the map.
 */
namespace Corvel;

/// <summary>
/// Owns the game's action map and makes the framework read all its input from it. The map needs an action, with or without
/// bindings, for every name that the framework or an input handler asks for.
/// </summary>
public sealed class ControlsReader : InputMapUser
{
    /// <summary>
    /// Holds only actions that were found. A missing name is searched for again, and warned about
    /// again, at every request.
    /// </summary>
    private readonly Dictionary<string, InputAction> _actions = [];

    /// <summary>Searches the scenes on every call: keep the result for reads in every frame.</summary>
    public static ControlsReader? Instance
    {
        get
        {
            ControlsReader? reader = Scenes.Find<ControlsReader>();
            if (reader is null)
                TLWDebug.LogWarning($"Cannot find {nameof(ControlsReader)} component");
            return reader;
        }
    }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public override void OnEnable()
    {
        // Drops cached actions, so that after a new enable the names are looked up in the current
        // map.
        _actions.Clear();
        EventManager.OnInitialiseScene += OnInitialiseScene;
        EventManager.OnSwitchProfile += OnSwitchProfile;
        SetDelegates();
    }

    public override void OnReady() => SetDelegates();

    public override void OnDisable()
    {
        // Undoes the subscriptions of OnEnable. Without this a disabled reader would still be
        // called, and each new enable would add one more call per event.
        EventManager.OnInitialiseScene -= OnInitialiseScene;
        EventManager.OnSwitchProfile -= OnSwitchProfile;
    }

    /// <summary>The action of that name; null, with a warning, if the map has none.</summary>
    public InputAction? GetInputAction(string axisName)
    {
        if (_actions.TryGetValue(axisName, out InputAction? action))
            return action;

        action = Map?.Find(axisName);
        if (action is null)
            TLWDebug.LogWarning($"Input Action '{axisName}' not found", this);
        else
            _actions.Add(axisName, action);
        return action;
    }

    public void SetDelegates()
    {
        // No PlayerInput yet is a normal case: a later call from OnReady or a scene initialisation
        // installs the delegates.
        if (KickStarter.Optional.playerInput is not { } input)
            return;
        input.InputMousePositionDelegate = Custom_MousePosition;
        input.InputGetMouseButtonDelegate = Custom_GetMouseButton;
        input.InputGetMouseButtonDownDelegate = Custom_GetMouseButtonDown;
        input.InputGetFreeAimDelegate = Custom_GetFreeAim;
        input.InputGetAxisDelegate = Custom_GetAxis;
        input.InputGetButtonDelegate = Custom_GetButton;
        input.InputGetButtonDownDelegate = Custom_GetButtonDown;
        input.InputGetButtonUpDelegate = Custom_GetButtonUp;
        input.InputTouchCountDelegate = Custom_TouchCount;
        input.InputTouchPositionDelegate = Custom_TouchPosition;
        input.InputTouchDeltaPositionDelegate = Custom_TouchDeltaPosition;
        input.InputGetTouchPhaseDelegate = Custom_TouchPhase;
    }

    /// <summary>
    /// A locked cursor is reported at the centre of the screen, for example (960, 540) at 1920 x
    /// 1080, wherever the device says it is.
    /// </summary>
    private static Vector2 Custom_MousePosition(bool cursorIsLocked) =>
        cursorIsLocked ? new Vector2(Screen.Width, Screen.Height) / 2 : Input.Mouse.Position;

    private static bool Custom_GetMouseButton(int button) => IsClickButton(button) && Input.Mouse.IsHeld(button);

    private static bool Custom_GetMouseButtonDown(int button) => IsClickButton(button) && Input.Mouse.WasPressed(button);

    /// <summary>
    /// Only buttons 0 and 1 count, and only while the settings allow default mouse clicks;
    /// otherwise both mouse button delegates answer false.
    /// </summary>
    private static bool IsClickButton(int button) => Settings.defaultMouseClicks && button is (0 or 1);

    private Vector2 Custom_GetFreeAim(bool cursorIsLocked)
    {
        if (!cursorIsLocked)
            return Vector2.Zero;
        // With mouse and keyboard the aim follows the mouse movement; other input methods need the
        // two cursor axes in the action map, and a missing one counts as 0.
        return Settings.inputMethod == InputMethod.MouseAndKeyboard
            ? Input.Mouse.Delta
            : new Vector2(Custom_GetAxis("CursorHorizontal"), Custom_GetAxis("CursorVertical"));
    }

    private float Custom_GetAxis(string axisName) => GetInputAction(axisName)?.Value ?? 0;

    private bool Custom_GetButton(string axisName) => GetInputAction(axisName) is { IsHeld: true };

    private bool Custom_GetButtonDown(string axisName) => GetInputAction(axisName) is { WasPerformed: true };

    private bool Custom_GetButtonUp(string axisName) => GetInputAction(axisName) is { WasReleased: true };

    private static int Custom_TouchCount() => Input.Touchscreen.Touches.Length;

    private static Vector2 Custom_TouchPosition(int index) => GetTouch(index)?.Position ?? Vector2.Zero;

    private static Vector2 Custom_TouchDeltaPosition(int index) => GetTouch(index)?.Delta ?? Vector2.Zero;

    private static TouchPhase Custom_TouchPhase(int index) => GetTouch(index)?.Phase ?? TouchPhase.Canceled;

    /// <summary>
    /// Guards the index for the three touch delegates: with two touches, index 2 gives null, which
    /// they turn into a zero vector or the Canceled phase.
    /// </summary>
    private static Touch? GetTouch(int index) =>
        index >= 0 && index < Custom_TouchCount() ? Input.Touchscreen.Touches[index] : null;

    // Each scene brings its own PlayerInput.
    private void OnInitialiseScene() => SetDelegates();

    private static void OnSwitchProfile(int profileID) => Ferrow.Log.Info($"Switching input profile to {profileID}");
}
