/*
 * Works out what the player scores on a board right now, from his record and the running events,
 * for PostScore to buffer. A result pairs the score with an identifier that tells boards of one
 * type apart, often an event id; null means that nothing is buffered. BufferEventRatings is a
 * second path, which Update calls before it weighs the check cycle, and turns the two due flags
 * into posts. Both paths end in m_scores, where only a higher score replaces a waiting one.
 */
namespace Game.Net;

/// <content>The player's present score on each board, as his record has it.</content>
public sealed partial class LeaderboardsManager
{
    private static PlayerData Me => PlayerData.Current;

    /// <summary>Null where the player has no board of the type now.</summary>
    private static (int Score, uint Identifier)? GetPresentScore(LeaderboardType type) => type switch
    {
        LeaderboardType.Power => (Round(Me.HeroCollection.GetSummaryPower()), 0),
        LeaderboardType.FullStars => (Me.HeroCollection.GetSummaryRank(), 0),
        LeaderboardType.Factory => (Me.HeroCollection.GetSummaryUpgradeLevel(), 0),
        LeaderboardType.CrewTotalLevel => (Me.Crew.GetTotalLevel(), 0),
        LeaderboardType.DestroyerWaves => (Me.Destroyer.MaxWavesCompleted, 0),
        LeaderboardType.DestroyerPower => (Round(Me.DestroyerCollection.GetDefaultPower()), 0),
        LeaderboardType.Flappy => OnBoardOf(FindFlappyEvent(), Me.FlappyHighScore),
        LeaderboardType.EventContainer => GetChestScore(),
        LeaderboardType.EventCrusadeGlobal => FindCrusade() is { } crusade ? (crusade.StagesCompleted, (uint)crusade.EventId) : null,
        LeaderboardType.EventCrusadeCurrentClans => GetClanScore(),
        LeaderboardType.Cyberpunk when GameplayEvents.GetActiveEvents(EventActivity.Cyberpunk) is [var hunt, ..] =>
            OnBoardOf(hunt, Me.CyberpunkEvent.GetScore(hunt)),
        LeaderboardType.BattlePass => GetPassScore(),
        LeaderboardType.Xmas2021GoldenBell or LeaderboardType.Xmas2021BossDamage => GetWinterScore(),
        LeaderboardType.SpringEventCurrency032022 =>
            OnBoardOf(Find(EventActivity.SpringEvent032022), Me.SpringEventState.CurrencyCollected),
        LeaderboardType.AncientEyeEventCurrency => OnBoardOf(Find(EventActivity.SpaceAdventure), Me.Xmas2022EventState.GoldenBellsAcquired),
        _ => null,
    };

    /// <summary>
    /// MathF.Round takes halves to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. A power
    /// beyond the int range is held at int.MaxValue instead of wrapping.
    /// </summary>
    private static int Round(float score) => int.CreateSaturating(MathF.Round(score));

    private static GameplayEvent? Find(EventActivity activity) =>
        GameplayEvents.GetActiveEvents(EventType.Custom, activity).FirstOrDefault();

    /// <summary>
    /// The score is evaluated before the null check, so a caller's expression for it must work even
    /// when no event runs.
    /// </summary>
    private static (int, uint)? OnBoardOf(GameplayEvent? e, int score) => e == null ? null : (score, (uint)e.ServerId);

    /// <summary>The last event's board stays open until the next one begins.</summary>
    private static GameplayEvent? FindFlappyEvent()
    {
        EventType type = EventType.FlappyCrusade;
        EventActivity activity = EventActivity.FlappyCrusade;
        GameplayEvent? running = GameplayEvents.GetActiveEvents(type, activity).FirstOrDefault();
        return running ?? (GameplayEvents.IsLeaderboardActiveOrPast(type, activity, out GameplayEvent? past) ? past : null);
    }

    private static (int, uint)? GetChestScore()
    {
        if (GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container3).Count == 0)
            return null;

        ContainerState chest = Containers.Instance.GetState(ContainerPosition.Event, ignoreEvents: false);
        // The identifier comes from the chest's own state, not from the event list above. Without
        // the check an id of -1 would be cast to board 4294967295.
        return chest.EventServerId > 0 ? (chest.PurchaseCount, (uint)chest.EventServerId) : null;
    }

    /// <summary>
    /// Needs both a running crusade event and service data marked active; a null service instance
    /// fails the pattern and gives null too.
    /// </summary>
    private static CrusadeEventData? FindCrusade() =>
        GameplayEvents.GetActiveEvents(EventType.Crusade, EventActivity.Crusade).Count > 0
        && CrusadeService.Instance?.GetInstance<EventCrusade>().EventData is { IsActive: true } crusade
            ? crusade
            : null;

    private static (int, uint)? GetClanScore()
    {
        // Missing clan data becomes INVALID_CLAN_ID, so the one comparison below covers it as well
        // as a player without a clan.
        int clan = ClanDescriptionObserverTask.Data?.ClanId ?? SharedConsts.INVALID_CLAN_ID;
        if (FindCrusade() is not { } crusade || clan == SharedConsts.INVALID_CLAN_ID)
            return null;

        uint board = LeaderboardScore.IdentifierFromEventIdClanId(crusade.EventId, clan);
        return (crusade.StagesCompletedPerClan.GetValueOrDefault(clan), board);
    }

    private static (int, uint)? GetPassScore()
    {
        if (GeneralData.Current.Battlepass.CurrentSeason is not { TimeLeft.Ticks: > 0 } season)
            return null;

        BattlepassState pass = Me.Battlepass;
        // Level 12 with a LevelExp of 1000 and 250 experience makes 12 * 1000 + 250 = 12250, so
        // one figure ranks level and progress together.
        return (Saturating.Add(Saturating.Multiply(pass.Level, season.LevelExp), pass.Experience), (uint)pass.CurrentSeasonId);
    }

    /// <summary>These boards only tell who takes part. Each player competes with others of his level.</summary>
    private static (int, uint)? GetWinterScore()
    {
        if (Find(EventActivity.Xmas2021) is not { } e)
            return null;

        // Asking for the score also writes to the player's record: his level at the first call for
        // this event fixes the group, and later calls leave it alone.
        if (!Me.EventLeaderboarsdByLvlGroup.ContainsKey(e.ServerId))
        {
            var group = new EventLeaderboardGroup();
            group.SetIndexByPlayerLevel();
            Me.EventLeaderboarsdByLvlGroup[e.ServerId] = group;
        }

        return (100, (uint)e.ServerId);
    }

    private void BufferEventRatings()
    {
        if (!m_areDailyRatingsDue && !m_areGlobalRatingsDue)
            return;

        foreach (GameplayEvent e in GameplayEvents.GetEvents(EventTimeState.Now))
        {
            int id = e.ServerId;
            if (m_areDailyRatingsDue)
                e.DailyRatingsForEventList.ForEach(
                    rating => PostRating(id, rating, Me.DailyRatingStorage.GetCurrentScore(id, rating.lbType)));
            if (m_areGlobalRatingsDue)
                e.GlobalRatingList.ForEach(rating => PostRating(id, rating, Me.EventRatingStorage.GetScoreValue(id, rating)));
        }

        // Cleared only after the loop: should a rating throw, the flags stay set and the next
        // Update tries again.
        m_areDailyRatingsDue = false;
        m_areGlobalRatingsDue = false;
    }

    /// <summary>
    /// A rating that PostScore accepts puts the next post on the short cycle, by default 1 instead
    /// of 60; a rating of 0 changes nothing.
    /// </summary>
    private void PostRating(int eventId, RatingValueTrackerSettings rating, int score) =>
        PostScore(score, rating.lbType, (uint)eventId, useShortCheckCycle: true);
}
