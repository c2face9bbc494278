/*
 * Adds crit damage points that grow over a limited number of refreshes held in m_sourceCount.
 */
namespace Game.Battle;

/// <summary>Points of crit damage gained. The first four refreshes add their value, later ones only renew the time.</summary>
public sealed class CritDamageBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDamageBuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.CritDamageBuff)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new CritDamageBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 8, "20"),
        Sign = "sign_stronger",
    };

    private const int MAX_SOURCE_COUNT = 4;

    /// <summary>
    /// Counts calls to Refreshed, not casters, so one refresh must call it just once.
    /// </summary>
    private int m_sourceCount;

    public override ConditionType Type => ConditionType.CritDamageBuff;

    protected override ConditionBase Recreate() => new CritDamageBuff(m_value, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => false;

    /// <summary>
    /// The old count is compared, so counts 0 to 3 add: 20 refreshed by 20 gives 40, 60, 80, 100,
    /// then stays at 100.
    /// </summary>
    protected override int Refreshed(int offered) => m_sourceCount++ < MAX_SOURCE_COUNT ? m_value + offered : m_value;
}
