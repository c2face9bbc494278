/*
 * Holds a list of periods, one of which is enough to be open; with an empty list it is open at any
 * time and never over.
 */
namespace Game.Core;

/// <summary>Open during fixed periods.</summary>
public sealed class TimeLimits : BaseTimeLimit
{
    [Member(1), Key("items")] public List<DailyTimeLimit> items = [];

    public override bool IsEmpty => items.Count == 0;

    public override bool IsSuitable(int currentTime) => IsEmpty || items.Exists(period => period.CheckLimits(currentTime));

    /// <summary>
    /// Over only once the last second of the latest period has passed.
    /// </summary>
    public override bool IsOver(int currentTime) => !IsEmpty && items.TrueForAll(period => period.maxTime < currentTime);
}
