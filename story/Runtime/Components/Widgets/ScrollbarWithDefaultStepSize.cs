namespace Corvel;

/// <summary>A scrollbar whose keyboard and controller step is set by content, so that a long page moves a few lines at a time.</summary>
public sealed class ScrollbarWithDefaultStepSize : UiScrollbar
{
    public float DefaultStepSize = 0.1f;

    protected override float StepWithoutSteps => DefaultStepSize;
}
