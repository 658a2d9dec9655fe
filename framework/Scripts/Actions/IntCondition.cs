namespace TLW;

/// <summary>How numbers are compared.</summary>
public enum IntCondition
{
    EqualTo,
    NotEqualTo,
    LessThan,
    MoreThan,
}

public static class IntConditionExtensions
{
    /// <summary>Compares the value with the other: <see cref="IntCondition.LessThan"/> holds when it is the smaller.</summary>
    public static bool Holds(this IntCondition condition, int value, int other) =>
        condition switch
        {
            IntCondition.EqualTo => value == other,
            IntCondition.NotEqualTo => value != other,
            IntCondition.LessThan => value < other,
            IntCondition.MoreThan => value > other,
            _ => false,
        };
}
