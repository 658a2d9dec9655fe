namespace TLW;

/// <summary>How numbers are compared.</summary>
public enum IntCondition
{
    EqualTo,
    NotEqualTo,
    LessThan,
    MoreThan,
}
