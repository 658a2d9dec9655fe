using System.Numerics;

namespace Ferrow;

/// <summary>What a ray or a sweep met, and how far away.</summary>
public record struct Hit2D(Collider2D Collider, Vector2 Point, float Distance);
