/*
 * Carries separate factors for an enemy's health and shield and for the power and cooldown of its
 * auto, active and passive abilities. The properties pass values through without clamping or
 * checking, so the range is up to whoever sets them. Clone gives a caller its own set to change.
 */
namespace Game.Data;

/// <summary>Factors on the strength and the cooldowns of one enemy.</summary>
public sealed class ScaleInfo
{
    /// <summary>
    /// As multipliers, the defaults of 1 are neutral: a fresh instance leaves strength and
    /// cooldowns as they are.
    /// </summary>
    [Serialize] private double m_healthCoefficient = 1;
    [Serialize] private double m_shieldCoefficient = 1;
    [Serialize] private double m_autoAbilityPowerCoefficient = 1;
    [Serialize] private double m_activeAbilityPowerCoefficient = 1;
    [Serialize] private double m_passiveAbilityPowerCoefficient = 1;
    [Serialize] private double m_autoAbilityCooldownCoefficient = 1;
    [Serialize] private double m_activeAbilityCooldownCoefficient = 1;
    [Serialize] private double m_passiveAbilityCooldownCoefficient = 1;

    /// <summary>
    /// A shallow copy is enough because the fields are plain doubles; a reference-type field added
    /// here would be shared between the copies.
    /// </summary>
    public ScaleInfo Clone() => (ScaleInfo)MemberwiseClone();

    public double HealthCoefficient { get => m_healthCoefficient; set => m_healthCoefficient = value; }

    public double ShieldCoefficient { get => m_shieldCoefficient; set => m_shieldCoefficient = value; }

    public double AutoAbilityPowerCoefficient { get => m_autoAbilityPowerCoefficient; set => m_autoAbilityPowerCoefficient = value; }

    public double ActiveAbilityPowerCoefficient { get => m_activeAbilityPowerCoefficient; set => m_activeAbilityPowerCoefficient = value; }

    public double PassiveAbilityPowerCoefficient
    {
        get => m_passiveAbilityPowerCoefficient;
        set => m_passiveAbilityPowerCoefficient = value;
    }

    public double AutoAbilityCooldownCoefficient
    {
        get => m_autoAbilityCooldownCoefficient;
        set => m_autoAbilityCooldownCoefficient = value;
    }

    public double ActiveAbilityCooldownCoefficient
    {
        get => m_activeAbilityCooldownCoefficient;
        set => m_activeAbilityCooldownCoefficient = value;
    }

    public double PassiveAbilityCooldownCoefficient
    {
        get => m_passiveAbilityCooldownCoefficient;
        set => m_passiveAbilityCooldownCoefficient = value;
    }
}
