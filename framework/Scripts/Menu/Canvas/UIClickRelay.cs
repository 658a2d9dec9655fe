namespace TLW;

/// <summary>Turns one kind of pointer event on a button into the click of a menu element.</summary>
public sealed class UIClickRelay : UiComponent
{
    private UiButton? _button;
    private UIPointerState _pointerState;
    private System.Action? _click;

    public void Setup(UiButton button, UIPointerState pointerState, System.Action click)
    {
        _button?.Clicked -= OnClicked;
        _button = button;
        _pointerState = pointerState;
        _click = click;
        button.Clicked += OnClicked;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (e.Button == 0)
            Relay(UIPointerState.PointerDown);
    }

    public override void OnPointerEnter(PointerEvent e) => Relay(UIPointerState.PointerEnter);

    private void OnClicked() => Relay(UIPointerState.PointerClick);

    private void Relay(UIPointerState happened)
    {
        if (happened == _pointerState && _button is { State: not ControlState.Disabled })
            _click?.Invoke();
    }
}

/// <summary>Which pointer event clicks a widget.</summary>
public enum UIPointerState
{
    PointerClick,
    PointerDown,
    PointerEnter,
}
