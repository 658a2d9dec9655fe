namespace Corvel;

/// <summary>The knots that every story has beside those of its scenes.</summary>
public enum KnownInkKnot
{
    Shared,
    System,
    TitleScreen,
}
