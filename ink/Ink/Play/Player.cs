namespace Ink;

/// <summary>
/// Carries out the host's requests on a story's state: reading a line, calling a function, diverting and choosing. It runs the
/// <see cref="Interpreter"/> for them, and rolls the state back if a bound function throws.
/// </summary>
internal sealed class Player
{
    private readonly CompiledStory _story;
    private readonly LineReader _line;
    private readonly Evaluator _evaluator;
    private readonly ControlFlow _flow;
    private readonly Interpreter _interpreter;
    private readonly StepBudget _budget = new();
    private readonly Snapshot _start = new();
    private InterruptedLine? _brokenLine;

    public Player(CompiledStory story, StoryState state, HostFunctions hostFunctions, List<StoryProblem> problems)
    {
        State = state;
        _story = story;
        _line = new LineReader(state, problems);
        _evaluator = new Evaluator(story, state, _budget, problems);
        _flow = new ControlFlow(story, state, _evaluator, _line, _budget, hostFunctions);
        _interpreter = new Interpreter(story, state, _flow, _evaluator, _line, _budget, problems);
    }

    public StoryState State { get; }

    /// <summary>Whether a function of the host is running, in the middle of a line.</summary>
    public bool IsInHostCode => _flow.IsInHostCode;

    public object? GetVariable(int global)
    {
        Value value = State.Globals[global];
        object? hostForm = HostValues.ToHost(value, _story);
        if (hostForm != value.HostForm)
            State.Globals.Refresh(global, value.With(hostForm));
        return hostForm;
    }

    public void SetVariable(int global, object? value)
    {
        _evaluator.SetGlobal(global, HostValues.FromHost(value, _story));
        if (IsInHostCode)
            return;
        State.Keep();
        _brokenLine = null;
    }

    /// <summary>Initialises the variables and goes to the start of the story.</summary>
    public void Begin()
    {
        if (_story.Map.TryFind("global decl", StoryMap.Root, out Place declarations))
        {
            Prepare(stopsAtLineEnd: false);
            State.Thread.Next = declarations.Address;
            _interpreter.Run();
        }
        State.End();
        State.Thread.Next = _story.Map.StartOf(StoryMap.Root).Address;
    }

    /// <summary>Reads the next line. If a bound function throws, the story is rolled back to before the line.</summary>
    public string ReadLine(out string[] tags)
    {
        Prepare(stopsAtLineEnd: true);
        State.Thread.LimitOutput(OutputMark.None);
        try
        {
            do _interpreter.Run();
            while (!_line.IsComplete && _flow.TakeFallback());
        }
        catch
        {
            _brokenLine = new InterruptedLine(State);
            _start.Restore(State);
            throw;
        }
        if (!_line.IsComplete && State.Options.Count == 0 && !_flow.HasEndedOnPurpose)
            _interpreter.Fail(
                $"The story runs out of content; is a \"->->\", \"-> DONE\" or \"-> END\" missing? (at {_story.Map.PathOfInstruction(State.Thread.Last)})"
            );
        return _line.Take(out tags);
    }

    /// <summary>Evaluates a function. It may change variables, but not the story's position.</summary>
    public Value Call(Place function, ReadOnlySpan<object?> arguments)
    {
        Prepare(stopsAtLineEnd: false);
        try
        {
            State.Values.Clear();
            foreach (object? argument in arguments)
                State.Values.Push(HostValues.FromHost(argument, _story));
            State.Thread.Push(FrameKind.HostFunction, _line.Mark);
            State.Thread.Next = function.Address;
            _interpreter.Run();
            Value result = State.Values.Count > 0 ? State.Values.Pop() : Value.Void;
            _start.RestorePosition(State);
            return result;
        }
        catch
        {
            _start.Restore(State);
            throw;
        }
    }

    /// <summary>Diverts to another place, either resetting the call stack or staying inside the current tunnel.</summary>
    public void GoTo(Place place, bool resetCallStack, ReadOnlySpan<Value> arguments)
    {
        if (resetCallStack)
            State.End();
        if (State.Thread.Top.Kind == FrameKind.Function)
            throw new StoryException(
                "The story stands in the middle of a function; only resetting the call stack leads out of it"
            );
        _brokenLine?.TakeAlong();
        _brokenLine = null;
        State.Options.Clear();
        State.Turn++;
        foreach (ref readonly Value argument in arguments)
            State.Values.Push(argument);
        _flow.Jump(State.Thread, place);
    }

    public void Choose(Choice choice)
    {
        State.Turn++;
        _flow.Follow(choice);
    }

    private void Prepare(bool stopsAtLineEnd)
    {
        State.Keep();
        _brokenLine = null;
        _start.Remember(State);
        _line.Begin(stopsAtLineEnd);
        _budget.Refill();
        _flow.Begin();
    }
}
