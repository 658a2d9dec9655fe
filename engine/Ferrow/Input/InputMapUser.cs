namespace Ferrow;

public class InputMapUser : Component
{
    public InputMap? Map { get => throw null!; set => throw null!; }
}
