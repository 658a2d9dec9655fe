namespace TLW;

/// <summary>
/// Notices an action that is come to again although nothing has waited since it last ran: instant actions, or whole lists,
/// that start each other in a circle would never let the frame end.
/// </summary>
internal static class UnbrokenRun
{
    private const int MostNested = 100;

    // A number for every branch at work right now, each started from within the one before it. Numbers only grow.
    private static readonly List<long> _atWork = [];
    private static long _last;

    public static void Begin() => _atWork.Add(++_last);

    public static void End() => _atWork.RemoveAt(_atWork.Count - 1);

    public static void Add(Action action) => action.Original.LastUnbrokenRun = _atWork[^1];

    public static bool Includes(Action action) => _atWork.BinarySearch(action.Original.LastUnbrokenRun) >= 0;

    /// <summary>For lists that skip each other: they cannot wait, so they have to end.</summary>
    public static bool IsTooDeep => _atWork.Count > MostNested;
}
