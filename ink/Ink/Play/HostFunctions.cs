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

    public bool TryFind(int name, out HostFunction function) => _functions.TryGetValue(name, out function);
}
