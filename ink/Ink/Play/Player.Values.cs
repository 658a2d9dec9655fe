/*
 * Moves values between the story's stack, its variables and the running line. Operands are popped
 * in the reverse of the order they were pushed, and results are pushed back for later
 * instructions. Temporaries live in the thread's slots and globals in an array with an undo log; a
 * reference held in a temporary leads to either. Work that grows with text length or element count
 * is also charged to `_stepsLeft`. A value of the wrong kind raises a StoryError, while an
 * undeclared temporary only adds a warning.
 */
namespace Ink;

/// <summary>Evaluation: the stack, variables, randomness and lists.</summary>
internal sealed partial class Player
{
    private void Push(in Value value) => state.Values.Push(value);

    private void Push(int number) => state.Values.Push(Value.Of(number));

    private Value Pop() => state.Values.Pop();

    /// <summary>
    /// Truth values pass as numbers too; the value is off the stack even when this throws.
    /// </summary>
    private int PopWhole()
    {
        Value value = Pop();
        return value.Kind is ValueKind.Whole or ValueKind.Truth ? value.Whole : throw Unexpected(value, "a whole number");
    }

    private InkList PopList()
    {
        Value value = Pop();
        return value.Kind == ValueKind.List ? value.List : throw Unexpected(value, "a list");
    }

    private Place PopTarget()
    {
        Value value = Pop();
        return value.Kind == ValueKind.Target ? story.Places[value.Number] : throw Unexpected(value, "an address");
    }

    /// <summary>
    /// A plain value becomes its printed form without tags.
    /// </summary>
    private OptionText PopOptionText()
    {
        Value value = state.Values.PopWithTags();
        return value.Kind == ValueKind.OptionText ? value.OptionText : new OptionText(value.ToString(), []);
    }

    private static StoryError Unexpected(in Value value, string expected) =>
        new($"The story needs {expected} here, not a value of kind {value.Kind}");

    private void Calculate(Operator what)
    {
        Value right = Pop(),
            left = Pop();
        // Integer division: texts that together are shorter than CharactersPerStep cost nothing
        // extra.
        _stepsLeft -= (LettersIn(left) + LettersIn(right)) / CharactersPerStep;
        Push(Operators.Apply(what, left, right));
    }

    private static int LettersIn(in Value value) => value.Kind == ValueKind.Text ? value.Text.Length : 0;

    private void Print(ReadOnlySpan<char> text)
    {
        _stepsLeft -= text.Length / CharactersPerStep;
        _line.Print(text);
    }

    private void PrintValue(in Value value)
    {
        if (value.Kind != ValueKind.Void)
            Print(value.Print(stackalloc char[32]));
    }

    /// <summary>
    /// Looks the name up in the top frame only, but a reference holds a slot counted across the
    /// whole thread, so it can reach a caller's variable. One step suffices, because ReferTo never
    /// makes a reference to a reference.
    /// </summary>
    private Value ReadTemporary(StoryThread thread, int name)
    {
        if (!thread.TryFind(name, out int slot))
        {
            Warn($"The variable \"{story.Names[name]}\" has no value yet and counts as 0");
            return Value.Of(0);
        }
        Value value = thread.ValueAt(slot);
        return value.Kind switch
        {
            ValueKind.GlobalReference => state.Globals[value.Number],
            ValueKind.TemporaryReference => thread.ValueAt(value.Number),
            _ => value,
        };
    }

    /// <summary>
    /// Makes a reference to a variable, for passing by reference. A variable that is already a reference is passed on as it is.
    /// </summary>
    private Value ReferTo(StoryThread thread, int name)
    {
        if (!thread.TryFind(name, out int slot))
            return ReadTemporary(thread, name);
        Value value = thread.ValueAt(slot);
        return value.IsReference ? value : Value.ReferenceToTemporary(slot);
    }

    /// <summary>
    /// Assigning through the indexer logs the old value, which lets a rollback undo it.
    /// </summary>
    private void SetGlobal(int global, in Value value) => state.Globals[global] = Settle(value, state.Globals[global]);

    private void SetTemporary(StoryThread thread, int name, in Value value)
    {
        if (!thread.TryFind(name, out int slot))
        {
            Warn($"The variable \"{story.Names[name]}\" is set before it is declared");
            thread.Declare(name, value);
            return;
        }
        Value reference = thread.ValueAt(slot);
        if (reference.Kind == ValueKind.GlobalReference)
            SetGlobal(reference.Number, value);
        else
        {
            // Must be a `ref` local, or the assignment would change a copy and not the thread's
            // slot.
            ref Value variable = ref thread.ValueAt(reference.Kind == ValueKind.TemporaryReference ? reference.Number : slot);
            variable = Settle(value, variable);
        }
    }

    /// <summary>A variable that is assigned an empty list keeps its origin lists.</summary>
    private static Value Settle(in Value value, in Value before)
    {
        // The test is on origins, not items: an empty list that has origins of its own replaces
        // the variable's list unchanged.
        bool isBare = value.Kind == ValueKind.List && value.List.Origins.Length == 0;
        return isBare && before.Kind == ValueKind.List
            ? Value.Of(new InkList(before.List.Definitions, [], before.List.Origins))
            : value;
    }

    private void Warn(string message) =>
        problems.Add(new StoryProblem(ProblemKind.Warning, $"{message} (at {story.Map.PathOfInstruction(state.Thread.Last)})"));

    private void Shuffle(int sequence)
    {
        int elementCount = PopWhole(),
            visit = PopWhole();
        // Checked before the shuffle, which divides by the element count and builds a list of that
        // size.
        if (elementCount is < 1 or > MaxElements || visit < 0)
            throw new StoryError($"A sequence of {elementCount} elements cannot be shuffled");
        _stepsLeft -= elementCount;
        // With 3 elements, visit 7 is in round 7 / 3 = 2 and skips 7 % 3 = 1 drawn element before
        // picking.
        Push(state.Random.Shuffle(sequence, visit, elementCount));
    }

    private void PushRandom()
    {
        int highest = PopWhole(),
            lowest = PopWhole();
        Push(Roll(lowest, highest));
    }

    private int Roll(int lowest, int highest)
    {
        StoryRandom random = state.Random;
        int number = random.Roll(lowest, highest);
        // StoryRandom is a struct, so the roll advanced a local copy; without storing it back, the
        // next roll would repeat the number.
        state.Random = random;
        return number;
    }

    private void PickItem(InkList list)
    {
        // An empty list yields an empty one without rolling, since Roll(0, -1) would throw.
        int[] picked = list.Count == 0 ? [] : [list.Items[Roll(0, list.Count - 1)]];
        Push(Value.Of(new InkList(story.Lists, picked, list.Origins)));
    }

    private void PushItemWithValue()
    {
        int value = PopWhole();
        string name = Pop().ToString();
        if (!story.Lists.TryFindList(name, out int list))
            throw new StoryError($"There is no list \"{name}\"");
        // An unknown value gives an empty list, whereas an unknown list name is an error.
        int[] found = story.Lists.TryFindItem(list, value, out int item) ? [item] : [];
        Push(Value.Of(new InkList(story.Lists, found)));
    }

    private void PushRange()
    {
        Value highest = Pop(),
            lowest = Pop();
        // The list lies beneath both bounds, so it can be popped only after them.
        Push(Value.Of(ListOperators.Range(PopList(), lowest, highest)));
    }
}
