namespace Corvel;

/// <summary>A knot in the source tree.</summary>
public sealed class InkKnot(InkStory story, string name, InkProcessingInfo processingInfo)
    : InkDivertableContainer(story, story, name, processingInfo);
