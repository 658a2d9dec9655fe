namespace TLW;

/// <summary>
/// Infinite loop detection: notices an action that is reached again with no wait since it last ran. Instant actions or lists that
/// start each other in a cycle would otherwise hang the frame.
/// </summary>
internal static class UnbrokenRun
{
    private const int MaxDepth = 100;

    // A stack of the branches executing now, each started from within the previous one. IDs only increase.
    private static readonly List<long> _executing = [];
    private static long _last;

    public static void Begin() => _executing.Add(++_last);

    public static void End() => _executing.RemoveAt(_executing.Count - 1);

    public static void Add(Action action) => action.Original.LastUnbrokenRun = _executing[^1];

    public static bool Includes(Action action) => _executing.BinarySearch(action.Original.LastUnbrokenRun) >= 0;

    /// <summary>The recursion limit for lists that skip each other: they cannot wait, so they have to end.</summary>
    public static bool IsTooDeep => _executing.Count > MaxDepth;
}
