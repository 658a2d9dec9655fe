namespace Ink;

/// <summary>The functions the host has bound for the story to call, by the number of their name.</summary>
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
