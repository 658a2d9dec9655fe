using System.Diagnostics.CodeAnalysis;

namespace Ink;

/// <summary>
/// A story written in ink and compiled to JSON. Read it line by line with <see cref="Continue"/>; when it cannot continue,
/// it offers <see cref="CurrentChoices"/> or is over.
/// </summary>
public sealed class Story
{
    private readonly CompiledStory _story;
    private readonly HostFunctions _hostFunctions;
    private readonly List<StoryProblem> _problems = [];
    private readonly List<string> _errors = [];
    private readonly List<string> _warnings = [];
    private Player _player;
    private Choice[]? _choices;

    /// <summary>Opens a compiled story at its beginning.</summary>
    /// <exception cref="InkFormatException">The text is not a valid compiled story.</exception>
    public Story(string compiledJson)
    {
        _story = StoryReader.Read(compiledJson);
        _hostFunctions = new HostFunctions(_story);
        if (_story.Note != null)
            _problems.Add(new StoryProblem(ProblemKind.Note, _story.Note));
        Use(MakePlayer());
    }

    /// <summary>
    /// Raised for errors and warnings in the story. Without a listener, <see cref="Continue"/> and <see cref="Call"/> throw.
    /// </summary>
    public event Action<StoryProblem>? ProblemFound;

    /// <summary>Whether there is more to read. If not, the story waits for a choice or is over.</summary>
    public bool CanContinue => _player.State.CanGoOn && _errors.Count == 0;

    /// <summary>The line read last, with its line end.</summary>
    public string CurrentText { get; private set; } = "";

    /// <summary>The tags of the line read last.</summary>
    public IReadOnlyList<string> CurrentTags { get; private set; } = [];

    /// <summary>What can be chosen, once the story cannot continue.</summary>
    public IReadOnlyList<Choice> CurrentChoices => CanContinue ? [] : _choices ??= [.. _player.State.Options.Offered];

    /// <summary>The errors that occurred without a listener. The story does not continue until it is reset.</summary>
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>The warnings that occurred without a listener.</summary>
    public IReadOnlyList<string> Warnings => _warnings;

    /// <summary>
    /// A global variable: a <c>bool</c>, <c>int</c>, <c>float</c>, <c>string</c>, <see cref="InkList"/>, <see cref="StoryPath"/>
    /// or null. An undeclared variable reads as null.
    /// </summary>
    public object? this[string variable]
    {
        get => _story.Globals.TryGetValue(variable, out int global) ? _player.GetVariable(global) : null;
        set
        {
            if (!_story.Globals.TryGetValue(variable, out int global))
                throw new StoryException($"The story declares no variable \"{variable}\"");
            _player.SetVariable(global, value);
        }
    }

    /// <summary>Reads the next line.</summary>
    public string Continue()
    {
        ThrowIfInHostCode();
        if (!CanContinue)
            throw new StoryException("The story cannot continue: it is over, or waits for a choice");
        _choices = null;
        CurrentText = _player.ReadLine(out string[] tags);
        CurrentTags = tags;
        Report(isThrowing: true);
        return CurrentText;
    }

    /// <summary>Chooses one of the current choices by its index; the story then continues with its content.</summary>
    public void Choose(int index)
    {
        ThrowIfInHostCode();
        if (index < 0 || index >= CurrentChoices.Count)
            throw new StoryException($"There is no choice {index}, only {CurrentChoices.Count} of them");
        _player.Choose(CurrentChoices[index]);
        _choices = null;
    }

    /// <summary>
    /// Diverts to a path such as <c>knot.stitch</c>. Without resetting the call stack it stays inside the current tunnel, so that
    /// the end of the section returns from it.
    /// </summary>
    public void GoTo(string path, bool resetCallStack = true, params ReadOnlySpan<object?> arguments)
    {
        ThrowIfInHostCode();
        bool isWhole = _story.Map.TryFind(path, StoryMap.Root, out Place place);
        if (place.Container == StoryMap.Root)
            throw new StoryException($"The story has no \"{path}\"");
        _player.GoTo(place, resetCallStack, ToValues(arguments));
        _choices = null;
        if (isWhole)
            return;
        string found = _story.Map.PathOf(place);
        _problems.Add(new StoryProblem(ProblemKind.Warning, $"There is no \"{path}\"; the story goes on at \"{found}\""));
    }

    /// <summary>
    /// Evaluates a story function and returns its result, without changing the story's position or open choices.
    /// </summary>
    public object? Call(string function, params ReadOnlySpan<object?> arguments)
    {
        ThrowIfInHostCode();
        if (!_story.Map.TryFind(function, StoryMap.Root, out Place place) || place.Container == StoryMap.Root)
            throw new StoryException($"The story has no function \"{function}\"");
        object? result = HostValues.ToHost(_player.Call(place, arguments), _story);
        Report(isThrowing: true);
        return result;
    }

    /// <summary>
    /// Binds an external function. One with side effects runs exactly once, when the story really reaches it; one without can be
    /// marked as safe, and is then also called while the story looks ahead for the end of a line. An exception reaches the caller
    /// of <see cref="Continue"/> or <see cref="Call"/>, and the story is rolled back.
    /// </summary>
    public void Bind(string function, Func<object?[], object?> code, bool isSafeToLookAhead = false) =>
        _hostFunctions.Bind(function, new HostFunction(code, isSafeToLookAhead));

    /// <summary>The external functions that the story calls and that are not bound. To call one is an error.</summary>
    public IReadOnlyList<string> FindUnboundFunctions() => [.. _hostFunctions.Missing];

    /// <summary>Creates a list value from items written as <c>tool.saw</c>, or <c>saw</c> where that is unambiguous.</summary>
    public InkList ListOf(params ReadOnlySpan<string> items) => _story.Lists.Make(items.ToArray(), []);

    /// <summary>Serialises the story's whole state as JSON.</summary>
    public string SaveState()
    {
        ThrowIfInHostCode();
        return StateWriter.Write(_story, _player.State, CurrentText, CurrentTags);
    }

    /// <summary>Restores a saved state. Anything that the story no longer contains is skipped and reported.</summary>
    /// <exception cref="InkFormatException">The text is not a valid saved state; the story is unchanged.</exception>
    public void LoadState(string json)
    {
        ThrowIfInHostCode();
        Player begun = MakePlayer();
        StateReader saved = StateReader.Read(json, _story, begun.State);
        Use(begun);
        CurrentText = saved.Text;
        CurrentTags = saved.Tags;
        _problems.AddRange(saved.Problems);
        Report(isThrowing: false);
    }

    /// <summary>Whether <see cref="LoadState"/> would accept the text. The story is unchanged.</summary>
    public bool CanLoadState(string json)
    {
        try
        {
            StateReader.Read(json, _story, new StoryState(_story));
            return true;
        }
        catch (InkFormatException)
        {
            return false;
        }
    }

    /// <summary>Restarts the story. Bound functions and listeners stay.</summary>
    public void ResetState()
    {
        ThrowIfInHostCode();
        Use(MakePlayer());
    }

    /// <summary>Refuses re-entry from a bound function, which would invalidate the line being read.</summary>
    private void ThrowIfInHostCode()
    {
        if (_player.IsInHostCode)
            throw new StoryException("A bound function can read and write variables, but not lead the story");
    }

    /// <summary>Creates an interpreter at the start of the story.</summary>
    private Player MakePlayer()
    {
        Player player = new(_story, new StoryState(_story), _hostFunctions, _problems);
        player.Begin();
        return player;
    }

    [MemberNotNull(nameof(_player))]
    private void Use(Player player)
    {
        _player = player;
        _choices = null;
        _errors.Clear();
        _warnings.Clear();
        CurrentText = "";
        CurrentTags = [];
    }

    private Value[] ToValues(ReadOnlySpan<object?> arguments)
    {
        var values = new Value[arguments.Length];
        for (int argument = 0; argument < values.Length; argument++)
            values[argument] = HostValues.FromHost(arguments[argument], _story);
        return values;
    }

    private void Report(bool isThrowing)
    {
        if (_problems.Count == 0)
            return;
        StoryProblem[] found = [.. _problems];
        _problems.Clear();
        if (ProblemFound != null)
        {
            foreach (StoryProblem problem in found)
                ProblemFound(problem);
            return;
        }
        StoryProblem[] mistakes = [.. found.Where(problem => problem.Kind != ProblemKind.Note)];
        foreach (StoryProblem mistake in mistakes)
            (mistake.Kind == ProblemKind.Error ? _errors : _warnings).Add(mistake.Text);
        if (isThrowing && mistakes.Length > 0)
            throw new StoryException($"Nobody listens to ProblemFound, and the story has one: {mistakes[0].Text}");
    }
}
