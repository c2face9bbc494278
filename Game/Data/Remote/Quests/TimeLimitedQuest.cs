namespace Game.Data;

/// <summary>A quest that is open once, from one moment to another, both included.</summary>
public sealed class TimeLimitedQuest : BaseQuest
{
    /// <summary>The first second of 2015: a quest without times is over.</summary>
    private const int LONG_AGO = 1420070400;

    [Member(1), Key("min")] public int MinTime { get; set; } = LONG_AGO;
    [Member(2), Key("max")] public int MaxTime { get; set; } = LONG_AGO;

    /// <summary>Whether progress starts afresh each day.</summary>
    [Member(3), Key("daily")] public bool IsDaily { get; set; }

    /// <summary>Hides the countdown.</summary>
    [Member(4), Key("infinite")] public bool IsInfinite { get; set; }

    /// <summary>Gives the quest an event's look.</summary>
    [Member(5), Key("event")] public bool IsEvent { get; set; }

    [Member(6), Key("midEvent")] public bool IsMiddleEvent { get; set; }

    public override bool IsTimeAvailable => MinTime <= TimeManager.CurrentTimeGMT0 && TimeManager.CurrentTimeGMT0 <= MaxTime;

    public override int GetSecondsTillActive() => IsTimeAvailable ? 0 : Math.Max(MinTime - TimeManager.CurrentTimeGMT0, -1);
}
