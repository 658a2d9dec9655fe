namespace Ferrow;

public class UiPointer : Component
{
    public virtual bool Read(Span<PointerEvent> buttons) => throw null!;
}
