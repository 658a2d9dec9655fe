namespace Ferrow;

public readonly struct Contact
{
    public ContactPhase Phase { get => throw null!; }
    public Component Other { get => throw null!; }
    public bool IsTrigger { get => throw null!; }
    public float Speed { get => throw null!; }
}
