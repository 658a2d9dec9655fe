using System.Numerics;

namespace Ferrow;

/// <summary>
/// A scrollbar with a value from 0 to 1. Its child "Handle" is sized to the visible part. The pointer drags it, and navigation
/// along the bar moves it if there is no neighbour in that direction.
/// </summary>
public class UiScrollbar : UiValue<float>
{
    private float _grip;

    /// <summary>The number of discrete positions; below 2 the value is continuous.</summary>
    public int Steps { get; set; }

    /// <summary>The direction in which the value increases.</summary>
    public MoveDirection Direction
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (GameObject is not null)
                ShowValue();
        }
    } = MoveDirection.Right;

    internal override int EngineEvents => base.EngineEvents | Mask(UiEvent.Drag);

    /// <summary>The visible fraction of the content.</summary>
    internal float VisibleFraction
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowValue();
        }
    } = 0.2f;

    /// <summary>How far one move pushes a bar that has no <see cref="Steps"/>.</summary>
    protected virtual float StepWithoutSteps => 0.1f;

    private bool IsVertical => Direction is MoveDirection.Up or MoveDirection.Down;
    private bool IsReversed => Direction is MoveDirection.Left or MoveDirection.Down;

    internal override float Fit(float value)
    {
        value = MathF.Max(0, MathF.Min(1, value));
        return Steps >= 2 ? MathF.Round(value * (Steps - 1)) / (Steps - 1) : value;
    }

    internal override void ShowValue()
    {
        if (Transform.Find("Handle") is not RectTransform handle)
            return;
        float low = (IsReversed ? 1 - Value : Value) * (1 - VisibleFraction),
            high = low + VisibleFraction;
        handle.AnchorMin = IsVertical ? handle.AnchorMin with { Y = low } : handle.AnchorMin with { X = low };
        handle.AnchorMax = IsVertical ? handle.AnchorMax with { Y = high } : handle.AnchorMax with { X = high };
    }

    internal override void EngineDown(PointerEvent e)
    {
        // A press beside the handle centres it on the pointer; a press on it keeps the grab offset.
        float away = Locate(e) - (Value * (1 - VisibleFraction) + VisibleFraction / 2);
        _grip = MathF.Abs(away) <= VisibleFraction / 2 ? away : 0;
        EngineDrag(e);
    }

    internal override void EngineDrag(PointerEvent e)
    {
        if (e.Button == 0 && VisibleFraction < 1)
            Value = (Locate(e) - _grip - VisibleFraction / 2) / (1 - VisibleFraction);
    }

    internal override void EngineMove(MoveDirection direction)
    {
        bool isAlong = (direction is MoveDirection.Up or MoveDirection.Down) == IsVertical;
        if (!isAlong || Next(direction) is not null)
        {
            base.EngineMove(direction);
            return;
        }
        float step = Steps >= 2 ? 1f / (Steps - 1) : StepWithoutSteps;
        Value += direction == Direction ? step : -step;
    }

    /// <summary>The pointer's position along the bar, in the direction of the value.</summary>
    private float Locate(PointerEvent e)
    {
        Vector2 at = ((RectTransform)Transform).Locate(e.Position);
        float share = IsVertical ? at.Y : at.X;
        return IsReversed ? 1 - share : share;
    }
}
