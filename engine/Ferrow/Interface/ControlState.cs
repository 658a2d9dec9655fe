namespace Ferrow;

/// <summary>A control's visual state. Where several apply, the priority is disabled, pressed, selected, highlighted.</summary>
public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}
