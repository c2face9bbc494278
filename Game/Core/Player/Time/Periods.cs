namespace Game.Core;

/// <summary>
/// Begins anew what is counted within a day, a week or a season, as the first thing of the frame in which that is over. So nobody reads
/// what was counted before, and readers needn't ask whether it still holds.
/// </summary>
public static class Periods
{
    /// <summary>When the next of them is over, in the server's time.</summary>
    public static int Next { get; private set; }

    /// <summary>Follows the clock for as long as the account is played.</summary>
    public static void Start()
    {
        AccountScope.OnEnd(Stop);
        App.ticked -= Follow;
        App.ticked += Follow;
        GameplayEvents.onConfigurationChanged -= Begin;
        GameplayEvents.onConfigurationChanged += Begin;
        PlayerData.OnExpChanged -= OnExperienceGained;
        PlayerData.OnExpChanged += OnExperienceGained;
        Begin();
    }

    private static void Stop()
    {
        App.ticked -= Follow;
        GameplayEvents.onConfigurationChanged -= Begin;
        PlayerData.OnExpChanged -= OnExperienceGained;
    }

    // A season may wait for the player's level.
    private static void OnExperienceGained(int levelBefore, int level)
    {
        if (level != levelBefore)
            Begin();
    }

    private static void Follow()
    {
        if (PlayerData.WorkingCopy is not { } player || (!Moments.ForgetFuture(player) && TimeManager.CurrentTimeGMT0 < Next))
            return;

        Begin();

        // What a new day brings by a timer would otherwise come up to a second later.
        TimerManager.ForceNotifications();
    }

    private static void Begin()
    {
        Next = FindNext(TimeManager.CurrentTimeGMT0);
        PlayerData player = PlayerData.Current;
        player.Episodes.UpdateCurrentDate();
        player.MUP_State.UpdateCurrentDate();
        player.ArenaState.UpdateLifePurchaseCount();
        player.QuestsDailyActivityState.UpdateState();
        player.QuestsWeeklyActivityState.UpdateState();
        player.SpaceAdventureStateStorage.RestoreTries();
        FriendListObserverTask.UpdateGiftTs();
        ClanDescriptionObserverTask.UpdateGiftTs();
        ForgetLastRace(player);

        // These two move on when they are asked.
        _ = player.DailyRewardGridState.CanClaim();
        _ = GeneralData.Current.Battlepass.CurrentSeason;
    }

    /// <summary>
    /// Each event of the Endless Portal has a board of its own. The port forgets the score of the last one, but not everybody comes there
    /// between two. A player who has yet to be told that an event runs can't have flown in it.
    /// </summary>
    private static void ForgetLastRace(PlayerData player)
    {
        if (GameplayEvents.GetActiveEvents(EventType.FlappyCrusade, EventActivity.FlappyCrusade) is [var race, ..]
            && !GameplayEvents.IsCurrentEvent(race.ServerId))
        {
            player.FlappyHighScore = 0;
        }
    }

    /// <summary>The next end of a day, by whichever clock, or the next change of a season.</summary>
    private static int FindNext(int now)
    {
        int zone = PlayerData.Current.TimeZone;
        IEnumerable<long> turns =
        [
            TimeManager.NextDayStartGMT0InSeconds,
            TimeConverter.ConvertDateTimeToUnixTime(TimeManager.NextDayStart) - zone,
            TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date.AddDays(1)) - zone,

            // A season runs from the second after its start.
            .. GeneralData.Current.Battlepass.Seasons.SelectMany(season => new[] { season.StartUnixTime + 1, season.EndUnixTime }),
        ];
        return int.CreateSaturating(turns.Where(turn => turn > now).Min());
    }
}
