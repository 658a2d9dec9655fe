namespace TLW;

/// <summary>The usual sets of directions that a flat character has been drawn in.</summary>
public enum Directions
{
    None,
    Four,
    Eight,
    Custom,
}
