namespace Game.Data;

/// <summary>The rules of the clan war: seasons of several stages, each with a preparation and a battle phase.</summary>
public sealed class ClanWarConfig
{
    [Member(1), Key("sn")] public int NumberOfStages { get; set; } = 4;
    [Member(2), Key("pr_d")] public int PreparationDurationMin { get; set; } = 5;
    [Member(3), Key("bt_d")] public int BattleDurationMin { get; set; } = 10;
    [Member(5), Key("sc")] public List<ClanWarSeason> SeasonSchedule { get; set; } = [];
    [Member(6), Key("min_pl")] public int MinPlayerCount { get; set; } = 10;
    [Member(8), Key("clan_cnt")] public int ClanCount { get; set; } = 100;

    /// <summary>The reward table of the war's ranking; -1 for none.</summary>
    [Member(9), Key("lb_rw_id")] public int LeaderboardRewardId { get; set; } = -1;

    /// <summary>The supply that a completed quest brings, and that the repair of a ship costs.</summary>
    [Member(10), Key("sp_rw")] public int SupplyQuestReward { get; set; } = 5;

    [Member(11), Key("rep_pr")] public int SupplyRepairPrice { get; set; } = 10;
    [Member(12), Key("sg_lmt")] public int SupplyStageLimit { get; set; } = 300;
    [Member(13), Key("sg_lmt_")] public int SupplyStageLimitPerMember { get; set; } = 30;

    /// <summary>The end of the running season in Unix seconds; -1 when none runs. Neither end belongs to a season.</summary>
    public int GetSeasonEndTime(int currentTime)
    {
        int length = NumberOfStages * (PreparationDurationMin + BattleDurationMin) * 60;
        ClanWarSeason? running = SeasonSchedule.Find(season =>
            season.StartUnixTime < currentTime && currentTime < season.StartUnixTime + length);
        return running == null ? -1 : running.StartUnixTime + length;
    }

    /// <summary>The next start of a season in Unix seconds; -1 when none is known.</summary>
    public int GetNextSeasonStartTime(int currentTime)
    {
        int next = SeasonSchedule.Select(season => season.StartUnixTime).Where(start => start > currentTime).DefaultIfEmpty().Min();
        return next < 1 ? -1 : next;
    }

    /// <summary>When clans line up for battle next, in Unix seconds; -1 when no season is known.</summary>
    public int GetNextBattleTime(int currentTime)
    {
        int stage = (PreparationDurationMin + BattleDurationMin) * 60;
        return SeasonSchedule.SelectMany(_ => Enumerable.Range(0, NumberOfStages),
                (season, earlier) => season.StartUnixTime + earlier * stage + PreparationDurationMin * 60)
            .Where(start => start > currentTime).DefaultIfEmpty(-1).Min();
    }
}
