namespace Corvel;

/// <summary>A place in the story's source that a divert can lead to.</summary>
public interface IDivertable
{
    string Name { get; set; }
    InkStory? Story { get; set; }
    InkPart? Parent { get; set; }
}
