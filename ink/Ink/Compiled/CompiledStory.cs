namespace Ink;

/// <summary>
/// A story as it runs: all containers laid out in one row of instructions, with every path, name and value already
/// resolved to a number. Playing does not change it.
/// </summary>
internal sealed class CompiledStory
{
    public required Instruction[] Code { get; init; }

    public required StoryMap Map { get; init; }

    /// <summary>Where diverts lead: first the start of every container, by its number, then places inside containers.</summary>
    public required Place[] Places { get; init; }

    public required string[] Texts { get; init; }

    public required Value[] Constants { get; init; }

    public required ChoicePoint[] ChoicePoints { get; init; }

    public required ExternalCall[] ExternalCalls { get; init; }

    public required ListDefinitions Lists { get; init; }

    public required NameTable Names { get; init; }

    /// <summary>The global variables by name; the values belong to the state.</summary>
    public required Dictionary<string, int> Globals { get; init; }

    /// <summary>Something to tell the author about the file, if anything.</summary>
    public required string? Note { get; init; }
}
