/*
 * Waits on a ship that casts ignites. Accompany puts an IgniteIncreaseDebuff on the ship about to
 * burn, and IgniteBase sums such debuffs whenever it works out its damage. Stacking and the link
 * to the giver's death come from IgniterBuff.
 */
namespace Game.Battle;

/// <summary>Each ignite that the ship casts brings an <see cref="IgniteIncreaseDebuff"/> of this percentage with it.</summary>
public sealed class IgniteBuff(
    float value, float duration, Unit caster, Unit target, AbilityType type, int index, bool resetStack, ActionGroup? group, bool multiple)
    : IgniterBuff(nameof(IgniteBuff), value, duration, caster, target, type, index, resetStack, group, multiple)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgniteBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new IgniteBuff(from.Value, from.Duration, from.Caster, from.Target, from.Type, from.Index, from.ResetsStack, from.Group,
                from.IsPerCaster),
        Sample = new(SampleAim.Self, 5, "50")
        {
            After = [(TrialRole.Caster, ConditionType.Ignite)],
        },
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.IgniteBuff;
    /// <summary>
    /// A value of 50 gives 0.5.
    /// </summary>
    public float Value01 => m_value / 100;

    /// <summary>Puts the debuff on a ship that <paramref name="igniter"/>, the holder, is about to ignite.</summary>
    public void Accompany(Unit igniter, Unit ignited, float igniteDuration)
    {
        // Takes the percentage, not Value01, because the debuff divides by 100 itself: 50 must not
        // arrive as 0.5 and end as 0.005.
        var debuff = new IgniteIncreaseDebuff(
            m_value, igniteDuration, AbilityType, AbilityIndex, IsResetStackRequired, 0, null, igniter, SupportMultiple);
        // Set before Add, since a debuff already there copies this flag from the newcomer in
        // Update.
        debuff.NoCombatText = true;
        ignited.Conditions.Add(debuff, igniter, UnitActionCause.Buff);
    }

    protected override ConditionBase Recreate() =>
        new IgniteBuff(m_value, Duration, Caster, Target, AbilityType, AbilityIndex, IsResetStackRequired, ActionGroup, false);
}
