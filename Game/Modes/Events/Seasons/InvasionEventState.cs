namespace Game.Modes;

/// <summary>What the player keeps of the invasion event, in which pirates bring a reward.</summary>
public sealed class InvasionEventState
{
    public const string PIRATES_KILLED_TODAY = "pirates_killed_today";

    [Member(1), Key(PIRATES_KILLED_TODAY)] public int PiratesKilledToday { get; set; }

    public static InvasionConfig? CurrentConfig() => InvasionEventHelper.CurrentConfig;

    public void UpdateTimer()
    {
        DailyLogicTimer.OnDayStartGMT0 -= ResetCurrentPlayer;
        DailyLogicTimer.OnDayStartGMT0 += ResetCurrentPlayer;
    }

    public void OnDailyTimer() => PiratesKilledToday = 0;

    /// <summary>Adds the event's reward to that of a won battle. The kill that reaches the day's limit brings none.</summary>
    public void KillPirate(BattleResult battleResult)
    {
        if (CurrentConfig() is not { } config)
            return;

        PiratesKilledToday++;
        if (PiratesKilledToday < config.MaxPiratesPerDay)
            battleResult.Reward?.AddItem(config.PirateKillReward);
    }

    /// <summary>Static, so that a record which has been replaced hears nothing more.</summary>
    private static void ResetCurrentPlayer() => PlayerData.Current.InvasionEvent.OnDailyTimer();
}

/// <summary>The rules of the invasion that runs.</summary>
public static class InvasionEventHelper
{
    /// <summary>Null while there is none.</summary>
    public static InvasionConfig? CurrentConfig =>
        GameplayEvents.GetActiveEventsData<InvasionEvent>(EventActivity.Invasion) is [var running, ..]
            ? GeneralData.Current.Invasion.GetConfig(running.ConfigId)
            : null;
}
