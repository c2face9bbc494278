namespace Game.Battle;

/// <summary>Absorbs a percentage of each hit and deals the rest out evenly among all living ships of the side.</summary>
public sealed class ZealotShield(Unit caster, float value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<float>(nameof(ZealotShield), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ZealotShield)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new ZealotShield(from.Caster, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "20"),
        Sign = "sign_screened",
    };

    public override ConditionType Type => ConditionType.ZealotShield;

    /// <summary>The allies take their shares from inside this call; the holder keeps one share of the hit.</summary>
    public void OnDamage(double value, Unit unit, out double absorbed)
    {
        absorbed = 0;
        Snapshot<Unit> fleet = unit.GetOwnFleet();
        int count = fleet.CountLiving();
        if (count == 0)
            return;

        double swallowed = Absorption.Credit(caster, Absorption.Share(value, m_value));
        double share = (value - swallowed) / count;
        absorbed = swallowed + share * (count - 1);

        BattleHost.Current.ShowEffect(unit, BattleEffect.ZealotShield);
        foreach (Unit ally in fleet)
        {
            if (ally != unit && !ally.IsDead)
                Burden(unit, ally, share);
        }
    }

    protected override ConditionBase Recreate() => new ZealotShield(caster, m_value, Duration, AbilityType, AbilityIndex);

    private static void Burden(Unit holder, Unit ally, double share)
    {
        var damage = new DamageIn(holder, ally, UnitActionCause.ZealotShield, AbilityType.Passive, 0) { Damage = share };
        damage.ApplyDamageResist();
        ally.Damage(damage);
        BattleHost.Current.ShowEffect(ally, BattleEffect.ZealotShield);
    }
}
