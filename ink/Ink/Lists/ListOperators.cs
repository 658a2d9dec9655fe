/*
 * Evaluates operators on list values, working on the item numbers that ListDefinitions assigns in
 * order of value. The overload for two values settles logic, shifts by a whole number and
 * mismatched kinds, then passes two lists on to the private overload; operators with one operand
 * and ranges have their own entries. Results made through Make or Range remember their source's
 * lists even when empty, while those of Intersect and Move do not.
 */
namespace Ink;

/// <summary>The list operators. Every result is a new list; the order of its items matters to <c>LIST_RANDOM</c>.</summary>
internal static class ListOperators
{
    /// <summary>
    /// At least one side must be a list. Logic comes first because it accepts mixed kinds.
    /// </summary>
    public static Value Apply(Operator what, in Value left, in Value right)
    {
        if (what is Operator.And)
            return Value.Of(Operators.IsTrue(left) && Operators.IsTrue(right));
        if (what is Operator.Or)
            return Value.Of(Operators.IsTrue(left) || Operators.IsTrue(right));
        // With a whole number on the right, the left must be the list. A number on the left and a
        // list on the right falls through to the error.
        if (right.Kind == ValueKind.Whole && what is Operator.Add)
            return Value.Of(Move(left.List, right.Whole));
        // Widened before negation, since the negative of the smallest int does not fit in an int.
        if (right.Kind == ValueKind.Whole && what is Operator.Subtract)
            return Value.Of(Move(left.List, -(long)right.Whole));
        if (left.Kind != right.Kind)
            throw new StoryError($"{what} does not work on a list and a value of another kind ({left.Kind}, {right.Kind})");
        return Apply(what, left.List, right.List);
    }

    /// <summary>
    /// Results keep the left list's insertion order: items 3, 1 plus 1, 2 give 3, 1, 2.
    /// </summary>
    private static Value Apply(Operator what, InkList left, InkList right) =>
        what switch
        {
            Operator.Add => Make(left, [.. left.Items, .. right.Items.Except(left.Items)]),
            Operator.Subtract => Make(left, [.. left.Items.Except(right.Items)]),
            Operator.Intersect => Value.Of(new InkList(left.Definitions, [.. left.Items.Where(right.Items.Contains)])),
            Operator.Has => Value.Of(Has(left, right)),
            Operator.HasNot => Value.Of(!Has(left, right)),
            Operator.Equal => Value.Of(IsSame(left, right)),
            Operator.NotEqual => Value.Of(!IsSame(left, right)),
            Operator.Less => Value.Of(IsBelow(left, right)),
            Operator.Greater => Value.Of(IsBelow(right, left)),
            Operator.LessOrEqual => Value.Of(IsNotAbove(left, right)),
            Operator.GreaterOrEqual => Value.Of(IsNotAbove(right, left)),
            _ => throw Operators.Impossible(what, ValueKind.List),
        };

    public static Value Apply(Operator what, InkList list) =>
        what switch
        {
            Operator.Not => Value.Of(list.Count == 0),
            Operator.ListCount => Value.Of(list.Count),
            Operator.ListValue => Value.Of(Largest(list)),
            Operator.ListMinimum => Make(list, FirstWith(Smallest(list), list)),
            Operator.ListMaximum => Make(list, FirstWith(Largest(list), list)),
            Operator.ListAll => Make(list, All(list)),
            Operator.ListInvert => Make(list, [.. All(list).Except(list.Items)]),
            _ => throw Operators.Impossible(what, ValueKind.List),
        };

    /// <summary>The items whose value lies between two bounds, both included.</summary>
    public static InkList Range(InkList list, in Value from, in Value to)
    {
        // A list as a bound counts with its smallest value below and its largest above. For values
        // 1, 2 and 4, the range from 2 to 4 keeps 2 and 4; if the bounds are reversed, the result
        // is empty.
        int lowest = Bound(from, Smallest),
            highest = Bound(to, Largest);
        int[] inside =
        [
            .. list
                .Items.Order()
                .Where(item => list.Definitions.ValueOf(item) is int value && value >= lowest && value <= highest),
        ];
        return new InkList(list.Definitions, inside, list.Origins);
    }

    private static int Bound(in Value bound, Func<InkList, int> ofList) =>
        bound.Kind switch
        {
            ValueKind.Whole => bound.Whole,
            ValueKind.List => ofList(bound.List),
            _ => throw new StoryError($"A range of a list cannot be bounded by a value of kind {bound.Kind}"),
        };

    /// <summary>
    /// Replaces each item with the one in its list whose value is that much higher, dropping it if there is none.
    /// </summary>
    private static InkList Move(InkList list, long distance)
    {
        // With saw = 1, axe = 2 and plane = 4 in one list, moving saw and axe by 1 gives only axe:
        // saw becomes axe, and nothing has the value 3.
        ListDefinitions definitions = list.Definitions;
        List<int> moved = [];
        foreach (int item in list.Items)
        {
            long value = definitions.ValueOf(item) + distance;
            // A sum beyond the range of int can match no item, and the comparison keeps a wrapped
            // value from finding a wrong one.
            if (value == (int)value && definitions.TryFindItem(definitions.ListOf(item), (int)value, out int next))
                moved.Add(next);
        }
        // Items of one list may share a value and so move to the same item, which must appear only
        // once.
        return new InkList(definitions, [.. moved.Distinct()]);
    }

    /// <summary>Creates a result that, if empty, keeps the origin lists of its source.</summary>
    private static Value Make(InkList from, int[] items) => Value.Of(new InkList(from.Definitions, items, from.Origins));

    /// <summary>
    /// Goes by the origins, not the items, so a list that was emptied still yields everything its
    /// lists declare.
    /// </summary>
    private static int[] All(InkList list) => [.. list.Origins.SelectMany(list.Definitions.ItemsOf)];

    // Items are numbered by value, so the smallest number is the smallest item; an empty list counts as 0.
    private static int Smallest(InkList list) => list.Count == 0 ? 0 : list.Definitions.ValueOf(list.Items.Min());

    private static int Largest(InkList list) => list.Count == 0 ? 0 : list.Definitions.ValueOf(list.Items.Max());

    /// <summary>
    /// Compares values, not numbers, so among items of equal value the first inserted wins. The
    /// value must occur in the list, because Array.Find returns 0 on no match, which is itself an
    /// item number.
    /// </summary>
    private static int[] FirstWith(int value, InkList list) =>
        list.Count == 0 ? [] : [Array.Find(list.Items, item => list.Definitions.ValueOf(item) == value)];

    /// <summary>
    /// An empty part is never contained, though HoldsAllOf alone would say it is.
    /// </summary>
    private static bool Has(InkList list, InkList part) => list.Count > 0 && part.Count > 0 && HoldsAllOf(part, list);

    /// <summary>
    /// Equal counts and one-way containment suffice as long as no item repeats. Order and origins
    /// do not matter, so two empty lists are equal.
    /// </summary>
    private static bool IsSame(InkList left, InkList right) => left.Count == right.Count && HoldsAllOf(right, left);

    private static bool HoldsAllOf(InkList part, InkList list)
    {
        foreach (int item in part.Items)
        {
            if (!list.Items.Contains(item))
                return false;
        }
        return true;
    }

    /// <summary>
    /// All of left must lie below all of right: values 1, 2 are below 3, but 1, 3 are not below 2,
    /// 4. An empty list is below any that has items, and nothing is below an empty one.
    /// </summary>
    private static bool IsBelow(InkList left, InkList right) =>
        right.Count > 0 && (left.Count == 0 || Largest(left) < Smallest(right));

    /// <summary>
    /// Compares both ends, so this is not the opposite of "greater": for values 1, 5 and 2, 3 it is
    /// false in either direction. It is also false for two empty lists, although they are equal.
    /// </summary>
    private static bool IsNotAbove(InkList left, InkList right) =>
        right.Count > 0 && (left.Count == 0 || (Smallest(left) <= Smallest(right) && Largest(left) <= Largest(right)));
}
