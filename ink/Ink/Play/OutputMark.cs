namespace Ink;

/// <summary>A position in a line's output, and whether anything had been printed by then.</summary>
internal readonly record struct OutputMark(int Length, bool HasContent)
{
    /// <summary>Before the beginning of the line.</summary>
    public static readonly OutputMark None = new(-1, false);
}
