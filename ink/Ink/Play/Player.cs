using System.Diagnostics;

namespace Ink;

/// <summary>The interpreter: runs a compiled story's instructions until a line is complete or nothing is left to run.</summary>
internal sealed partial class Player(
    CompiledStory story,
    StoryState state,
    HostFunctions hostFunctions,
    List<StoryProblem> problems
)
{
    // A step limit, so that an infinite loop cannot hang the game; more than any line needs, yet quickly reached.
    private const int MaxSteps = 1_000_000;
    private const int MaxFrames = 10_000;

    // Long strings and sequences cost time and memory, so they use up steps: one for every few characters, one for each element.
    private const int CharactersPerStep = 10;
    private const int MaxElements = 10_000;

    private readonly LineReader _line = new(state, problems);
    private readonly Snapshot _start = new();
    private InterruptedLine? _brokenLine;
    private int _stepsLeft;
    private bool _hasEndedOnPurpose;

    /// <summary>Whether a function of the host is running, in the middle of a line.</summary>
    public bool IsInHostCode { get; private set; }

    public StoryState State => state;

    public object? GetVariable(int global)
    {
        Value value = state.Globals[global];
        object? hostForm = HostValues.ToHost(value, story);
        if (hostForm != value.HostForm)
            state.Globals.Refresh(global, value.With(hostForm));
        return hostForm;
    }

    public void SetVariable(int global, object? value)
    {
        SetGlobal(global, HostValues.FromHost(value, story));
        if (IsInHostCode)
            return;
        state.Keep();
        _brokenLine = null;
    }

    /// <summary>Initialises the variables and goes to the start of the story.</summary>
    public void Begin()
    {
        if (story.Map.TryFind("global decl", StoryMap.Root, out Place declarations))
        {
            Prepare(stopsAtLineEnd: false);
            state.Thread.Next = declarations.Address;
            Run();
        }
        state.End();
        state.Thread.Next = story.Map.StartOf(StoryMap.Root).Address;
    }

    /// <summary>Reads the next line. If a bound function throws, the story is rolled back to before the line.</summary>
    public string ReadLine(out string[] tags)
    {
        Prepare(stopsAtLineEnd: true);
        state.Thread.LimitOutput(OutputMark.None);
        try
        {
            do Run();
            while (!_line.IsComplete && TakeFallback());
        }
        catch
        {
            _brokenLine = new InterruptedLine(state);
            _start.Restore(state);
            throw;
        }
        if (!_line.IsComplete && state.Options.Count == 0 && !_hasEndedOnPurpose)
            Fail("The story runs out of content; is an \"-> END\" or \"-> DONE\" missing?");
        return _line.Take(out tags);
    }

    /// <summary>Evaluates a function. It may change variables, but not the story's position.</summary>
    public Value Call(Place function, ReadOnlySpan<object?> arguments)
    {
        Prepare(stopsAtLineEnd: false);
        try
        {
            state.Values.Clear();
            foreach (object? argument in arguments)
                state.Values.Push(HostValues.FromHost(argument, story));
            state.Thread.Push(FrameKind.HostFunction, _line.Mark);
            state.Thread.Next = function.Address;
            Run();
            Value result = state.Values.Count > 0 ? state.Values.Pop() : Value.Void;
            _start.RestorePosition(state);
            return result;
        }
        catch
        {
            _start.Restore(state);
            throw;
        }
    }

    /// <summary>Diverts to another place, either resetting the call stack or staying inside the current tunnel.</summary>
    public void GoTo(Place place, bool resetCallStack, ReadOnlySpan<Value> arguments)
    {
        if (resetCallStack)
            state.End();
        if (state.Thread.Top.Kind == FrameKind.Function)
            throw new StoryException(
                "The story stands in the middle of a function; only resetting the call stack leads out of it"
            );
        _brokenLine?.TakeAlong();
        _brokenLine = null;
        state.Options.Clear();
        state.Turn++;
        foreach (ref readonly Value argument in arguments)
            state.Values.Push(argument);
        Jump(state.Thread, place);
    }

    public void Choose(Choice choice)
    {
        state.Turn++;
        Follow(choice);
    }

    private void Prepare(bool stopsAtLineEnd)
    {
        state.Keep();
        _brokenLine = null;
        _start.Remember(state);
        _line.Begin(stopsAtLineEnd);
        _stepsLeft = MaxSteps;
        _hasEndedOnPurpose = false;
    }

    private bool TakeFallback()
    {
        if (state.CanGoOn || state.Options.Offered.Count > 0 || state.Options.Fallback is not Choice fallback)
            return false;
        _hasEndedOnPurpose = false;
        Follow(fallback);
        return true;
    }

    /// <summary>Continues with a choice's content, in the thread that offered it.</summary>
    private void Follow(Choice choice)
    {
        state.End();
        state.Thread.CopyFrom(choice.Thread);
        Jump(state.Thread, choice.Target);
    }

    private void Fail(string message)
    {
        problems.Add(new StoryProblem(ProblemKind.Error, message));
        state.End();
        _hasEndedOnPurpose = true;
    }

    private void Run()
    {
        try
        {
            while (state.CanGoOn && !_line.IsComplete)
            {
                if (--_stepsLeft < 0)
                    throw new StoryError("The story runs in a circle without printing a line");
                Step();
            }
        }
        catch (StoryError) when (_line.IsLookingAhead)
        {
            // The error belongs to the next line and will occur again there.
            _line.Complete();
        }
        catch (StoryError error)
        {
            Fail($"{error.Message} (at {story.Map.PathOfInstruction(state.Thread.Last)})");
        }
    }

    private void Step()
    {
        StoryThread thread = state.Thread;
        thread.Last = thread.Next++;
        (Command command, int operand) = story.Code[thread.Last];
        switch (command)
        {
            case Command.Enter:
                state.Visits.Enter(operand, state.Turn);
                break;
            case Command.Skip:
                thread.Next = operand;
                break;
            case Command.RunOut:
                RunOut(thread);
                break;
            case Command.Divert:
                Jump(thread, story.Places[operand]);
                break;
            case Command.DivertIf:
                if (Operators.IsTrue(Pop()))
                    Jump(thread, story.Places[operand]);
                break;
            case Command.DivertToValue:
                Enter(thread, PopTarget());
                break;
            case Command.Tunnel:
                BeginCall(thread, FrameKind.Tunnel);
                Jump(thread, story.Places[operand]);
                break;
            case Command.TunnelToValue:
                BeginCall(thread, FrameKind.Tunnel);
                Enter(thread, PopTarget());
                break;
            case Command.Function:
                BeginCall(thread, FrameKind.Function);
                Jump(thread, story.Places[operand]);
                break;
            case Command.FunctionInValue:
                BeginCall(thread, FrameKind.Function);
                Enter(thread, PopTarget());
                break;
            case Command.External:
                CallExternal(thread, story.ExternalCalls[operand]);
                break;
            case Command.ReturnFromTunnel:
                ReturnFromTunnel(thread);
                break;
            case Command.ReturnFromFunction:
                ReturnFromFunction(thread);
                break;
            case Command.Fork:
                Fork(thread, operand);
                break;
            case Command.Done:
                FinishThread(thread, isOnPurpose: true);
                break;
            case Command.End:
                state.End();
                _hasEndedOnPurpose = true;
                break;
            case Command.Offer:
                Offer(thread, story.ChoicePoints[operand]);
                break;

            case Command.Print:
                Print(story.Texts[operand]);
                break;
            case Command.BreakLine:
                _line.BreakLine();
                break;
            case Command.Glue:
                _line.Glue();
                break;
            case Command.PrintValue:
                PrintValue(Pop());
                break;
            case Command.BeginTag:
                _line.BeginTag();
                break;
            case Command.EndTag:
                _line.EndTag();
                break;
            case Command.BeginText:
                _line.BeginText();
                break;
            case Command.EndText:
                Push(_line.EndText());
                break;

            case Command.PushConstant:
                Push(story.Constants[operand]);
                break;
            case Command.PushList:
                Push(Value.Of(story.Constants[operand].List.Copy()));
                break;
            case Command.PushGlobal:
                Push(state.Globals[operand]);
                break;
            case Command.PushTemporary:
                Push(ReadTemporary(thread, operand));
                break;
            case Command.PushReference:
                Push(ReferTo(thread, operand));
                break;
            case Command.SetGlobal:
                SetGlobal(operand, Pop());
                break;
            case Command.SetTemporary:
                SetTemporary(thread, operand, Pop());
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
                Calculate((Operator)operand);
                break;
            case Command.Convert:
                Push(Operators.Apply((Operator)operand, Pop()));
                break;

            case Command.PushVisits:
                Push(state.Visits.CountOf(operand));
                break;
            case Command.PushVisitsBefore:
                Push(state.Visits.CountOf(operand) - 1);
                break;
            case Command.PushVisitsOfTarget:
                Push(state.Visits.CountOf(PopTarget().Container));
                break;
            case Command.PushTurnsSinceTarget:
                Push(state.Visits.TurnsSince(PopTarget().Container, state.Turn));
                break;
            case Command.PushTurn:
                Push(state.Turn);
                break;
            case Command.PushChoiceCount:
                Push(state.Options.Count);
                break;

            case Command.Shuffle:
                Shuffle(operand);
                break;
            case Command.Random:
                PushRandom();
                break;
            case Command.SeedRandom:
                state.Random = new StoryRandom(PopWhole());
                Push(Value.Void);
                break;
            case Command.RandomItem:
                PickItem(PopList());
                break;
            case Command.ItemWithValue:
                PushItemWithValue();
                break;
            case Command.ListRange:
                PushRange();
                break;
            default:
                throw new UnreachableException();
        }
    }
}
