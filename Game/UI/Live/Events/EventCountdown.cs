namespace Game.UI;

/// <summary>How long an event still runs, as its page, its place in the list and its announcement tell it.</summary>
internal static class EventCountdown
{
    /// <summary>Shows nothing for an event that always runs: nobody waits for its end.</summary>
    public static void ShowTimeLeft(this UILabel? label, string key, GameplayEvent e)
    {
        label?.obj.SetActive(!e.IsEndless);
        if (!e.IsEndless)
            UIHelper.SetTextByIdIfNotNull(label, key,
                TimeFormatter.GetTimerString((int)Math.Max(0, e.EndUnixTime - TimeManager.CurrentTimeGMT0)));
    }
}
