namespace Game.Scene;

/// <summary>A boss with a death of its own: effect, clip and sound.</summary>
public sealed class ShipTitanView : ShipView
{
    [Serialize] private SceneObject? m_deathEffectPrefab;
    [Serialize] private AnimatorController? m_titanDeathAnimatorController;

    /// <summary>The clip itself takes the model out of sight.</summary>
    [Serialize] private bool m_hideAnimated = true;
    [Serialize] private SoundPrefabType m_soundPrefabType = SoundPrefabType.BossDeath;

    protected override void PlayDeathEffect()
    {
        if (!CreateDeathEffect(m_deathEffectPrefab))
        {
            base.PlayDeathEffect();
            return;
        }

        PlayDeathSound(m_soundPrefabType);
        float length = m_titanDeathAnimatorController ? PlayDeathClip(m_titanDeathAnimatorController) : 0;
        if (!m_hideAnimated)
            StartRoutine(Hide(length));
    }
}
