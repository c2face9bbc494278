namespace Game.Battle;

/// <summary>A burn that the ignite debuffs on its ship raise and lengthen, where their action groups match.</summary>
public abstract class IgniteBase(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup)
    : DamageOverTime(value, caster, duration, fixedTickTime, ability, actionGroup)
{
    public Unit Target => target;
    public override int Value => target.IsDead ? m_value : (int)((SumIncreases().Fraction + 1) * m_value);
    public override float AdditionalValue => SumIncreases().PerTick;

    /// <summary>The first matching ignite to tick takes the whole lengthening, and burns on at the same strength.</summary>
    protected override void IncreaseDuration()
    {
        IgniteIncreaseDurationDebuff? debuff = target.Conditions.Get<IgniteIncreaseDurationDebuff>(
            ConditionType.IgniteIncreaseDurationDebuff);
        if (debuff is not { IsDebuffApplied: false } || !ConditionHelper.IsGroupsMatched(debuff, this))
            return;

        IncrementCurrentDurationTime(debuff.Value);
        debuff.IsDebuffApplied = true;
    }

    private (float Fraction, float PerTick) SumIncreases()
    {
        float fraction = 0;
        float perTick = 0;
        foreach (ConditionIn entry in target.Conditions.Entries)
        {
            if (entry.Condition is IgniteIncreaseDebuff debuff && ConditionHelper.IsGroupsMatched(debuff, this))
            {
                fraction += debuff.Value;
                perTick += debuff.AbsoluteValue;
            }
        }

        return (fraction, perTick);
    }
}
