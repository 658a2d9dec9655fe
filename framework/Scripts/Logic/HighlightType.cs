namespace TLW;

/// <summary>What a highlight is asked to do.</summary>
public enum HighlightType
{
    Enable,
    Disable,
    PulseOnce,
    PulseContinually,
}
