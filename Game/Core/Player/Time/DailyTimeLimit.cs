namespace Game.Core;

/// <summary>A window with both ends included: in seconds after midnight or, inside <see cref="TimeLimits"/>, in Unix seconds.</summary>
public sealed class DailyTimeLimit
{
    public const int SECONDS_IN_DAY = 86400;

    [Member(0), Key("min")] public int minTime;
    [Member(1), Key("max")] public int maxTime;

    public bool CheckLimits(int dayTime) => minTime <= dayTime && dayTime <= maxTime;

    /// <summary>The seconds until the window next begins, today or tomorrow.</summary>
    public int SecondsTillValidLimit(int dayTime) => minTime - dayTime + (dayTime >= minTime ? SECONDS_IN_DAY : 0);

    public DailyTimeLimit Clone() => new() { minTime = minTime, maxTime = maxTime };
}

/// <summary>The windows of one day.</summary>
public sealed class DailyTimeLimits
{
    [Member(1), Key("items")] public List<DailyTimeLimit> items = [];
}
