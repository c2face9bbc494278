namespace Game.Battle;

/// <summary>One raided round: all that it pays, and the parts of that which the raid window shows apart.</summary>
public sealed record RaidResultEntry(
    int Round, BattleReward TotalReward, List<SecureItemPack> DefaultReward, List<SecureItemPack> MainReward,
        List<SecureItemPack> BonusReward);

/// <summary>The outcome of a raid: rounds of a mastered battle that are paid without being fought.</summary>
public sealed class RaidResult
{
    private bool m_adWatched;

    public List<RaidResultEntry> List { get; } = [];

    public int Count => List.Count;

    public bool CanWatchAd => !m_adWatched && !GameAds.IsShowing && GameCore.Ads?.IsReady(GameAds.Type.Raid) == true;

    /// <summary>
    /// Offers the main rewards a second time, once. The advertisement service pays them; here they are only shown doubled.
    /// </summary>
    public void WatchVideoAd(Action<AdsShowResult>? callback)
    {
        if (!CanWatchAd)
            return;

        m_adWatched = true;
        GameCore.Ads?.Process(GameAds.Type.Raid, OnFinished, [.. List.SelectMany(entry => entry.MainReward).Select(pack => pack.Clone())]);

        void OnFinished(AdsShowResult result)
        {
            if (result == AdsShowResult.Finished)
                List.ForEach(DoubleMainReward);
            callback?.Invoke(result);
        }
    }

    private static void DoubleMainReward(RaidResultEntry entry)
    {
        entry.TotalReward.AddItems(entry.MainReward);
        entry.MainReward.ForEach(pack => pack.Count = Saturating.Multiply(pack.Count, 2));
    }
}
