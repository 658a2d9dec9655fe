using System.Numerics;

namespace Ferrow;

/// <summary>A ray: an origin and a direction.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction);
