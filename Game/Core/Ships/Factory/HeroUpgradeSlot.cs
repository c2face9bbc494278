namespace Game.Core;

/// <summary>A slot of the ship factory, as it is saved. <see cref="HeroUpgrade"/> derives its state from this and the clock.</summary>
public sealed class HeroUpgradeSlot
{
    [Member(1), Key("heroId")] public int HeroId { get; private set; } = HeroCollection.INVALID_ID;
    [Member(2), Key("startTime"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public long StartUnixTime { get; private set; }

    /// <summary>The seconds that speed-ups have taken off the wait.</summary>
    [Member(4), Key("speedBuffTime")] public long SpeedBuffTime { get; private set; }

    [Member(5), Key("speedBuffCount")] public int SpeedBuffCount { get; private set; }

    public bool IsEmpty => HeroId == HeroCollection.INVALID_ID;

    public bool Start(int heroId, long startUnixTime)
    {
        if (!IsEmpty)
            return false;

        HeroId = heroId;
        StartUnixTime = startUnixTime;
        return true;
    }

    public bool SpeedBuff(long seconds)
    {
        if (!IsEmpty && seconds > 0)
        {
            SpeedBuffTime += seconds;
            SpeedBuffCount++;
        }

        return !IsEmpty;
    }

    public void Reset()
    {
        HeroId = HeroCollection.INVALID_ID;
        StartUnixTime = 0;
        SpeedBuffTime = 0;
        SpeedBuffCount = 0;
    }
}
