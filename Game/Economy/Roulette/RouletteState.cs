namespace Game.Economy;

/// <summary>
/// The player's state at the prize wheel of one live event. The window charges for the spins and turns the wheel; what comes is decided
/// here, before it turns.
/// </summary>
public sealed partial class RouletteState : ILimitedListElement, IStateTryAccess
{
    private static readonly SeededRandom s_random = new(nameof(RouletteState));

    private readonly List<IRouletteRewardModifier> m_modifiers = [];
    private readonly List<IRouletteEventsReceiver> m_receivers = [];
    private readonly List<RouletteReward> m_rewardsToGive = [];
    private WeightedRandomizer<RouletteRewardConfig> m_randomizer = new();

    /// <summary>The spins that have won the rewards not given yet.</summary>
    private int m_spinsToPay;

    [Member(0), Key("event_id")] public int EventId { get; set; } = -1;
    [Member(1), Key("config_id")] public int ConfigId { get; set; } = -1;
    [Member(2), Key("power_panel_state")] public PowerPanelState PowerPanelState { get; set; } = new();

    /// <summary>Where the wheel came to rest, in degrees.</summary>
    [Member(3), Key("last_spin_angle")] public float LastSpinAngleZ { get; set; } = 90;

    /// <summary>The slot that the last spin has drawn.</summary>
    [Member(4), Key("next_reward_id")] public int NextRewardId { get; set; } = -1;

    /// <summary>A spin has been paid for, and its reward has yet to be given.</summary>
    [Member(5), Key("next_reward_received")] public bool NextRewardReceived { get; set; }
    [Member(6), Key("reward_additional_weights")] public RouletteStateRewardsWeights AdditionalRewardWeights { get; set; } = new();
    [Member(7), Key("total_spins_amount")] public int TotalSpinsAmount { get; set; }
    [Member(8), Key("history_reward_received")] public bool IsHistoryRewardReceived { get; set; }
    [Member(9), Key("notification_showed_ts"), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(10), Key("player_notified")] public bool PlayerNotified { get; set; }
    [Member(11), Key("adventure_tries_handler")] public PurchasableTryHandler TryHandler { get; set; } = new();
    [Member(12), Key("total_awards_amount")] public int TotalAwardsAmount { get; set; }

    /// <summary>Follows from the event and the configuration.</summary>
    public string Id
    {
        get => RouletteStateStorage.BuildId(EventId, ConfigId);
        set { }
    }

    public int TriesLeft => TryHandler.TriesLeft + AdditionalTriesLeft;
    public int AdditionalTriesLeft => TryHandler.AdditionalTriesLeft;

    public RouletteConfig? CurrentConfig
    {
        get
        {
            RouletteConfig? config = RouletteStateStorage.RouletteConfigs.Find(config => config.Id == ConfigId);
            if (ConfigId == -1)
                KzLog.Error("Something wrong, config id is -1 and not initialized");
            else if (config == null)
                KzLog.Error("Found config is null");
            return ConfigId == -1 ? null : config;
        }
    }

    /// <summary>Makes the wheel ready. Windows call this before the first spin.</summary>
    public void AssignConfig(int configId)
    {
        ConfigId = configId;
        if (CurrentConfig is not { } config)
            return;

        m_modifiers.Clear();
        m_modifiers.Add(PowerPanelState);
        m_modifiers.ForEach(modifier => modifier.LoadConfig(config));
        FillRandomizer(config);

        // The panel comes first, since the others read it.
        if (!m_receivers.Contains(PowerPanelState))
            m_receivers.Insert(0, PowerPanelState);
        UpdateTimer();
    }

    /// <summary>Draws the slot at which the wheel is to stop; -1 without a configuration.</summary>
    public void BeginSpin(out int rewardSlotId)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        rewardSlotId = -1;
        if (CurrentConfig is not { } config)
            return;

        GameEventManager.SendEvent(new RouletteSpinEvent(config.Id, (config.SpinResource as ResourcePrice)?.Count ?? 0));
        m_receivers.ForEach(receiver => receiver.BeginSpinEvent());
        FillRandomizer(config);
        rewardSlotId = NextRewardId = m_randomizer.Pick(s_random.NextDouble())?.SlotId ?? -1;
        TotalSpinsAmount++;
    }

    /// <summary>Collects what the drawn slot holds.</summary>
    /// <param name="forceGiveReward">Gives it, and whatever was collected before, at once.</param>
    /// <returns>The number of items given.</returns>
    public int FinishSpin(float currentAngle, bool forceGiveReward)
    {
        LastSpinAngleZ = currentAngle;
        if (CurrentConfig?.RewardConfigs.Find(reward => reward.SlotId == NextRewardId) is { } drawn)
        {
            m_rewardsToGive.AddRange(GetReward(drawn));
            m_spinsToPay++;
        }

        AdditionalRewardWeights.RewardToAdditionalWeight.Remove(NextRewardId);
        NextRewardReceived = false;
        int given = forceGiveReward ? GiveRewards() : 0;
        m_receivers.ForEach(receiver => receiver.EndSpinEvent());
        return given;
    }

    /// <returns>The number of items given.</returns>
    public int MakeMultipleSpin(int amount)
    {
        for (int spin = 0; spin < amount; spin++)
        {
            BeginSpin(out _);
            FinishSpin(LastSpinAngleZ, forceGiveReward: false);
        }

        return GiveRewards();
    }

    /// <summary>Puts everything collected into the inventory. What several spins have won is shown in a window besides.</summary>
    /// <returns>The number of items given.</returns>
    public int GiveRewards()
    {
        List<SecureItemPack> packs = m_rewardsToGive.ConvertAll(reward => reward.RewardItem.Clone());
        List<IRewardWithMultiplier> shown =
            [.. packs.Zip(m_rewardsToGive, (pack, reward) => new GenericReward(pack, reward.MultiplierToDisplay))];
        bool isSeveral = m_spinsToPay > 1;
        m_rewardsToGive.Clear();
        m_spinsToPay = 0;

        PlayerData.Current.Inventory.AddRange(packs);
        DataSync.LocalSaveAll();
        EventManager.SendRouletteEventRewardsEvent(shown, EventId);
        EventManager.SendRouletteSpinEvent(TotalSpinsAmount, EventId);
        EventManager.SendRouletteSpinCurrencyReceived(EventManager.RouletteCurrencySource.Rewards, packs);
        if (isSeveral)
            ShowRewards(shown);
        return int.CreateSaturating(packs.Sum(pack => (long)pack.Count));
    }

    public void RegisterEventReceiver(IRouletteEventsReceiver receiver)
    {
        if (!m_receivers.Contains(receiver))
            m_receivers.Add(receiver);
    }

    public void RemoveEventReceiver(IRouletteEventsReceiver receiver) => m_receivers.Remove(receiver);

    public void UpdateTimer() => m_modifiers.ForEach(modifier => modifier.UpdateTimer());

    public void Reset()
    {
        TotalSpinsAmount = 0;
        TotalAwardsAmount = 0;
        PowerPanelState.ResetState();
        AdditionalRewardWeights.RewardToAdditionalWeight.Clear();
        m_receivers.Clear();
    }

    public void AddTry(int amount) => TryHandler.AddTryFromExternalSource(amount);

    public void MarkHistoryRewardReceived() => IsHistoryRewardReceived = true;

    private List<RouletteReward> GetReward(RouletteRewardConfig drawn)
    {
        List<RouletteReward> rewards = drawn.Items.ConvertAll(pack => new RouletteReward(pack.Clone()));
        foreach (IRouletteRewardModifier modifier in m_modifiers.Where(modifier => modifier.Enabled))
            modifier.ModifyRewards(rewards);
        return rewards;
    }

    /// <summary>Made anew for each spin, so that a configuration which has just been replaced leaves nothing behind.</summary>
    private void FillRandomizer(RouletteConfig config)
    {
        m_randomizer = new WeightedRandomizer<RouletteRewardConfig>();
        Dictionary<int, int> extra = AdditionalRewardWeights.RewardToAdditionalWeight;
        foreach (RouletteRewardConfig reward in config.RewardConfigs)
        {
            int threshold = reward.AdditionalWeightSpinsThreshold;
            if (TotalSpinsAmount != 0 && threshold != 0 && TotalSpinsAmount % threshold == 0)
                extra[reward.SlotId] = reward.AdditionalWeightValue;
            m_randomizer.Set(reward, Saturating.Add(extra.GetValueOrDefault(reward.SlotId), reward.Weight));
        }
    }
}

/// <summary>The weight that slots have gained because they did not come for a while, by slot id.</summary>
public sealed class RouletteStateRewardsWeights
{
    [Member(0), Key("reward_additional_weights")] public Dictionary<int, int> RewardToAdditionalWeight { get; set; } = [];
}
