namespace Ferrow;

public class UiScrollbar : UiValue<float>
{
    public int Steps { get => throw null!; set => throw null!; }
    public MoveDirection Direction { get => throw null!; set => throw null!; }
}
