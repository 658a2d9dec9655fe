namespace Ferrow;

public sealed class InteractionContext
{
    public InputPhase Phase { get => throw null!; }
    public InputAction Action { get => throw null!; }
    public bool IsActuated(float pressPoint = 0.5f) => throw null!;
    public void Start() => throw null!;
    public void Perform(bool stays = false) => throw null!;
    public void Cancel() => throw null!;
}
