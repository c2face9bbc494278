using System.Diagnostics;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>
/// All requests that are under way, and the memory that they take together. What would be too much waits, and keeps no thread meanwhile.
/// The smallest go first, and whoever takes long makes room for those who wait, so that nobody notices how much another one sends.
/// </summary>
public sealed class Traffic : IDisposable
{
    /// <summary>In bytes.</summary>
    public const long ROOM = 48 << 20;

    /// <summary>What larger requests leave to those up to half a megabyte, which every game sends.</summary>
    private const long ROOM_OF_SMALL = ROOM / 3, SMALL = 1 << 19;

    /// <summary>Whoever takes less is left alone: he may be getting the configuration, which isn't counted, over a bad line.</summary>
    private const int WORTH_SENDING_AWAY = 1 << 16;

    /// <summary>A body is kept as it has come, and as what was read of it.</summary>
    private const int COPIES = 2;

    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(0.25);

    /// <summary>How long a request may take at least, although others wait for room: a large one, and a small one.</summary>
    private static readonly TimeSpan s_timeOfLarge = TimeSpan.FromSeconds(0.5), s_timeOfSmall = TimeSpan.FromSeconds(5);

    private readonly Lock m_gate = new();
    private readonly List<Passage> m_underWay = [];
    private readonly PriorityQueue<TaskCompletionSource<Passage>, (long Bytes, long Number)> m_waiting = new();
    private readonly System.Threading.Timer m_timer;
    private long m_taken, m_count;

    public Traffic() => m_timer = new System.Threading.Timer(_ => Look(), null, s_betweenLooks, s_betweenLooks);

    /// <summary>How long a body or an answer may stand still.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>What all of them take now, in bytes.</summary>
    public long Taken
    {
        get
        {
            lock (m_gate)
                return m_taken;
        }
    }

    /// <summary>Has a request handled as soon as there is room for its body.</summary>
    public async Task Run(HttpContext http, Func<Passage, Task> handle)
    {
        try
        {
            using Passage passage = await Enter(http, SizeOf(http));
            http.Request.Body = new WatchedStream(http.Request.Body, passage);
            http.Response.Body = new WatchedStream(http.Response.Body, passage);
            await handle(passage);
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            // The sender has gone, or was sent away.
        }
    }

    public void Dispose() => m_timer.Dispose();

    internal void Add(Passage passage, long bytes)
    {
        lock (m_gate)
        {
            m_taken += bytes;
            passage.Bytes += bytes;
        }
    }

    internal void Leave(Passage passage)
    {
        lock (m_gate)
        {
            m_underWay.Remove(passage);
            m_taken -= passage.Bytes;
            LetIn();
        }
    }

    /// <summary>A body that doesn't tell its length may have any.</summary>
    private static long SizeOf(HttpContext http)
    {
        bool hasBody = http.Features.Get<IHttpRequestBodyDetectionFeature>()?.CanHaveBody == true;
        return !hasBody ? 0 : COPIES * Math.Min(http.Request.ContentLength ?? HttpPort.MAX_BODY_BYTES, HttpPort.MAX_BODY_BYTES);
    }

    private async Task<Passage> Enter(HttpContext http, long bytes)
    {
        var entry = new TaskCompletionSource<Passage>(http, TaskCreationOptions.RunContinuationsAsynchronously);
        lock (m_gate)
        {
            if (HasRoom(bytes))
                return Begin(http, bytes);
            m_waiting.Enqueue(entry, (bytes, ++m_count));
        }

        await using (http.RequestAborted.Register(() => entry.TrySetCanceled()))
            return await entry.Task;
    }

    private static bool IsSmall(long bytes) => bytes <= COPIES * SMALL;

    private bool HasRoom(long bytes) => m_taken + bytes <= (IsSmall(bytes) ? ROOM : ROOM - ROOM_OF_SMALL);

    private Passage Begin(HttpContext http, long bytes)
    {
        var passage = new Passage(this, http) { Bytes = bytes };
        m_underWay.Add(passage);
        m_taken += bytes;
        return passage;
    }

    private void LetIn()
    {
        while (m_waiting.TryPeek(out TaskCompletionSource<Passage>? next, out (long Bytes, long) size)
            && (next.Task.IsCompleted || HasRoom(size.Bytes)))
        {
            m_waiting.Dequeue();
            if (next.Task.IsCompleted)
                continue;

            Passage passage = Begin((HttpContext)next.Task.AsyncState!, size.Bytes);
            if (!next.TrySetResult(passage))
                Leave(passage);
        }
    }

    /// <summary>Sends away who stands still; and of the slow ones those that take most, until the next one has room.</summary>
    private void Look()
    {
        lock (m_gate)
        {
            LetIn();
            long missing = m_waiting.TryPeek(out _, out (long Bytes, long) next) ? next.Bytes : 0;
            foreach (Passage passage in m_underWay.OrderByDescending(passage => passage.Bytes).ToList())
            {
                bool isInTheWay = missing > 0 && passage.Bytes > WORTH_SENDING_AWAY && !passage.IsWorking
                    && passage.Age > (IsSmall(passage.Bytes) ? s_timeOfSmall : s_timeOfLarge);
                if (isInTheWay)
                    missing -= passage.Bytes;
                if (isInTheWay || passage.StoodStill > Patience)
                    passage.Abort();
            }
        }
    }
}

/// <summary>One request under way.</summary>
public sealed class Passage(Traffic traffic, HttpContext http) : IDisposable
{
    private readonly long m_began = Stopwatch.GetTimestamp();
    private long m_waitsSince;

    /// <summary>The server itself is busy with it, so that it can't be sent away.</summary>
    public bool IsWorking { get; set; }

    /// <summary>What it takes of the memory.</summary>
    internal long Bytes { get; set; }

    internal TimeSpan Age => Stopwatch.GetElapsedTime(m_began);

    /// <summary>How long its sender has neither sent nor taken anything.</summary>
    internal TimeSpan StoodStill => Interlocked.Read(ref m_waitsSince) is > 0 and var since ? Stopwatch.GetElapsedTime(since) : default;

    /// <summary>Counts what isn't part of the body, such as the answer.</summary>
    public void Add(long bytes) => traffic.Add(this, bytes);

    public void Dispose() => traffic.Leave(this);

    internal void Abort() => http.Abort();

    /// <summary>Begins to wait for the sender, until the answer is disposed of.</summary>
    internal Transfer Watch()
    {
        Interlocked.Exchange(ref m_waitsSince, Stopwatch.GetTimestamp());
        return new Transfer(this);
    }

    internal readonly struct Transfer(Passage passage) : IDisposable
    {
        public void Dispose() => Interlocked.Exchange(ref passage.m_waitsSince, 0);
    }
}
