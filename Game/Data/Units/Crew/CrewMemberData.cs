/*
 * Describes one crew member as stored in the crew table: a perk, a rank and a set of maximum
 * bonuses. The record holds the bonuses side by side, and GetMaxBonusPercent uses the perk to pick
 * those that count. Get and Exist go through the current CrewStorage instance, and the name comes
 * from TextStorage by id.
 */
namespace Game.Data;

/// <summary>What a crew member improves.</summary>
public enum CrewMemberPerk { ActiveAbility = 0, PassiveAbility = 1, Shield = 2, Health = 3, TacticalAbilities = 4 }

/// <summary>A member of the crew. Bonuses are percentages at the highest level.</summary>
public sealed class CrewMemberData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private CrewMemberPerk m_perk;
    [Member(4)] private string m_icon = "";
    [Member(6)] private int m_rank = 1;
    [Member(100)] private float m_maxActiveAbilityBonus;
    [Member(101)] private float m_maxPassiveAbilityBonus;
    [Member(102)] private float m_maxHealthBonus;
    [Member(103)] private float m_maxShieldBonus;
    [Member(104)] private float m_maxCritChanceBonus;
    [Member(105)] private float m_maxDodgeChanceBonus;
    [Member(106)] private float m_maxDamageResistBonus;

    public int Id => m_id;
    public CrewMemberPerk Perk => m_perk;
    public string Icon => m_icon;
    public int Rank => m_rank;
    public float MaxActiveAbilityBonus => m_maxActiveAbilityBonus;
    public float MaxPassiveAbilityBonus => m_maxPassiveAbilityBonus;
    public float MaxHealthBonus => m_maxHealthBonus;
    public float MaxShieldBonus => m_maxShieldBonus;
    public float MaxCritChanceBonus => m_maxCritChanceBonus;
    public float MaxDodgeChanceBonus => m_maxDodgeChanceBonus;
    public float MaxDamageResistBonus => m_maxDamageResistBonus;
    /// <summary>
    /// Looked up at each read, so it follows a change of language.
    /// </summary>
    public string Name => TextStorage.Crew.Item(m_id).Name;

    public static CrewMemberData? Get(int id) => CrewStorage.Instance.Get(id);

    public static bool Exist(int id) => CrewStorage.Instance.Contains(id);

    /// <summary>
    /// Only the perk's own bonus counts: a Shield member with shield 12 and health 20 gives 12.
    /// TacticalAbilities adds three bonuses, so crit 5, dodge 3 and resist 2 give 10. An unknown
    /// perk gives 0.
    /// </summary>
    public float GetMaxBonusPercent() => m_perk switch
    {
        CrewMemberPerk.ActiveAbility => m_maxActiveAbilityBonus,
        CrewMemberPerk.PassiveAbility => m_maxPassiveAbilityBonus,
        CrewMemberPerk.Shield => m_maxShieldBonus,
        CrewMemberPerk.Health => m_maxHealthBonus,
        CrewMemberPerk.TacticalAbilities => m_maxCritChanceBonus + m_maxDodgeChanceBonus + m_maxDamageResistBonus,
        _ => 0,
    };
}
