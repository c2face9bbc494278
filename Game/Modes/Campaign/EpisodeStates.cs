namespace Game.Modes;

/// <summary>The ship's place on each episode's map, and what the player buys for the campaign each day: fuel and more tries.</summary>
public sealed class EpisodeStates
{
    public static EpisodeStates Instance => PlayerData.Current.Episodes;

    [Member(1), Key("list")] public List<EpisodeState> List { get; set; } = [];

    /// <summary>The start of the game day to which the two counts below belong.</summary>
    [Member(2), Key("curr_date"), Moment(nameof(TimeManager.CurrentDayStart))] public DateTime CurrentDate { get; set; }

    [Member(3), Key("st_purchase_count")] public int StaminaPurchaseCount { get; set; }
    [Member(5), Key("mission_reset_count")] public Dictionary<int, int> MissionToResetCount { get; set; } = [];

    private static CampaignConfig Config => GeneralData.Current.CampaignConfig;
    private static int VIPLevel => PlayerData.Current.VIPLevel;

    /// <summary>Brings the day's raid tickets from now on.</summary>
    public static void Init()
    {
        DailyLogicTimer.OnDayStart -= SendDailyRaidRickets;
        DailyLogicTimer.OnDayStart += SendDailyRaidRickets;
        PlayerData.OnVIPExpChanged -= OnVIPExpAdded;
        PlayerData.OnVIPExpChanged += OnVIPExpAdded;
    }

    /// <summary>Replaces yesterday's mail with raid tickets by today's.</summary>
    public static void SendDailyRaidRickets()
    {
        PlayerData player = PlayerData.Current;
        player.Mail.RemoveAll(mail => mail is DailyRaidTicketsMessage);
        int tickets = Config.VipToDailyRaidTickets.EvaluateAndRoundToInt(VIPLevel);
        if (tickets > 0)
        {
            float boost = GameplayEventHelper.GetPromotionBoost(promotion => promotion.BattleRaidTicketsBoost);
            player.AddToMailFromSystem(new DailyRaidTicketsMessage((int)(boost * tickets)));
        }
    }

    /// <summary>Makes the entry of an episode that has none. Null when there is no such episode.</summary>
    public EpisodeState? GetState(int episodeId)
    {
        if (EpisodeData.Get(episodeId) == null)
        {
            KzLog.Error($"Can't get episode with id {episodeId}");
            return null;
        }

        EpisodeState? state = List.Find(known => known.EpisodeId == episodeId);
        if (state == null)
            List.Add(state = new EpisodeState { EpisodeId = episodeId });
        return state;
    }

    /// <summary>Starts counting anew when a game day has begun.</summary>
    public void UpdateCurrentDate()
    {
        if (CurrentDate == TimeManager.CurrentDayStart)
            return;

        CurrentDate = TimeManager.CurrentDayStart;
        StaminaPurchaseCount = 0;
        MissionToResetCount.Clear();
    }

    public int GetMaxStaminaPurchaseCount() => Config.VipToMaxStaminaPurchase.EvaluateAndRoundToInt(VIPLevel);

    public bool HasRunOutOfStaminaPurchases()
    {
        UpdateCurrentDate();
        return StaminaPurchaseCount >= GetMaxStaminaPurchaseCount();
    }

    public ResourcePrice GetStaminaPurchasePrice()
    {
        UpdateCurrentDate();
        int amount = Config.StaminaPurchaseToPrice.EvaluateAndRoundToInt(StaminaPurchaseCount + 1);
        return new ResourcePrice(Config.StaminaPurchaseCurrency, amount);
    }

    public bool CanPurchaseStamina() => !HasRunOutOfStaminaPurchases() && GetStaminaPurchasePrice().CanCharge();

    /// <returns>The stamina gained, or -1.</returns>
    public int PurchaseStamina()
    {
        if (!CanPurchaseStamina())
            return -1;

        int gained = Config.StaminaPurchaseValue;
        var fuel = new ItemPack(CurrencyStorage.GetResourceId(CurrencyType.Stamina), gained);
        if (!InnerPurchase.Pay(GetStaminaPurchasePrice(), "stamina_purchase", [fuel]))
            return -1;

        PlayerData.Current.Inventory.AddResource(CurrencyType.Stamina, gained);
        StaminaPurchaseCount++;
        return gained;
    }

    public int GetMaxDailyRetryResetCount() => Config.VipToMaxDailyRetryResets.EvaluateAndRoundToInt(VIPLevel);

    public int GetDailyRetryResets(MissionData mission) => MissionToResetCount.GetValueOrDefault(mission.Id);

    public bool HasRunOutOfDaileRetryResets(MissionData mission)
    {
        UpdateCurrentDate();
        return GetDailyRetryResets(mission) >= GetMaxDailyRetryResetCount();
    }

    public ResourcePrice GetDailyRetryResetPrice(MissionData mission)
    {
        UpdateCurrentDate();
        int amount = Config.DailyRetryResetToPrice.EvaluateAndRoundToInt(GetDailyRetryResets(mission) + 1);
        return new ResourcePrice(Config.DailyRetryResetCurrency, amount);
    }

    public bool CanResetDailyRetries(MissionData mission) =>
        !HasRunOutOfDaileRetryResets(mission) && GetDailyRetryResetPrice(mission).CanCharge();

    /// <summary>Buys back the day's tries of a mission, on every difficulty.</summary>
    public bool ResetDailyRetries(MissionData mission)
    {
        if (!CanResetDailyRetries(mission) || GetDailyRetryResetPrice(mission).Charge().ResultType != CheckoutResultType.Success)
            return false;

        PlayerData.Current.GetMissionStats(mission).RestoreRetries();
        MissionToResetCount[mission.Id] = GetDailyRetryResets(mission) + 1;
        return true;
    }

    /// <summary>Whoever had no tickets before gets those of today at once.</summary>
    private static void OnVIPExpAdded(int previousVip, int currentVip)
    {
        if (currentVip > previousVip && Config.VipToDailyRaidTickets.EvaluateAndRoundToInt(previousVip) < 1)
            SendDailyRaidRickets();
    }
}
