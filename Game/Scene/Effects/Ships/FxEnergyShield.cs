/*
 * Each slot pairs a hit direction with a clock and has its own vector in the material. Hit claims
 * a free slot, OnFrame runs the clocks down, and Show writes a slot's state to the material.
 * m_count must equal the number of running clocks, because the renderer is switched off when it
 * reaches zero.
 */
namespace Game.Scene;

/// <summary>A bubble that rings where it is hit. It has three ripples; a fourth hit meanwhile is dropped.</summary>
public sealed class FxEnergyShield : Component
{
    public const int MaxHits = 3;

    private static readonly string[] s_names = ["_Point1", "_Point2", "_Point3"];

    private readonly Vector3[] m_hits = new Vector3[MaxHits];

    /// <summary>Falls from 1 to 0 while a ripple runs; 0 is a free slot.</summary>
    private readonly float[] m_time = new float[MaxHits];

    [Serialize] private MeshRenderer m_meshRenderer = null!;
    [Serialize] private float m_waveSpeed = 1;
    [Serialize] private Curve m_waveCurve = Curve.EaseInOut(0, 0, 1, 1);
    [Serialize] private bool m_debugMode;
    [Serialize] private float m_debugHitDelay = 1;

    private int m_count;
    private float m_debugTime;

    public static bool GlobalEnabled { get; set; } = true;

    /// <param name="direction">From the centre to the place that was hit.</param>
    public void Hit(Vector3 direction)
    {
        // The search compares with exactly 0, which works because Clamp01 ends a ripple on 0
        // itself and not slightly beside it.
        int slot = Array.IndexOf(m_time, 0f);
        if (!GlobalEnabled || slot < 0)
            return;

        m_hits[slot] = direction.normalized;
        m_time[slot] = 1;
        m_count++;
        m_meshRenderer.enabled = true;
        Show(slot);
        Get<AudioSourceEx>()?.Play();
    }

    protected override void OnEnable()
    {
        Get<AudioSource>()?.Stop();
        m_meshRenderer.enabled = false;
        m_count = 0;
        // The clocks are cleared before Show runs, so that it writes zero vectors and no old
        // ripple reappears on a shield that is enabled again.
        Array.Clear(m_time);
        for (int slot = 0; slot < MaxHits; slot++)
            Show(slot);
    }

    protected override void OnFrame()
    {
        if (m_debugMode && (m_debugTime -= Time.delta) < 0)
        {
            Hit(Rng.OnSphere());
            m_debugTime = m_debugHitDelay;
        }

        for (int slot = 0; slot < MaxHits && m_count > 0; slot++)
        {
            if (m_time[slot] == 0)
                continue;

            // With a wave speed of 2 a ripple lasts half a second. The curve is read from its
            // right end to its left, as the clock falls.
            m_time[slot] = Mathf.Clamp01(m_time[slot] - Time.delta * m_waveSpeed);
            Show(slot);
            if (m_time[slot] == 0 && --m_count == 0)
                m_meshRenderer.enabled = false;
        }
    }

    private void Show(int slot)
    {
        Vector3 hit = m_hits[slot];
        float time = m_time[slot];
        m_meshRenderer.material!.Set(s_names[slot], time == 0 ? Vector4.zero
            : new Vector4(hit.x, hit.y, hit.z, m_waveCurve.Evaluate(time)));
    }
}
