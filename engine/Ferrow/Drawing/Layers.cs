namespace Ferrow;

public static class Layers
{
    public static int Find(string name) => throw null!;
    public static string NameOf(int layer) => throw null!;
    public static int Mask(int layer) => throw null!;
    public static int Mask(params ReadOnlySpan<string> names) => throw null!;
    public static IReadOnlyList<string> Sorting { get; } = ["Default"];
}
