/*
 * Holds the two animation ids of one ability slot; the ids can be changed at any time, while the
 * slot index has no setter and is given at construction or by deserialization.
 */
namespace Game.Data;

/// <summary>The charge and idle animation sets of one ability slot.</summary>
public sealed class AbilityAnimationSettings
{
    [Member(1)] private int m_abilityIndex;
    [Member(2)] private int m_chargeAnimId;
    [Member(3)] private int m_idleAnimId;

    public AbilityAnimationSettings()
    {
    }

    public AbilityAnimationSettings(int abilityIndex) => m_abilityIndex = abilityIndex;

    public int AbilityIndex => m_abilityIndex;
    public int ChargeAnimId { get => m_chargeAnimId; set => m_chargeAnimId = value; }
    public int IdleAnimId { get => m_idleAnimId; set => m_idleAnimId = value; }
}
