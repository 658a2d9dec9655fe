namespace Ferrow;

public class CanvasGroup : Component
{
    public float Alpha { get => throw null!; set => throw null!; }
    public bool IsInteractable { get => throw null!; set => throw null!; }
    public bool BlocksPointer { get => throw null!; set => throw null!; }
}
