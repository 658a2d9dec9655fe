namespace Ferrow;

/// <summary>Red, green, blue and opacity, each from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>Tinted by another colour: each number multiplied, the opacity too.</summary>
    internal readonly Color Times(Color tint) => new(R * tint.R, G * tint.G, B * tint.B, A * tint.A);
}
