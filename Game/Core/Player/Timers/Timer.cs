namespace Game.Core;

/// <summary>The kind of a timer.</summary>
[Flags]
public enum Perk { None = 0, Cyclic = 1, Scheduled = 2 }

/// <summary>How often a scheduled timer fires.</summary>
public enum Cycle { Daily = 0 }

/// <summary>
/// A wait that is saved with the player record, so that it runs on while the game is closed. Times are <see
/// cref="TimeManager.CurrentTime"/>.
/// </summary>
public sealed class Timer
{
    [Member(1), Key("src")] public Source source;
    [Member(2), Key("msk")] public Perk mask;
    [Member(3), Key("cts"), Moment(nameof(TimeManager.CurrentTime))] public int startTS;
    [Member(4), Key("lngth")] public int lengthSec;
    [Member(5), Key("schdld_ts"), Moment(nameof(NextScheduledTs))] public int scheduledTs;

    /// <summary>Cycles that were complete, but not yet reported, when the length or the schedule was changed.</summary>
    [Member(6), Key("legCycles")] public int legacyCycles;

    /// <summary>Negative when the timer is overdue.</summary>
    public int TimeLeft => (IsWaitingForSchedule ? scheduledTs : startTS + lengthSec) - Now;

    public bool Completed => TimeLeft < 1;

    /// <summary>The completions that have not been reported yet.</summary>
    public int CyclesCount => legacyCycles + (!Completed ? 0
        : !GotPerk(Perk.Cyclic) ? 1
        : IsWaitingForSchedule ? (Now - scheduledTs) / CycleLength + 1
        : (Now - startTS) / CycleLength);

    private static int Now => TimeManager.CurrentTime;

    /// <summary>When the schedule next comes round, wherever it stands. A timer without a cycle keeps its time of day.</summary>
    private int NextScheduledTs
    {
        get
        {
            int cycle = GotPerk(Perk.Cyclic) ? CycleLength : DailyTimeLimit.SECONDS_IN_DAY;
            int intoCycle = ((Now - scheduledTs) % cycle + cycle) % cycle;
            return Now + cycle - intoCycle;
        }
    }

    /// <summary>A damaged one is mended here, since cycles are counted by dividing by it.</summary>
    private int CycleLength
    {
        get
        {
            if (lengthSec > 0)
                return lengthSec;

            KzLog.Error($"Zero cycle length! Cycle src {source}");
            return lengthSec = 1;
        }
    }

    private bool IsWaitingForSchedule => GotPerk(Perk.Scheduled) && (!GotPerk(Perk.Cyclic) || scheduledTs >= Now || startTS < scheduledTs);

    public static Timer CreateTimer(Source source, int length, Perk mask) =>
        new() { source = source, mask = mask, startTS = Now, lengthSec = length };

    public static Timer CreateSimpleTimer(Source source, int length) => CreateTimer(source, length, Perk.None);

    /// <summary>Fires when the clock next shows the time of day of <paramref name="scheduledTime"/>.</summary>
    public static Timer CreateSheduledTimer(Source source, DateTime scheduledTime) =>
        new() { source = source, mask = Perk.Scheduled, scheduledTs = NextTimeOfDay(scheduledTime.TimeOfDay) };

    /// <summary>The same, and then after every cycle.</summary>
    public static Timer CreateSheduledCycledTimer(Source source, DateTime scheduledTime, int cycleLength)
    {
        Timer timer = CreateTimer(source, cycleLength, Perk.Scheduled | Perk.Cyclic);
        timer.scheduledTs = NextTimeOfDay(scheduledTime.TimeOfDay);
        return timer;
    }

    public bool GotPerk(Perk perk) => (mask & perk) != 0;

    /// <summary>Starts again after a report; the part of a cycle that has already passed is kept.</summary>
    public void ResetStartTime()
    {
        legacyCycles = 0;
        if (!GotPerk(Perk.Scheduled))
        {
            startTS += CyclesCount * CycleLength;
            return;
        }

        startTS = Now;
        scheduledTs = NextScheduledTs;
    }

    /// <summary>Keeps the time left of the running cycle if that fits into the new length; otherwise a full cycle starts now.</summary>
    internal void ChangeLength(int length)
    {
        int left = CycleLength - (Now - startTS) % CycleLength;
        legacyCycles = CyclesCount;
        lengthSec = length;
        startTS = Now + Math.Min(left - length, 0);
    }

    private static int NextTimeOfDay(TimeSpan timeOfDay)
    {
        int today = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date) + (int)timeOfDay.TotalSeconds;
        return today >= Now ? today : today + DailyTimeLimit.SECONDS_IN_DAY;
    }
}
