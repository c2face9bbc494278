namespace Server;

/// <summary>Runs the jobs one after the other, each when it is due.</summary>
public sealed class JobRunner : IDisposable
{
    /// <summary>A timer can't wait for more than some weeks.</summary>
    private const int LONGEST_WAIT = 24 * 3600;

    private const int HOUR = 3600;

    /// <summary>What is still due after it has run is tried again after so many seconds.</summary>
    private const int PAUSE = 600;

    private readonly ServerState m_state;
    private readonly Lock m_gate = new();
    private readonly System.Threading.Timer m_timer;
    private readonly Job[] m_jobs;
    private readonly int[] m_due, m_pauseEnds;
    private int m_hour;
    private bool m_isClosed;

    public JobRunner(ServerState state)
    {
        m_state = state;
        m_jobs = [.. ServerState.MakeAll<Job>(state)];
        m_due = [.. m_jobs.Select(job => job.NextTime(state.Now))];
        m_pauseEnds = new int[m_jobs.Length];
        m_timer = new System.Threading.Timer(_ => RunDue());
    }

    public void Start() => m_timer.Change(TimeSpan.Zero, Timeout.InfiniteTimeSpan);

    /// <summary>Runs what is due by now, also after the clock was moved in either direction.</summary>
    public void RunDue()
    {
        lock (m_gate)
        {
            if (m_isClosed)
                return;

            // Most jobs ask for the configuration, and so must not come before it.
            if (!m_state.Publisher.IsReady)
            {
                m_timer.Change(TimeSpan.FromSeconds(1), Timeout.InfiniteTimeSpan);
                return;
            }

            if (m_hour != m_state.Now / HOUR)
            {
                m_hour = m_state.Now / HOUR;
                m_state.ForgetFuture();
            }

            for (int i = 0; i < m_jobs.Length; i++)
            {
                // Read before the job runs: whoever moves the clock in the meantime finds what has become due.
                int now = m_state.Now;
                bool isResting = now < m_pauseEnds[i] && m_pauseEnds[i] <= now + PAUSE;
                bool isDue = m_due[i] <= now && !isResting;
                if (isDue)
                    Attempt(m_jobs[i]);
                m_due[i] = m_jobs[i].NextTime(now);
                if (isDue && m_due[i] <= now)
                    m_pauseEnds[i] = now + PAUSE;
            }

            int wait = m_due.Append(m_state.Now + LONGEST_WAIT).Min() - m_state.Now;
            m_timer.Change(TimeSpan.FromSeconds(Math.Max(wait, 1)), Timeout.InfiniteTimeSpan);
        }
    }

    /// <summary>Waits for a job that is running.</summary>
    public void Dispose()
    {
        lock (m_gate)
        {
            m_isClosed = true;
            m_timer.Dispose();
        }
    }

    private void Attempt(Job job)
    {
        try
        {
            job.Run();
        }
        catch (Exception error)
        {
            m_state.Log.Write($"{job.GetType().Name} failed: {error}");
        }
    }
}
