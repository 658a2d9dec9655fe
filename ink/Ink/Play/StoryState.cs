namespace Ink;

/// <summary>All mutable state of a playing story: exactly what a saved state holds.</summary>
internal sealed class StoryState(CompiledStory story)
{
    /// <summary>The threads of the story. The last one runs; the others wait for it to end.</summary>
    public List<StoryThread> Threads { get; } = [StoryThread.Begin()];

    public StoryThread Thread => Threads[^1];

    public ValueStack Values { get; } = new();

    public Options Options { get; } = new();

    public ReversibleArray<Value> Globals { get; } = new(story.Globals.Count);

    public Visits Visits { get; } = new(story.Map);

    /// <summary>The lists that were passed to bound functions, which may modify them, with their previous items.</summary>
    public List<(InkList List, int[] Items)> LentLists { get; } = [];

    public StoryRandom Random { get; set; } = new(System.Random.Shared.Next());

    public int Turn { get; set; }

    public bool CanGoOn => Thread.Next != StoryThread.Nowhere;

    /// <summary>Ends the flow: nothing is left to run, to return to or to choose.</summary>
    public void End()
    {
        Threads.Clear();
        Threads.Add(StoryThread.Begin());
        Values.Clear();
        Options.Clear();
    }

    /// <summary>Commits all changes.</summary>
    public void Keep()
    {
        Globals.Keep();
        Visits.All.Keep();
        LentLists.Clear();
    }
}
