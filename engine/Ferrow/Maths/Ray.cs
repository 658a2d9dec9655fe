using System.Numerics;

namespace Ferrow;

public record struct Ray(Vector3 Origin, Vector3 Direction);
