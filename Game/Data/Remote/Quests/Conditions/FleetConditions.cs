namespace Game.Data;

/// <summary>Fallen opponents of a role and a faction. Empty names match everybody.</summary>
public sealed partial class KillUnitsWithRoleCondition : BaseCondition
{
    [Member(1), Key("role")] public string? Role { get; set; }
    [Member(2), Key("faction")] public string? Faction { get; set; }

    public override string DefaultIcon => @"questicones\quest_ship_icon";

    public override long CheckCondition(GameEventBase? e) => e is KillUnitsEvent battle ? battle.OpponentTeam.Count(IsCounted) : 0;

    private bool IsCounted(Unit unit) =>
        unit.IsDead && Matches(Role, unit.Data.Role?.Name) && Matches(Faction, unit.Data.Faction?.Name);

    private static bool Matches(string? wanted, string? name) => string.IsNullOrEmpty(wanted) || wanted == name;
}

/// <summary>Opponents that fell to a side with a certain ship. Two such ships count each of them twice.</summary>
public sealed partial class KillUnitsUsingHeroInArmyCondition : BaseCondition
{
    [Member(1), Key("hero_id")] public int HeroId { get; set; }

    /// <summary>Counts only opponents of the player's level and above.</summary>
    [Member(2), Key("hero_level_settings")] public bool GreaterOrEqualPlayerLevel { get; set; }

    public override string DefaultIcon => @"questicones\quest_login_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not KillUnitsEvent battle)
            return 0;

        int minLevel = GreaterOrEqualPlayerLevel ? PlayerData.Current.Level : int.MinValue;
        return battle.PlayerTeam.Count(unit => unit.Data.Id == HeroId) *
            (long)battle.OpponentTeam.Count(unit => unit.IsDead && unit.Level >= minLevel);
    }
}

/// <summary>What a side of exactly so many ships, a certain one among them, takes from its opponents.</summary>
public sealed partial class ToDamageUsingHeroInArmyWithSizeCondition : BaseCondition
{
    [Member(1), Key("hero_id")] public int HeroId { get; set; }
    [Member(2), Key("army_size")] public int ArmySize { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) =>
        e is KillUnitsEvent battle && battle.PlayerTeam.Count == ArmySize && battle.PlayerTeam.Any(unit => unit.Data.Id == HeroId)
            ? QuestConditionUtilities.CountOpponentDamageReceivedInBattle(battle.OpponentTeam)
            : 0;
}
