using System.Diagnostics;

namespace Builder;

/// <summary>Reads damaged copies of one stored value and keeps count. The same seed does the same damage.</summary>
public sealed class DamageRun(byte[] original, Type type, int seed)
{
    private const int MOST_WOUNDS = 3;
    private const int LONGEST_WOUND = 16;
    private const long COLLECT_ABOVE = 32 << 20;

    private readonly Random m_random = new(seed);

    public int Values { get; private set; }
    public Dictionary<Type, int> Errors { get; } = [];
    public TimeSpan Slowest { get; private set; }

    /// <summary>The most bytes that one read allocated.</summary>
    public long LargestAllocation { get; private set; }

    /// <summary>The largest managed heap seen after a read.</summary>
    public long PeakHeap { get; private set; }

    public void Read(int times)
    {
        // Proves that file and type belong together, and keeps the one-time compilation out of the figures.
        Rududa.Deserialize(original, type);
        long uncollected = GC.GetTotalMemory(forceFullCollection: false);
        for (int i = 0; i < times; i++)
        {
            byte[] copy = original;
            for (int wounds = m_random.Next(MOST_WOUNDS); wounds >= 0 && copy.Length > 0; wounds--)
                copy = Damage(copy);
            ReadOne(copy);

            // Left to itself the collector lets earlier copies pile up, and the peak would measure its patience.
            long heap = GC.GetTotalMemory(forceFullCollection: false);
            PeakHeap = Math.Max(PeakHeap, heap);
            if (heap > uncollected + COLLECT_ABOVE)
            {
                GC.Collect();
                uncollected = GC.GetTotalMemory(forceFullCollection: false);
            }
        }
    }

    private void ReadOne(byte[] data)
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        try
        {
            Rududa.Deserialize(data, type);
            Values++;
        }
        catch (Exception error)
        {
            Errors[error.GetType()] = Errors.GetValueOrDefault(error.GetType()) + 1;
        }

        TimeSpan elapsed = Stopwatch.GetElapsedTime(start);
        Slowest = elapsed > Slowest ? elapsed : Slowest;
        LargestAllocation = Math.Max(LargestAllocation, GC.GetAllocatedBytesForCurrentThread() - allocated);
    }

    private byte[] Damage(ReadOnlySpan<byte> data)
    {
        int at = m_random.Next(data.Length);
        int length = m_random.Next(1, Math.Min(LONGEST_WOUND, data.Length - at) + 1);
        return m_random.Next(6) switch
        {
            0 => [.. data[..at], (byte)(data[at] ^ (1 << m_random.Next(8))), .. data[(at + 1)..]], // flip a bit
            1 => [.. data[..at], .. Noise(length), .. data[(at + length)..]], // overwrite
            2 => [.. data[..at]], // cut the end off
            3 => [.. data[..at], .. data[(at + length)..]], // cut a piece out
            4 => [.. data[..at], .. Noise(length), .. data[at..]], // insert
            _ => [.. data[..(at + length)], .. data[at..]], // repeat
        };
    }

    private byte[] Noise(int length)
    {
        byte[] bytes = new byte[length];
        m_random.NextBytes(bytes);
        return bytes;
    }
}
