using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Grows like a Lynx virus, by the Cutter ships' numbers, but never jumps and outlives its caster.</summary>
public sealed class CutterVirus(
    int value, int newTargetChance, float infectDamage, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : LynxVirus(value, newTargetChance, infectDamage, caster, target, duration, fixedTickTime, ability)
{
    public static new readonly ConditionKind Kind = new(ConditionType.CutterVirus)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new CutterVirus(from.Burn, from.Count(Key.LynxIgniteChance), from.Count(Key.LynxInfectDamage), from.Caster, from.Target,
                from.Duration, from.TickTime, from.Ability),
        Sample = new(SampleAim.Enemy, 5, "[atk]*2", 1),
    };

    public override ConditionType Type => ConditionType.CutterVirus;
    public override int Value => Virus.HasKris ? FullValue : m_value + Virus.CutterTotalDamage;

    // Neither the view nor the caster's death is of concern here.
    public override void OnBegin() { }

    public override void OnEnd() { }

    protected override VirusCondition CreateInfection(Unit unit) =>
        new CutterVirus(m_value, m_newTargetChance, InfectDamage, Caster, unit, Duration, FixedTickTime, Ability);

    protected override void OnDamage() { }
}
