namespace Corvel;

/// <summary>Where a line stands in the story's source. Only design-time checks have one; in play there is none.</summary>
public sealed class InkProcessingInfo
{
    public InkProcessingInfo(string filePath, int lineNr, string? rawLine, string? knotName, string? stitchName)
    {
        FilePath = filePath;
        FileName = Path.GetFileName(filePath);
        LineNr = lineNr;
        RawLine = rawLine;
        KnotName = knotName;
        StitchName = stitchName;
        Line = rawLine?.Trim();
        LineWithoutComment = Line?.RemoveComment();
        Comment = Line?.GetComment();
    }

    public string FilePath { get; }
    public string FileName { get; }
    public int LineNr { get; }
    public string? RawLine { get; }

    /// <summary>The raw line, trimmed.</summary>
    public string? Line { get; }
    public string? LineWithoutComment { get; }
    public string? Comment { get; }

    /// <summary>Filled by the tool that reads the source.</summary>
    public string? LineWithoutTags { get; set; }
    public string? KnotName { get; }
    public string? StitchName { get; }

    public override string ToString() => $"({FileName}:{LineNr}) (\"{Line}\")";
}
