namespace Ferrow;

/// <summary>Red, green, blue and opacity, each from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>Multiplies by another colour, channel by channel, including alpha.</summary>
    internal readonly Color Times(Color tint) => new(R * tint.R, G * tint.G, B * tint.B, A * tint.A);
}
