using System.Numerics;

namespace Ferrow;

/// <summary>The mouse. Buttons: 0 left, 1 right, 2 middle. Positions are pixels from the window's bottom left.</summary>
public sealed class Mouse : IInputDevice
{
    private const int ButtonCount = 8;
    private static readonly string[] _controls =
    [
        "leftButton",
        "rightButton",
        "middleButton",
        "position",
        "delta",
        "delta/x",
        "delta/y",
        "scroll",
        "scroll/x",
        "scroll/y",
    ];

    private readonly ControlValues _buttons = new(ButtonCount);
    private Vector2 _fedPosition,
        _fedDelta,
        _fedScroll;
    private Vector2 _position;

    /// <summary>The cursor position; while the cursor is locked, the centre of the window.</summary>
    public Vector2 Position => Cursor.IsHeld ? new Vector2(Screen.Width, Screen.Height) / 2 : _position;

    /// <summary>How far it moved in this frame, also while the cursor is locked.</summary>
    public Vector2 Delta { get; private set; }

    /// <summary>How far the wheel turned in this frame; a notch is 120.</summary>
    public Vector2 Scroll { get; private set; }

    string IInputDevice.Name => "mouse";
    bool IInputDevice.HasTransient => _buttons.HasTransient;

    /// <summary>Whether the button is down.</summary>
    public bool IsHeld(int button) => IsButton(button) && _buttons.IsHeld(button);

    /// <summary>Whether the button went down in this frame.</summary>
    public bool WasPressed(int button) => IsButton(button) && _buttons.WasPressed(button);

    /// <summary>Whether the button came up in this frame.</summary>
    public bool WasReleased(int button) => IsButton(button) && _buttons.WasReleased(button);

    /// <summary>Feeds the cursor's position.</summary>
    public void MoveTo(Vector2 position)
    {
        _fedDelta += position - _fedPosition;
        _fedPosition = position;
    }

    /// <summary>Feeds a button press.</summary>
    public void Press(int button)
    {
        if (IsButton(button))
            _buttons.Feed(button, 1);
    }

    /// <summary>Feeds a button release.</summary>
    public void Release(int button)
    {
        if (IsButton(button))
            _buttons.Feed(button, 0);
    }

    /// <summary>Feeds a turn of the wheel; a notch is 120.</summary>
    public void Turn(Vector2 scroll) => _fedScroll += scroll;

    /// <summary>Feeds relative movement, which is all that the window reports while the cursor is locked.</summary>
    internal void MoveBy(Vector2 delta) => _fedDelta += delta;

    internal void ReleaseAll() => _buttons.ReleaseAll();

    internal void BeginFrame()
    {
        _buttons.BeginFrame();
        _position = _fedPosition;
        Delta = _fedDelta;
        Scroll = _fedScroll;
        _fedDelta = _fedScroll = Vector2.Zero;
    }

    int IInputDevice.Find(string control) => Array.IndexOf(_controls, control);

    Vector2 IInputDevice.Read(int control, bool isTransient) =>
        _controls[control] switch
        {
            "position" => Position,
            "delta" => Delta,
            "delta/x" => new Vector2(Delta.X, 0),
            "delta/y" => new Vector2(Delta.Y, 0),
            "scroll" => Scroll,
            "scroll/x" => new Vector2(Scroll.X, 0),
            "scroll/y" => new Vector2(Scroll.Y, 0),
            _ => new Vector2(_buttons.Get(control, isTransient), 0),
        };

    bool IInputDevice.IsDelta(int control) => control > Array.IndexOf(_controls, "position");

    private static bool IsButton(int button) => button is >= 0 and < ButtonCount;
}
