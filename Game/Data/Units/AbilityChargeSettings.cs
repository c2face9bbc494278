/*
 * Ties an effect name, a sound name and a length to the index of one ability slot. The index has
 * no setter, so another slot takes another object, while the other values can be changed in place;
 * both names start empty, not null.
 */
namespace Game.Data;

/// <summary>What is seen and heard while one ability slot charges.</summary>
public sealed class AbilityChargeSettings
{
    [Member(1)] private int m_abilityIndex;
    [Member(2)] private string m_chargeAbilityEffect = "";
    [Member(3)] private string m_chargeSoundEffect = "";
    [Member(4)] private float m_chargeAbilityLength;

    public AbilityChargeSettings()
    {
    }

    public AbilityChargeSettings(int abilityIndex) => m_abilityIndex = abilityIndex;

    public int AbilityIndex => m_abilityIndex;
    public string ChargeAbilityEffect { get => m_chargeAbilityEffect; set => m_chargeAbilityEffect = value; }
    public string ChargeSoundEffect { get => m_chargeSoundEffect; set => m_chargeSoundEffect = value; }
    public float ChargeAbilityLength { get => m_chargeAbilityLength; set => m_chargeAbilityLength = value; }
}
