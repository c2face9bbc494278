namespace Game.Battle;

/// <summary>Crits on the ship deal this percentage of their damage: the lower the value, the stronger.</summary>
public sealed class CritDamageResistBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDamageResistBuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.CritDamageResistBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new CritDamageResistBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "70"),
        Sign = "sign_guarded",
    };

    public override ConditionType Type => ConditionType.CritDamageResistBuff;

    protected override ConditionBase Recreate() => new CritDamageResistBuff(m_value, Duration, AbilityType, AbilityIndex);
}
