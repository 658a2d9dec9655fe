namespace Ferrow;

public class UiButton : UiControl
{
    public CallList Calls { get => throw null!; set => throw null!; }
    public event Action? Clicked;
}
