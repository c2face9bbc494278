namespace Game.UI;

/// <summary>The time to beat an arena opponent: until the pick runs out, or the season if that ends first.</summary>
public readonly record struct ArenaCountdown(int PickEndTime, int EndTime)
{
    public int SecondsLeft => Math.Max(0, Math.Min(PickEndTime, EndTime) - TimeManager.CurrentTimeGMT0);

    public string Text => PickEndTime < EndTime
        ? TextStorage.GetText("ArenaWindow_PickTimer", TimeFormatter.GetTimerString(SecondsLeft))
        : TextStorage.GetText("ArenaWindow_Timer", TimeFormatter.GetTimerString(SecondsLeft));
}
