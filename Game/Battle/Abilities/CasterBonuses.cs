/*
 * Gathers what is added to one effect from outside its own formula: flat damage, a damage factor
 * and flat healing. Of is the entry point and reads caster and target without changing them, so
 * the result is a snapshot that later changes of conditions do not reach. A condition the caster
 * lacks counts as 0.
 */
namespace Game.Battle;

/// <summary>What the conditions of caster and target, the caster's auras and its side's modifiers add to one effect.</summary>
internal readonly record struct CasterBonuses(int Damage, float DamageMultiplier, int Heal)
{
    /// <summary>
    /// GetStrongestDebuff looks up just these types, so a virus left out of the list does not lower
    /// the multiplier.
    /// </summary>
    private static readonly ConditionType[] s_viruses =
    [
        ConditionType.KrisVirus, ConditionType.LynxVirus, ConditionType.PlagueVirus,
        ConditionType.ZhenVirus, ConditionType.CutterVirus, ConditionType.StilettoVirus,
    ];

    /// <summary>
    /// The target contributes only its defence. Nothing clamps the result: Might 10 against defence
    /// 25 gives Damage -15.
    /// </summary>
    public static CasterBonuses Of(Unit caster, Unit target, AbilityType type)
    {
        ConditionManager own = caster.Conditions;
        int heal = (own.Get<HealBuff>(ConditionType.HealBuff)?.Value ?? 0)
            - (own.Get<HealDebuff>(ConditionType.HealDebuff)?.Value ?? 0)
            + caster.Auras.GetParameter(AuraParam.HealValue);
        return new CasterBonuses(GetFlatDamage(own, type) - target.Conditions.Defence, GetMultiplier(own, caster.Modifiers, type), heal);
    }

    private static int GetFlatDamage(ConditionManager own, AbilityType type)
    {
        int bonus = (own.Get<Might>(ConditionType.Might)?.Value ?? 0)
            + (own.Get<Rage>(ConditionType.Rage)?.Value ?? 0)
            - (own.Get<Weakness>(ConditionType.Weakness)?.Value ?? 0);
        // Auto and passive attacks stop here; the conditions below count for active abilities
        // alone.
        if (type != AbilityType.Active)
            return bonus;

        return bonus
            + (own.Get<MightActive>(ConditionType.MightActive)?.Value ?? 0)
            - (own.Get<WeaknessActive>(ConditionType.WeaknessActive)?.Value ?? 0)
            + (own.Get<GrizzlyBuff>(ConditionType.GrizzlyBuff)?.ExtraDamage ?? 0);
    }

    private static float GetMultiplier(ConditionManager own, BattleModifiers modifiers, AbilityType type)
    {
        (float ofMode, float ofType) = type switch
        {
            AbilityType.Auto => (modifiers.AutoAttack, own.Get<DamageBuffAuto>(ConditionType.DamageBuffAuto)?.Value ?? 0),
            AbilityType.Active => (modifiers.ActiveAttack, own.Get<DamageBuffActive>(ConditionType.DamageBuffActive)?.Value ?? 0),
            _ => (modifiers.PassiveAttack, 0f),
        };
        // Shares are summed, not multiplied: mode 0.2, debuff 0.3, general buff 0.1 and type buff
        // 0.25 give 1.25.
        return 1 + ofMode - GetStrongestDebuff(own) + (own.Get<DamageBuff>(ConditionType.DamageBuff)?.Value ?? 0) + ofType;
    }

    /// <summary>A freeze and the viruses that weaken do not add up.</summary>
    private static float GetStrongestDebuff(ConditionManager own)
    {
        // The floor of 0 keeps a negative debuff from turning into a bonus. With a debuff of 0.3
        // and viruses of 0.2 and 0.4 the result is 0.4.
        float debuff = Math.Max(0, own.Get<DamageDebuff>(ConditionType.DamageDebuff)?.Value ?? 0);
        foreach (ConditionType type in s_viruses)
            debuff = Math.Max(debuff, own.Get<VirusCondition>(type)?.KrisDamageDebuff ?? 0);

        return debuff;
    }
}
