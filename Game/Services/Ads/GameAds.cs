namespace Game.Services;

/// <summary>How the showing of an advertisement ended.</summary>
public enum AdsShowResult { Failed = 0, Skipped = 1, Finished = 2 }

/// <summary>
/// Advertisements that the player may watch for a reward. Each type has its tries, which a timer refills all at once.
/// </summary>
public sealed partial class GameAds : Component
{
    private const string TIMER_PREFIX = "ad_";
    private const float CHECK_TIME = 10;
    private const int SECONDS_PER_MINUTE = 60;

    private static bool _isShowing;

    private float _checkTime;

    static GameAds() => App.reset += () => _isShowing = false;

    /// <summary>Where an advertisement is offered.</summary>
    public enum Type
    {
        Stamina = 0,
        Silver = 1,
        Radar = 2,
        Raid = 3,
        Gold = 4,
        Quest = 5,
        Arena = 6,
        DailyReward = 7,
        Containers = 8,
        Trial = 9,
        VipStore = 10,
        XMasChest22 = 11,
        Roulette1 = 12,
        Roulette2 = 13,
        Roulette3 = 14,
        Roulette4 = 15,
        Roulette5 = 16,
    }

    public static IReadOnlyList<Type> AllTypes { get; } = Enum.GetValues<Type>();
    public static IReadOnlyList<AdProviderTypes> ProviderTypes { get; } = Enum.GetValues<AdProviderTypes>();

    public static bool IsShowing => GameAdsProvider.IsShowing || _isShowing;
    public static bool IsSupported => GameAdsProvider.IsSupported && !RuntimeApplication.IsWeb;

    /// <summary>The player gets his rewards without watching. Follows his rights with a delay of some seconds.</summary>
    public bool AdsSkipAvailable { get; private set; }

    private static bool CanRun => IsSupported && GameAdsProvider.IsInitialized && DataSync.IsInit;

    public static Data? GetData(Type type) => GeneralData.Current.AdsStorage.Items.Find(item => item.Type == type);

    /// <summary>Looked up at every use: a new synchronisation replaces the record, also while an advertisement runs.</summary>
    public static State? GetState(Type type)
    {
        if (!DataSync.IsInit)
            return null;

        List<State> states = PlayerData.Current.AdStates;
        if (states.Find(entry => entry.Type == type) is { } known)
            return known;

        var state = new State { Type = type, TryCount = Math.Max(GetData(type)?.MaxTryCount ?? 0, 0) };
        states.Add(state);
        return state;
    }

    public static int GetCoolDawnSeconds(Type type) => (GetData(type)?.Cooldown ?? 0) * SECONDS_PER_MINUTE;

    public static string GetTimerId(Type type) => $"{TIMER_PREFIX}{type}";

    public static bool IsTimerExist(Type type) => TimersInfo.TimerExists(GetTimerId(type));

    public static void AddTimer(Type type) =>
        TimerManager.AddTimer(Source.Ad, Math.Max(GetCoolDawnSeconds(type), 1), Perk.None, GetTimerId(type));

    /// <summary>When the tries of the type are refilled, on the player's clock.</summary>
    public static DateTime GetActivationAdsTime(Type type) =>
        TimeManager.CurrentDateTime.AddSeconds(TimersInfo.SecondsLeftOnTimer(GetTimerId(type)));

    /// <summary>Listens to the cooldowns. Whoever sets up the timers forgets their listeners, so this comes after it.</summary>
    public static void UpdateTimer()
    {
        TimerManager.Handlers.RemoveCompletedHandler(Source.Ad, OnTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Ad, OnTimerCompleted);
    }

    public bool HasTries(Type type)
    {
        if (GetData(type) is not { } data || GetState(type) is not { } state)
            return false;
        if (state.TryCount > 0)
            return true;

        EnsureTimer(data);
        return false;
    }

    /// <summary>Whether an advertisement may be offered now.</summary>
    public bool IsReady(Type type)
    {
        if (AdsSkipAvailable && HasTries(type))
            return true;
        return IsSupported && GameAdsProvider.IsInitialized && GetData(type) is { MaxTryCount: > 0 } && HasTries(type) &&
            GameAdsProvider.IsReady();
    }

    /// <summary>Shows an advertisement, or pays at once to a player who may skip it. False when there is none to watch.</summary>
    /// <param name="reward">Paid in place of the configured reward.</param>
    public bool Process(Type type, Action<AdsShowResult>? onFinished, List<SecureItemPack>? reward = null)
    {
        if (IsShowing || !IsReady(type) || GetState(type) is not { } state || GetData(type) is not { } data)
            return false;

        state.TryCount = Math.Min(state.TryCount, data.MaxTryCount);
        if (AdsSkipAvailable)
        {
            OnResult(AdsShowResult.Finished);
            return true;
        }

        _isShowing = true;
        GameAdsProvider.Show(OnResult);
        EventManager.SendAdStarted();
        return GameAdsProvider.IsShowing;

        void OnResult(AdsShowResult result) => Finish(type, result, reward, onFinished);
    }

    protected override void OnWake()
    {
        UpdateTimer();
        if (IsSupported && !GameAdsProvider.IsInitialized)
            GameAdsProvider.Initialize();
    }

    protected override void OnFrame()
    {
        if (!CanRun || (_checkTime -= Time.unscaledDelta) >= 0)
            return;

        _checkTime = CHECK_TIME;
        if (GameCore.Instance?.Session != null)
            AdsSkipAvailable = PlayerData.Current.VIPLevel >= PlayerData.Current.NoAdsVIPLevel || HasSubscriptionWithoutAds();

        // A cooldown that the server has shortened also shortens the waits that have begun.
        foreach (Type type in AllTypes)
        {
            if (GetData(type) != null && IsTimerExist(type) && TimersInfo.SecondsLeftOnTimer(GetTimerId(type)) > GetCoolDawnSeconds(type))
                TimerManager.AddOrUpdateSimpleTimer(Source.Ad, GetCoolDawnSeconds(type), GetTimerId(type));
        }
    }

    private static bool HasSubscriptionWithoutAds() => SubscriptionStates.Instance.List.Exists(subscription =>
        GeneralData.Current.IAPStore.GetSlotBySlotId(subscription.IAPStoreSlotId) is IAPStoreSlot { SubscriptionNoAds: true });

    private static void Finish(Type type, AdsShowResult result, List<SecureItemPack>? reward, Action<AdsShowResult>? onFinished)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        _isShowing = false;
        Data? data = GetData(type);
        if (result == AdsShowResult.Finished && GetState(type) is { } state)
        {
            state.TryCount--;
            if ((reward ?? data?.Reward) is { Count: > 0 } items)
                PlayerData.Current.Inventory.AddRange(items);
            PlayerData.Current.AdsWatchedCounter++;
            GameEventManager.SendEvent(new PlayerFinishedWatchingAdsEvent());
        }

        if (data != null && GetState(type)?.TryCount < data.MaxTryCount)
            EnsureTimer(data);
        EventManager.SendAdFinished(result, type, data?.Reward, itemsAlreadyAddedToInventory: true);
        onFinished?.Invoke(result);
    }

    private static void EnsureTimer(Data data)
    {
        if (data.MaxTryCount > 0 && !IsTimerExist(data.Type))
            AddTimer(data.Type);
    }

    private static void OnTimerCompleted(CompletedTimerData timer)
    {
        foreach (Type type in AllTypes)
        {
            if (GetTimerId(type) != timer.id || GetData(type) is not { } data || GetState(type) is not { } state)
                continue;

            state.TryCount = data.MaxTryCount;
            KzLog.Info($"Set Ad '{type}' try count: {data.MaxTryCount}");
        }
    }
}
