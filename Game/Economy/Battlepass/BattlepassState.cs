namespace Game.Economy;

/// <summary>
/// The player's progress in the battle pass. Level 1 is the first entry of the season's list; behind the last one the paragon levels
/// repeat for ever. The windows pay claimed rewards, and then mark them here.
/// </summary>
public sealed partial class BattlepassState : IHistoryRewardHandler
{
    public static BattlepassState Instance => PlayerData.Current.Battlepass;

    public static BattlepassData Data => GeneralData.Current.Battlepass;

    /// <summary>The number of completed levels.</summary>
    [Member(1), Key("level")] public int Level { get; set; } = 1;

    [Member(2), Key("exp")] public int Experience { get; set; }
    [Member(3), Key("has_premium")] public bool HasPremium { get; set; }

    /// <summary>Levels up to this one count as claimed on both tracks.</summary>
    [Member(4), Key("claimed_level")] public int ClaimedLevel { get; set; }

    [Member(5), Key("current_season_id")] public int CurrentSeasonId { get; set; }

    /// <summary>
    /// Whether each level's reward was claimed. The first letter of both keys is the Cyrillic es, by which saves know them.
    /// </summary>
    [Member(6), Key("\u0441laimed_levels")] public List<bool>? ClaimedLevels { get; set; }

    [Member(7), Key("\u0441laimed_premium_levels")] public List<bool>? ClaimedPremiumLevels { get; set; }
    [Member(8), Key("notification_showed_ts"), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }

    /// <summary>The player does not want to be told of this season again.</summary>
    [Member(9), Key("player_notified")] public bool PlayerNotified { get; set; }

    /// <summary>Older saves: the rewards of the last season were sent.</summary>
    [Member(10), Key("is_rewards_sent")] public bool IsRewardsSent { get; set; }

    [Member(11), Key("season_ended")] public bool IsSeasonEnded { get; set; } = true;
    [Member(12), Key("is_compensation_sent")] public bool IsCompensationSent { get; set; }
    [Member(15), Key("season_status")] public BattlePassSeasonStatusesById SeasonStatus { get; set; } = new();
    [Member(16), Key("is_history_reward_received")] public bool IsHistoryRewardReceived { get; set; }

    /// <summary>
    /// What the record's season pays. The configuration forgets a season after half a year, and never knows one that only a wrong clock
    /// has shown.
    /// </summary>
    [Member(17), Key("season")] public BattlepassSeason? Season { get; set; }

    /// <summary>How far each quest of that season leads.</summary>
    [Member(18), Key("quest_steps")] public Dictionary<int, int> QuestSteps { get; set; } = [];

    /// <summary>The season before, as the player has left it. He goes on there if only a wrong clock had ended it.</summary>
    [Member(19), Key("season_before")] public BattlepassState? Before { get; set; }

    /// <summary>What quests of that season pay themselves. At a start the quests are not known yet when the season is settled.</summary>
    [Member(20), Key("quest_rewards")] public Dictionary<int, List<SecureItemPack>> QuestRewards { get; set; } = [];

    public bool StateIsActive => Data.CurrentSeason != null;
    public int QuestSetId => Data.CurrentSeason?.QuestsSetId ?? -1;

    /// <summary>The paragon levels that the player has completed, in order.</summary>
    public List<BattlepassLevel> ParagonLevels => Data.CurrentSeason is { ParagonLevels: { Count: > 0 } paragons } season
        ? [.. Enumerable.Range(0, Math.Max(Level - season.Levels.Count, 0)).Select(beyond => paragons[beyond % paragons.Count])]
        : [];

    private static PlayerData Player => PlayerData.Current;

    /// <summary>All that leads on the Journey ends here: quests as well as steps that are items.</summary>
    public void AddExperience(int experience)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        Experience = Saturating.Add(Experience, experience);
        GameEventManager.SendEvent(new BattlepassExpEarnedEvent(experience));
        EventManager.SendBattlepassGotExp(experience);
        if (Data.CurrentSeason is not { LevelExp: > 0 } season)
            return;

        bool hasLevelUp = Experience >= season.LevelExp;
        while (Experience >= season.LevelExp)
        {
            Experience -= season.LevelExp;
            Level++;
            AddNewLevelToClaimedLevels(Level);
            GameEventManager.SendEvent(new BattlePassLevelUpEvent());
        }

        if (hasLevelUp)
            EventManager.SendBattlepassLevelUp();
        PlayerSession.PostScore(LeaderboardType.BattlePass);
    }

    /// <summary>The level that so much more experience would lead to.</summary>
    public int GetLevelAfter(int experience) => Data.CurrentSeason is { LevelExp: > 0 } season
        ? Level + (int)(((long)Experience + experience) / season.LevelExp)
        : Level;

    public void MarkHistoryRewardReceived() => IsHistoryRewardReceived = true;
}
