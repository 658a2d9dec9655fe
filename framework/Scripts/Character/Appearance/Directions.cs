namespace TLW;

/// <summary>The usual sets of directions that a 2D character is drawn in.</summary>
public enum Directions
{
    None,
    Four,
    Eight,
    Custom,
}
