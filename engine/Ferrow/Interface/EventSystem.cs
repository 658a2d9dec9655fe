using System.Numerics;

namespace Ferrow;

/// <summary>
/// Routes input to the interface: pointer events to the object under the pointer, moves and submits to the selected object.
/// Without an event system in the scene, the interface is drawn but not interactive.
/// </summary>
public class EventSystem : Component
{
    private const float FirstRepeat = 0.5f,
        NextRepeat = 0.12f;

    private static readonly PointerEvent _noPointer = new();

    private readonly PointerEvent[] _events = [new() { Button = 0 }, new() { Button = 1 }, new() { Button = 2 }];
    private readonly PointerButton[] _buttons;
    private GameObject? _selected;
    private GameObject? _over;
    private UiPointer? _pointer;
    private bool _hasPointer;
    private MoveDirection? _move;
    private MoveDirection? _newMove;
    private double _nextMove;

    public EventSystem() => _buttons = [new PointerButton(this), new PointerButton(this), new PointerButton(this)];

    /// <summary>The active event system.</summary>
    public static EventSystem? Current => GameRun.Current.Interface.EventSystems.Items is [var first, ..] ? first : null;

    /// <summary>The object with the focus, which receives moves and submits.</summary>
    public GameObject? Selected
    {
        get => _selected.OrNull();
        set
        {
            if (_selected == value)
                return;
            GameObject? old = Selected;
            _selected = value;
            if (old is not null)
                Send(old, UiEvent.Deselect, _noPointer);
            if (value is not null && Selected == value)
                Send(value, UiEvent.Select, _noPointer);
            Refresh(old);
            Refresh(value);
        }
    }

    /// <summary>A pointer source that replaces the mouse; defaults to the one on the same object.</summary>
    public UiPointer? Pointer
    {
        get => _pointer.OrNull() ?? GameObject.Get<UiPointer>();
        set => _pointer = value;
    }

    /// <summary>Whether the pointer, or the touch at this index, is over a graphic that it can hit.</summary>
    public bool IsPointerOver(int touch = -1)
    {
        if (touch < 0)
            return _hasPointer && GameRun.Current.Interface.Find(_events[0].Position) is not null;
        ReadOnlySpan<Touch> touches = Input.Touchscreen.Touches;
        return touch < touches.Length && GameRun.Current.Interface.Find(touches[touch].Position) is not null;
    }

    /// <summary>The object that would handle a click at this point, or else the one that blocks it.</summary>
    public GameObject? HitAt(Vector2 screenPoint) =>
        GameRun.Current.Interface.Find(screenPoint) is { } hit
            ? HandlerOf(UiEvent.PointerClick, hit.GameObject) ?? hit.GameObject
            : null;

    /// <summary>Clicks an object with the left button, wherever the pointer is.</summary>
    public void Click(GameObject target) =>
        Send(
            target,
            UiEvent.PointerClick,
            new PointerEvent
            {
                Position = _events[0].Position,
                WasPressed = true,
                WasReleased = true,
            }
        );

    internal bool IsOver(GameObject it) => _over == it;

    /// <summary>
    /// True while the left button presses the object; once the pointer leaves it, only a dragged object stays pressed.
    /// </summary>
    internal bool IsPressing(GameObject it) => _buttons[0].Pressed == it && (_over == it || _buttons[0].Dragged == it);

    internal void HandleInput()
    {
        // The field being edited gets all of this frame's keys, even if one of them ends the editing.
        UiInputField? typedTo = Selected?.Get<UiInputField>() is { IsEditing: true } field ? field : null;
        HandlePointer();
        HandleMoves();
        if (Selected is { } selected && Input.WasPressed("Submit") && !WasPressedByPointer(selected))
            Send(selected, UiEvent.Submit, _noPointer);
        if (typedTo is { IsEditing: true })
            typedTo.Type(Input.Keyboard.Strokes);
    }

    /// <summary>The object, or its nearest ancestor, that handles the event.</summary>
    internal static GameObject? HandlerOf(UiEvent kind, GameObject? it)
    {
        for (Transform? at = it?.Transform; at is not null; at = at.Parent)
            foreach (Component component in at.GameObject.Components)
                if (component is UiComponent { IsOn: true } part && part.Handles(kind))
                    return at.GameObject;
        return null;
    }

    /// <summary>Sends the event to each of the object's components that handles it.</summary>
    internal static void Send(GameObject target, UiEvent kind, PointerEvent e, MoveDirection direction = default)
    {
        List<Component> components = target.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is UiComponent part && part.Handles(kind) && part.Accepts(kind))
                part.Receive(kind, e, direction);
    }

    internal static void Refresh(GameObject? it) => it.OrNull()?.Get<UiControl>()?.Refresh();

    internal override void EngineEnable()
    {
        GameRun.Current.Interface.EventSystems.Join(this);
        if (GameRun.Current.Input.Map.Find("Navigate") is { } navigate)
            navigate.Performed += OnNavigate;
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Interface.EventSystems.Leave(this);
        ResetPointer();
        if (GameRun.Current.Input.Map.Find("Navigate") is { } navigate)
            navigate.Performed -= OnNavigate;
    }

    /// <summary>A controller button can be both "Submit" and the pointer's button; the pointer's click is then the only one.</summary>
    private bool WasPressedByPointer(GameObject selected) =>
        _hasPointer && _events[0].WasPressed && HitAt(_events[0].Position)?.Transform.IsUnder(selected.Transform) == true;

    private void HandlePointer()
    {
        Vector2 last = _events[0].Position;
        Mouse mouse = Input.Mouse;
        foreach (PointerEvent e in _events)
        {
            e.Position = GameRun.Current.Input.Map.Find("Point")?.Value2 ?? mouse.Position;
            e.Scroll = mouse.Scroll;
            e.WasPressed = mouse.WasPressed(e.Button);
            e.WasReleased = mouse.WasReleased(e.Button);
        }
        _hasPointer = Pointer is not { IsOn: true } pointer || Read(pointer);
        if (!_hasPointer)
        {
            ResetPointer();
            return;
        }
        foreach (PointerEvent e in _events)
            e.Delta = e.Position - last;

        GameObject? hit = GameRun.Current.Interface.Find(_events[0].Position)?.GameObject;
        MoveOver(HandlerOf(UiEvent.PointerEnter, hit) ?? HandlerOf(UiEvent.PointerExit, hit));
        foreach (PointerEvent e in _events)
            _buttons[e.Button].Handle(e, hit);
        if (_events[0].Scroll != Vector2.Zero && HandlerOf(UiEvent.Scroll, hit) is { } scrolled)
            Send(scrolled, UiEvent.Scroll, _events[0]);
    }

    private bool Read(UiPointer pointer)
    {
        try
        {
            return pointer.Read(_events);
        }
        catch (Exception exception)
        {
            Log.Error(exception, pointer);
            return false;
        }
    }

    private void MoveOver(GameObject? now)
    {
        if (now == _over)
            return;
        GameObject? before = _over.OrNull();
        _over = now;
        Refresh(before);
        if (before is not null)
            Send(before, UiEvent.PointerExit, _events[0]);
        Refresh(now);
        if (now is not null)
            Send(now, UiEvent.PointerEnter, _events[0]);
    }

    /// <summary>Clears the hover and press state without raising events, while the interface gets no pointer input.</summary>
    private void ResetPointer()
    {
        GameObject? before = _over;
        _over = null;
        foreach (PointerButton button in _buttons)
            button.Forget();
        Refresh(before);
    }

    private void OnNavigate(InputContext context)
    {
        // Uses the event instead of polling, so that a quick tap also moves.
        Vector2 way = context.Value2;
        if (way.Length() < ControlValues.PressPoint)
            return;
        if (MathF.Abs(way.X) >= MathF.Abs(way.Y))
            _newMove = way.X < 0 ? MoveDirection.Left : MoveDirection.Right;
        else
            _newMove = way.Y < 0 ? MoveDirection.Down : MoveDirection.Up;
    }

    /// <summary>Moves once for each new direction, and repeats while it is held.</summary>
    private void HandleMoves()
    {
        double now = GameRun.Current.Clock.RealNow;
        MoveDirection? move = null;
        if (_newMove is { } next && next != _move)
        {
            _move = next;
            move = next;
            _nextMove = now + FirstRepeat;
        }
        else if (_move is { } held && now >= _nextMove - Clock.Tolerance)
        {
            move = held;
            _nextMove = now + NextRepeat;
        }
        _newMove = null;
        if (!Input.IsHeld("Navigate"))
            _move = null;
        if (move is { } direction && Selected is { } selected)
            Send(selected, UiEvent.Move, _noPointer, direction);
    }
}
