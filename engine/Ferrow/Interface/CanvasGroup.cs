namespace Ferrow;

/// <summary>Sets opacity, interactivity and pointer blocking for its object and all children.</summary>
public class CanvasGroup : Component
{
    private readonly List<UiControl> _controls = [];

    /// <summary>Multiplies the opacity of everything on and below its object.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>While false, the controls on and below its object are disabled.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>While false, the pointer hits what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    internal override bool NeedsRectangle => true;

    internal override void EngineEnable() => RefreshControls();

    internal override void EngineDisable() => RefreshControls();

    private void RefreshControls()
    {
        GameObject?.GetAll(_controls, Scope.Children);
        // Indexed loop: a control's state change may re-enter this method.
        for (int i = 0; i < _controls.Count; i++)
            _controls[i].Refresh();
        _controls.Clear();
    }
}
