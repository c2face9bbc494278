namespace Tests;

public static class Allocation
{
    /// <summary>
    /// The least of three runs: the runtime now and then allocates on this thread by itself, as when it recompiles hot code.
    /// </summary>
    public static long Of(Action action) => Enumerable.Range(0, 3).Min(_ =>
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
