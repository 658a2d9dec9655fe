using System.Numerics;

namespace Ferrow;

/// <summary>The result of a raycast or sweep: the collider, the point and the distance.</summary>
public record struct Hit2D(Collider2D Collider, Vector2 Point, float Distance);
