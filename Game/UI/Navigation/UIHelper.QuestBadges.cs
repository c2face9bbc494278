namespace Game.UI;

// What the badges on quests, mail, chests, the battle pass and the clan war count.
public static partial class UIHelper
{
    /// <summary>Unread mail.</summary>
    public static int GetMailNoifCount() => PlayerData.WorkingCopy?.Mail.Count(mail => !mail.IsRead) ?? 0;

    /// <summary>All free openings that the page of the chests has now.</summary>
    public static int GetContainersNotifCount() => Record?.Containers.FreeCount ?? 0;

    /// <summary>1 when the event's chest of skins can be opened for free.</summary>
    public static int GetSkinContainersNotifCount(GameplayEvent evt) =>
        GameplayEvents.IsCurrentEvent(evt.ServerId) && evt.Type == EventType.ItemsDrop
            && evt.HasActivityType(EventActivity.EventShop) && evt.HasActivityType(EventActivity.SkinContainer)
            && PlayerData.Current.Containers.GetState(ContainerPosition.Skin, false).FreeCount > 0 ? 1 : 0;

    /// <summary>Achievements are claimed on their own page and never asked for.</summary>
    public static int GetAchievementsNotifCount() => 0;

    /// <summary>Quests that can be claimed, and new ones.</summary>
    public static int GetQuestNotifCount()
    {
        if (QuestStates.Instance is not { } quests || PlayerData.Current.Level < GameParamsStorage.Player.DailyQuestsPlayerLevel)
            return 0;

        QuestState? activeStaminaQuest = GetActiveStaminaQuest();
        return quests.Quests.Count(quest => quest.Data is { } data and not NewPlayerQuest
            && (!quest.IsWatchAdsQuest || GameAds.IsSupported)
            && data.Condition?.IsQuestDisplayed() != false
            && (quest.State == QuestStates.State.Completed
                || (quest.State == QuestStates.State.Active && quest.IsNew && IsQuestListed(quest))));

        // Of a row of quests, only the one whose turn it is stands in the list.
        bool IsQuestListed(QuestState quest) =>
            quest.IsStaminaQuest ? quest == activeStaminaQuest : !quests.IsQuestActiveOrWaiting(quest.Data!.PreviousQuestId);
    }

    /// <summary>The gift of Fuel that is open now, or else the one that opens next.</summary>
    public static QuestState? GetActiveStaminaQuest()
    {
        List<QuestState> gifts = QuestStates.Instance?.Quests.FindAll(quest => quest.IsStaminaQuest) ?? [];
        return gifts.Find(quest => quest.Data!.IsAvailable && quest.State != QuestStates.State.Claimed)
            ?? gifts.Where(quest => !quest.Data!.IsAvailable)
                .MinBy(quest => ((DailyQuest)quest.Data!).TimeLimits[0].SecondsTillValidLimit(TimeManager.CurrentTimeSeconds));
    }

    /// <summary>When the first of the newcomer's quests ends, in server seconds; -1 when none runs.</summary>
    public static int GetNewPlayersQuestTimer() => EarliestMoment(
        QuestStates.Instance?.Quests.Select(quest => quest.Data).OfType<NewPlayerQuest>().Select(quest => quest.GetTimeLeft()));

    /// <summary>When the next of the newcomer's quests begins, in server seconds; -1 when none will.</summary>
    public static int GetNextNewPlayersQuestTimer() =>
        EarliestMoment(GeneralData.Current.Quests.NewPlayerQuestList.Select(quest => quest.GetSecondsTillActive()));

    /// <summary>One of the newcomer's quests runs or will, and not all have been claimed.</summary>
    public static bool HasNewPlayersQuests() => (GetNewPlayersQuestTimer() != -1 || GetNextNewPlayersQuestTimer() != -1)
        && QuestStates.Instance?.Quests.Exists(quest => quest is { Data: NewPlayerQuest, State: not QuestStates.State.Claimed }) == true;

    /// <summary>The newcomer's quests that can be claimed.</summary>
    public static int GetNewPlayerQuestNotifCount() =>
        QuestStates.Instance?.Quests.Count(quest => quest is { Data: NewPlayerQuest, State: QuestStates.State.Completed }) ?? 0;

    /// <summary>Rewards of the season, of the one before, and of its set of quests.</summary>
    public static int GetBattlePassNotifCount()
    {
        if (Record?.Battlepass is not { ClaimedLevels: not null, ClaimedPremiumLevels: not null } pass)
            return 0;

        int unclaimed = GeneralData.Current.Battlepass.CurrentSeason is { } season
            ? pass.GetUnclaimedRewards(season, out _, out _).Count : 0;
        return unclaimed + (pass.IsHistoryRewardReceived ? 0 : 1) + GetBattlePassQuestSetNotification();
    }

    /// <summary>1 when the season's set of quests has something to claim.</summary>
    public static int GetBattlePassQuestSetNotification()
    {
        if (QuestStates.Instance is not { } quests || GeneralData.Current.Battlepass.CurrentSeason is not { } season
            || quests.QuestSets.Find(set => set.SetId == season.QuestsSetId) is not { } state
            || quests.GetQuestSetData(season.QuestsSetId) is not { } data)
            return 0;

        return HasUnclaimedChest(data, state, GetBattlePassExp() - 1) || state.HasUnclaimedReward() ? 1 : 0;
    }

    /// <summary>The second phase of the war has somebody to fight.</summary>
    public static bool IsClanWarBattlesAvailable() =>
        ClanWarState.Instance is { Current: ClanWarState.Type.Phase2, CurrentStageDefenders.Count: > 0 };

    /// <summary>The war is being prepared, and the player defends with nothing.</summary>
    public static bool IsClanWarDefDeckEmpty() => PlayerData.WorkingCopy is { ClanWar.Current: ClanWarState.Type.Phase1 } player
        && player.HeroCollection.ClanWarDefDeck is var deck && Enumerable.Range(0, deck.Size).All(deck.IsEmpty);

    /// <summary>Something waits on the page of events. The newcomer's presents have a page of their own, and a badge there.</summary>
    public static bool IsEventNotificationsAvailable() =>
        PlayerData.WorkingCopy?.GameplayEvents.ChangedEvents.Count > 0
            || NewGameplayEventsWindow.GetListed(EventActivity.Any).Exists(ActivityNotification.HasNotificationFor);

    /// <summary>All that the player has gained in the season, as its set of quests counts it.</summary>
    internal static int GetBattlePassExp() => GeneralData.Current.Battlepass.CurrentSeason is { } season && Record?.Battlepass is { } pass
        ? season.LevelExp * pass.Level + pass.Experience
        : 0;

    private static bool HasUnclaimedChest(IQuestSetBaseData data, QuestsSetState state, int reached) =>
        data.RewardsByQuestsCount.Where((_, index) => !state.ClaimedRewards.ElementAtOrDefault(index))
            .Any(reward => reward.count <= reached);

    private static int EarliestMoment(IEnumerable<int>? seconds) =>
        seconds?.Where(left => left >= 0).Select(left => left + TimeManager.CurrentTimeGMT0).DefaultIfEmpty(-1).Min() ?? -1;
}
