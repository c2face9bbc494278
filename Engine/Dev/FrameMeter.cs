namespace Engine;

/// <summary>Measures the frame rate between <see cref="Begin"/> and <see cref="End"/>.</summary>
public sealed class FrameMeter
{
    private readonly List<float> m_seconds = [];

    public bool measuring { get; private set; }

    public void Begin()
    {
        Reset();
        measuring = true;
        Frame.ended += Note;
    }

    /// <summary>Frames per second: the last frame, the average, the worst 1 % and the worst 0.1 %.</summary>
    public Vector4 End()
    {
        Frame.ended -= Note;
        measuring = false;
        if (m_seconds.Count == 0)
            return Vector4.zero;
        return new Vector4(1 / m_seconds[^1], Worst(1), Worst(0.01f), Worst(0.001f));

        float Worst(float share) => 1 / m_seconds.OrderDescending().Take(Math.Max(1, (int)(m_seconds.Count * share))).Average();
    }

    public void Reset()
    {
        End();
        m_seconds.Clear();
    }

    private void Note()
    {
        if (Time.unscaledDelta > 0)
            m_seconds.Add(Time.unscaledDelta);
    }
}
