namespace Corvel;

/// <summary>A divert in the story's source.</summary>
public sealed class InkDivert(string lineText, string divertText, InkPart sourcePart, InkProcessingInfo processingInfo)
{
    public string Line { get; } = lineText;
    public string DivertText { get; } = divertText;
    public InkPart Source { get; } = sourcePart;
    public InkProcessingInfo ProcessingInfo { get; } = processingInfo;

    /// <summary>Resolved once the whole tree has been read.</summary>
    public IDivertable? Target { get; set; }

    public override string ToString() => $"{ProcessingInfo} (source: {Source})";
}
