namespace Game.Data;

/// <summary>How many seconds of active charge a unit gains from what happens in battle.</summary>
public sealed class UnitChargeData
{
    [Member(1)] private bool m_overrideDefaultSettings;
    [Member(2)] private float m_secPerDamage = 0.05f;
    [Member(3)] private float m_secPerTakenDamage = 0.8f;
    [Member(4)] private float m_maxSecPerDamage = 0.25f;
    [Member(5)] private float m_maxSecPerTakenDamage = 0.25f;
    [Member(6)] private float m_secPerKill = 2;
    [Member(7)] private float m_coefficientOfTargetChargeFromAutoAttack = 1;

    /// <summary>Per percent of the target's maximum health plus shield dealt.</summary>
    public float SecPerDamage => m_overrideDefaultSettings ? m_secPerDamage : HeroStorage.Const.ChargeRegenPerDamage;

    /// <summary>Per percent of the own maximum health plus shield lost.</summary>
    public float SecPerTakenDamage => m_overrideDefaultSettings ? m_secPerTakenDamage : HeroStorage.Const.ChargeRegenPerTakenDamage;

    public float MaxSecPerDamage => m_overrideDefaultSettings ? m_maxSecPerDamage : HeroStorage.Const.MaxChargeRegenPerDamage;
    public float MaxSecPerTakenDamage =>
        m_overrideDefaultSettings ? m_maxSecPerTakenDamage : HeroStorage.Const.MaxChargeRegenPerTakenDamage;
    public float SecPerKill => m_overrideDefaultSettings ? m_secPerKill : HeroStorage.Const.ChargeRegenPerKill;
    public float CoefficientOfTargetChargeFromAutoAttack => m_coefficientOfTargetChargeFromAutoAttack;

    public UnitChargeData Clone() => (UnitChargeData)MemberwiseClone();
}
