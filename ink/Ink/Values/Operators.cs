/*
 * Computes the result of one binary or unary operator on story values. The binary Apply tests the
 * operand kinds in a fixed order and hands over to the rules for lists, targets, texts, fractions
 * or wholes, while the unary Apply matches operator and kind together. No state is kept between
 * calls. In the rules here, an unsupported combination, a division by zero or a result that is not
 * finite ends in a StoryError.
 */
namespace Ink;

/// <summary>
/// Evaluates operators. The operand types decide the rules: lists first, then strings, divert targets and numbers.
/// </summary>
internal static class Operators
{
    // Repeatedly doubling a string would exhaust memory long before the step limit.
    private const int MaxTextLength = 1_000_000;

    public static Value Apply(Operator what, in Value left, in Value right)
    {
        // Two integers match none of the tests below and would reach the same call at the end, so
        // this only spares them those tests.
        if (left.Kind == ValueKind.Whole && right.Kind == ValueKind.Whole)
            return OnWholes(what, left.Whole, right.Whole);
        // Void has to be caught before the other kinds: it prints as nothing and holds 0, so "a" +
        // Void would pass as "a" and 5 + Void as 5.
        if (left.Kind == ValueKind.Void || right.Kind == ValueKind.Void)
            throw new StoryError($"{what} needs two values, but a function returned none");
        if (left.Kind == ValueKind.List || right.Kind == ValueKind.List)
            return ListOperators.Apply(what, left, right);
        // Targets are tested before texts because a target prints as nothing, and comparing or
        // joining it as text would hide the mistake.
        if (left.Kind == ValueKind.Target || right.Kind == ValueKind.Target)
            return OnTargets(what, left, right);
        // One text is enough to turn the other operand into its printed form: "a" + 1 gives "a1",
        // and 1 == "1" is true.
        if (left.Kind == ValueKind.Text || right.Kind == ValueKind.Text)
            return OnTexts(what, left.ToString(), right.ToString());
        if (left.Kind == ValueKind.Fraction || right.Kind == ValueKind.Fraction)
            return OnFractions(what, left.AsFraction(), right.AsFraction());
        // Booleans get here, alone or with an integer. They are stored as 0 and 1, so true + true
        // gives 2.
        return OnWholes(what, left.Whole, right.Whole);
    }

    /// <summary>
    /// The list arm stands first and takes lists whatever the operator. Int cuts towards zero and
    /// gives an integer, so -2.7 becomes -2, while Floor gives the float -3. Negate widens to long
    /// because the positive of int.MinValue does not fit an int; it becomes a float. Texts, targets
    /// and Void have no arm and throw, even for Not.
    /// </summary>
    public static Value Apply(Operator what, in Value value) =>
        (what, value.Kind) switch
        {
            (_, ValueKind.List) => ListOperators.Apply(what, value.List),
            (Operator.Not, ValueKind.Truth or ValueKind.Whole or ValueKind.Fraction) => Value.Of(!IsTrue(value)),
            (Operator.Negate, ValueKind.Fraction) => Value.Of(-value.Fraction),
            (Operator.Negate, ValueKind.Truth or ValueKind.Whole) => Value.Of(-(long)value.Whole),
            (Operator.Int, ValueKind.Fraction) => Value.Of((int)value.Fraction),
            (Operator.Floor, ValueKind.Fraction) => Value.Of(MathF.Floor(value.Fraction)),
            (Operator.Ceiling, ValueKind.Fraction) => Value.Of(MathF.Ceiling(value.Fraction)),
            (Operator.Float, ValueKind.Truth or ValueKind.Whole or ValueKind.Fraction) => Value.Of(value.AsFraction()),
            (Operator.Int or Operator.Floor or Operator.Ceiling, ValueKind.Truth or ValueKind.Whole) => Value.Of(value.Whole),
            _ => throw Impossible(what, value.Kind),
        };

    /// <summary>
    /// Only the length of a text counts, so "0" is true, as are -1 and 0.5. Targets, references and
    /// option texts throw.
    /// </summary>
    public static bool IsTrue(in Value value) =>
        value.Kind switch
        {
            ValueKind.Truth or ValueKind.Whole => value.Whole != 0,
            ValueKind.Fraction => value.Fraction != 0,
            ValueKind.Text => value.Text.Length > 0,
            ValueKind.List => value.List.Count > 0,
            ValueKind.Void => false,
            _ => throw new StoryError("An address is neither true nor false; is a call or a comparison missing?"),
        };

    /// <summary>
    /// Returns the error instead of throwing it, so that switch arms can use it in a throw
    /// expression. The binary rules pass the kind they work on, which may differ from that of one
    /// operand.
    /// </summary>
    public static StoryError Impossible(Operator what, ValueKind kind) => new($"{what} does not work on a value of kind {kind}");

    /// <summary>
    /// Arithmetic is done in long so that it cannot wrap, and Value.Of turns a result outside the
    /// int range into a float: 2147483647 + 1 gives 2147483648 as a float. Division cuts towards
    /// zero: -7 / 2 is -3, and the remainder is -1.
    /// </summary>
    private static Value OnWholes(Operator what, int left, int right) =>
        what switch
        {
            Operator.Add => Value.Of((long)left + right),
            Operator.Subtract => Value.Of((long)left - right),
            Operator.Multiply => Value.Of((long)left * right),
            Operator.Divide => Value.Of((long)left / Divisor(right)),
            Operator.Remainder => Value.Of((long)left % Divisor(right)),
            Operator.Minimum => Value.Of(Math.Min(left, right)),
            Operator.Maximum => Value.Of(Math.Max(left, right)),
            Operator.Power => Power(left, right),
            Operator.Equal => Value.Of(left == right),
            Operator.NotEqual => Value.Of(left != right),
            Operator.Less => Value.Of(left < right),
            Operator.Greater => Value.Of(left > right),
            Operator.LessOrEqual => Value.Of(left <= right),
            Operator.GreaterOrEqual => Value.Of(left >= right),
            Operator.And => Value.Of(left != 0 && right != 0),
            Operator.Or => Value.Of(left != 0 || right != 0),
            _ => throw Impossible(what, ValueKind.Whole),
        };

    private static Value Power(int number, int exponent)
    {
        double result = Math.Pow(number, exponent);
        // 2 to the power 10 stays the integer 1024, but a negative exponent or a result above
        // int.MaxValue gives a float: 2 to the power -1 is 0.5. Zero to a negative power is
        // infinite, which Number rejects.
        return exponent >= 0 && Math.Abs(result) <= int.MaxValue ? Value.Of((int)result) : Number((float)result);
    }

    /// <summary>
    /// Serves integer division and remainder only; float division does not throw, so Number checks
    /// its result instead.
    /// </summary>
    private static int Divisor(int value) => value != 0 ? value : throw new StoryError("A number is divided by zero");

    /// <summary>
    /// A single float operand is enough to get here, so 7 / 2.0 gives 3.5 where 7 / 2 gives 3.
    /// Comparisons are exact, without a tolerance.
    /// </summary>
    private static Value OnFractions(Operator what, float left, float right) =>
        what switch
        {
            Operator.Add => Number(left + right),
            Operator.Subtract => Number(left - right),
            Operator.Multiply => Number(left * right),
            Operator.Divide => Number(left / right),
            Operator.Remainder => Number(left % right),
            Operator.Minimum => Number(Math.Min(left, right)),
            Operator.Maximum => Number(Math.Max(left, right)),
            Operator.Power => Number(MathF.Pow(left, right)),
            Operator.Equal => Value.Of(left == right),
            Operator.NotEqual => Value.Of(left != right),
            Operator.Less => Value.Of(left < right),
            Operator.Greater => Value.Of(left > right),
            Operator.LessOrEqual => Value.Of(left <= right),
            Operator.GreaterOrEqual => Value.Of(left >= right),
            Operator.And => Value.Of(left != 0 && right != 0),
            Operator.Or => Value.Of(left != 0 || right != 0),
            _ => throw Impossible(what, ValueKind.Fraction),
        };

    /// <summary>
    /// Float arithmetic yields infinity for 1 / 0 and NaN for 0 / 0 without throwing, so the check
    /// comes after the calculation.
    /// </summary>
    private static Value Number(float result) =>
        float.IsFinite(result)
            ? Value.Of(result)
            : throw new StoryError("A calculation has no result: it divides by zero or grows too large");

    /// <summary>
    /// The guarded Add arm must stay above the plain one, so that the length is checked before the
    /// joined text is allocated; exactly MaxTextLength characters still pass. Has and HasNot
    /// respect case.
    /// </summary>
    private static Value OnTexts(Operator what, string left, string right) =>
        what switch
        {
            Operator.Add when left.Length + right.Length > MaxTextLength => throw new StoryError("A text grows too long"),
            Operator.Add => Value.Of(left + right),
            Operator.Equal => Value.Of(left == right),
            Operator.NotEqual => Value.Of(left != right),
            Operator.Has => Value.Of(left.Contains(right, StringComparison.Ordinal)),
            Operator.HasNot => Value.Of(!left.Contains(right, StringComparison.Ordinal)),
            _ => throw Impossible(what, ValueKind.Text),
        };

    /// <summary>
    /// A target compared with another kind fails both guards and throws, instead of counting as
    /// unequal.
    /// </summary>
    private static Value OnTargets(Operator what, in Value left, in Value right) =>
        what switch
        {
            Operator.Equal when left.Kind == right.Kind => Value.Of(left.Number == right.Number),
            Operator.NotEqual when left.Kind == right.Kind => Value.Of(left.Number != right.Number),
            _ => throw Impossible(what, ValueKind.Target),
        };
}
