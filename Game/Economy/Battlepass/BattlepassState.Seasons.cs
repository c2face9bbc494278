namespace Game.Economy;

/// <content>
/// From season to season. What the player has earned in one and not claimed comes by mail when it is over, and after it the reward for his
/// place on its board, as soon as the server has told it.
/// </content>
public sealed partial class BattlepassState
{
    private const Source TIMER_SOURCE = Source.BattlePassSeason;
    private const int LATECOMER_DAYS = 2;

    // The seasons whose board has been asked. Not saved: the next start asks again.
    private readonly HashSet<int> m_asked = [];

    private BattlepassSeason? m_kept;

    /// <summary>The one that the record belongs to. Older records know no more of it than its number.</summary>
    private BattlepassSeason? OwnSeason =>
        Season?.Id == CurrentSeasonId ? Season : Data.Seasons.Find(season => season.Id == CurrentSeasonId);

    /// <summary>Goes through what the past seasons still owe.</summary>
    public void Initialize()
    {
        if (GetPreviousSeason() is { } previous && SeasonStatus.GetOrCreateStatus(previous.Id) is { IsRewardSent: false } status)
        {
            status.IsPlayerParticipatedInSeason = true;
            status.IsRewardSent = IsRewardsSent;
            SendUnclaimedRewards(previous);
        }

        Data.Seasons.FindAll(season => IsOver(season) && SeasonStatus.SeasonStatuses.ContainsKey(season.Id)).ForEach(AskForPlace);
    }

    public void UpdateTimer()
    {
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnSeasonTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToBack(TIMER_SOURCE, OnSeasonTimerCompleted);
    }

    /// <summary>Moves the record on to the season that runs now. <see cref="BattlepassData.CurrentSeason"/> calls it each time.</summary>
    public void UpdateSeason(BattlepassSeason? season)
    {
        if (season == null)
            return;

        // A timer that is right stays as it is: one that is made anew at each question would change the record without end. One that has
        // run out stays until its end has been told, or the pages of the old season would go on selling it.
        int left = int.CreateSaturating(season.TimeLeft.TotalSeconds);
        if (TimersInfo.GetTimer(TIMER_SOURCE.ToString()) is not { } timer || (timer.TimeLeft != left && !timer.Completed))
            TimerManager.AddTimer(TIMER_SOURCE, left, Perk.None);
        if (CurrentSeasonId == season.Id)
        {
            SeasonStatus.GetOrCreateStatus(season.Id).IsPlayerParticipatedInSeason = true;
            Keep(season);
            return;
        }

        // Mail raises events that ask for the season again, so it has to wait until the record is in the new one.
        BattlepassSeason? previous = OwnSeason;
        List<SecureItemPack> unclaimed = previous == null || IsSettled(previous) ? [] : GetUnclaimedRewards(previous);
        Enter(season);
        if (previous != null)
            Settle(previous, unclaimed);
    }

    public void Reset(BattlepassSeason season)
    {
        Take(new BattlepassState
        {
            Level = 0,
            ClaimedLevels = season.Levels.ConvertAll(level => level.FreeReward.IsEmpty),
            ClaimedPremiumLevels = season.Levels.ConvertAll(level => level.PremiumReward.IsEmpty),
        });
        SeasonStatus.GetOrCreateStatus(season.Id).IsPlayerParticipatedInSeason = true;
        ResetQuestSetState(season);
    }

    /// <summary>The season that the record belongs to, if it is over.</summary>
    public BattlepassSeason? GetPreviousSeason() => OwnSeason is { } own && IsOver(own) ? own : null;

    /// <summary>Mails what the player has not claimed, and asks for his place.</summary>
    public void SendUnclaimedRewards(BattlepassSeason? season)
    {
        if (season != null && !IsSettled(season))
            Settle(season, GetUnclaimedRewards(season));
    }

    /// <summary>Gives experience, once in a season, to a player who joins it late.</summary>
    public void SendOneTimeCompensation(BattlepassSeason season)
    {
        if (IsCompensationSent)
            return;

        IsCompensationSent = true;
        if ((TimeManager.CurrentDateTime - season.StartDayTime).Days <= LATECOMER_DAYS)
            return;

        var experience = new SecureItemPack(CurrencyStorage.Const.BattlepassExpId, season.OneTimeCompensation);
        Player.AddToMailFromSystem(new BattlePassCompensationMessage([experience]));
        DataSync.CommitAll();
    }

    /// <summary>Begins a season, or goes on with the one before.</summary>
    private void Enter(BattlepassSeason season)
    {
        var left = new BattlepassState { CurrentSeasonId = CurrentSeasonId };
        left.Take(this);
        if (Before?.CurrentSeasonId == season.Id)
        {
            // It will end once more, and then owe what has come since.
            Take(Before);
            m_asked.Remove(season.Id);
            BattlePassSeasonStatus status = SeasonStatus.GetOrCreateStatus(season.Id);
            status.IsRewardSent = false;
            status.RewardServerRequestCount = 0;
        }
        else
        {
            Reset(season);
        }

        Before = left;
        CurrentSeasonId = season.Id;
        Keep(season);
    }

    /// <summary>Notes what the season pays, when the configuration has told it anew.</summary>
    private void Keep(BattlepassSeason season)
    {
        if (season == m_kept)
            return;

        m_kept = season;
        Season = season.CopyRewards();
        QuestSteps = season.Quests.ToDictionary(quest => quest.Id, season.GetSteps);
        QuestRewards = season.Quests.Where(quest => quest.Reward.Count > 0).ToDictionary(quest => quest.Id, quest => quest.Reward);
    }

    /// <summary>Takes over how far the player has come in a season.</summary>
    private void Take(BattlepassState other)
    {
        Level = other.Level;
        Experience = other.Experience;
        HasPremium = other.HasPremium;
        ClaimedLevel = other.ClaimedLevel;
        ClaimedLevels = other.ClaimedLevels;
        ClaimedPremiumLevels = other.ClaimedPremiumLevels;
        NotificationShowedTs = other.NotificationShowedTs;
        PlayerNotified = other.PlayerNotified;
        IsRewardsSent = other.IsRewardsSent;
        IsCompensationSent = other.IsCompensationSent;
        IsHistoryRewardReceived = other.IsHistoryRewardReceived;
    }

    private static void ResetQuestSetState(BattlepassSeason season) =>
        QuestStates.Instance?.QuestSets.Find(set => set.SetId == season.QuestsSetId)?.Reset();

    private static void OnSeasonTimerCompleted(CompletedTimerData data) => Instance.SendUnclaimedRewards(Instance.GetPreviousSeason());

    private static bool IsOver(BattlepassSeason season) => season.EndDayTime <= TimeManager.CurrentDateTimeGMT0;

    private bool IsSettled(BattlepassSeason season) => SeasonStatus.GetOrCreateStatus(season.Id).IsRewardSent;

    private void Settle(BattlepassSeason season, List<SecureItemPack> unclaimed)
    {
        if (unclaimed.Count > 0)
            Send(season, new BattlePassRewardMessage(unclaimed), unclaimed);
        if (IsOver(season))
            AskForPlace(season);
    }

    /// <summary>Without a reward for the place the season stays open, and each start asks again until the limit is reached.</summary>
    private void AskForPlace(BattlepassSeason season)
    {
        BattlePassSeasonStatus status = SeasonStatus.GetOrCreateStatus(season.Id);
        int most = GeneralData.Current.RemoteConfig.BattlePassRewardServerRequestMaxCount;
        if (status.IsRewardSent || status.RewardServerRequestCount > most || RemoteWebService.instance == null || !m_asked.Add(season.Id))
            return;

        status.RewardServerRequestCount++;
        if (season.LeaderboardRewards.Count == 0)
        {
            status.ServerResponses.Add("Empty leaderboards rewards");
            return;
        }

        LeaderboardsServiceProxy.RemoteInstance.GetLeaderboards(
            LeaderboardType.BattlePass, (uint)season.Id, 0, 1, (entries, code) => OnPlaceReceived(season, entries, code));
    }

    private void OnPlaceReceived(BattlepassSeason season, List<ILeaderboardEntry>? entries, ServerResponseCodes code)
    {
        // A record that has been replaced meanwhile asks for itself.
        BattlePassSeasonStatus status = SeasonStatus.GetOrCreateStatus(season.Id);
        if (PlayerData.WorkingCopy?.Battlepass != this || status.IsRewardSent)
            return;

        status.ServerResponses.Add($"{code}");
        if (code != ServerResponseCodes.OK || entries is not [.., { Rank: >= 0 and var rank }])
            return;

        status.PlayerRankInLeaderboard = rank;
        if (ArenaLeagueReward.Find(season.LeaderboardRewards, rank, out _) is not { items.Count: > 0 } reward)
            return;

        status.IsRewardSent = true;
        List<SecureItemPack> items = reward.items.ConvertAll(pack => pack.Clone());
        Send(season, new BattlePassLeaderboardRewardMessage(items, rank + 1, season.Id), items);
    }

    private void Send(BattlepassSeason season, MailDataBase message, List<SecureItemPack> items)
    {
        SeasonStatus.GetOrCreateStatus(season.Id).DispatchedRewards.AddRange(items.Select(item => item.Clone()));
        Player.AddToMailFromSystem(message);
        DataSync.CommitAll();
    }
}
