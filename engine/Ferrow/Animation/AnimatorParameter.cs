namespace Ferrow;

/// <summary>A value that the game sets on an animator and that transition conditions test.</summary>
public sealed class AnimatorParameter
{
    /// <summary>The name by which conditions and code find it.</summary>
    public string Name { get; init; } = "";

    /// <summary>Which of the three values counts.</summary>
    public ParameterKind Kind { get; init; }

    /// <summary>The value of a float parameter.</summary>
    public float Float { get; set; }

    /// <summary>The value of an integer parameter.</summary>
    public int Int { get; set; }

    /// <summary>Also used for triggers; the transition that consumes a trigger clears it.</summary>
    public bool Bool { get; set; }

    /// <summary>What conditions compare: the number itself, or 1 for true.</summary>
    internal float Value =>
        Kind switch
        {
            ParameterKind.Float => Float,
            ParameterKind.Int => Int,
            _ => Bool ? 1 : 0,
        };

    internal AnimatorParameter Copy() =>
        new()
        {
            Name = Name,
            Kind = Kind,
            Float = Float,
            Int = Int,
            Bool = Bool,
        };
}
