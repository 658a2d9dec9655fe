using System.Numerics;

namespace Ferrow;

/// <summary>
/// Tracks one pointer button from press to release: the pressed object, dragging, and whether it ends in a click.
/// </summary>
internal sealed class PointerButton(EventSystem events)
{
    /// <summary>
    /// The drag threshold in pixels, so that slight movement during a click does not drag what lies behind the control.
    /// </summary>
    private const float DragThreshold = 8;

    private GameObject? _clicked;
    private GameObject? _draggable;
    private Vector2 _start;
    private bool _isDown;

    /// <summary>What was pressed, until the button is released.</summary>
    public GameObject? Pressed { get; private set; }
    public GameObject? Dragged { get; private set; }

    public void Handle(PointerEvent e, GameObject? hit)
    {
        if (e.WasPressed && !_isDown)
            Press(e, hit);
        if (_isDown && e.Delta != Vector2.Zero)
            Drag(e);
        if (e.WasReleased && _isDown)
            Release(e, hit);
    }

    /// <summary>Clears the state without raising events.</summary>
    public void Forget()
    {
        GameObject? pressed = Pressed;
        _isDown = false;
        Pressed = null;
        Dragged = null;
        _clicked = null;
        _draggable = null;
        EventSystem.Refresh(pressed);
    }

    private void Press(PointerEvent e, GameObject? hit)
    {
        _isDown = true;
        _start = e.Position;
        Pressed = EventSystem.HandlerOf(UiEvent.PointerDown, hit);
        _clicked = EventSystem.HandlerOf(UiEvent.PointerClick, hit);
        _draggable = EventSystem.HandlerOf(UiEvent.Drag, hit);
        if (e.Button == 0)
            Select(hit);
        EventSystem.Refresh(Pressed);
        if (Pressed is not null)
            EventSystem.Send(Pressed, UiEvent.PointerDown, e);
    }

    /// <summary>A press selects the control under the pointer, or clears the selection if there is none.</summary>
    private void Select(GameObject? hit)
    {
        GameObject? control = EventSystem.HandlerOf(UiEvent.Select, hit);
        events.Selected = control?.Get<UiControl>() is { IsUsable: false } ? null : control;
    }

    private void Drag(PointerEvent e)
    {
        if (_draggable is null)
            return;
        if (Dragged is null)
        {
            if (_draggable != Pressed && Vector2.Distance(e.Position, _start) < DragThreshold)
                return;
            Dragged = _draggable;
            if (_draggable != Pressed)
                Cancel(e);
        }
        if (Dragged.Alive())
            EventSystem.Send(Dragged, UiEvent.Drag, e);
    }

    /// <summary>Cancels the press, because it has become a drag of something behind the pressed object.</summary>
    private void Cancel(PointerEvent e)
    {
        GameObject? pressed = Pressed.OrNull();
        Pressed = _clicked = null;
        EventSystem.Refresh(pressed);
        if (pressed is not null)
            EventSystem.Send(pressed, UiEvent.PointerUp, e);
    }

    private void Release(PointerEvent e, GameObject? hit)
    {
        GameObject? pressed = Pressed.OrNull();
        GameObject? clicked = _clicked.OrNull();
        Forget();
        if (pressed is not null)
            EventSystem.Send(pressed, UiEvent.PointerUp, e);
        if (clicked is not null && EventSystem.HandlerOf(UiEvent.PointerClick, hit) == clicked)
            EventSystem.Send(clicked, UiEvent.PointerClick, e);
    }
}
