namespace Corvel;

/// <summary>A stitch in the source tree.</summary>
public sealed class InkStitch(InkStory story, InkPart parent, string name, InkProcessingInfo processingInfo)
    : InkPart(story, parent, name, processingInfo);
