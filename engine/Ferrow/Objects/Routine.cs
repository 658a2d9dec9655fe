/*
 * Pairs a completion flag that callers cannot set with a stop request.
 */
namespace Ferrow;

public sealed class Routine
{
    public bool IsDone { get => throw null!; }
    public void Stop() => throw null!;
}
