namespace Game.Modes;

/// <summary>
/// The trophies of the last victory or map loot. They wait here, in the saved record, until they are granted, so that they are neither
/// lost nor paid twice. Loot that costs energy waits apart (<c>unpaid</c>): it is not saved, and whoever takes the payment grants it.
/// </summary>
public sealed partial class TrophiesState
{
    private readonly Holder m_waiting = new();
    private readonly Holder m_unpaid = new();
    private readonly List<SecureItemPack> m_rewardForAd = [];

    public static TrophiesState Instance => PlayerData.Current.Trophies;

    public int ItemCount => Items.Count;

    [Member(3), Key("first_time_not_radar_reward")]
    public List<SecureItemPack> FirstTimeNotRadarReward { get => m_waiting.FirstTime; private set => m_waiting.FirstTime = value; }

    /// <summary>What the loaded bundles can drop, for previews.</summary>
    public List<ItemDropData> DropItems { get; private set; } = [];

    /// <summary>The map loot whose contents are loaded, so that it opens again without a new roll; 0 for none.</summary>
    public int LoadedBundleId { get; set; }

    public bool CanWatchAd => m_rewardForAd.Count > 0 && !GameAds.IsShowing && GameCore.Ads?.IsReady(GameAds.Type.Radar) == true;

    [Member(1), Key("items")] private List<SecureItemPack> Items { get => m_waiting.Items; set => m_waiting.Items = value; }
    [Member(2), Key("r_item")] private SecureItemPack? RadarItem { get => m_waiting.RadarItem; set => m_waiting.RadarItem = value; }

    public bool IsEmpty(bool unpaid = false) => GetHolder(unpaid).Packs.Count == 0;

    /// <summary>Rolls a chest and leaves it waiting.</summary>
    /// <param name="addToInventory">First grants what was still waiting, together with the new data banks.</param>
    public void InitReward(
        ItemBundleData bundle,
        RadarRewardData? radarReward,
        DatabanksRewardData? databanksReward,
        int playerExperienceReward,
        bool blueprintStepChance,
        ItemBundleData? firstTimeNotRadarReward,
        bool addToInventory,
        bool unpaid = false)
    {
        GenerateAdditionalRewards(databanksReward, playerExperienceReward, unpaid);
        if (addToInventory)
            AddAllItemsToInventory();

        Holder holder = GetHolder(unpaid);
        List<ItemDropData> firstTime = firstTimeNotRadarReward?.Items ?? [];
        holder.RadarItem = radarReward is { Enabled: true } && radarReward.Unpack() is var radar
            ? new(radar.RewardId, radar.GetCount(1)) : null;
        m_rewardForAd.Clear();
        holder.Items = GetReward(bundle, blueprintStepChance);
        holder.FirstTime = [.. firstTime.OfType<ItemDropData>().Select(drop => new SecureItemPack(drop.ItemId, drop.MaxCount))];
        DropItems = [.. bundle.Items.Concat(firstTime).Where(drop => IsSound(drop, bundle))];
    }

    /// <summary>Replaces the waiting data banks: logbooks worth the player's level, and player experience.</summary>
    public void GenerateAdditionalRewards(DatabanksRewardData? databanksReward, int playerExperienceReward, bool unpaid = false) =>
        GetHolder(unpaid).Databanks = databanksReward is { Enabled: true } ? GetDatabanks(playerExperienceReward) : [];

    /// <summary>Grants what is waiting, and answers it with equal items stacked.</summary>
    public List<SecureItemPack> AddAllItemsToInventory() => Grant(m_waiting);

    /// <summary>Leaves these trophies waiting, as if they had been rolled.</summary>
    public void Hold(IEnumerable<IItemPack> trophies) => Items = [.. trophies.Select(pack => new SecureItemPack(pack))];

    /// <summary>Grants the first of the rolled trophies; null when none is left.</summary>
    public SecureItemPack? GrantNextItem()
    {
        if (Items is not [var next, ..])
            return null;

        Items.RemoveAt(0);
        Grant(new Holder { Items = [next] });
        return next;
    }

    /// <summary>Grants the gifts of a first victory alone, and answers them with equal items stacked.</summary>
    public List<SecureItemPack> GrantFirstTimeRewards()
    {
        var gifts = new Holder { FirstTime = FirstTimeNotRadarReward };
        FirstTimeNotRadarReward = [];
        return Grant(gifts);
    }

    public List<SecureItemPack> GetItemsListToReceive(bool unpaid = false)
    {
        List<SecureItemPack> packs = GetHolder(unpaid).Packs;
        if (!unpaid)
            m_rewardForAd.AddRange(packs);
        return ItemHelper.Merge(packs);
    }

    public void ClearState(bool unpaid = false)
    {
        GetHolder(unpaid).Clear();
        LoadedBundleId = 0;
    }

    /// <summary>Offers what was granted last a second time. The advertisement service pays it.</summary>
    /// <param name="reward">Paid in its place, by a page that shows more than the trophies.</param>
    public void WatchVideoAd(Action<AdsShowResult>? callback, List<SecureItemPack>? reward = null)
    {
        if (CanWatchAd)
            GameCore.Ads?.Process(GameAds.Type.Radar, OnFinished, reward ?? m_rewardForAd.ConvertAll(pack => pack.Clone()));

        void OnFinished(AdsShowResult result)
        {
            if (result == AdsShowResult.Finished)
                m_rewardForAd.Clear();
            callback?.Invoke(result);
        }
    }

    private static bool IsSound(ItemDropData? drop, ItemBundleData bundle)
    {
        if (drop?.ItemData == null)
            KzLog.Error($"NULL {(drop == null ? "drop" : "item")} data in bundle {bundle.Id}");
        return drop?.ItemData != null;
    }

    private Holder GetHolder(bool unpaid) => unpaid ? m_unpaid : m_waiting;

    // Emptied first: some items save the record as they arrive, and it must not hold them as still to be granted.
    private List<SecureItemPack> Grant(Holder holder)
    {
        List<SecureItemPack> packs = holder.Packs;
        if (packs.Count == 0)
            return packs;

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        holder.Clear();
        PlayerData.Current.Inventory.AddRange(packs);
        m_rewardForAd.AddRange(packs);
        return ItemHelper.Merge(packs);
    }

    private sealed class Holder
    {
        public List<SecureItemPack> FirstTime { get; set; } = [];
        public SecureItemPack? RadarItem { get; set; }
        public List<SecureItemPack> Items { get; set; } = [];
        public List<SecureItemPack> Databanks { get; set; } = [];

        /// <summary>Everything, in the order in which it is granted.</summary>
        public List<SecureItemPack> Packs =>
            [.. FirstTime.Append(RadarItem).Concat(Items).Concat(Databanks).OfType<SecureItemPack>().Where(pack => !pack.IsEmpty)];

        public void Clear()
        {
            FirstTime = [];
            RadarItem = null;
            Items = [];
            Databanks = [];
        }
    }
}
