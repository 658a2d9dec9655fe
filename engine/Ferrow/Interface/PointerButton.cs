using System.Numerics;

namespace Ferrow;

/// <summary>
/// One button of the pointer, from its press to its release: who was pressed, whether he is being dragged, and whether it
/// ends in a click.
/// </summary>
internal sealed class PointerButton(EventSystem events)
{
    /// <summary>A hand that clicks is never quite still: only from here on it drags what lies behind the control under it.</summary>
    private const float DragStart = 8;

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

    /// <summary>Lets go without a word to anybody.</summary>
    public void Forget()
    {
        GameObject? pressed = Pressed;
        (_isDown, Pressed, Dragged, _clicked, _draggable) = (false, null, null, null, null);
        EventSystem.Refresh(pressed);
    }

    private void Press(PointerEvent e, GameObject? hit)
    {
        (_isDown, _start) = (true, e.Position);
        Pressed = EventSystem.HandlerOf(UiEvent.PointerDown, hit);
        _clicked = EventSystem.HandlerOf(UiEvent.PointerClick, hit);
        _draggable = EventSystem.HandlerOf(UiEvent.Drag, hit);
        if (e.Button == 0)
            Select(hit);
        EventSystem.Refresh(Pressed);
        if (Pressed is not null)
            EventSystem.Send(Pressed, UiEvent.PointerDown, e);
    }

    /// <summary>A press selects the control under it; beside all controls it clears the selection.</summary>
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
            if (_draggable != Pressed && Vector2.Distance(e.Position, _start) < DragStart)
                return;
            Dragged = _draggable;
            if (_draggable != Pressed)
                Cancel(e);
        }
        if (Dragged.Alive())
            EventSystem.Send(Dragged, UiEvent.Drag, e);
    }

    /// <summary>What was pressed turns out to be only the handle by which something behind it is dragged.</summary>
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
        (GameObject? pressed, GameObject? clicked) = (Pressed.OrNull(), _clicked.OrNull());
        Forget();
        if (pressed is not null)
            EventSystem.Send(pressed, UiEvent.PointerUp, e);
        if (clicked is not null && EventSystem.HandlerOf(UiEvent.PointerClick, hit) == clicked)
            EventSystem.Send(clicked, UiEvent.PointerClick, e);
    }
}
