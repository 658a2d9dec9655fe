namespace TLW;

/// <summary>A direction as the player sees it on the screen.</summary>
public enum CharDirection
{
    Up,
    Down,
    Left,
    Right,
    UpLeft,
    DownLeft,
    UpRight,
    DownRight,
}
