namespace Ferrow;

/// <summary>
/// A control's navigation targets: the explicit ones and, if automatic, the nearest control in the other directions.
/// </summary>
/// <param name="Wraps">Automatic navigation wraps round to the opposite side.</param>
public record struct Neighbours(bool IsAutomatic, bool Wraps, UiControl? Up, UiControl? Down, UiControl? Left, UiControl? Right)
{
    /// <summary>True when navigation is off: no direction leads away from the control.</summary>
    internal readonly bool IsDeadEnd => !IsAutomatic && (Up ?? Down ?? Left ?? Right) is null;

    internal readonly UiControl? Given(MoveDirection direction) =>
        direction switch
        {
            MoveDirection.Left => Left,
            MoveDirection.Up => Up,
            MoveDirection.Right => Right,
            _ => Down,
        };
}
