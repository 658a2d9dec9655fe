namespace Corvel;

/// <summary>A node of the source tree that holds other nodes.</summary>
public abstract class InkDivertableContainer(InkStory? story, InkPart? parent, string name, InkProcessingInfo processingInfo)
    : InkPart(story, parent, name, processingInfo);
