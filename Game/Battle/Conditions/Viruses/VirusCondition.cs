namespace Game.Battle;

/// <summary>A burn whose strength comes from the virus ships of its caster's fleet. A ship holds one of each kind per caster.</summary>
public abstract class VirusCondition : DamageOverTime
{
    /// <summary>The viruses that feed each other, which are all but the plague.</summary>
    public static readonly Snapshot<ConditionType> Strains = new(
        [ConditionType.LynxVirus, ConditionType.ZhenVirus, ConditionType.KrisVirus, ConditionType.CutterVirus,
            ConditionType.StilettoVirus]);

    private static readonly SeededRandom s_random = new("VirusSpread");

    protected int m_newTargetChance;

    protected VirusCondition(
        int value, int newTargetChance, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability,
            bool dormant = false)
        : base(value, caster, duration, fixedTickTime, ability)
    {
        m_newTargetChance = Math.Clamp(newTargetChance, 0, 100);
        Target = target;
        Virus = new Virus(caster, target, duration, Type);
        if (!dormant)
            Virus.TryStartStilettoIgnite(Type == ConditionType.StilettoVirus);
    }

    public override bool SupportMultiple => true;
    public Unit Target { get; }
    public Virus Virus { get; }

    /// <summary>False only for a dormant Kris virus, which counts for nothing.</summary>
    public virtual bool IsActive => true;

    /// <summary>With a Kris ship in the fleet, every virus gains what Lynx and Cutter ships add to theirs.</summary>
    public override int Value => Virus.HasKris ? FullValue : m_value;

    /// <summary>The fraction of its damage that the carrier loses: nothing unless the caster's fleet has a Kris ship.</summary>
    public float KrisDamageDebuff => IsActive ? Virus.KrisDamageDebuff : 0;

    /// <summary>The points of damage resist that the carrier loses. A Kris ship lends the Zhen ships' debuff to all viruses.</summary>
    public virtual int DamageResistDebuff => Virus.HasKris ? Virus.ZhenDamageResistDebuff : 0;

    protected int FullValue => m_value + Virus.LynxTotalDamage + Virus.CutterTotalDamage;

    /// <summary>Rolls the chance to spread and picks one of the other enemies that can still catch this virus.</summary>
    protected Unit? RollNewTarget()
    {
        if (m_newTargetChance == 0 || s_random.Next(100) >= m_newTargetChance || !Virus.CanSpread)
            return null;

        Snapshot<Unit> fleet = Caster.GetEnemyFleet();
        Span<int> candidates = stackalloc int[fleet.Count];
        int count = 0;
        for (int i = 0; i < fleet.Count; i++)
        {
            if (fleet[i] != Target && !fleet[i].IsDead && !IsInfected(fleet[i]))
                candidates[count++] = i;
        }

        return count == 0 ? null : fleet[candidates[s_random.Next(count)]];
    }

    protected virtual bool IsInfected(Unit unit) => unit.Conditions.Get<VirusCondition>(Type)?.Caster == Caster;

    /// <summary>
    /// Offers a fresh copy to another ship, and answers the view of the first virus of this kind that is there afterwards.
    /// </summary>
    protected ConditionBaseVirtualView? Infect(Unit unit)
    {
        unit.Conditions.Add(CreateInfection(unit), Caster, UnitActionCause.Debuff);
        return unit.Conditions.Get(Type)?.View;
    }

    /// <summary>A hit on behalf of the caster's passive that goes past the calculator: no bonus, crit or resist.</summary>
    protected void HitDirectly(Unit unit, double damage) =>
        unit.Damage(new DamageIn(Caster, unit, UnitActionCause.PassiveAbility, AbilityType.Passive, 0) { Damage = damage });

    /// <summary>A virus like this one for another carrier. It counts the fleet anew.</summary>
    protected abstract VirusCondition CreateInfection(Unit unit);

    protected sealed override ConditionBase Recreate() => CreateInfection(Target);
}
