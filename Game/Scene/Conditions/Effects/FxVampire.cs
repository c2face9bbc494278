/*
 * Keeps one or two teeth at the target end of a link and winds the effect down when the link or
 * either end is gone. Action hands the ends to the link, OnFrame follows them, and DestroyEffect
 * stops the animations and emission before the delayed destruction.
 */
namespace Game.Scene;

/// <summary>A draining link with teeth at its far end.</summary>
public sealed class FxVampire : Component
{
    [Serialize] private FxLink m_fxLink = null!;
    [Serialize] private Transform m_tooth1 = null!;
    [Serialize] private Transform? m_tooth2;
    [Serialize] private List<Animator> m_animationsOnDisable = [];
    [Serialize] private List<ParticleSystem> m_particleOnDisable = [];
    [Serialize] private float m_destroyDelay;

    private bool m_destroyed;

    public void Action(Unit instigator, Transform origin, Transform target) => m_fxLink.Action(instigator, origin, target);

    public void DestroyEffect()
    {
        // OnFrame may call this again while the delay runs, so the flag keeps the stop animations
        // from restarting.
        if (m_destroyed)
            return;

        m_destroyed = true;
        m_animationsOnDisable.ForEach(animator => animator.Alive()?.Play("stop"));
        Fx.SetEmitting(m_particleOnDisable, false);
        Destroy(obj, Math.Max(0, m_destroyDelay));
    }

    protected override void OnFrame()
    {
        if (!m_fxLink || !m_fxLink.Origin || !m_fxLink.Target)
        {
            DestroyEffect();
            return;
        }

        m_tooth1.position = m_fxLink.Target.position;
        // Points the tooth along the beam, from origin to target.
        m_tooth1.forward = m_fxLink.Target.position - m_fxLink.Origin.position;
        if (m_tooth2)
            (m_tooth2.position, m_tooth2.rotation) = (m_tooth1.position, m_tooth1.rotation);
    }
}
