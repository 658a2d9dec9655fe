namespace SharedTesting;

/// <summary>Counts the bytes that an action allocates.</summary>
public static class Allocated
{
    /// <summary>The minimum of several runs: a garbage collection caused by another thread can inflate the count.</summary>
    public static long By(System.Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 5 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
