using System.Diagnostics;

namespace Engine;

/// <summary>
/// The time and garbage of one part of the game in each frame. One in <see cref="Dev.meters"/> is shown among a frame's figures.
/// </summary>
public sealed class FrameMeter(string name)
{
    private int m_frame;
    private (double Milliseconds, long Allocated) m_sum;

    public string name { get; } = name;

    /// <summary>Of the present frame so far.</summary>
    public (double Milliseconds, long Allocated) sum => m_frame == Time.frame ? m_sum : default;

    /// <summary>Counts what is done until the answer is disposed.</summary>
    public Span Measure() => new(this);

    /// <summary>One stretch of measured work.</summary>
    public readonly ref struct Span(FrameMeter meter)
    {
        private readonly long m_allocated = GC.GetAllocatedBytesForCurrentThread(), m_start = Stopwatch.GetTimestamp();

        public void Dispose()
        {
            meter.m_sum = (
                meter.sum.Milliseconds + Stopwatch.GetElapsedTime(m_start).TotalMilliseconds,
                meter.sum.Allocated + GC.GetAllocatedBytesForCurrentThread() - m_allocated);
            meter.m_frame = Time.frame;
        }
    }
}
