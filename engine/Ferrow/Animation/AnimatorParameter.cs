namespace Ferrow;

public sealed class AnimatorParameter
{
    public string Name { get => throw null!; }
    public ParameterKind Kind { get => throw null!; }
    public float Float { get => throw null!; set => throw null!; }
    public int Int { get => throw null!; set => throw null!; }
    public bool Bool { get => throw null!; set => throw null!; }
}
