using System.Diagnostics;

namespace Game.Foundation;

/// <summary>A countdown in real seconds that can be paused and reports each second.</summary>
public class WaitForTimerTask(int timerDuration) : TaskBase
{
    private readonly long m_durationMilliseconds = timerDuration * 1000L;
    private readonly Stopwatch m_stopwatch = new();
    private bool m_isPaused;

    /// <summary>Raised with the whole seconds left.</summary>
    public event Action<int>? OnSecondsTimerTick;

    public int SecondsLeft { get; private set; } = timerDuration;

    /// <summary>Follows the wall clock, so it may differ from the ticks by about a frame.</summary>
    public long MillisecondsLeft => Math.Max(m_durationMilliseconds - m_stopwatch.ElapsedMilliseconds, 0);

    public void PauseTask()
    {
        m_isPaused = true;
        m_stopwatch.Stop();
    }

    public void ResumeTask()
    {
        m_isPaused = false;
        m_stopwatch.Start();
    }

    public void ClearEvents() => OnSecondsTimerTick = null;

    protected override IEnumerator Routine()
    {
        ResumeTask();
        float uncounted = 0;
        while (SecondsLeft > 0)
        {
            if (uncounted >= 1)
            {
                uncounted--;
                SecondsLeft--;
                OnSecondsTimerTick?.Invoke(SecondsLeft);
                continue;
            }

            uncounted += Time.unscaledDelta;
            do
                yield return null;
            while (m_isPaused);
        }
    }

    protected override void OnStopped()
    {
        base.OnStopped();
        m_stopwatch.Stop();
    }
}
