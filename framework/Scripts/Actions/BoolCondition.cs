namespace TLW;

/// <summary>How Booleans, strings and objects are compared.</summary>
public enum BoolCondition
{
    EqualTo,
    NotEqualTo,
}
