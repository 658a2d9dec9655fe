/*
 * Fetches one instruction at a time for the current thread and carries it out, by handing it to
 * the control flow, the evaluator or the line reader, or by working on the state directly. Run
 * repeats this until the story cannot go on or the line reader reports a complete line. Commands
 * exchange data through the value stack, and the meaning of an operand depends on its command. The
 * line reader's Begin has to come before Run for each new line, since a line that is still
 * complete stops the loop at once.
 */
using System.Diagnostics;

namespace Ink;

/// <summary>The instruction loop: runs a compiled story until a line is complete or nothing is left to run.</summary>
internal sealed class Interpreter(
    CompiledStory story,
    StoryState state,
    ControlFlow flow,
    Evaluator evaluator,
    LineReader line,
    StepBudget budget,
    List<StoryProblem> problems
)
{
    /// <summary>
    /// A StoryError ends in one of two ways: during look-ahead the finished line is kept and the
    /// error dropped, otherwise it is reported and the story ends. Other exceptions pass through to
    /// the caller.
    /// </summary>
    public void Run()
    {
        try
        {
            while (state.CanGoOn && !line.IsComplete)
            {
                // A used-up budget takes the same way as other story errors, so a circle entered
                // during look-ahead still delivers the line before it.
                if (!budget.TryStep())
                    throw new StoryError("The story runs in a circle without printing a line");
                Step();
            }
        }
        catch (StoryError) when (line.IsLookingAhead)
        {
            // The error belongs to the next line and will occur again there.
            line.Complete();
        }
        catch (StoryError error)
        {
            // Last still holds the instruction that failed, because Step sets it before running
            // the command.
            Fail($"{error.Message} (at {story.Map.PathOfInstruction(state.Thread.Last)})");
        }
    }

    /// <summary>Reports an error and ends the story.</summary>
    public void Fail(string message)
    {
        problems.Add(new StoryProblem(ProblemKind.Error, message));
        flow.End();
    }

    private void Step()
    {
        StoryThread thread = state.Thread;
        // Next moves on before the command runs, so a command that sets it has the final word. A
        // Skip to 20 at address 7 sets Last to 7 and Next first to 8, then to 20.
        thread.Last = thread.Next++;
        (Command command, int operand) = story.Code[thread.Last];
        switch (command)
        {
            case Command.Enter:
                state.Visits.Enter(operand, state.Turn);
                break;
            // The operand is an instruction address itself, while that of Divert is an index into
            // the story's places.
            case Command.Skip:
                thread.Next = operand;
                break;
            case Command.RunOut:
                flow.RunOut(thread);
                break;
            case Command.Divert:
                flow.Jump(thread, story.Places[operand]);
                break;
            // The condition is popped whether or not the jump is taken, so both branches go on
            // with the same stack.
            case Command.DivertIf:
                if (Operators.IsTrue(Pop()))
                    flow.Jump(thread, story.Places[operand]);
                break;
            case Command.DivertToValue:
                flow.Enter(thread, evaluator.PopTarget());
                break;
            // The frame begins before the jump, while the thread still stands right behind the
            // call, which is where the caller has to continue. The other three calls keep this
            // order too.
            case Command.Tunnel:
                flow.BeginCall(thread, FrameKind.Tunnel);
                flow.Jump(thread, story.Places[operand]);
                break;
            case Command.TunnelToValue:
                flow.BeginCall(thread, FrameKind.Tunnel);
                flow.Enter(thread, evaluator.PopTarget());
                break;
            case Command.Function:
                flow.BeginCall(thread, FrameKind.Function);
                flow.Jump(thread, story.Places[operand]);
                break;
            case Command.FunctionInValue:
                flow.BeginCall(thread, FrameKind.Function);
                flow.Enter(thread, evaluator.PopTarget());
                break;
            case Command.External:
                flow.CallExternal(thread, story.ExternalCalls[operand]);
                break;
            case Command.ReturnFromTunnel:
                flow.ReturnFromTunnel(thread);
                break;
            case Command.ReturnFromFunction:
                flow.ReturnFromFunction(thread);
                break;
            case Command.Fork:
                flow.Fork(thread, operand);
                break;
            case Command.Done:
                flow.FinishThread(thread, isOnPurpose: true);
                break;
            case Command.End:
                flow.End();
                break;
            case Command.Offer:
                flow.Offer(thread, story.ChoicePoints[operand]);
                break;

            case Command.Print:
                Print(story.Texts[operand]);
                break;
            case Command.BreakLine:
                line.BreakLine();
                break;
            case Command.Glue:
                line.Glue();
                break;
            case Command.PrintValue:
                PrintValue(Pop());
                break;
            case Command.BeginTag:
                line.BeginTag();
                break;
            case Command.EndTag:
                line.EndTag();
                break;
            case Command.BeginText:
                line.BeginText();
                break;
            // Takes the text built since BeginText out of the output and makes it a value, which
            // is an option text if tags were added to it.
            case Command.EndText:
                Push(line.EndText());
                break;

            case Command.PushConstant:
                Push(story.Constants[operand]);
                break;
            // A list can be changed in place, as Moment does with Replace, so the story gets a
            // copy and the constant stays intact for the next run of this instruction.
            case Command.PushList:
                Push(Value.Of(story.Constants[operand].List.Copy()));
                break;
            case Command.PushGlobal:
                Push(state.Globals[operand]);
                break;
            case Command.PushTemporary:
                Push(evaluator.ReadTemporary(thread, operand));
                break;
            case Command.PushReference:
                Push(evaluator.ReferTo(thread, operand));
                break;
            case Command.SetGlobal:
                evaluator.SetGlobal(operand, Pop());
                break;
            case Command.SetTemporary:
                evaluator.SetTemporary(thread, operand, Pop());
                break;
            case Command.DeclareTemporary:
                thread.Declare(operand, Pop());
                break;
            case Command.Drop:
                Pop();
                break;
            case Command.Duplicate:
                Value top = Pop();
                Push(top);
                Push(top);
                break;
            case Command.Calculate:
                evaluator.Calculate((Operator)operand);
                break;
            // The variant of Apply with one operand: the top value is replaced by its result.
            case Command.Convert:
                Push(Operators.Apply((Operator)operand, Pop()));
                break;

            case Command.PushVisits:
                Push(state.Visits.CountOf(operand));
                break;
            // Leaves out the current visit: during the third visit the count is 3 and 2 is pushed.
            // A count of 0 gives -1, which Shuffle refuses as a visit number.
            case Command.PushVisitsBefore:
                Push(state.Visits.CountOf(operand) - 1);
                break;
            case Command.PushVisitsOfTarget:
                Push(state.Visits.CountOf(evaluator.PopTarget().Container));
                break;
            case Command.PushTurnsSinceTarget:
                Push(state.Visits.TurnsSince(evaluator.PopTarget().Container, state.Turn));
                break;
            case Command.PushTurn:
                Push(state.Turn);
                break;
            // Fallback choices are included, so this can exceed the number of choices offered to
            // the player.
            case Command.PushChoiceCount:
                Push(state.Options.Count);
                break;

            case Command.Shuffle:
                evaluator.Shuffle(operand);
                break;
            case Command.Random:
                evaluator.PushRandom();
                break;
            case Command.SeedRandom:
                // Replaces the generator, so that the rolls after this depend on the given seed.
                // The Void pushed next serves as the result and prints nothing.
                state.Random = new StoryRandom(evaluator.PopWhole());
                Push(Value.Void);
                break;
            case Command.RandomItem:
                evaluator.PickItem(evaluator.PopList());
                break;
            case Command.ItemWithValue:
                evaluator.PushItemWithValue();
                break;
            case Command.ListRange:
                evaluator.PushRange();
                break;
            // Not a StoryError, so Run does not turn it into a story problem and it reaches the
            // caller.
            default:
                throw new UnreachableException();
        }
    }

    /// <summary>
    /// Constant texts and printed values both come through here, so each is charged by its length
    /// before it reaches the output.
    /// </summary>
    private void Print(ReadOnlySpan<char> text)
    {
        budget.SpendOnText(text.Length);
        line.Print(text);
    }

    private void PrintValue(in Value value)
    {
        // Void must not reach the output even as an empty text, since Output counts an empty text
        // as content.
        if (value.Kind != ValueKind.Void)
            Print(value.Print(stackalloc char[32]));
    }

    private void Push(in Value value) => state.Values.Push(value);

    private Value Pop() => state.Values.Pop();

    private void Push(int number) => state.Values.Push(Value.Of(number));
}
