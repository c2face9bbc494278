namespace Game.Battle;

// Damage dealt, damage taken and kills turn into charge for active abilities.
public static partial class BattleCalculator
{
    public static void ProcessCharge(Unit caster, Unit target, in DamageOut damageOut, AbilityBase ability)
    {
        if (caster.Player is not { ChargePerDamageEnabled: true })
            return;

        // The auto attack of a templar knows no cap and also takes the charge that its victim would gain.
        bool isLeech = ability.Type == AbilityType.Auto && caster.HasTag(UnitTags.Type.TemplarAe);
        float share = GetSharePercent(caster, target, damageOut, ability, isLeech);

        UnitChargeData own = caster.Data.ChargeData;
        float dealt = Math.Min(isLeech ? float.MaxValue : own.MaxSecPerDamage, share * own.SecPerDamage);
        ChargeShipActiveAbilities(caster, Math.Max(0, dealt));

        if (target.IsDead)
        {
            RewardKill(caster);
            return;
        }

        UnitChargeData other = target.Data.ChargeData;
        float modifier = ability.IData is { TargetChargeModifier: >= 0 and var set } ? set : 1;
        float taken = Math.Min(
            isLeech ? float.MaxValue : other.MaxSecPerTakenDamage,
            modifier * (share * other.SecPerTakenDamage) * own.CoefficientOfTargetChargeFromAutoAttack);
        if (taken > 0)
            ChargeShipActiveAbilities(isLeech ? caster : target, taken);
    }

    public static void ChargeShipActiveAbilities(Unit ship, float chargeTimeToAdd)
    {
        foreach (AbilityCharge charge in ship.GetCharges(AbilityType.Active))
        {
            if (!charge.HasPassiveRules)
                charge.AddTime(chargeTimeToAdd);
        }
    }

    /// <summary>The size of a hit in percent of a whole ship, health and shield.</summary>
    private static float GetSharePercent(Unit caster, Unit target, in DamageOut hit, AbilityBase ability, bool isLeech)
    {
        if (ability.Type != AbilityType.Auto)
            return Math.Min(100, (float)hit.Taken * 100 / (target.MaxHealth + target.MaxShield));

        double amount = isLeech ? hit.Taken : GetChargingAttack(caster, ability.Index);
        if (caster.HasTag(UnitTags.Type.Destroyer))
            amount *= DestroyerStorage.Const.AutoAttackChangeCoeff;

        // The raw percentage, not its hundredth: a critical shot nearly always earns the cap.
        if (hit.In.Crit && !isLeech)
            amount *= caster.CritDamage;

        Unit measure = isLeech && target.HasTag(UnitTags.Type.Boss) ? caster : target;
        return Math.Min(100, (float)(amount / (measure.MaxHealth + measure.MaxShield)) * 100);
    }

    /// <summary>
    /// The auto attack as if its module were as far as the ship's best, so that a neglected gun does not slow abilities down.
    /// </summary>
    private static float GetChargingAttack(Unit caster, int abilityIndex)
    {
        Dictionary<int, float> known = caster.Memory.ChargingAttacks;
        if (known.TryGetValue(abilityIndex, out float attack))
            return attack;

        IUnitInstance instance = caster.Instance;
        if (instance.AutoModule is not { Rank: var rank } module)
            return known[abilityIndex] = instance.GetParam(UnitParam.AutoAttack, abilityIndex);

        try
        {
            module.Rank = instance.MaxModuleRank;
            return known[abilityIndex] = instance.GetParam(UnitParam.AutoAttack, abilityIndex);
        }
        finally
        {
            module.Rank = rank;
        }
    }

    private static void RewardKill(Unit killer)
    {
        if (killer.Battlefield is not { } field)
            return;

        foreach (Unit unit in field.GetAliveUnits(killer.Side))
        {
            bool endsWave = unit.HasTag(UnitTags.Type.Destroyer) && field.GetActiveUnits(killer.Side.Opposite()).Count == 0;
            unit.RecoverChargeSec(unit.Data.ChargeData.SecPerKill, endsWave ? UnitActionCause.RoundEnd : UnitActionCause.Default);
        }
    }
}
