namespace Ferrow;

/// <summary>Gives an event system another pointer than the mouse: a cursor moved by a stick, or a finger.</summary>
public class UiPointer : Component
{
    /// <summary>
    /// Says where the pointer is and what its buttons do; what is left alone stays the mouse's. False: the interface gets no
    /// pointer events in this frame.
    /// </summary>
    public virtual bool Read(Span<PointerEvent> buttons) => true;
}
