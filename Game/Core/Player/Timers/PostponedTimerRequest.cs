namespace Game.Core;

/// <summary>A timer that was asked for while the time was not known. It starts when it is.</summary>
public sealed class PostponedTimerRequest
{
    [Member(1), Key("src")] public Source source;
    [Member(2), Key("msk")] public Perk mask;
    [Member(3), Key("id")] public string id = "";
    [Member(4), Key("lngth")] public int cycleLength;

    /// <summary>Of the scheduled kinds only.</summary>
    [Member(5), Key("sheduled_date")] public DateTime scheduledDate;

    public Timer CreateTimer() => mask switch
    {
        Perk.Scheduled => Timer.CreateSheduledTimer(source, scheduledDate),
        Perk.Scheduled | Perk.Cyclic => Timer.CreateSheduledCycledTimer(source, scheduledDate, cycleLength),
        _ => Timer.CreateTimer(source, cycleLength, mask),
    };
}
