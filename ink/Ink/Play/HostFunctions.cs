namespace Ink;

/// <summary>The external functions that the host has bound, by name index.</summary>
internal sealed class HostFunctions(CompiledStory story)
{
    private readonly Dictionary<int, HostFunction> _functions = [];

    public void Bind(string name, HostFunction function)
    {
        if (!_functions.TryAdd(story.Names.Add(name), function))
            throw new StoryException($"The function \"{name}\" is bound already");
    }

    /// <summary>The functions that the story calls although neither the host nor the story itself has them.</summary>
    public IEnumerable<string> Missing =>
        story
            .ExternalCalls.Where(call => call.StandIn == StoryMap.None && !_functions.ContainsKey(call.Name))
            .Select(call => story.Names[call.Name])
            .Distinct();

    public bool TryFind(int name, out HostFunction function) => _functions.TryGetValue(name, out function);
}
