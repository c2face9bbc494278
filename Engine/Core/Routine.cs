/*
 * Advances iterators on the caller's thread. Start runs a new one at once up to its first yield;
 * later RunAll resumes it when its wait is over, or RunFrameEnd when it yielded frameEnd. Both go
 * through Resume, which catches what the iterator throws, and Step, which keeps nested iterators
 * on a stack. A stopped routine stays in the shared list until the next RunAll drops it.
 */
namespace Engine;

/// <summary>
/// An iterator that the engine resumes once a frame. It may yield a <see cref="Wait"/>, another routine,
/// an iterator (which runs to its end first), or anything else for the next frame.
/// </summary>
public sealed class Routine : Wait
{
    private static readonly List<Routine> s_running = [];

    private readonly Stack<IEnumerator> m_steps = new(2);
    private List<Routine>? m_siblings;
    private Wait? m_wait;
    private double m_waitStart;
    private int m_lastFrame;
    private bool m_stepping;

    private Routine()
    {
    }

    /// <summary>Ran to its end, threw, or was stopped.</summary>
    public bool done { get; private set; }

    public override bool waiting => !done;

    internal static Routine finished { get; } = new() { done = true };

    /// <summary>Ends the routine and runs its <c>finally</c> blocks; from inside itself, at its next yield.</summary>
    public void Stop()
    {
        done = true;
        m_siblings?.Remove(this);
        m_siblings = null;
        // A running iterator can't be disposed, so during a step the stack is left to Resume,
        // which calls Stop again afterwards. Innermost goes first.
        while (!m_stepping && m_steps.TryPop(out IEnumerator? steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Write(error);
            }
        }
    }

    internal static Routine Start(IEnumerator steps, List<Routine> siblings)
    {
        var routine = new Routine { m_siblings = siblings };
        routine.m_steps.Push(steps);
        siblings.Add(routine);
        s_running.Add(routine);
        routine.Resume(poll: false);
        return routine;
    }

    internal static void RunAll()
    {
        s_running.RemoveAll(static routine => routine.done);
        // Routines started during the pass are appended behind this count, and stopped ones stay
        // listed, so the indices hold.
        for (int i = 0, count = s_running.Count; i < count; i++)
        {
            Routine routine = s_running[i];
            // One started earlier in this frame has already had its step.
            if (!routine.done && routine.m_lastFrame != Time.frame && routine.m_wait != frameEnd)
                routine.Resume(poll: true);
        }
    }

    internal static void RunFrameEnd()
    {
        for (int i = 0, count = s_running.Count; i < count; i++)
        {
            if (!s_running[i].done && s_running[i].m_wait == frameEnd)
                s_running[i].Resume(poll: false);
        }
    }

    private void Resume(bool poll)
    {
        m_lastFrame = Time.frame;
        m_stepping = true;
        try
        {
            if (!poll || !(m_wait is Timed timed ? timed.WaitsSince(m_waitStart) : m_wait?.waiting ?? false))
                Step();
        }
        catch (Exception error)
        {
            done = true;
            Log.Write(error);
        }

        m_stepping = false;
        if (done)
            Stop();
    }

    private void Step()
    {
        while (!done)
        {
            IEnumerator steps = m_steps.Peek();
            if (!steps.MoveNext())
            {
                (m_steps.Pop() as IDisposable)?.Dispose();
                // A Stop made inside an inner iterator must hold, even with outer ones still on
                // the stack.
                done |= m_steps.Count == 0;
                continue;
            }

            object? yielded = steps.Current;
            if (yielded is IEnumerator inner and not Wait)
            {
                // The inner iterator takes its first step in this same frame, and the outer one
                // goes on in the frame in which it ends.
                m_steps.Push(inner);
                continue;
            }

            m_wait = yielded as Wait;
            m_waitStart = (m_wait as Timed)?.clock ?? 0;
            return;
        }
    }
}
