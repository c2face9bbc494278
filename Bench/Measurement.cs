/*
 * Finds the cost of a call by repeating it: Of warms it up, uses the warm-up's pace to choose how
 * many calls fill a sample, and takes the median of the samples.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>What one call costs: the median time, and the bytes that it allocates on its thread.</summary>
public readonly record struct Measurement(double Seconds, long Bytes)
{
    private const int SAMPLES = 15;
    private static readonly TimeSpan s_warmUp = TimeSpan.FromSeconds(0.4);
    private static readonly TimeSpan s_sample = TimeSpan.FromMilliseconds(20);

    /// <summary>
    /// The number of calls depends on their speed, so the action must bear being repeated any
    /// number of times.
    /// </summary>
    public static Measurement Of(Action call)
    {
        // Long enough for the runtime to recompile what is hot.
        long warmCalls = 0;
        var watch = Stopwatch.StartNew();
        for (; watch.Elapsed < s_warmUp; warmCalls++)
            call();

        // 40,000 calls in 0.4 s give 2,000 for a 20 ms sample. A call slower than a sample would
        // give 0, hence the minimum of 1.
        long calls = Math.Max(1, (long)(warmCalls * (s_sample / watch.Elapsed)));
        // Created before the counter is read, so it is not charged to the call.
        double[] times = new double[SAMPLES];
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int sample = 0; sample < SAMPLES; sample++)
        {
            watch.Restart();
            for (long i = 0; i < calls; i++)
                call();
            times[sample] = watch.Elapsed.TotalSeconds / calls;
        }

        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return new Measurement(times[SAMPLES / 2], allocated / (calls * SAMPLES));
    }

    public override string ToString() => Seconds switch
    {
        < 1e-6 => $"{Seconds * 1e9:0.#} ns",
        < 1e-3 => $"{Seconds * 1e6:0.##} µs",
        < 1 => $"{Seconds * 1e3:0.##} ms",
        _ => $"{Seconds:0.##} s",
    } + $", {Bytes:N0} B";
}
