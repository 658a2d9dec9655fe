namespace Ferrow;

public enum MoveDirection
{
    Left,
    Up,
    Right,
    Down,
}
