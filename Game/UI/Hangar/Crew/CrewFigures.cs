namespace Game.UI;

/// <summary>The crew's bonuses as its windows write them, and what one more level brings.</summary>
public static class CrewFigures
{
    private const int LEVELS_PER_STAR = 5;

    /// <summary>How much of a star is filled, counted from 0.</summary>
    public static float GetStarFill(int level, int star) => Math.Clamp((float)level / LEVELS_PER_STAR - star, 0, 1);

    /// <summary>The star that holds a level, counted from 0.</summary>
    public static int GetStar(int level) => Math.Max(level - 1, 0) / LEVELS_PER_STAR;

    /// <summary>Which fifth of its star a level is, counted from 0.</summary>
    public static int GetStarPart(int level) => Math.Max(level - 1, 0) % LEVELS_PER_STAR;

    /// <summary>What every ship gains from one level of this officer.</summary>
    public static List<ShipUpgradeText.Upgrade> GetGains(CrewMemberData data)
    {
        (UnitParam Param, float Most)[] gains = data.Perk switch
        {
            CrewMemberPerk.ActiveAbility => [(UnitParam.ActiveAttack, data.MaxActiveAbilityBonus)],
            CrewMemberPerk.PassiveAbility => [(UnitParam.PassiveAttack, data.MaxPassiveAbilityBonus)],
            CrewMemberPerk.Shield => [(UnitParam.MaxShield, data.MaxShieldBonus)],
            CrewMemberPerk.Health => [(UnitParam.MaxHealth, data.MaxHealthBonus)],
            CrewMemberPerk.TacticalAbilities =>
            [
                (UnitParam.CritChance, data.MaxCritChanceBonus),
                (UnitParam.DodgeChance, data.MaxDodgeChanceBonus),
                (UnitParam.DamageResist, data.MaxDamageResistBonus),
            ],
            _ => [],
        };
        return [.. gains.Select(gain => new ShipUpgradeText.Upgrade(gain.Param, gain.Most / CrewStorage.Const.MaxLevel, ForceFloat: true))];
    }
}
