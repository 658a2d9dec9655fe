namespace Ink;

/// <summary>
/// A story's immutable bytecode: all containers flattened into one array of instructions, with every path, name and value
/// resolved to an index.
/// </summary>
internal sealed class CompiledStory
{
    public required Instruction[] Code { get; init; }

    public required StoryMap Map { get; init; }

    /// <summary>Divert targets: first the start of every container, by index, then positions inside containers.</summary>
    public required Place[] Places { get; init; }

    public required string[] Texts { get; init; }

    public required Value[] Constants { get; init; }

    public required ChoicePoint[] ChoicePoints { get; init; }

    public required ExternalCall[] ExternalCalls { get; init; }

    public required ListDefinitions Lists { get; init; }

    public required NameTable Names { get; init; }

    /// <summary>The global variables by name; the values belong to the state.</summary>
    public required Dictionary<string, int> Globals { get; init; }

    /// <summary>A warning about the file for the author, if any.</summary>
    public required string? Note { get; init; }
}
