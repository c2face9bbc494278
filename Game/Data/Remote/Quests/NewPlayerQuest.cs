namespace Game.Data;

/// <summary>A quest of the newcomer's first days, which are counted from the first battle with ships of one's own.</summary>
public sealed class NewPlayerQuest : BaseQuest
{
    /// <summary>The mission whose first victory starts the days.</summary>
    public const int START_MISSION_ID = 3569;

    [Member(1), Key("day")] public int DayNumber { get; set; }

    public int StartTime => Math.Max(0, DayNumber) * DailyTimeLimit.SECONDS_IN_DAY;
    public int EndTime => StartTime + GeneralData.Current.Quests.NewPlayerQuestDuration;
    public override bool IsTimeAvailable => StartTime <= Elapsed && Elapsed <= EndTime;

    private static int FirstVictoryTime =>
        MissionData.Get(START_MISSION_ID) is { } mission && PlayerData.WorkingCopy is { } player
            ? player.GetMissionStats(mission).GetStats(MissionDifficulty.Normal).TimeWhenComplete
            : 0;

    private static int Elapsed => TimeManager.CurrentTimeGMT0 - FirstVictoryTime;

    /// <summary>-1 while the quest is closed.</summary>
    public int GetTimeLeft() => IsTimeAvailable ? EndTime - Elapsed : -1;

    public override int GetSecondsTillActive()
    {
        if (IsTimeAvailable)
            return 0;

        // Until the days have begun, the registration stands for their start.
        int elapsed = FirstVictoryTime != 0 ? Elapsed : TimeManager.CurrentTimeGMT0 - (PlayerData.WorkingCopy?.RegTimestamp ?? 0);
        return elapsed < StartTime ? StartTime - elapsed : -1;
    }
}
