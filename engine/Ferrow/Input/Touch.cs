using System.Numerics;

namespace Ferrow;

public record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);
