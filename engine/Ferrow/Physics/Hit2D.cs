using System.Numerics;

namespace Ferrow;

public record struct Hit2D(Collider2D Collider, Vector2 Point, float Distance);
