namespace Game.Modes;

/// <summary>
/// What the player's salvagers have found while he was away. They gather until their hold is full, which its timer says, and go on
/// once he has emptied it. How much they find follows his campaign, and his Patron level adds to it.
/// </summary>
public sealed partial class SpaceLootState
{
    public const string MAX_CAPACITY_TIMER_ID = "SpaceLootCapacity";

    private const int SHOWN_REWARDS = 3, DEFAULT_STEP = 5;

    private SpaceLootConfig.LootSource? m_lootSource;

    /// <summary>The level in force has changed, and with it rates and capacity.</summary>
    public Action<SpaceLootConfig.LootSource, SpaceLootConfig.LootSource.Level>? OnSourceLevelChanged { get; set; }

    public Action? OnContentUpdated { get; set; }

    public static Source SpaceLootTimerSource => Source.SpaceLoot;

    /// <summary>From before the loot had groups; moved once.</summary>
    [Member(0), Key("gained_items")] public List<SecureItemPack> GainedItemsOld { get; set; } = [];

    /// <summary>The seconds for which each reward has been gathered since the hold was last emptied.</summary>
    [Member(1), Key("reward_progress_seconds")] public Dictionary<string, int> RewardProgressSeconds { get; set; } = [];

    /// <summary>The server's time.</summary>
    [Member(2), Key("last_claim_timestamp"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int LastClaimTimestampSeconds { get; set; }

    /// <summary>How far each reward's progress was when it was last found.</summary>
    [Member(3), Key("last_reward_received_timestamp")] public Dictionary<string, int> LastRewardReceivedTimestamp { get; set; } = [];

    /// <summary>What waits for the player.</summary>
    [Member(4), Key("gained_items_by_type")] public List<ItemsGroup> GainedItemsByType { get; set; } = [];

    [Member(5), Key("items_transfer_success")] public bool ItemsTransferSuccess { get; set; }

    public SpaceLootConfig.LootSource.Level? CurrentLevel { get; private set; }
    public SpaceLootConfig.LootSourceModifier? CurrentModifier { get; private set; }
    public bool IsActive => m_lootSource is not null && CurrentLevel is not null;
    public int CurrentLevelIndex => CurrentLevel is { } level ? Math.Max(m_lootSource?.Levels.IndexOf(level) ?? 0, 0) : 0;

    /// <summary>How many missions lead from one level to the next.</summary>
    public int CampaignStepLength => m_lootSource?.CampaignMissionStepLength ?? DEFAULT_STEP;

    public IReadOnlyList<SpaceLootConfig.Reward> BaseRewards => [.. Rewards.Take(SHOWN_REWARDS)];
    public List<SecureItemPack> AllItems => [.. GainedItemsByType.SelectMany(group => group.Items)];

    /// <summary>The number of packs, whatever they hold.</summary>
    public int ItemsCount => GainedItemsByType.Sum(group => group.Items.Count);

    private static ClientExpressionContext ExpressionContext => ClientExpressionContext.Instance;

    private List<SpaceLootConfig.Reward> Rewards => CurrentLevel?.Rewards ?? [];

    /// <summary>What a modifier adds to a find: never less than one.</summary>
    public static int GetBonusValueForItem(int count, SpaceLootConfig.LootSourceModifier? modifier) =>
        modifier is null ? 0 : Math.Max(int.CreateSaturating(Math.Ceiling((long)count * modifier.PercentBonus / 100d)), 1);

    /// <summary>After a login, which brings the configuration.</summary>
    public void Initialize() => Initialize(PlayerSession.Config.SpaceLootConfigJSON);

    internal void Initialize(string json)
    {
        if (string.IsNullOrEmpty(json))
        {
            KzLog.Error($"Can't initialize SpaceLootState from empty config JSON! Check ZAZeri field clientConfig -> {json}");
            return;
        }

        if (SpaceLootConfig.CreateFromJSON(json) is not { } config)
        {
            KzLog.Error("SpaceLootState failed to initialize, error during config creation from json");
            return;
        }

        m_lootSource = config.Sources.FirstOrDefault();
        if (!ItemsTransferSuccess)
        {
            ItemsTransferSuccess = true;
            AddItems(SpaceLootRewardType.Default, GainedItemsOld);
            GainedItemsOld.Clear();
            DataSync.CommitAll();
        }

        if (m_lootSource is { } source)
            SetUp(source);
    }

    /// <summary>Hands everything over, beyond no cap, and sends the salvagers out again.</summary>
    public void CollectLoot()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        LastClaimTimestampSeconds = TimeManager.CurrentTimeGMT0;
        List<SecureItemPack> items = AllItems;
        EventManager.SendSpaceLootResourcesCollected(items, inventoryAlreadyChanged: false);
        PlayerData.Current.Inventory.AddRange(items);
        GameEventManager.SendEvent(new SubscriptionDailyRewardsCollectedEvent(items, isSpaceLoot: true));
        GainedItemsByType.ForEach(group => group.Items = []);
        RewardProgressSeconds.Clear();
        if (IsActive)
            ProcessGlobalTimer(reset: true);
        DataSync.CommitAll();
        Listeners.Tell(OnContentUpdated);
    }

    // Static, so that the loot of a record that has been replaced hears nothing.
    private static void ForwardGameEvent(GameEventBase gameEvent)
    {
        if (gameEvent is VIPLevelReachedEvent)
        {
            UpdateCurrentLevel();
            PlayerData.WorkingCopy?.SpaceLootState.UpdateModifier();
        }

        // This goes out before the victory is in the record.
        if (gameEvent is MissionCompletedEvent)
            App.Post(UpdateCurrentLevel);

        static void UpdateCurrentLevel() => PlayerData.WorkingCopy?.SpaceLootState.UpdateLevel();
    }

    private void SetUp(SpaceLootConfig.LootSource source)
    {
        ExpressionContext.ClearCache();
        if (!Holds(source.AvailableCondition))
            return;

        if (FindLevel(source) is not { } level)
        {
            KzLog.Error("Can't find current level for lootSource");
            return;
        }

        SetLevel(source, level);
        ProcessGlobalTimer(reset: false);
        GameEventManager.RemoveHandler(ForwardGameEvent);
        GameEventManager.AddHandler(ForwardGameEvent);
    }

    private static bool Holds(string condition) => new Expression(condition).EvaluateToBool(ExpressionContext);

    /// <summary>The last one before the first that isn't reached.</summary>
    private static SpaceLootConfig.LootSource.Level? FindLevel(SpaceLootConfig.LootSource source) =>
        source.Levels.TakeWhile(level => Holds(level.ReachCondition)).LastOrDefault();

    private void SetLevel(SpaceLootConfig.LootSource source, SpaceLootConfig.LootSource.Level level)
    {
        CurrentLevel = level;
        foreach (SpaceLootConfig.Reward reward in level.Rewards.Where(reward => reward.TransactionTimeInSeconds < 1))
            KzLog.Error($"Space loot finds no {GetRewardId(reward)}: its time is {reward.TransactionTimeInSeconds} s");

        UpdateModifier();
        Listeners.Tell(OnSourceLevelChanged, source, level);
    }

    /// <summary>The share on top follows the Patron level, which rises while the salvage stays at its own.</summary>
    private void UpdateModifier()
    {
        SpaceLootConfig.LootSourceModifier? modifier = m_lootSource?.Modifiers.FindLast(entry => Holds(entry.ActivationCondition));
        if (modifier == CurrentModifier)
            return;

        CurrentModifier = modifier;
        Listeners.Tell(OnContentUpdated);
    }

    private void UpdateLevel()
    {
        // The mission that has just been won must count.
        ExpressionContext.ClearCache();
        if (m_lootSource is not { } source || FindLevel(source) is not { } level || level.ReachCondition == CurrentLevel?.ReachCondition)
            return;

        ExtendCapacity(level);
        SetLevel(source, level);
    }
}
