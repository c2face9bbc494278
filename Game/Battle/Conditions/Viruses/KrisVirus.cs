using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>
/// A jumping virus that lowers its carrier's damage. A breakout virus (<see cref="UseOnDie"/>) lies dormant until its caster's
/// virus reaches the carrier again, and strikes and infects the whole enemy fleet when the caster dies.
/// </summary>
public sealed class KrisVirus(
    float duration,
    float fixedTickTime,
    AbilityBase ability,
    Unit caster,
    Unit target,
    int value,
    int newTargetChance,
    int deathDamage,
    bool useOnDie)
    : CasterBoundVirus(value, newTargetChance, caster, target, duration, fixedTickTime, ability, useOnDie)
{
    public static readonly ConditionKind Kind = new(ConditionType.KrisVirus)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            new KrisVirus(from.Duration, from.TickTime, from.Ability, from.Caster, from.Target, from.Burn, from.Count(Key.KrisVirusChance),
                from.Count(Key.KrisDeathDamage), from.BreaksOut),
        Sample = new(SampleAim.Enemy, 5, "[atk]*2", 1)
        {
            Parameters = [(Key.KrisVirusChance, "50"), (Key.KrisDeathDamage, "[atk]")],
        },
    };

    private const int MIN_SURVIVORS_FOR_BREAKOUT = 2;

    private readonly int m_newTargetChanceBase = Math.Clamp(newTargetChance, 0, 100);
    private bool m_applyDamage = !useOnDie;

    public override ConditionType Type => ConditionType.KrisVirus;
    public bool UseOnDie { get; } = useOnDie;

    /// <summary>Ordinary or woken, not dormant.</summary>
    public bool UseDebuff { get; private set; } = !useOnDie;

    public override bool IsActive => UseDebuff;
    public override int Value => FullValue;
    public override int DamageResistDebuff => UseDebuff ? Virus.ZhenDamageResistDebuff : 0;

    protected override bool AppliesDamage => m_applyDamage;

    /// <summary>Sends a woken virus back to sleep, which is all that a cleanse can do to it.</summary>
    public void ResetDebuff()
    {
        if (!UseOnDie || !UseDebuff)
            return;

        UseDebuff = m_applyDamage = false;
        m_newTargetChance = m_newTargetChanceBase;
        View.OnEnd();
    }

    protected override VirusCondition CreateInfection(Unit unit) =>
        new KrisVirus(Duration, FixedTickTime, Ability, Caster, unit, m_value, m_newTargetChance, deathDamage, false);

    protected override bool IsCurrentBetter(ConditionBase other) => !UseOnDie;

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        if (!UseDebuff)
        {
            UseDebuff = true;
            m_applyDamage = Value > 0;
            m_newTargetChance = ((KrisVirus)other).m_newTargetChance;
            View.OnBegin();
        }

        Virus.UpdateKrisDamageDebuff(Type);
    }

    protected override void OnDamage()
    {
        if (UseDebuff && RollNewTarget() is { } victim)
            Infect(victim)?.OnUse(Target, victim);
    }

    protected override bool IsInfected(Unit unit) =>
        unit.Conditions.Get<KrisVirus>(Type) is { UseDebuff: true } held && (held.Caster == Caster || held.UseOnDie);

    /// <summary>Every breakout virus of the caster gets here, even one whose carrier an earlier breakout has just killed.</summary>
    protected override void OnCasterKilled(Unit unit, DamageOut damageInfo)
    {
        if (!UseOnDie || Caster.Conditions.IsBlockedByInquisitor())
            return;

        InfectAll();
        BattleHost.Current.ShowEffect(Caster, BattleEffect.KrisDeath);
        BattleHost.Current.ShowEffect(Caster, BattleEffect.KrisDeathWave);
    }

    private void InfectAll()
    {
        if (!Virus.CanSpread || Caster.GetOwnFleet().CountLiving() < MIN_SURVIVORS_FOR_BREAKOUT)
            return;

        List<Unit> victims = [];
        foreach (Unit enemy in Caster.GetEnemyFleet().Where(unit => !unit.IsDead))
        {
            HitDirectly(enemy, deathDamage);
            if (!IsInfected(enemy))
                victims.Add(enemy);
        }

        foreach (Unit victim in victims.Where(unit => !unit.IsDead))
            Infect(victim)?.OnBegin();
    }
}
