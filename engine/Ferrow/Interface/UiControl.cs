namespace Ferrow;

public abstract class UiControl : UiComponent
{
    public bool IsInteractable { get => throw null!; set => throw null!; }
    public ControlColors Colors { get => throw null!; set => throw null!; }
    public UiGraphic? Target { get => throw null!; set => throw null!; }
    public Neighbours Neighbours { get => throw null!; set => throw null!; }
    public UiControl? Next(MoveDirection direction) => throw null!;
    public ControlState State { get => throw null!; }
    public virtual void OnState(ControlState state, bool isInstant) { }
    protected void Show(ControlState state, bool isInstant) => throw null!;
}
