namespace Corvel;

/// <summary>A top-level section of the story with its arguments.</summary>
public sealed class StitchInfo(string name, params object?[] parameters)
{
    public StitchInfo(KnownGlobalStitch stitch, params object?[] parameters)
        : this(stitch.ToString(), parameters) { }

    public string Name { get; } = name;
    public List<object?> Parameters { get; } = [.. parameters];
}
