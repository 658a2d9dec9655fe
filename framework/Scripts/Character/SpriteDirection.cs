namespace TLW;

/// <summary>A direction that a flat character has been drawn in.</summary>
/// <param name="suffix">What its animations end with.</param>
/// <param name="angle">The facing it shows, in degrees: 0 towards the viewer, 90 to the left of the screen.</param>
/// <param name="maxAngle">The last facing for which it is still the nearest.</param>
public readonly record struct SpriteDirection(string suffix, float angle, float maxAngle);
