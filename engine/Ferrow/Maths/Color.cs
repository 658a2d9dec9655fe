namespace Ferrow;

public record struct Color(float R, float G, float B, float A = 1);
