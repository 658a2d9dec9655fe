namespace TLW;

/// <summary>
/// Infinite loop detection: notices an action that is reached again with no wait since it last ran. Instant actions or lists that
/// start each other in a cycle would otherwise hang the frame.
/// </summary>
internal static class LoopDetector
{
    private const int MaxDepth = 100;

    // The IDs of the branch steps executing now, each started from within the previous one. IDs only increase.
    private static readonly List<long> _executing = [];
    private static long _lastStepID;

    public static void BeginStep() => _executing.Add(++_lastStepID);

    public static void EndStep() => _executing.RemoveAt(_executing.Count - 1);

    public static void Record(Action action) => action.Original.LastStepID = _executing[^1];

    public static bool HasRunWithoutWait(Action action) => _executing.BinarySearch(action.Original.LastStepID) >= 0;

    /// <summary>The recursion limit for lists that skip each other: they cannot wait, so they have to end.</summary>
    public static bool IsTooDeep => _executing.Count > MaxDepth;
}
