namespace Corvel;

/// <summary>A section of the story to play, with its arguments.</summary>
public sealed class InkPath(string? stitchPath, params object?[] args)
{
    /// <summary><c>Knot.stitch</c>, or the bare name of a top-level stitch.</summary>
    public string StitchPath { get; } = stitchPath ?? "";

    public object?[] Args { get; } = args;

    /// <summary>The only scene in which the section may begin; null when any will do.</summary>
    public string? SceneName { get; init; }

    public override string ToString() => StitchPath;
}
