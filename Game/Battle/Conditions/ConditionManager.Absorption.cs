namespace Game.Battle;

// The way of a hit through the shields of a ship.
public sealed partial class ConditionManager
{
    private const double ROUNDING_SLACK = 0.1;

    private double m_activeAbilityDamageBonus;

    /// <summary>What reflected damage adds to the ship's next active ability.</summary>
    public int ActiveAbilityDamageBonus =>
        (int)Math.Min(int.MaxValue, m_activeAbilityDamageBonus * AbilityStorage.Const.ReflectedDamageToAtk + 0.5);

    /// <summary>The share of what a shield takes that counts. The shield itself always loses the full amount.</summary>
    private float ShieldStrength => Math.Clamp(1 - (Get<ShieldDebuff>(ConditionType.ShieldDebuff)?.Value01 ?? 0), 0, 1);

    public void ResetActiveAbilityDamageBonus() => m_activeAbilityDamageBonus = 0;

    /// <summary>Lets each absorbing condition, in a fixed order, take its share of what is left of a hit.</summary>
    public void ProcessAbsorb(double damage, out double absorbed, out bool invulnerable, UnitActionCause cause)
    {
        var hit = new Hit(damage, ShieldStrength);
        if (Get<ZealotNoEnergyDebuff>(ConditionType.ZealotNoEnergyDebuff) is { } ward)
            hit.Weaken(ward.OnDamage(hit.Rest, Owner));

        Absorb(ConditionType.BearShield, ref hit);
        hit.Weaken(Math.Min(hit.Rest, Owner.Auras.GetParameter(AuraParam.DamageResistAbsolute)));
        Absorb(ConditionType.AbsorbShield, ref hit);
        AbsorbByHellkernShields(ref hit);
        invulnerable = AbsorbByPhoenix(ref hit);
        Absorb(ConditionType.ObjectNY18Shield, ref hit);
        Absorb(ConditionType.RaptorShield, ref hit);

        // A share of another ship's hit is not shared again.
        if (cause != UnitActionCause.ZealotShield && Get<ZealotShield>(ConditionType.ZealotShield) is { } zealot)
        {
            zealot.OnDamage(hit.Rest, Owner, out double shared);
            hit.Weaken(shared);
        }

        absorbed = hit.Absorbed > damage && hit.Absorbed < damage + ROUNDING_SLACK ? damage : hit.Absorbed;
    }

    public void ProcessReflect(double damage, out double reflected)
    {
        reflected = 0;
        if (damage <= 0 || Get<ReflectionShield>(ConditionType.ReflectionShield) is not { } mirror)
            return;

        mirror.OnDamage(damage, out reflected);
        reflected *= ShieldStrength;
        m_activeAbilityDamageBonus += reflected;
        if (mirror.IsSpent)
            Remove(ConditionType.ReflectionShield);
    }

    private void Absorb(ConditionType type, ref Hit hit)
    {
        if (Get<IAbsorbCondition>(type) is not { } shield)
            return;

        shield.OnDamage(hit.Rest, out double taken);
        hit.Weaken(taken);
        if (shield.IsSpent)
            Remove(type);
    }

    /// <summary>Each of them covers its whole side, and ends itself in its own tick.</summary>
    private void AbsorbByHellkernShields(ref Hit hit)
    {
        foreach (Unit ally in Owner.GetOwnFleet())
        {
            if (ally.IsDead || ally.Conditions.Get<HellkernShield>(ConditionType.HellkernShield) is not { } shield)
                continue;

            shield.OnDamage(hit.Rest, out double taken);
            hit.Weaken(taken);
        }
    }

    /// <summary>True when the phoenix takes all that is left; then no shield debuff weakens it.</summary>
    private bool AbsorbByPhoenix(ref Hit hit)
    {
        if (Get<Phoenix>(ConditionType.Phoenix) is not { } phoenix)
            return false;

        phoenix.OnDamage(hit.Rest, out double taken);
        bool takesAll = taken == hit.Rest;
        if (takesAll)
            hit.Take(taken);
        else
            hit.Weaken(taken);

        return takesAll;
    }

    private struct Hit(double damage, float shieldStrength)
    {
        public double Rest { get; private set; } = damage;
        public double Absorbed { get; private set; }

        public void Weaken(double takenByShield) => Take(takenByShield * shieldStrength);

        public void Take(double amount)
        {
            Absorbed += amount;
            Rest -= amount;
        }
    }
}
