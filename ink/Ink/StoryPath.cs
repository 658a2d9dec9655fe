namespace Ink;

/// <summary>The address of a place in the story, as a value: what <c>-> bank</c> is when the host gets it.</summary>
public sealed record StoryPath(string Text)
{
    public override string ToString() => Text;
}
