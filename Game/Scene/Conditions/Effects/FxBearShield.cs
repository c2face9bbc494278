namespace Game.Scene;

/// <summary>A bubble whose look tells how much of it is left, and that bursts at its end.</summary>
public sealed class FxBearShield : Component
{
    [Serialize] private SceneObject? m_mainEffect;
    [Serialize] private SceneObject? m_explosionEffect;
    [Serialize] private float m_explosionEffectDuration = 1;
    [Serialize] private MeshRenderer? m_animatedColor;

    /// <summary>Runs from empty to full.</summary>
    [Serialize] private AnimationClip? m_animationClip;

    private ClipPlayer? m_player;
    private float? m_durability;

    public void SetDurability01(float value01)
    {
        if (value01 != m_durability && m_animatedColor && m_animationClip)
        {
            m_player ??= m_animatedColor.Add<ClipPlayer>();
            m_player.clip = m_animationClip;
            m_player.playOnWake = false;
            m_player.time = m_animationClip.length * value01;
            m_player.Sample();
        }

        m_durability = value01;
    }

    public void DestroyEffect()
    {
        Fx.SetActive(m_mainEffect, false);
        Fx.SetActive(m_explosionEffect, true);
        Destroy(obj, m_explosionEffect ? m_explosionEffectDuration : 0);
    }

    protected override void OnWake()
    {
        Fx.SetActive(m_mainEffect, true);
        Fx.SetActive(m_explosionEffect, false);
    }
}

/// <summary>A plain mark that goes at once.</summary>
public sealed class FxBearCritDebuff : Component
{
    public void DestroyEffect() => Destroy(obj);
}
