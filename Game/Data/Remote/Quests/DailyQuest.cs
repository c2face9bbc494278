namespace Game.Data;

/// <summary>A quest that starts afresh each day, open all day or in some hours of it.</summary>
public sealed class DailyQuest : BaseQuest
{
    [Member(1), Key("limits")] public List<DailyTimeLimit> TimeLimits { get; set; } = [];

    public override bool IsTimeAvailable =>
        TimeLimits.Count == 0 || TimeLimits.Exists(limit => limit.CheckLimits(TimeManager.CurrentTimeSeconds));

    public override int GetSecondsTillActive() =>
        IsTimeAvailable ? 0 : TimeLimits.Min(limit => limit.SecondsTillValidLimit(TimeManager.CurrentTimeSeconds));

    public override BaseQuest Clone()
    {
        var copy = (DailyQuest)base.Clone();
        copy.TimeLimits = TimeLimits.ConvertAll(limit => limit.Clone());
        return copy;
    }
}
