namespace Ferrow;

public static class Time
{
    public static float Now { get => throw null!; }
    public static float Delta { get => throw null!; }
    public static float RealNow { get => throw null!; }
    public static float RealDelta { get => throw null!; }
    public static long Frame { get => throw null!; }
    public static float Scale { get => throw null!; set => throw null!; }
    public static float Step { get => throw null!; set => throw null!; }
}
