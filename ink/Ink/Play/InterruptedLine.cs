namespace Ink;

/// <summary>
/// The side effects of a line that a bound function interrupted by throwing. If the host reads the line again they stay rolled
/// back, so that nothing happens twice; if it diverts elsewhere they are kept.
/// </summary>
internal sealed class InterruptedLine(StoryState state)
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
