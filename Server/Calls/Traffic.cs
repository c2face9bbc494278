using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>
/// All requests that are under way, and the memory that they take together. What would be too much waits, and keeps no thread meanwhile.
/// Whoever takes least goes first, and whoever takes long makes room for those who wait, so that nobody notices how much another one sends.
/// </summary>
public sealed class Traffic : IDisposable
{
    /// <summary>In bytes.</summary>
    public const long ROOM = 48 << 20;

    /// <summary>What larger requests leave to those up to half a megabyte, which every game sends.</summary>
    private const long ROOM_OF_SMALL = ROOM / 3, SMALL = 1 << 19;

    /// <summary>A body is kept as it has come, and as what was read of it.</summary>
    private const int COPIES = 2;

    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(0.25);

    private readonly Lock m_gate = new();
    private readonly List<Passage> m_underWay = [], m_waiting = [];
    private readonly Dictionary<IPAddress, long> m_takenBy = [];
    private readonly System.Threading.Timer m_timer;
    private long m_taken;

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

    /// <summary>Who has sent several large requests comes after everybody else.</summary>
    private Passage? Next => m_waiting.MinBy(passage => m_takenBy.GetValueOrDefault(passage.From) + passage.Bytes);

    /// <summary>Has a request handled as soon as there is room for its body.</summary>
    public async Task Run(HttpContext http, Func<Passage, Task> handle)
    {
        try
        {
            using var passage = new Passage(this, http, LengthOf(http));
            await Enter(passage).WaitAsync(http.RequestAborted);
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

    internal static bool IsSmall(long bytes) => bytes <= COPIES * SMALL;

    internal void Add(Passage passage, long bytes)
    {
        lock (m_gate)
        {
            passage.Bytes += bytes;
            Count(passage.From, bytes);
        }
    }

    internal void Leave(Passage passage)
    {
        lock (m_gate)
        {
            m_waiting.Remove(passage);
            if (m_underWay.Remove(passage))
                Count(passage.From, -passage.Bytes);
            LetIn();
        }
    }

    /// <summary>A body that doesn't tell its length may have any.</summary>
    private static long LengthOf(HttpContext http)
    {
        bool hasBody = http.Features.Get<IHttpRequestBodyDetectionFeature>()?.CanHaveBody == true;
        return !hasBody ? 0 : Math.Min(http.Request.ContentLength ?? HttpPort.MAX_BODY_BYTES, HttpPort.MAX_BODY_BYTES);
    }

    private Task Enter(Passage passage)
    {
        lock (m_gate)
        {
            passage.Bytes = COPIES * passage.Length;
            m_waiting.Add(passage);
            LetIn();
        }

        return passage.Entry.Task;
    }

    private void Count(IPAddress from, long bytes)
    {
        m_taken += bytes;
        m_takenBy[from] = m_takenBy.GetValueOrDefault(from) + bytes;
        if (m_takenBy[from] == 0)
            m_takenBy.Remove(from);
    }

    private bool HasRoom(long bytes) => m_taken + bytes <= (IsSmall(bytes) ? ROOM : ROOM - ROOM_OF_SMALL);

    private void LetIn()
    {
        while (Next is { } next && HasRoom(next.Bytes))
        {
            m_waiting.Remove(next);
            m_underWay.Add(next);
            Count(next.From, next.Bytes);
            next.Begin();
        }
    }

    /// <summary>Sends away who stands still; and of the slow ones those of whoever takes most, until the next one has room.</summary>
    private void Look()
    {
        lock (m_gate)
        {
            LetIn();
            long missing = Next?.Bytes ?? 0;
            foreach (Passage passage in m_underWay.OrderByDescending(passage => m_takenBy.GetValueOrDefault(passage.From))
                .ThenByDescending(passage => passage.Bytes).ToList())
            {
                bool isInTheWay = missing > 0 && passage.IsSlow;
                if (isInTheWay)
                    missing -= passage.Bytes;
                if (isInTheWay || passage.StoodStill > Patience)
                    passage.Abort();
            }
        }
    }
}

/// <summary>One request, while it waits and while it is under way.</summary>
/// <param name="length">That of its body.</param>
public sealed class Passage(Traffic traffic, HttpContext http, long length) : IDisposable
{
    /// <summary>
    /// Whoever takes less is left alone once his body has come: he may be getting the configuration, which isn't counted, over a bad line.
    /// </summary>
    private const int WORTH_SENDING_AWAY = 1 << 16;

    /// <summary>How long a request may take although others wait for room: a large one, and a small one.</summary>
    private static readonly TimeSpan s_timeOfLarge = TimeSpan.FromSeconds(0.5), s_timeOfSmall = TimeSpan.FromSeconds(5);

    private long m_began, m_waitsSince, m_received;

    /// <summary>The server itself is busy with it, so that it can't be sent away.</summary>
    public bool IsWorking { get; set; }

    internal long Length => length;

    /// <summary>What it takes of the memory.</summary>
    internal long Bytes { get; set; }

    internal IPAddress From { get; } = http.Connection.RemoteIpAddress!;

    /// <summary>Ends when there is room.</summary>
    internal TaskCompletionSource Entry { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>It keeps others waiting for too long. A body shows early how long it will take.</summary>
    internal bool IsSlow
    {
        get
        {
            TimeSpan age = Stopwatch.GetElapsedTime(m_began);
            if (IsWorking || age < s_timeOfLarge)
                return false;
            if (!Traffic.IsSmall(Bytes))
                return true;

            long received = Interlocked.Read(ref m_received);
            return (received < length || Bytes > WORTH_SENDING_AWAY) && age * length > s_timeOfSmall * received;
        }
    }

    /// <summary>How long its sender has neither sent nor taken anything.</summary>
    internal TimeSpan StoodStill => Interlocked.Read(ref m_waitsSince) is > 0 and var since ? Stopwatch.GetElapsedTime(since) : default;

    /// <summary>Counts what isn't part of the body, such as the answer.</summary>
    public void Add(long bytes) => traffic.Add(this, bytes);

    public void Dispose() => traffic.Leave(this);

    internal void Begin()
    {
        m_began = Stopwatch.GetTimestamp();
        Entry.SetResult();
    }

    internal void Receive(int bytes) => Interlocked.Add(ref m_received, bytes);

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
