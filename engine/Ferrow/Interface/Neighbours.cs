namespace Ferrow;

/// <summary>Where moves lead from a control: to the ones given here, and elsewhere, if it is automatic, to the nearest.</summary>
/// <param name="Wraps">At the end the automatic way goes on at the other side.</param>
public record struct Neighbours(bool IsAutomatic, bool Wraps, UiControl? Up, UiControl? Down, UiControl? Left, UiControl? Right)
{
    internal readonly UiControl? Given(MoveDirection direction) =>
        direction switch
        {
            MoveDirection.Left => Left,
            MoveDirection.Up => Up,
            MoveDirection.Right => Right,
            _ => Down,
        };
}
