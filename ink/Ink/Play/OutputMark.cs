namespace Ink;

/// <summary>How much had been printed at some point of a line, and whether that was anything at all.</summary>
internal readonly record struct OutputMark(int Length, bool HasContent)
{
    /// <summary>Before the beginning of the line.</summary>
    public static readonly OutputMark None = new(-1, false);
}
