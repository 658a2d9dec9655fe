namespace Ink;

/// <summary>An option the story offers.</summary>
public sealed class Choice
{
    private readonly StoryMap _map;

    internal Choice(StoryMap map, int source, Place target, StoryThread thread)
    {
        _map = map;
        Source = source;
        Target = target;
        Thread = thread;
    }

    /// <summary>What <see cref="Story.Choose"/> takes to choose it.</summary>
    public int Index { get; internal init; }

    /// <summary>What the player reads before choosing; afterwards the story may print something else.</summary>
    public string Text { get; internal init; } = "";

    /// <summary>The tags written in its text.</summary>
    public IReadOnlyList<string> Tags { get; internal init; } = [];

    /// <summary>Where in the story it is offered: the same as long as the compiled story is, so it can be remembered.</summary>
    public string SourcePath => field ??= _map.PathOfInstruction(Source);

    /// <summary>Where its content stands.</summary>
    public string TargetPath => field ??= _map.PathOf(Target);

    internal int Source { get; }

    internal Place Target { get; }

    /// <summary>The thread as it was when the option was made: its content sees the variables of that moment.</summary>
    internal StoryThread Thread { get; }
}
