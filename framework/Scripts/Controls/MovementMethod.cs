namespace TLW;

/// <summary>How the player's character is moved.</summary>
public enum MovementMethod
{
    PointAndClick,
    Direct,
    FirstPerson,
    Drag,
    None,
    StraightToCursor,
}
