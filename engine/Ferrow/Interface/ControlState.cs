namespace Ferrow;

/// <summary>How a control shows itself; where several hold, disabled comes first, then pressed, selected and highlighted.</summary>
public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}
