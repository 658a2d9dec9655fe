namespace TLW;

/// <summary>How vectors are compared.</summary>
public enum VectorCondition
{
    EqualTo,
    MagnitudeGreaterThan,
}
