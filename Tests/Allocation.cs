namespace Tests;

public static class Allocation
{
    private const int MOST_RUNS = 6;

    /// <summary>
    /// The least of a few runs. The runtime now and then allocates on this thread by itself, as when it recompiles hot code, and what
    /// workers have loaded is taken in here: on a busy machine they get time to finish between the runs.
    /// </summary>
    public static long Of(Action action)
    {
        long least = long.MaxValue;
        for (int run = 0; run < MOST_RUNS && least > 0; run++)
        {
            if (run > 0)
                Thread.Sleep(20 * run);
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
