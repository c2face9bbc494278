using System.Diagnostics;

namespace Builder;

/// <summary>Things of one kind that are being made or checked, and how many are done. It lasts until the last one is.</summary>
/// <param name="kind">Such as "ships".</param>
public sealed class Batch(string kind, int count, Action<Batch> onEnd) : IDisposable
{
    private readonly long m_begun = Stopwatch.GetTimestamp();
    private int m_done;

    internal string Kind => kind;
    internal int Count => count;
    internal int Done => m_done;
    internal TimeSpan Age => Stopwatch.GetElapsedTime(m_begun);

    public void Advance() => Interlocked.Increment(ref m_done);

    public void Dispose() => onEnd(this);
}
