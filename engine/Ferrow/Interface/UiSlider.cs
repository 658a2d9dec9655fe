namespace Ferrow;

public class UiSlider : UiValue<float>
{
    public float Min { get => throw null!; set => throw null!; }
    public float Max { get => throw null!; set => throw null!; }
    public bool IsWhole { get => throw null!; set => throw null!; }
}
