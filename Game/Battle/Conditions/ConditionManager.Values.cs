namespace Game.Battle;

// The numbers that the conditions of a ship add up to.
public sealed partial class ConditionManager
{
    /// <summary>What a curse adds to every hit, as a negative defence.</summary>
    public int Defence => -Points(ConditionType.Curse);

    /// <summary>The points that conditions add to a parameter of the ship.</summary>
    public int GetParameter(UnitParam parameter) => parameter switch
    {
        UnitParam.AutoAttack => (int)(GetWorkingTemplarPerk()?.AutoAttackBonus ?? 0),
        UnitParam.ActiveAttack or UnitParam.PassiveAttack => (int)(GetWorkingTemplarPerk()?.AttackBonus ?? 0),
        UnitParam.CritChance => Points(ConditionType.CritBuff) - Points(ConditionType.CritDebuff) - Points(ConditionType.BearCritDebuff),
        UnitParam.CritDamage => Points(ConditionType.CritDamageBuff) - Points(ConditionType.CritDamageDebuff),
        UnitParam.DodgeChance => Points(ConditionType.DodgeBuff) - Points(ConditionType.DodgeDebuff),
        UnitParam.DamageResist => GetDamageResist(),

        // Crits are scaled by the absolute value of this, so the sign only lets the two cancel out.
        UnitParam.CritDamageResist => Points(ConditionType.CritDamageResistDebuff) - Points(ConditionType.CritDamageResistBuff),
        _ => throw BattleErrors.UnknownCase(parameter),
    };

    public bool IsPassiveBlocked() => Get<IgniteAndBlockPassive>(ConditionType.IgniteAndBlockPassive) is { BlockPassive: true };

    /// <summary>An inquisitor's block also stops what conditions do on behalf of the ship's passive.</summary>
    public bool IsBlockedByInquisitor() =>
        Get<IgniteAndBlockPassive>(ConditionType.IgniteAndBlockPassive) is { BlockPassive: true, IsInquisitor: true };

    /// <summary>The factor on the charging of an ability.</summary>
    public float GetSpeed(AbilityType abilityType, AbilityTags? abilityTags)
    {
        AbilityType rules = abilityTags?.Has(AbilityTags.Type.PassiveChargeRules) == true ? AbilityType.Passive : abilityType;
        float speed = rules switch
        {
            AbilityType.Auto => 1 + Amount(ConditionType.AutoSpeedBuff) - Amount(ConditionType.AutoSpeedDebuff),
            AbilityType.Passive => 1 + Amount(ConditionType.PassiveSpeedBuff) - Amount(ConditionType.PassiveSpeedDebuff),
            AbilityType.Active => (1 + Amount(ConditionType.ActiveSpeedBuff) - Amount(ConditionType.ActiveSpeedDebuff))
                * (1 - Amount(ConditionType.ObjectNY18SlowCharge) / 100)
                * (1 - Amount(ConditionType.PlagueSlowCharge) / 100),
            _ => 1,
        };

        return Math.Max(0, speed);
    }

    private int Points(ConditionType type) => Get<ValueCondition<int>>(type)?.Value ?? 0;

    private float Amount(ConditionType type) => Get<ValueCondition<float>>(type)?.Value ?? 0;

    private TemplarPerk? GetWorkingTemplarPerk() => IsPassiveBlocked() ? null : Get<TemplarPerk>(ConditionType.TemplarPerk);

    private int GetDamageResist()
    {
        int corrosion = 0;
        foreach (ConditionType type in VirusCondition.Strains)
            corrosion = Math.Max(corrosion, Get<VirusCondition>(type)?.DamageResistDebuff ?? 0);

        int recharge = Get<EnergyRecharge>(ConditionType.EnergyRecharge)?.DamageResist ?? 0;
        return Points(ConditionType.DamageResistBuff) - Points(ConditionType.DamageResistDebuff) + recharge - corrosion;
    }
}
