/*
 * Switching off only starts a fade: emission stops, the clip plays, and OnLateFrame disables the
 * object once m_fadeTime has passed. It then also destroys the object if m_autoDestroy is set or
 * an enabled LifeTime is present. SetActive(true) during the fade cancels it.
 */
namespace Game.Scene;

/// <summary>A group of particles that fades out instead of vanishing.</summary>
public sealed class FxParticles : Component
{
    [Serialize] private List<ParticleSystem> m_particles = [];
    [Serialize] private Animator? m_animator;
    [Serialize] private float m_fadeTime = 0.5f;
    [Serialize] private bool m_autoDestroy;

    private LifeTime? m_lifeTime;
    private bool m_disabling;
    private float m_disablingTime;

    public bool IsDestroying { get; private set; }

    public void SetActive(bool active)
    {
        if (active)
            obj.SetActive(true);

        m_disabling = !active;
        m_disablingTime = 0;
        Fx.SetEmitting(m_particles, active);
        Fx.PlayNow(m_animator, active ? "fade_in" : "fade_out");
    }

    public void DestroyEffect()
    {
        if (IsDestroying)
            return;

        IsDestroying = true;
        SetActive(false);
    }

    protected override void OnWake()
    {
        m_lifeTime = Get<LifeTime>();
        // Refusing the destruction gives the fade time to run, and leaves the end of the object to
        // OnLateFrame.
        m_lifeTime?.IsDestroyAllowed = () =>
        {
            SetActive(false);
            return false;
        };
    }

    protected override void OnEnable()
    {
        // After DestroyEffect, a fade interrupted by disabling resumes where it was; any other is
        // dropped.
        if (!IsDestroying)
        {
            m_disabling = false;
            m_disablingTime = 0;
        }
    }

    protected override void OnLateFrame()
    {
        if (!m_disabling)
            return;

        m_disablingTime += Time.delta;
        if (m_disablingTime <= m_fadeTime)
            return;

        m_disabling = false;
        obj.SetActive(false);
        if (m_autoDestroy || m_lifeTime is { enabled: true })
            Destroy(obj);
    }
}
