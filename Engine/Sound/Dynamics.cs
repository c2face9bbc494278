namespace Engine;

/// <summary>Keeps a battle's sum in bounds: a 2:1 compressor from -12 dB, then a limiter at -1 dB that looks 2 ms ahead.</summary>
internal sealed class Dynamics(int rate)
{
    private static readonly float s_knee = Mixer.FromDecibels(-12), s_ceiling = Mixer.FromDecibels(-1);

    private readonly float m_attack = Follow(0.01f, rate), m_release = Follow(0.2f, rate);
    private readonly float m_limitAttack = Follow(0.0004f, rate), m_limitRelease = Follow(0.08f, rate);
    private readonly Vector2[] m_ahead = new Vector2[rate / 500];
    private int m_next, m_held;
    private float m_level, m_allowed = 1, m_gain = 1;

    public void Process(Span<float> stereo)
    {
        for (int i = 0; i < stereo.Length; i += 2)
        {
            Vector2 heard = Limit(Compress(new Vector2(stereo[i], stereo[i + 1])));
            stereo[i] = Math.Clamp(heard.x, -s_ceiling, s_ceiling);
            stereo[i + 1] = Math.Clamp(heard.y, -s_ceiling, s_ceiling);
        }
    }

    /// <summary>The share of the way that a follower with that time constant goes in one sample.</summary>
    private static float Follow(float seconds, int rate) => 1 - MathF.Exp(-1 / (seconds * rate));

    private static float Peak(Vector2 sample) => MathF.Max(MathF.Abs(sample.x), MathF.Abs(sample.y));

    private Vector2 Compress(Vector2 sample)
    {
        // Never quite silent: tiny floats are very slow to compute with.
        float peak = Peak(sample) + 1e-6f;
        m_level += (peak - m_level) * (peak > m_level ? m_attack : m_release);
        return m_level > s_knee ? sample * MathF.Sqrt(s_knee / m_level) : sample;
    }

    private Vector2 Limit(Vector2 sample)
    {
        float needed = s_ceiling / MathF.Max(Peak(sample), s_ceiling);
        if (needed <= m_allowed)
        {
            m_allowed = needed;
            m_held = m_ahead.Length;
        }
        else if (--m_held < 0)
        {
            m_allowed += (needed - m_allowed) * m_limitRelease;
        }
        m_gain += (m_allowed - m_gain) * m_limitAttack;

        Vector2 due = m_ahead[m_next];
        m_ahead[m_next] = sample;
        m_next = (m_next + 1) % m_ahead.Length;
        return due * m_gain;
    }
}
