namespace Ferrow;

public class ReverbZone : Component
{
    public float Inner { get => throw null!; set => throw null!; }
    public float Outer { get => throw null!; set => throw null!; }
    public float Strength { get => throw null!; set => throw null!; }
}
