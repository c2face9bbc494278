namespace Game.Foundation;

/// <summary>A countdown in real seconds that can be paused and reports each second.</summary>
public class WaitForTimerTask(int timerDuration) : TaskBase
{
    private const int MILLISECONDS = 1000;

    private bool m_isPaused;

    /// <summary>Seconds that have passed since the last whole one.</summary>
    private float m_uncounted;

    /// <summary>Raised with the whole seconds left.</summary>
    public event Action<int>? OnSecondsTimerTick;

    public int SecondsLeft { get; private set; } = timerDuration;

    /// <summary>Stays as it was when the timer is stopped.</summary>
    public long MillisecondsLeft => Math.Max(SecondsLeft * (long)MILLISECONDS - (long)(m_uncounted * MILLISECONDS), 0);

    public void PauseTask() => m_isPaused = true;

    public void ResumeTask() => m_isPaused = false;

    public void ClearEvents() => OnSecondsTimerTick = null;

    protected override IEnumerator Routine()
    {
        ResumeTask();
        while (SecondsLeft > 0)
        {
            if (m_uncounted >= 1)
            {
                m_uncounted--;
                SecondsLeft--;
                Listeners.Tell(OnSecondsTimerTick, SecondsLeft);
                continue;
            }

            m_uncounted += Time.unscaledDelta;
            do
                yield return null;
            while (m_isPaused);
        }
    }
}
