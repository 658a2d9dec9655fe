namespace TLW;

/// <summary>A direction that a 2D character is drawn in.</summary>
/// <param name="suffix">The suffix of its animation names.</param>
/// <param name="angle">The facing it shows, in degrees: 0 towards the viewer, 90 to the left of the screen.</param>
/// <param name="maxAngle">The largest angle for which it is still the nearest direction.</param>
public readonly record struct SpriteDirection(string suffix, float angle, float maxAngle);
