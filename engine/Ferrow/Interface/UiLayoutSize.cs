using System.Numerics;

namespace Ferrow;

public class UiLayoutSize : Component
{
    public Vector2 Min { get => throw null!; set => throw null!; }
    public Vector2 Preferred { get => throw null!; set => throw null!; }
    public bool FitsContent { get => throw null!; set => throw null!; }
}
