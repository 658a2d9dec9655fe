namespace Ferrow;

public sealed class InputMap : FerrowObject
{
    public bool Enabled { get => throw null!; set => throw null!; }
    public InputAction? Find(string name) => throw null!;
}
