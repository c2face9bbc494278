namespace Game.UI;

/// <summary>Chooses and orders what the quest window lists.</summary>
public static class QuestHelper
{
    private static IEnumerable<QuestState> Records => QuestStates.Instance?.Quests ?? [];

    /// <summary>Null for a mode that nobody knows.</summary>
    public static List<ScrollableItemData<object>>? GetQuests(QuestsWindow.EMode mode) => mode switch
    {
        QuestsWindow.EMode.Regular => GetRegularQuests(),
        QuestsWindow.EMode.NewPlayer => GetNewPlayerQuests(),
        QuestsWindow.EMode.BattlepassDailies => GetBattlepassDailes(),
        QuestsWindow.EMode.BattlepassWeeklies => GetBattlepassWeeklies(),
        _ => null,
    };

    /// <summary>Everything but the newcomer's quests. Of the gifts of Fuel only the one whose turn it is.</summary>
    public static List<ScrollableItemData<object>> GetRegularQuests()
    {
        if (PlayerData.Current.Level < GameParamsStorage.Player.DailyQuestsPlayerLevel)
            return [];

        QuestState? stamina = UIHelper.GetActiveStaminaQuest();
        return List(Records.Where(quest => quest.Data is not NewPlayerQuest && (!quest.IsStaminaQuest || quest == stamina)), CanWatchAds);
    }

    public static List<ScrollableItemData<object>> GetNewPlayerQuests() =>
        GetFilteredQuests(Records.Where(quest => quest.Data is NewPlayerQuest));

    public static List<ScrollableItemData<object>> GetBattlepassDailes() =>
        GetFilteredQuests(Records.Where(quest => quest.Data is BattlepassDailyQuest));

    public static List<ScrollableItemData<object>> GetBattlepassWeeklies() =>
        GetFilteredQuests(Records.Where(quest => quest.Data is BattlepassWeeklyQuest));

    public static List<ScrollableItemData<object>> GetFilteredQuests(IEnumerable<QuestState> records) => List(records, _ => true);

    /// <summary>Claimed quests leave the list; a gift of Fuel stays, and says when the next one comes.</summary>
    public static bool IsQuestDisplayed(QuestState q) =>
        (q.State != QuestStates.State.Claimed || q.IsStaminaQuest) && q.Data is { } data && data.Condition?.IsQuestDisplayed() != false;

    /// <summary>What a quest pays, apart from experience. The steps of the Journey have cards of their own while a season runs.</summary>
    public static List<SecureItemPack> GetPay(BaseQuest quest)
    {
        BattlepassSeason? season = GeneralData.Current.Battlepass.CurrentSeason;
        int ofSeason = quest switch
        {
            BattlepassDailyQuest => season?.SprintQuestExp ?? 0,
            BattlepassWeeklyQuest => season?.MarathonQuestExp ?? 0,
            _ => 0,
        };
        return WithSteps(quest.Reward, quest.BattlepassExp, ofSeason);
    }

    /// <summary>A copy: the configuration's own list is what a claim pays.</summary>
    public static List<SecureItemPack> WithSteps(List<SecureItemPack> rewards, params ReadOnlySpan<int> journeySteps)
    {
        List<SecureItemPack> shown = [.. rewards];
        foreach (int steps in journeySteps)
        {
            if (steps > 0 && GeneralData.Current.Battlepass.CurrentSeason is not null)
                shown.Add(new SecureItemPack(CurrencyStorage.Const.BattlepassExpId, steps));
        }

        return shown;
    }

    /// <summary>Puts the player's experience on the first card.</summary>
    public static List<SecureItemPack> WithExperience(List<SecureItemPack> rewards, int experience) =>
        experience > 0 ? [new SecureItemPack(CurrencyStorage.Const.TeamExpId_Tooltip, experience), .. rewards] : rewards;

    /// <summary>What can be claimed comes first, then what is open; news before the rest.</summary>
    private static List<ScrollableItemData<object>> List(IEnumerable<QuestState> records, Predicate<QuestState> canBeDone)
    {
        ILookup<bool, QuestState> byCompletion =
            records.Where(IsQuestDisplayed).ToLookup(quest => quest.State == QuestStates.State.Completed);
        IEnumerable<QuestState> open = byCompletion[false].Where(quest => quest.Data!.IsAvailable
            && QuestStates.Instance?.IsQuestActiveOrWaiting(quest.Data.PreviousQuestId) != true && canBeDone(quest));
        return [.. Ordered(byCompletion[true]).Concat(Ordered(open)).Select(quest => new ScrollableItemData<object>(quest))];
    }

    private static IEnumerable<QuestState> Ordered(IEnumerable<QuestState> quests) =>
        quests.OrderBy(quest => !quest.IsNew).ThenBy(quest => quest.Data!.Priority);

    private static bool CanWatchAds(QuestState quest) =>
        (quest.Condition is not WatchAdsCondition || GameCore.Ads?.IsReady(GameAds.Type.Quest) == true)
        && (!quest.IsWatchAdsQuest || GameAds.IsSupported);
}
