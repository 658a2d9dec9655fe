using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>The keyboard: its keys, and what is typed on it.</summary>
public sealed class Keyboard : IInputDevice
{
    private static readonly string[] _names = Enum.GetNames<Key>();

    private readonly ControlValues _keys = new(_names.Length);
    private List<KeyStroke> _fedStrokes = [];
    private List<KeyStroke> _strokes = [];

    /// <summary>Whether any key is down.</summary>
    public bool IsAnyHeld => _keys.IsAnyHeld;

    /// <summary>Whether any key went down in this frame.</summary>
    public bool WasAnyPressed => _keys.WasAnyPressed;

    /// <summary>This frame's key presses in their order, each followed by the character that it typed.</summary>
    internal ReadOnlySpan<KeyStroke> Strokes => CollectionsMarshal.AsSpan(_strokes);

    string IInputDevice.Name => "keyboard";
    bool IInputDevice.HasTransient => _keys.HasTransient;

    /// <summary>Whether the key is down.</summary>
    public bool IsHeld(Key key) => _keys.IsHeld((int)key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WasPressed(Key key) => _keys.WasPressed((int)key);

    /// <summary>Whether the key came up in this frame.</summary>
    public bool WasReleased(Key key) => _keys.WasReleased((int)key);

    /// <summary>Feeds a key press. For a key that is already down this is a key repeat, which only text input sees.</summary>
    public void Press(Key key)
    {
        _keys.Feed((int)key, 1);
        _fedStrokes.Add(new KeyStroke(_names[(int)key], '\0', IsShiftDown));
    }

    /// <summary>Feeds a key release.</summary>
    public void Release(Key key) => _keys.Feed((int)key, 0);

    /// <summary>Feeds typed text, as produced by the player's keyboard layout.</summary>
    public void Type(string text)
    {
        foreach (char character in text)
            _fedStrokes.Add(new KeyStroke(nameof(Key.None), character, IsShiftDown));
    }

    int IInputDevice.Find(string control) =>
        Array.FindIndex(_names, name => name.Equals(control, StringComparison.OrdinalIgnoreCase));

    Vector2 IInputDevice.Read(int control, bool isTransient) => new(_keys.Get(control, isTransient), 0);

    internal void ReleaseAll() => _keys.ReleaseAll();

    internal void BeginFrame()
    {
        _keys.BeginFrame();
        (_strokes, _fedStrokes) = (_fedStrokes, _strokes);
        _fedStrokes.Clear();
    }

    private bool IsShiftDown => _keys.IsDown((int)Key.LeftShift) || _keys.IsDown((int)Key.RightShift);
}
