namespace Ink;

/// <summary>The functions the host has bound for the story to call, by the number of their name.</summary>
internal sealed class HostFunctions(CompiledStory story)
{
    private readonly Dictionary<int, HostFunction> _functions = [];

    public void Bind(string name, HostFunction function)
    {
        if (!_functions.TryAdd(story.Names.Add(name), function)) throw new StoryException($"The function \"{name}\" is bound already");
    }

    public bool TryFind(int name, out HostFunction function) => _functions.TryGetValue(name, out function);
}

/// <summary>A bound function; one that changes nothing may be called more than once while the story looks ahead.</summary>
internal readonly record struct HostFunction(Func<object?[], object?> Code, bool IsSafeToLookAhead);
