namespace Ink;

/// <summary>The visit counts and last turns of the story's containers.</summary>
internal sealed class Visits(StoryMap map)
{
    private readonly ReversibleArray<Visit> _visits = new(map.Containers.Length);

    public ReversibleArray<Visit> All => _visits;

    public int CountOf(int container)
    {
        Demand(Counting.Visits, container);
        return _visits[container].Count;
    }

    /// <summary>How many turns ago the story was there last, or -1.</summary>
    public int TurnsSince(int container, int turn)
    {
        Demand(Counting.Turns, container);
        return _visits[container].Count == 0 ? -1 : turn - _visits[container].Turn;
    }

    public bool WasIn(int container) => _visits[container].Count > 0;

    /// <summary>Counts a visit to a container that execution falls into.</summary>
    public void Enter(int container, int turn)
    {
        if (map.Containers[container].Counting != Counting.Nothing)
            _visits[container] = new Visit(_visits[container].Count + 1, turn);
    }

    /// <summary>
    /// Counts a visit to each container that a divert enters, from the innermost out to the first that it was already in.
    /// </summary>
    public void Jump(int from, Place to, int turn)
    {
        ReadOnlySpan<Container> containers = map.Containers;
        bool isAtStart = to.Address == containers[to.Container].Start;
        for (int entered = to.Container; entered != StoryMap.None; entered = containers[entered].Parent)
        {
            ref readonly Container container = ref containers[entered];
            if (!container.CountsAtStartOnly && container.Holds(from))
                return;
            if (!container.CountsAtStartOnly || isAtStart)
                Enter(entered, turn);
            isAtStart &= container.Index == 0;
        }
    }

    private void Demand(Counting what, int container)
    {
        if ((map.Containers[container].Counting & what) != 0)
            return;
        string path = map.PathOfContainer(container);
        throw new StoryError($"The story was compiled without counting the {what.ToString().ToLowerInvariant()} of \"{path}\"");
    }
}
