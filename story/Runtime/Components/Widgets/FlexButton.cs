namespace Corvel;

/// <summary>A button that reports its pointer events, and can react to the right mouse button instead of the left.</summary>
public sealed class FlexButton : UiButton
{
    private const int LeftButton = 0;
    private const int RightButton = 1;

    /// <summary>Raised with the name of the new <see cref="ControlState"/>, and whether it is shown without a fade.</summary>
    public event Action<string, bool>? OnStateTransition;
    public event Action<PointerEvent>? OnRightClick;
    public event Action<PointerEvent>? OnPointerDownEvent;
    public event Action<PointerEvent>? OnPointerUpEvent;
    public event Action<PointerEvent>? OnPointerEnterEvent;
    public event Action<PointerEvent>? OnPointerExitEvent;

    /// <summary>The down and up events then come for the right button only. A left click still clicks.</summary>
    public bool IsRightButtonReactive { get; set; }
    public bool isPointerOver { get; private set; }

    private int ReactiveButton => IsRightButtonReactive ? RightButton : LeftButton;

    public override void OnState(ControlState state, bool isInstant) =>
        OnStateTransition?.Invoke(Enum.GetName(state)!, isInstant);

    public override void OnPointerDown(PointerEvent e)
    {
        if (e.Button != ReactiveButton)
            return;
        if (IsRightButtonReactive)
            Show(ControlState.Pressed, isInstant: false);
        OnPointerDownEvent?.Invoke(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (e.Button != ReactiveButton)
            return;
        if (IsRightButtonReactive)
            Show(isPointerOver ? ControlState.Highlighted : ControlState.Normal, isInstant: false);
        OnPointerUpEvent?.Invoke(e);
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        isPointerOver = true;
        OnPointerEnterEvent?.Invoke(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        isPointerOver = false;
        OnPointerExitEvent?.Invoke(e);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (IsRightButtonReactive && e.Button == RightButton)
            OnRightClick?.Invoke(e);
    }
}
