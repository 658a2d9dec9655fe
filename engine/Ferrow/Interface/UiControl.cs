namespace Ferrow;

/// <summary>
/// Base of interactive widgets: a control shows its state by tinting a graphic, can be selected, and navigates to its neighbours.
/// A disabled one receives only pointer enter and exit events.
/// </summary>
public abstract class UiControl : UiComponent
{
    private static readonly int _engineEvents = Mask(
        UiEvent.PointerEnter,
        UiEvent.PointerExit,
        UiEvent.PointerDown,
        UiEvent.PointerUp,
        UiEvent.PointerClick,
        UiEvent.Select,
        UiEvent.Deselect,
        UiEvent.Move,
        UiEvent.Submit
    );

    private UiGraphic? _target;

    /// <summary>While false, it shows as disabled and cannot be selected or used.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
        }
    } = true;

    /// <summary>The tint of its target in each state.</summary>
    public ControlColors Colors
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsOn)
                GameRun.Current.Interface.Fades.Begin(this, Target, field.For(State), 0);
        }
    } = ControlColors.Default;

    /// <summary>The graphic that shows the state; if none is given, the one on the same object.</summary>
    public UiGraphic? Target
    {
        get => _target.OrNull() ?? GameObject.Get<UiGraphic>();
        set => _target = value;
    }

    /// <summary>Where navigation leads from it.</summary>
    public Neighbours Neighbours { get; set; } = new() { IsAutomatic = true };

    /// <summary>The state that it shows.</summary>
    public ControlState State { get; private set; }

    /// <summary>True when it is enabled and interactive, and no canvas group above disables it.</summary>
    internal bool IsUsable
    {
        get
        {
            if (!IsInteractable || !IsOn)
                return false;
            for (Transform? at = Transform; at is not null; at = at.Parent)
                if (at.GameObject.Get<CanvasGroup>() is { IsOn: true, IsInteractable: false })
                    return false;
            return true;
        }
    }

    internal override int EngineEvents => _engineEvents;

    /// <summary>Called when the state changes or is reapplied.</summary>
    public virtual void OnState(ControlState state, bool isInstant) { }

    /// <summary>The control that navigation in this direction selects, or null.</summary>
    public UiControl? Next(MoveDirection direction)
    {
        if (Neighbours.Given(direction).OrNull() is { IsUsable: true } given)
            return given;
        return Neighbours.IsAutomatic ? NeighbourSearch.Find(this, direction, Neighbours.Wraps) : null;
    }

    /// <summary>Shows the given state until the control's real state changes.</summary>
    protected void Show(ControlState state, bool isInstant)
    {
        State = state;
        GameRun.Current.Interface.Fades.Begin(this, Target, Colors.For(state), isInstant ? 0 : Colors.Fade);
        try
        {
            OnState(state, isInstant);
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }

    /// <summary>Updates the visual state. A control that is no longer usable is deselected.</summary>
    internal void Refresh()
    {
        if (!IsOn)
            return;
        bool isUsable = IsUsable;
        if (!isUsable)
            LoseSelection();
        ControlState state = isUsable ? FindState() : ControlState.Disabled;
        if (state != State)
            Show(state, isInstant: false);
    }

    internal override bool Accepts(UiEvent kind) =>
        base.Accepts(kind) && (IsUsable || kind is UiEvent.PointerEnter or UiEvent.PointerExit or UiEvent.Deselect);

    internal override void EngineMove(MoveDirection direction)
    {
        if (Next(direction) is { } next && EventSystem.Current is { } events)
            events.Selected = next.GameObject;
    }

    internal override void EngineEnable()
    {
        GameRun.Current.Interface.Controls.Join(this);
        Show(IsUsable ? FindState() : ControlState.Disabled, isInstant: true);
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Interface.Controls.Leave(this);
        LoseSelection();
    }

    private ControlState FindState() =>
        EventSystem.Current switch
        {
            { } events when events.IsPressing(GameObject) => ControlState.Pressed,
            { } events when events.Selected == GameObject => ControlState.Selected,
            { } events when events.IsOver(GameObject) => ControlState.Highlighted,
            _ => ControlState.Normal,
        };

    private void LoseSelection()
    {
        if (EventSystem.Current is { } events && events.Selected == GameObject)
            events.Selected = null;
    }
}
