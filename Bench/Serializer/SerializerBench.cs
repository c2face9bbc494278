/*
 * Compares three serializers on one synthetic player. The local Measure takes a pair of write and
 * read functions, first proves that the record survives the round trip, and then times both
 * directions.
 */
using MemoryPack;
using MessagePack;

namespace Bench;

/// <summary>A whole player record through our format and two peers.</summary>
public sealed class SerializerBench : IBenchmark
{
    public string Name => "Serializer";

    public void Run(Report report)
    {
        var player = SyntheticPlayer.Create();
        Measure("ours", () => Rududa.Serialize(player), data => Rududa.Deserialize<SyntheticPlayer>(data), "2 ms");
        Measure("MessagePack", () => MessagePackSerializer.Serialize(player),
            data => MessagePackSerializer.Deserialize<SyntheticPlayer>(data));
        Measure("MemoryPack", () => MemoryPackSerializer.Serialize(player),
            data => MemoryPackSerializer.Deserialize<SyntheticPlayer>(data));

        void Measure(string name, Func<byte[]> write, Func<byte[], SyntheticPlayer?> read, string budget = "")
        {
            byte[] data = write();
            // Compares the bytes that our format makes of the returned record and of the first
            // one, so the classes need no equality of their own and a peer that loses a value
            // stops the run.
            if (!Rududa.Serialize(read(data)).SequenceEqual(Rududa.Serialize(player)))
                throw new InvalidOperationException($"The record came back changed from {name}.");

            Measurement written = report.Measure($"{name}: write {data.Length:N0} bytes", () => write(), budget);
            // The output array is taken off: a write of 1,000 bytes that allocates 1,500 leaves
            // about 476, since the array has a header too.
            report.Row($"{name}: allocated by a write beside its output", $"{written.Bytes - AllocationOf(data.Length):N0} B");
            report.Measure($"{name}: read", () => read(data), budget);
        }
    }

    /// <summary>
    /// Measures a real array instead of using its length, which would miss header and padding.
    /// KeepAlive stops the runtime from dropping the unused array.
    /// </summary>
    private static long AllocationOf(int length)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        GC.KeepAlive(new byte[length]);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
