using System.Numerics;

namespace Ferrow;

/// <summary>
/// A slider, set with the pointer or by navigating left and right. Its child "Fill" reaches from the left end to the value, and
/// its child "Handle" is placed there.
/// </summary>
public class UiSlider : UiValue<float>
{
    private const int MovesFromEndToEnd = 10;

    /// <summary>The value at the left end.</summary>
    public float Min
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The value at the right end.</summary>
    public float Max
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>Restricts the value to integers.</summary>
    public bool IsWhole
    {
        get;
        set => Change(ref field, value);
    }

    internal override int EngineEvents => base.EngineEvents | Mask(UiEvent.Drag);

    internal override float Fit(float value) => MathF.Max(Min, MathF.Min(Max, IsWhole ? MathF.Round(value) : value));

    internal override void ShowValue()
    {
        float share = Max > Min ? (Value - Min) / (Max - Min) : 0;
        if (Transform.Find("Fill") is RectTransform fill)
            fill.AnchorMax = fill.AnchorMax with { X = share };
        if (Transform.Find("Handle") is not RectTransform handle)
            return;
        handle.AnchorMin = handle.AnchorMin with { X = share };
        handle.AnchorMax = handle.AnchorMax with { X = share };
    }

    internal override void EngineDown(PointerEvent e) => Follow(e);

    internal override void EngineDrag(PointerEvent e) => Follow(e);

    internal override void EngineMove(MoveDirection direction)
    {
        float step = IsWhole ? 1 : (Max - Min) / MovesFromEndToEnd;
        if (direction == MoveDirection.Left)
            Value -= step;
        else if (direction == MoveDirection.Right)
            Value += step;
        else
            base.EngineMove(direction);
    }

    private void Follow(PointerEvent e)
    {
        if (e.Button != 0)
            return;
        Vector2 at = ((RectTransform)Transform).Locate(e.Position);
        Value = Min + at.X * (Max - Min);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetQuietly(Value);
        if (GameObject is not null)
            ShowValue();
    }
}
