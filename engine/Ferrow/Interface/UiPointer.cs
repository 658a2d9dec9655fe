namespace Ferrow;

/// <summary>Replaces the mouse as an event system's pointer, for example with a stick-driven cursor or a touch.</summary>
public class UiPointer : Component
{
    /// <summary>
    /// Fills in the pointer's position and buttons; values left unchanged are the mouse's. Return false to send no pointer events
    /// in this frame.
    /// </summary>
    public virtual bool Read(Span<PointerEvent> buttons) => true;
}
