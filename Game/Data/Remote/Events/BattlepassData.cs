namespace Game.Data;

/// <summary>The seasons of the battle pass.</summary>
public sealed class BattlepassData
{
    [Member(0), Key("max_id")] public int MaxId { get; set; }
    [Member(1), Key("max_quest_id")] public int MaxQuestId { get; set; }
    [Member(2), Key("seasons")] public List<BattlepassSeason> Seasons { get; set; } = [];

    /// <summary>
    /// The player's season; null when none runs, and on a server, which has no player. The search ends at the first season for which
    /// the player's level is too low. Asking also starts a new season in the player's record, so never ask in each frame.
    /// </summary>
    public BattlepassSeason? CurrentSeason
    {
        get
        {
            BattlepassSeason? season = Seasons
                .TakeWhile(season => season.MinPlayerLevel <= PlayerData.WorkingCopy?.Level)
                .FirstOrDefault(season => season.IsRunning(TimeManager.CurrentDateTimeGMT0));
            if (season != null)
                PlayerData.WorkingCopy!.Battlepass.UpdateSeason(season);
            return season;
        }
    }

    public (BattlepassMarathon? Marathon, DateTime Start, DateTime End) CurrentMarathon =>
        CurrentSeason?.FindMarathon(TimeManager.CurrentDateTimeGMT0) ?? default;

    public (BattlepassSprint? Sprint, DateTime Start, DateTime End) CurrentSprint =>
        CurrentSeason?.FindSprint(TimeManager.CurrentDateTimeGMT0) ?? default;

    /// <summary>The quests of the current sprint and of the marathons so far.</summary>
    public List<BaseQuest> AvailableQuests => CurrentSeason?.FindQuests(TimeManager.CurrentDateTimeGMT0) ?? [];
}
