using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>What lets one thread at a time talk to the graphics card.</summary>
internal interface IGpuContext
{
    /// <summary>Makes it the calling thread's.</summary>
    void Enter();

    void Leave();
}

/// <summary>
/// Notes a frame's calls and lets a thread of its own make them, while the game goes on with the next frame. A software driver shades
/// vertices on the thread that calls it and waits there for pixels; a real card's driver has such a thread itself.
/// The game is never more than one frame ahead, and calls that have an answer wait for all before them.
/// </summary>
internal sealed partial class ThreadedGpu : IGpu
{
    private const int LARGE_UPLOAD = 4 << 20;

    private readonly IGpu m_card;
    private readonly IGpuContext m_context;
    private readonly Thread m_thread;
    private readonly SemaphoreSlim m_ordered = new(0), m_idle = new(1);
    private readonly Stack<int> m_freeHandles = [];
    private CommandTape m_noted = new(), m_playing = new();
    private Action? m_afterwards;
    private int m_lastHandle;
    private bool m_closing;

    public ThreadedGpu(IGpu card, IGpuContext context)
    {
        (m_card, m_context, software) = (card, context, card.software);
        context.Leave();
        m_thread = new Thread(Work) { Name = "Drawing", IsBackground = true };
        m_thread.Start();
    }

    private enum Command { Create, Update, Free, Begin, Draw, Copy }

    public bool software { get; }
    public double backgroundMilliseconds { get; private set; }

    public int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data)
    {
        // Only these two can be refused, which the caller must hear.
        if (kind is GpuKind.Program or GpuKind.Target)
            return CreateNow(kind, desc);

        var handle = NewHandle();
        m_noted.Write(Command.Create);
        m_noted.Write(new Creation(handle, kind, desc.width, desc.height, desc.pointFilter, desc.repeat, desc.mipmaps));
        m_noted.WriteAll(data);

        // While the game loads, the thread has nothing else to do.
        if (data.Length >= LARGE_UPLOAD && m_idle.CurrentCount > 0)
            HandOver(static () => { });
        return handle;
    }

    public void Update(int handle, int offset, ReadOnlySpan<byte> data)
    {
        m_noted.Write(Command.Update);
        m_noted.Write((handle, offset));
        m_noted.WriteAll(data);
    }

    public void Free(int handle)
    {
        m_noted.Write(Command.Free);
        m_noted.Write(handle);
        m_freeHandles.Push(handle);
    }

    public void Begin(int target, Rect viewport, ClearMode clear, Color color)
    {
        m_noted.Write(Command.Begin);
        m_noted.Write((target, viewport, clear, color));
    }

    public void Draw(in DrawItem item)
    {
        m_noted.Write(Command.Draw);
        m_noted.Write(new Drawing(item.program, item.vertices, item.indices, item.firstIndex, item.indexCount, item.state));
        m_noted.WriteAll(item.values);
        m_noted.WriteAll(item.textures);
    }

    public void Copy(int from, int width, int height, int to)
    {
        m_noted.Write(Command.Copy);
        m_noted.Write((from, width, height, to));
    }

    public Picture32 Read(int target, int width, int height) => Ask(() => m_card.Read(m_cardHandles[target], width, height));

    public void Present(Action show) => HandOver(show);

    public void Close()
    {
        HandOver(() => m_closing = true);
        m_thread.Join();
        m_context.Enter();
        m_noted.Dispose();
        m_playing.Dispose();
    }

    private int NewHandle() => m_freeHandles.TryPop(out var handle) ? handle : ++m_lastHandle;

    private int CreateNow(GpuKind kind, GpuDesc desc)
    {
        var made = Ask(() => m_card.Create(kind, desc, default));
        var handle = NewHandle();
        Remember(handle, made); // the thread rests until it is handed more
        return handle;
    }

    private T Ask<T>(Func<T> question)
    {
        (T Value, ExceptionDispatchInfo? Error) answer = default;
        HandOver(() =>
        {
            try
            {
                answer.Value = question();
            }
            catch (Exception error)
            {
                answer.Error = ExceptionDispatchInfo.Capture(error);
            }
        });
        m_idle.Wait();
        m_idle.Release();
        answer.Error?.Throw();
        return answer.Value;
    }

    /// <summary>Waits until the thread has done what it got before.</summary>
    private void HandOver(Action afterwards)
    {
        m_idle.Wait();
        (m_playing, m_noted, m_afterwards) = (m_noted, m_playing, afterwards);
        m_ordered.Release();
    }

    private void Work()
    {
        m_context.Enter();
        while (!m_closing)
        {
            m_ordered.Wait();
            var start = Stopwatch.GetTimestamp();
            Play(m_playing);
            Log.Raise(m_afterwards);
            backgroundMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            m_idle.Release();
        }
        m_context.Leave();
    }
}
