namespace Ferrow;

public sealed class Curve
{
    public List<CurveKey> Keys { get => throw null!; }
    public float At(float time) => throw null!;
    public static Curve Linear() => throw null!;
    public static Curve Ease() => throw null!;
}
