// Shell: levels, marathons and quests; telling the player's state of a new season.
namespace Game.Data;

/// <summary>The seasons of the battle pass.</summary>
public sealed class BattlepassData
{
    [Member(2), Key("seasons")] public List<BattlepassSeason> Seasons { get; set; } = [];

    /// <summary>The search ends at the first season for which the player's level is too low.</summary>
    public BattlepassSeason? CurrentSeason => Seasons
        .TakeWhile(season => season.MinPlayerLevel <= PlayerData.WorkingCopy?.Level)
        .FirstOrDefault(season => season.StartUnixTime < TimeManager.CurrentTimeGMT0 && TimeManager.CurrentTimeGMT0 < season.EndUnixTime);
}

/// <summary>One season of the battle pass.</summary>
public sealed class BattlepassSeason
{
    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(4), Key("level_exp")] public int LevelExp { get; set; }
    [Member(7), Key("start_unix_time")] public long StartUnixTime { get; set; }
    [Member(8), Key("end_unix_time")] public long EndUnixTime { get; set; }
    [Member(10), Key("premium_buy_rewards")] public List<SecureItemPack> PremiumBuyRewards { get; set; } = [];
    [Member(13), Key("battlepass_base_compensation")] public int BaseCompensation { get; set; } = 50;
    [Member(14), Key("battlepass_compensation_per_day")] public int CompensationPerDay { get; set; } = 48;
    [Member(15), Key("min_player_level")] public int MinPlayerLevel { get; set; } = 1;

    /// <summary>The experience with which a marked mission helps a latecomer to catch up.</summary>
    public int Compensation =>
        BaseCompensation + (int)((TimeManager.CurrentTimeGMT0 - StartUnixTime) / DailyTimeLimit.SECONDS_IN_DAY) * CompensationPerDay;
}
