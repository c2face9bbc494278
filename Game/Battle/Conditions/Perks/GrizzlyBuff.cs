/*
 * Stores one charge of extra damage and shots for an active ability. TryUseCharge moves it from
 * m_hasCharge to m_charged, the getters then expose the extras until the next call, and OnUpdate
 * loads a new charge.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A charge that the next active ability spends on extra damage and extra shots. Only a new offer loads it again.</summary>
public sealed class GrizzlyBuff(Unit caster, int extraDamage, int extraRepeat, AbilityType abilityType, int abilityIndex)
    : ConditionBase(0, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.GrizzlyBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new GrizzlyBuff(from.Caster, from.Whole, from.Count(Key.GrizzlyExtraRepeatCount), from.Type, from.Index),
        Sample = new(SampleAim.Self, 0, "[atk]")
        {
            Parameters = [(Key.GrizzlyExtraRepeatCount, "1")],
        },
    };

    private int m_extraDamage = extraDamage;
    private int m_extraRepeat = extraRepeat;
    private bool m_hasCharge = true;
    private bool m_charged; // the ability under way has spent a charge

    public override ConditionType Type => ConditionType.GrizzlyBuff;
    public override ConditionTickType TickType => ConditionTickType.None;
    public Unit Caster => caster;
    /// <summary>
    /// Blocked until a charge is spent; a charge from a passive also stops counting while its
    /// caster cannot use passives.
    /// </summary>
    public bool IsBlocked => !m_charged || (AbilityType == AbilityType.Passive && !caster.CanUsePassiveAbility);
    public int ExtraDamage => IsBlocked ? 0 : m_extraDamage;

    /// <summary>Before every active ability; true when this one is charged.</summary>
    public bool TryUseCharge()
    {
        if (m_hasCharge)
            View.OnEnd();

        // Copy before clearing, or no ability would be charged. A second call without a reload
        // returns false and ends the extras.
        m_charged = m_hasCharge;
        m_hasCharge = false;
        return m_charged;
    }

    /// <summary>
    /// Only the first sequence, index 0, gets the extra shots.
    /// </summary>
    public int GetExtraRepeat(int sequenceIndex) => IsBlocked || sequenceIndex != 0 ? 0 : m_extraRepeat;

    protected override ConditionBase Recreate() => new GrizzlyBuff(caster, m_extraDamage, m_extraRepeat, AbilityType, AbilityIndex);

    /// <summary>
    /// An unspent charge holds its place; once spent, the offer is better.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => m_hasCharge;

    /// <summary>
    /// Takes over the offered amounts instead of adding them. m_charged is left alone, so the new
    /// charge waits for the next TryUseCharge.
    /// </summary>
    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        var offered = (GrizzlyBuff)other;
        m_extraDamage = offered.m_extraDamage;
        m_extraRepeat = offered.m_extraRepeat;
        m_hasCharge = true;
        View.OnBegin();
    }
}
