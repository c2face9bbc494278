namespace Game.Modes;

/// <summary>The activity points that quests have brought in one day or week, and the rewards claimed for them.</summary>
public sealed class QuestsActivityState(QuestActivityTypes type)
{
    public const string TYPE = "type";
    public const string LAST_RESET_DATE = "lastResetDate";
    public const string ACTIVITY_POINTS = "activity_points";
    public const string CLAIMED_REWARD_INDEXES = "claimedRewardIndexes";

    public QuestsActivityState() : this(QuestActivityTypes.Daily)
    {
    }

    [Member(1), Key(TYPE)] public QuestActivityTypes Type { get; set; } = type;

    /// <summary>A date of the player's own calendar; days and weeks turn at his midnight, not with the game day.</summary>
    [Member(2), Key(LAST_RESET_DATE), Moment(nameof(TimeManager.CurrentDate))] public DateTime LastResetDate { get; set; }

    [Member(3), Key(ACTIVITY_POINTS)] public int ActivityPoints { get; set; }
    [Member(4), Key(CLAIMED_REWARD_INDEXES)] public List<int> ClaimedRewardIndexes { get; set; } = [];

    /// <summary>What the points are worth.</summary>
    public DailyQuestActivityRewardData[] Rewards => Type == QuestActivityTypes.Daily
        ? GeneralData.Current.RemoteConfig.DailyQuestsDailyActivityRewards
        : GeneralData.Current.RemoteConfig.DailyQuestsWeeklyActivityRewards;

    private static DateTime Today => TimeManager.CurrentDate;

    /// <summary>The Monday of the date's week.</summary>
    public static DateTime GetWeekStartDate(DateTime date) =>
        date.AddDays(date.DayOfWeek == DayOfWeek.Sunday ? -6 : 1 - (int)date.DayOfWeek);

    /// <summary>Begins a new day or week, if one has come. What was reached in the old one waits in the mail.</summary>
    public void UpdateState()
    {
        if (LastResetDate == default)
        {
            LastResetDate = Today;
            return;
        }

        if (Type == QuestActivityTypes.Weekly ? GetWeekStartDate(Today) == GetWeekStartDate(LastResetDate) : Today <= LastResetDate)
            return;

        var unclaimed = new UnclaimedRewards();
        foreach ((int index, DailyQuestActivityRewardData reward) in Rewards.Index())
        {
            if (CanClaimReward(reward, index))
                unclaimed.Add(reward.Item);
        }

        Reset();
        unclaimed.Send();
    }

    public void Reset()
    {
        ActivityPoints = 0;
        ClaimedRewardIndexes.Clear();
        LastResetDate = Today;
    }

    public void AddActivityPoints(int points)
    {
        UpdateState();
        ActivityPoints += points;
    }

    public bool CanClaimReward(DailyQuestActivityRewardData data, int index) =>
        ActivityPoints >= data.AcitivityPoints && !ClaimedRewardIndexes.Contains(index);

    /// <summary>Null when the reward is not reached, or was claimed before.</summary>
    public List<SecureItemPack>? ClaimReward(DailyQuestActivityRewardData data, int index)
    {
        if (!CanClaimReward(data, index))
            return null;

        ClaimedRewardIndexes.Add(index);
        return ClaimReward(data.Item);
    }

    /// <summary>A ship that the pack brings is presented at once.</summary>
    public List<SecureItemPack> ClaimReward(SecureItemPack pack)
    {
        List<SecureItemPack> rewards = ItemHelper.Process(pack);
        using (GameEventManager.Guard())
            GiftClaim.Pay(rewards);
        DataSync.CommitAll();
        return rewards;
    }
}
