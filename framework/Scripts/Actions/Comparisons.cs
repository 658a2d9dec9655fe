/*
 * Turns a condition and two values into a yes or no. The integer and float overloads both reduce
 * their values to an order and an equality flag, which one private switch then judges.
 */
namespace TLW;

/// <summary>The comparisons that the check actions share.</summary>
public static class Comparisons
{
    /// <summary>
    /// For 3 and 5 the order is negative and the flag false, so LessThan and NotEqualTo hold.
    /// </summary>
    public static bool Holds(this IntCondition condition, int value, int other) =>
        Holds(condition, value.CompareTo(other), value == other);

    /// <summary>Floats are equal within rounding error.</summary>
    public static bool Holds(this IntCondition condition, float value, float other) =>
        Holds(condition, value.CompareTo(other), Maths.Same(value, other));

    /// <summary>
    /// Returns isEqual for EqualTo and its opposite for any other condition.
    /// </summary>
    public static bool Holds(this BoolCondition condition, bool isEqual) => isEqual == (condition == BoolCondition.EqualTo);

    /// <summary>
    /// Apart from EqualTo, other is ignored and the length of value must exceed magnitude; an equal
    /// length fails.
    /// </summary>
    public static bool Holds(this VectorCondition condition, Vector3 value, Vector3 other, float magnitude) =>
        condition == VectorCondition.EqualTo ? Maths.Same(value, other) : value.Length() > magnitude;

    private static bool Holds(IntCondition condition, int order, bool isEqual) =>
        condition switch
        {
            IntCondition.EqualTo => isEqual,
            IntCondition.NotEqualTo => !isEqual,
            IntCondition.LessThan => order < 0,
            IntCondition.MoreThan => order > 0,
            _ => false,
        };
}
