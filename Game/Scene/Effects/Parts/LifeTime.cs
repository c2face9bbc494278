namespace Game.Scene;

/// <summary>Destroys its object after a while. An ability waits for as long as its effect exists, so every effect carries one.</summary>
public sealed class LifeTime : Component
{
    [Serialize] private float m_time = 3;

    private float m_currentTime;
    private bool m_done;
    private bool m_started;

    /// <summary>Asked when the time is up. With several handlers all run, and the last one's answer decides.</summary>
    public Func<bool>? IsDestroyAllowed { get; set; }

    /// <summary>Asked after every frame; true destroys the object at once.</summary>
    public Func<bool>? DestroyCondition { get; set; }

    public Action? OnDestroyEvent { get; set; }

    /// <summary>The seconds that the template grants.</summary>
    public float Seconds => m_time;

    /// <summary>Counts the template's time again.</summary>
    public void Reset()
    {
        m_currentTime = m_time;
        m_done = false;
    }

    /// <summary>Counts another time, also when called before the first frame.</summary>
    public void Reset(float time)
    {
        m_currentTime = time;
        m_done = false;
        m_started = true;
    }

    protected override void OnStart()
    {
        if (!m_started)
            Reset(m_time);
    }

    protected override void OnLateFrame()
    {
        if (DestroyCondition?.Invoke() == true)
        {
            DestroyCondition = null;
            Destroy(obj);
            return;
        }

        if (m_done)
            return;

        m_currentTime -= Time.delta;
        m_done = m_currentTime < 0;
        if (m_done && IsDestroyAllowed?.Invoke() != false)
            Destroy(obj);
    }

    protected override void OnDestroy() => OnDestroyEvent?.Invoke();
}
