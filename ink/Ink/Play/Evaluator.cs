/*
 * Takes operands off the story's value stack and pushes results, on behalf of the interpreter's
 * commands. Operands come off in reverse, so what the story pushed last is read first. A value of
 * the wrong kind or an impossible request throws a StoryError, while a doubtful use of a temporary
 * variable adds a warning and goes on. Reads and writes of temporaries follow a reference to the
 * variable behind it, and assignments to existing variables take the old value into account.
 */
namespace Ink;

/// <summary>Evaluates expressions on the stack: operators, variables, randomness and lists.</summary>
internal sealed class Evaluator(CompiledStory story, StoryState state, StepBudget budget, List<StoryProblem> problems)
{
    private const int MaxShuffleElements = 10_000;

    /// <summary>
    /// A truth value counts as a whole number here; a fraction is refused, not rounded.
    /// </summary>
    public int PopWhole()
    {
        Value value = Pop();
        return value.Kind is ValueKind.Whole or ValueKind.Truth ? value.Whole : throw Unexpected(value, "a whole number");
    }

    public InkList PopList()
    {
        Value value = Pop();
        return value.Kind == ValueKind.List ? value.List : throw Unexpected(value, "a list");
    }

    public Place PopTarget()
    {
        Value value = Pop();
        return value.Kind == ValueKind.Target ? story.Places[value.Number] : throw Unexpected(value, "an address");
    }

    /// <summary>
    /// A value that is no option text still gives one, made of its string form and no tags.
    /// </summary>
    public OptionText PopOptionText()
    {
        Value value = state.Values.PopWithTags();
        return value.Kind == ValueKind.OptionText ? value.OptionText : new OptionText(value.ToString(), []);
    }

    public void Calculate(Operator what)
    {
        // The right operand was pushed last, so it comes off first: for 7 - 2 the stack gives 2,
        // then 7.
        Value right = Pop(),
            left = Pop();
        // Text is charged for before the operator runs: operands of 300 and 200 characters cost
        // 500, other kinds nothing.
        budget.SpendOnText(LengthOf(left) + LengthOf(right));
        Push(Operators.Apply(what, left, right));
    }

    public Value ReadTemporary(StoryThread thread, int name)
    {
        if (!thread.TryFind(name, out int slot))
        {
            Warn($"The variable \"{story.Names[name]}\" has no value yet and counts as 0");
            return Value.Of(0);
        }
        Value value = thread.ValueAt(slot);
        // One step is enough, because ReferTo passes an existing reference on instead of pointing
        // to it.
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
    public Value ReferTo(StoryThread thread, int name)
    {
        // Without a declared variable there is no slot to refer to, so the result is the plain
        // value 0, with a warning.
        if (!thread.TryFind(name, out int slot))
            return ReadTemporary(thread, name);
        Value value = thread.ValueAt(slot);
        return value.IsReference ? value : Value.ReferenceToTemporary(slot);
    }

    public void SetGlobal(int global, in Value value) => state.Globals[global] = Settle(value, state.Globals[global]);

    public void SetTemporary(StoryThread thread, int name, in Value value)
    {
        // The assignment declares the variable, so that later reads find it; there is no old value
        // to settle with.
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
            // This is the slot itself, not a copy, so the assignment below changes the thread's
            // variable, or the one it refers to.
            ref Value variable = ref thread.ValueAt(reference.Kind == ValueKind.TemporaryReference ? reference.Number : slot);
            variable = Settle(value, variable);
        }
    }

    public void Shuffle(int sequence)
    {
        // The element count lies on top of the visit number.
        int elementCount = PopWhole(),
            visit = PopWhole();
        if (elementCount is < 1 or > MaxShuffleElements || visit < 0)
            throw new StoryError($"A sequence of {elementCount} elements cannot be shuffled");
        budget.Spend(elementCount);
        Push(Value.Of(state.Random.Shuffle(sequence, visit, elementCount)));
    }

    public void PushRandom()
    {
        int highest = PopWhole(),
            lowest = PopWhole();
        Push(Value.Of(Roll(lowest, highest)));
    }

    public void PickItem(InkList list)
    {
        // Three items roll an index from 0 to 2. An empty list gives an empty list without a roll.
        int[] picked = list.Count == 0 ? [] : [list.Items[Roll(0, list.Count - 1)]];
        Push(Value.Of(new InkList(story.Lists, picked, list.Origins)));
    }

    public void PushItemWithValue()
    {
        int value = PopWhole();
        string name = Pop().ToString();
        if (!story.Lists.TryFindList(name, out int list))
            throw new StoryError($"There is no list \"{name}\"");
        // A number that no item of the list has gives an empty list, whereas an unknown list name
        // is an error.
        int[] found = story.Lists.TryFindItem(list, value, out int item) ? [item] : [];
        Push(Value.Of(new InkList(story.Lists, found)));
    }

    public void PushRange()
    {
        // The bounds lie above the list, so they must be popped before PopList can reach it.
        Value highest = Pop(),
            lowest = Pop();
        Push(Value.Of(ListOperators.Range(PopList(), lowest, highest)));
    }

    private void Push(in Value value) => state.Values.Push(value);

    private Value Pop() => state.Values.Pop();

    private static StoryError Unexpected(in Value value, string expected) =>
        new($"The story needs {expected} here, not a value of kind {value.Kind}");

    private static int LengthOf(in Value value) => value.Kind == ValueKind.Text ? value.Text.Length : 0;

    /// <summary>A variable that is assigned an empty list keeps its origin lists.</summary>
    private static Value Settle(in Value value, in Value before)
    {
        // Bare means without origins, not without items: an empty list that has origins is stored
        // as it is.
        bool isBare = value.Kind == ValueKind.List && value.List.Origins.Length == 0;
        return isBare && before.Kind == ValueKind.List
            ? Value.Of(new InkList(before.List.Definitions, [], before.List.Origins))
            : value;
    }

    private void Warn(string message) =>
        problems.Add(new StoryProblem(ProblemKind.Warning, $"{message} (at {story.Map.PathOfInstruction(state.Thread.Last)})"));

    private int Roll(int lowest, int highest)
    {
        // The rolled generator goes back into the state, so that the next roll continues from it.
        StoryRandom random = state.Random;
        int number = random.Roll(lowest, highest);
        state.Random = random;
        return number;
    }
}
