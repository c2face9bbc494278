using System.Collections.Concurrent;

namespace Builder;

/// <summary>How much is made at once: as many things as there are processors, and fewer where memory is short.</summary>
internal static class Workers
{
    /// <summary>What the largest ships, tracks and pictures need, with what the one before has left behind.</summary>
    private const long MEMORY_OF_ONE = 400L << 20;

    private static readonly ParallelOptions s_options = new() { MaxDegreeOfParallelism = Count(FreeMemory(), Environment.ProcessorCount) };

    public static int Count(long freeMemory, int processors) => (int)Math.Clamp(freeMemory / MEMORY_OF_ONE, 1, processors);

    /// <summary>They are begun in their order, so that what takes longest can come first.</summary>
    public static void ForEach<T>(IEnumerable<T> items, Action<T> make) =>
        Parallel.ForEach(Partitioner.Create(items, EnumerablePartitionerOptions.NoBuffering), s_options, make);

    private static long FreeMemory()
    {
        // Each collection measures it.
        GC.Collect(0);
        GCMemoryInfo memory = GC.GetGCMemoryInfo();
        return memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes;
    }
}
