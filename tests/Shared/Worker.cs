using System.Diagnostics;

namespace SharedTesting;

/// <summary>Waits for worker threads, whose progress depends on real time and not on the number of frames.</summary>
public static class Worker
{
    /// <summary>Only a guard against a hang, so it is far longer than a busy machine needs.</summary>
    private static readonly TimeSpan _timeout = TimeSpan.FromSeconds(30);

    /// <param name="step">Runs between the checks; usually one frame.</param>
    public static void Await(Func<bool> isSo, System.Action? step = null)
    {
        long start = Stopwatch.GetTimestamp();
        while (!isSo())
        {
            if (Stopwatch.GetElapsedTime(start) > _timeout)
                throw new TimeoutException($"The condition did not hold within {_timeout.TotalSeconds} s of real time.");
            step?.Invoke();
            Thread.Sleep(1);
        }
    }
}
