namespace TLW;

/// <summary>How flags, texts and objects are compared.</summary>
public enum BoolCondition
{
    EqualTo,
    NotEqualTo,
}
