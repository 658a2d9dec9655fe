namespace Ink;

/// <summary>
/// What a line had done when a bound function threw in the middle of it. A host that reads the line again finds everything
/// as it was before, so that nothing happens twice; one that leads the story elsewhere takes along what has happened.
/// </summary>
internal sealed class BrokenLine(StoryState state)
{
    private readonly (int Global, Value Value)[] _globals = state.Globals.Changed;
    private readonly (int Container, Visit Visit)[] _visits = state.Visits.All.Changed;

    public void TakeAlong()
    {
        foreach ((int global, Value value) in _globals)
            state.Globals[global] = value;
        foreach ((int container, Visit visit) in _visits)
            state.Visits.All[container] = visit;
    }
}
