namespace Ferrow.Tests;

/// <summary>Counts the bytes that a piece of work takes from memory.</summary>
public static class Allocated
{
    /// <summary>The least of several times: when another thread's garbage is collected meanwhile, the count is too high.</summary>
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
