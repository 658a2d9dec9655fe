namespace Corvel;

/// <summary>A function in the source tree.</summary>
public sealed class InkFunction(InkStory story, string name, InkProcessingInfo processingInfo)
    : InkPart(story, story, name, processingInfo);
