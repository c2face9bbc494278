namespace Game.Battle;

/// <summary>Crits on the ship deal this percentage of their damage. Held once per caster; only the earliest counts.</summary>
public sealed class CritDamageResistDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(CritDamageResistDebuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.CritDamageResistDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new CritDamageResistDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "130"),
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.CritDamageResistDebuff;
    public override bool SupportMultiple => true;

    protected override ConditionBase Recreate() => new CritDamageResistDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
