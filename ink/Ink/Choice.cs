namespace Ink;

/// <summary>A choice that the story offers.</summary>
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

    /// <summary>The index to pass to <see cref="Story.Choose"/>.</summary>
    public int Index { get; internal init; }

    /// <summary>What the player reads before choosing; afterwards the story may print something else.</summary>
    public string Text { get; internal init; } = "";

    /// <summary>The tags written in its text.</summary>
    public IReadOnlyList<string> Tags { get; internal init; } = [];

    /// <summary>The path at which it is offered. It is stable for a given compiled story, so it can be stored.</summary>
    public string SourcePath => field ??= _map.PathOfInstruction(Source);

    /// <summary>The path of its content.</summary>
    public string TargetPath => field ??= _map.PathOf(Target);

    internal int Source { get; }

    internal Place Target { get; }

    /// <summary>
    /// A snapshot of the thread when the choice was generated: its content sees the temporary variables of that moment.
    /// </summary>
    internal StoryThread Thread { get; }
}
