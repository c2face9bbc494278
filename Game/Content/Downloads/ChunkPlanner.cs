using System.Diagnostics;
using static Game.Content.RemoteFileBase;

namespace Game.Content;

/// <summary>
/// Sizes the ranges of a download so that each takes a third of a second beyond the round trip, which small probes measure.
/// </summary>
internal sealed class ChunkPlanner
{
    private const int SECOND_SMALLEST_SIZE = 153600;

    private readonly (int Bytes, float Seconds)[] m_frames = new (int, float)[9];
    private readonly Stopwatch m_pingStopwatch = new();
    private int m_frameIndex;
    private int m_chunkSize = MinChunkSize;
    private int m_prevChunkSize = MinChunkSize;
    private long m_lastRoundtripTime;

    /// <summary>Over the last few ranges.</summary>
    public int BytesPerSecond =>
        m_frames.Sum(frame => frame.Seconds) is var seconds and > 0 ? (int)(m_frames.Sum(frame => frame.Bytes) / seconds) : 0;

    /// <summary>The last byte to ask for. The final range names the file's size, which the server clips.</summary>
    public int LastByte(int first, int size)
    {
        if (size - first - m_chunkSize < MIN_TAIL_SIZE)
            m_chunkSize = size - first;
        return first + m_chunkSize;
    }

    /// <summary>Takes the time that the last range needed, and answers the round trip when that range was a probe.</summary>
    public long? Measure(float milliseconds)
    {
        bool wasProbe = m_chunkSize == PingChunkSize;
        int wanted = m_prevChunkSize;
        if (wasProbe)
        {
            m_lastRoundtripTime = Math.Min((long)milliseconds, MaxRoundTrip);
        }
        else
        {
            m_frames[m_frameIndex] = (m_chunkSize, milliseconds / 1000);
            m_frameIndex = (m_frameIndex + 1) % m_frames.Length;
            m_prevChunkSize = m_chunkSize;
            wanted = milliseconds > 0 ? (int)(m_chunkSize * (m_lastRoundtripTime + DesiredChunkLoadTime * 1000) / milliseconds) : 0;
        }

        // Never the smallest size twice: a slow line gets to show that it has recovered.
        m_chunkSize = Math.Clamp(wanted, MinChunkSize, MaxChunkSize);
        if (m_chunkSize == MinChunkSize && m_prevChunkSize == MinChunkSize)
            m_chunkSize = SECOND_SMALLEST_SIZE;

        if (!m_pingStopwatch.IsRunning || m_pingStopwatch.ElapsedMilliseconds > PingDelay)
        {
            m_pingStopwatch.Restart();
            m_chunkSize = PingChunkSize;
        }
        return wasProbe ? m_lastRoundtripTime : null;
    }
}
