namespace Game.Data;

/// <summary>The item that the radar of the trophy game finds, more of it with every further hit.</summary>
public sealed class RadarRewardData
{
    [Member(1)] private bool m_enabled;
    [Member(2)] private int m_rewardId = 11456;
    [Member(3)] private int m_rewardCount = 2;
    [Member(4)] private int m_rewardBoost = 50; // percent of the count for each further hit

    public bool Enabled { get => m_enabled; set => m_enabled = value; }
    public int RewardId { get => m_rewardId; set => m_rewardId = value; }
    public int RewardCount { get => m_rewardCount; set => m_rewardCount = value; }
    public int RewardBoost { get => m_rewardBoost; set => m_rewardBoost = value; }
    public ItemData? Reward => ItemData.Get(m_rewardId);

    public int GetCount(int hits)
    {
        hits = Math.Max(hits, 1);
        return Math.Max(hits, (int)((m_rewardBoost / 100f * (hits - 1) + 1) * m_rewardCount));
    }

    /// <summary>For a bundle, a copy that names one item rolled from it; otherwise this very record.</summary>
    public RadarRewardData Unpack()
    {
        if (Reward is not ItemBundleData bundle || bundle.RollDropTakeFirst() is not { } pack)
            return this;

        var unpacked = (RadarRewardData)MemberwiseClone();
        unpacked.m_rewardId = pack.Id;
        return unpacked;
    }
}
