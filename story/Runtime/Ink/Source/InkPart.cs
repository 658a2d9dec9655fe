namespace Corvel;

/// <summary>A node of the source tree that design-time checks build: the story, a knot, a stitch or a function.</summary>
public class InkPart(InkStory? story, InkPart? parent, string name, InkProcessingInfo processingInfo) : IDivertable
{
    public virtual InkStory? Story { get; set; } = story;
    public virtual InkPart? Parent { get; set; } = parent;
    public virtual string Name { get; set; } = name;
    public List<InkPart> Parts { get; } = [];
    public List<InkLine> Lines { get; } = [];
    public InkProcessingInfo ProcessingInfo { get; } = processingInfo;

    public override string ToString() => Name;
}
