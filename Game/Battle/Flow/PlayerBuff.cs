/*
 * Holds the bonuses a team gets on its ships' parameters and turns them into one number per
 * parameter. Multiplier and Percent combine into TotalBuff, which GetParamBuff then multiplies by
 * the value stored for the requested parameter. The object keeps no other state, so a changed
 * property shows in the next call.
 */
namespace Game.Battle;

/// <summary>Scales the parameters of a team's ships: factors for attacks, health and shield, fractions added to the percentages.</summary>
public sealed class PlayerBuff
{
    /// <summary>The number of stacked steps of <see cref="Percent"/>.</summary>
    [Member(2), Key("buffMult")] public int Multiplier { get; set; } = 1;
    [Member(3), Key("BaseStatsBuff")] public int Percent { get; set; }
    [Member(4), Key("auto_attack_buff")] public float AutoAttackBuff { get; set; } = 1;
    [Member(5), Key("active_buff")] public float ActiveBuff { get; set; } = 1;
    [Member(6), Key("passive_buff")] public float PassiveBuff { get; set; } = 1;
    [Member(7), Key("health_buff")] public float HealthBuff { get; set; } = 1;
    [Member(8), Key("shield_buff")] public float ShieldBuff { get; set; } = 1;
    [Member(9), Key("crit_chance_buff")] public float CritChanceBuff { get; set; }
    [Member(10), Key("crit_damage_buff")] public float CritDamageBuff { get; set; }
    [Member(11), Key("dodge_chance_buff")] public float DodgeChanceBuff { get; set; }
    [Member(12), Key("damage_resist_buff")] public float DamageResistBuff { get; set; }
    [Member(13), Key("crit_damage_resist_buff")] public float CritDamageResistBuff { get; set; }

    public int BuffInPercent => Multiplier * Percent;
    /// <summary>
    /// With Multiplier 2 and Percent 10 this is 20 / 100 + 1 = 1.2.
    /// </summary>
    public float TotalBuff => BuffInPercent / 100f + 1;

    /// <summary>
    /// The switch binds tighter than the multiplication, so TotalBuff scales its result: 1.2 with a
    /// HealthBuff of 1.5 gives 1.8. The chance, crit damage and resist values start at 0 and then
    /// yield 0, while an unlisted parameter yields TotalBuff alone.
    /// </summary>
    public float GetParamBuff(UnitParam param) => TotalBuff * param switch
    {
        UnitParam.AutoAttack => AutoAttackBuff,
        UnitParam.ActiveAttack => ActiveBuff,
        UnitParam.PassiveAttack => PassiveBuff,
        UnitParam.Health or UnitParam.MaxHealth => HealthBuff,
        UnitParam.Shield or UnitParam.MaxShield => ShieldBuff,
        UnitParam.CritChance => CritChanceBuff,
        UnitParam.CritDamage => CritDamageBuff,
        UnitParam.DodgeChance => DodgeChanceBuff,
        UnitParam.DamageResist => DamageResistBuff,
        UnitParam.CritDamageResist => CritDamageResistBuff,
        _ => 1,
    };

    /// <summary>
    /// A shallow copy is enough, because the properties hold plain numbers.
    /// </summary>
    public PlayerBuff Clone() => (PlayerBuff)MemberwiseClone();
}
