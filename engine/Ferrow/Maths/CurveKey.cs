namespace Ferrow;

/// <summary>A keyframe of a <see cref="Curve"/>, with its incoming and outgoing tangents.</summary>
public record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);
