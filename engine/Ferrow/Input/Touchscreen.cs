using System.Numerics;

namespace Ferrow;

public sealed class Touchscreen
{
    public ReadOnlySpan<Touch> Touches { get => throw null!; }
    public void Press(int finger, Vector2 position) => throw null!;
    public void MoveTo(int finger, Vector2 position) => throw null!;
    public void Release(int finger, bool isCanceled = false) => throw null!;
}
