namespace Ferrow;

public sealed class Keyboard
{
    public bool IsHeld(Key key) => throw null!;
    public bool WasPressed(Key key) => throw null!;
    public bool WasReleased(Key key) => throw null!;
    public bool IsAnyHeld { get => throw null!; }
    public bool WasAnyPressed { get => throw null!; }
    public void Press(Key key) => throw null!;
    public void Release(Key key) => throw null!;
    public void Type(string text) => throw null!;
}
