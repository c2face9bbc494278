namespace Game.Scene;

/// <summary>May shake the battle camera each time it is enabled.</summary>
public sealed class FxShake : Component
{
    [Serialize] private float m_delay;
    [Serialize] private ShakeConfig m_shakeConfig = new();
    [Serialize] private int m_shakeChance = 100;

    protected override void OnEnable() => StartRoutine(Shake());

    private IEnumerator Shake()
    {
        if (m_delay > 0)
            yield return Wait.Seconds(m_delay);
        Fx.Shake(m_shakeConfig, m_shakeChance);
    }
}
