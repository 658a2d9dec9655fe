/*
 * Lets callers read completion, failure and progress, none of which they can set.
 */
namespace Ferrow;

public abstract class Loading
{
    public bool IsDone { get => throw null!; }
    public bool IsFailed { get => throw null!; }
    public float Progress { get => throw null!; }
}
