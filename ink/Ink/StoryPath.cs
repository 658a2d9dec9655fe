namespace Ink;

/// <summary>A divert target as a value: what the host gets for <c>-> bank</c>.</summary>
public sealed record StoryPath(string Text)
{
    public override string ToString() => Text;
}
