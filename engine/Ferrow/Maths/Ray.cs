using System.Numerics;

namespace Ferrow;

/// <summary>A line from a point on in one direction.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction);
