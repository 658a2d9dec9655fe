using System.Numerics;

namespace Ferrow;

public sealed class Mouse
{
    public Vector2 Position { get => throw null!; }
    public Vector2 Delta { get => throw null!; }
    public Vector2 Scroll { get => throw null!; }
    public bool IsHeld(int button) => throw null!;
    public bool WasPressed(int button) => throw null!;
    public bool WasReleased(int button) => throw null!;
    public void MoveTo(Vector2 position) => throw null!;
    public void Press(int button) => throw null!;
    public void Release(int button) => throw null!;
    public void Turn(Vector2 scroll) => throw null!;
}
