namespace Game.UI;

/// <summary>The wheel of an event with its buttons: one spin, several, or one for an advertisement.</summary>
public sealed class RouletteLayoutPanel : EventWindowElement, IRouletteEventsReceiver
{
    private const string AMOUNT_OF_TIMES_KEY = "Common_AmountOfTimes";

    [Serialize] private RouletteComponent m_roulette = null!;
    [Serialize] private UIButton2 m_rollOnce = null!, m_rollMultiple = null!;
    [Serialize] private PriceWidget m_rollOncePrice = null!, m_rollMultiplePrice = null!;
    [Serialize] private UILabel m_rollOnceCount = null!, m_rollMultipleCount = null!;
    [Serialize] private UIButton2? m_watchAds;

    private RouletteState? currentState;
    private bool m_isBlocking;

    public void Clear()
    {
        Unblock();
        m_roulette.Clear();
        currentState?.RemoveEventReceiver(this);
        currentState = null;
    }

    public void BeginSpinEvent()
    {
        m_rollOnce.obj.SetActive(false);
        m_rollMultiple.obj.SetActive(false);
        UIHelper.SetActiveIfNotNull(m_watchAds, false);
        if (!m_isBlocking)
            UICore.Instance.ShowWindow<ColliderWindow>();
        m_isBlocking = true;
        TriggerNotificationUpdate();
    }

    public void EndSpinEvent()
    {
        Unblock();
        m_rollMultiple.obj.SetActive(true);
        UpdateAdsButton();
        TriggerNotificationUpdate();
    }

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        currentState?.RemoveEventReceiver(this);
        currentState = PlayerData.Current.RouletteStateStorage.GetOrCreateState(data.ServerId, data.RouletteId);
        currentState.AssignConfig(data.RouletteId);
        m_roulette.Initialize(currentState);
        if (currentState.CurrentConfig is not { } config)
            return;

        m_rollOnce.OnAction = RollOnce;
        m_rollMultiple.OnAction = RollMultipleTimes;
        m_watchAds?.OnAction = SpinForAdvertisement;
        m_rollOncePrice.SetContent(PriceOf(config, 1));
        m_rollMultiplePrice.SetContent(PriceOf(config, config.MultipleSpinAmount));
        m_rollOnceCount.SetTextById(AMOUNT_OF_TIMES_KEY, 1);
        m_rollMultipleCount.SetTextById(AMOUNT_OF_TIMES_KEY, config.MultipleSpinAmount);
        m_rollMultiple.obj.SetActive(true);
        currentState.RegisterEventReceiver(this);
        UpdateAdsButton();
    }

    // An event that ends during a spin takes the page along, and nobody would lift the block.
    protected override void OnDisableInternal() => Clear();

    protected override void OnWindowHideInternal() => Clear();

    private static ResourcePrice? PriceOf(RouletteConfig config, int spins)
    {
        if (config.SpinResource.Clone() is not ResourcePrice price)
        {
            KzLog.Error($"Price type {config.SpinResource.GetType().Name} is not supported");
            return null;
        }

        price.Count = Saturating.Multiply(price.Count, spins);
        return price;
    }

    private void Unblock()
    {
        if (m_isBlocking)
            UICore.Instance?.HideWindow<ColliderWindow>();
        m_isBlocking = false;
    }

    private bool TryChargeCurrencyForSpin(int spins) =>
        currentState?.CurrentConfig is { } config && PriceOf(config, spins) is { } price
            && price.Charge().ResultType == CheckoutResultType.Success;

    private void RollOnce()
    {
        if (TryChargeCurrencyForSpin(1))
            m_roulette.Spin();
        else
            ShowOffer();
    }

    private void RollMultipleTimes()
    {
        if (currentState?.CurrentConfig is { MultipleSpinAmount: var amount } && TryChargeCurrencyForSpin(amount))
            currentState.MakeMultipleSpin(amount);
        else
            ShowOffer();
    }

    private void ShowOffer()
    {
        if (currentState is null)
            VIPStore.Open();
        else
            currentState.ShowBuySpinResourceOffer();
    }

    private void UpdateAdsButton()
    {
        bool canWatch = m_watchAds is not null && currentState?.CurrentConfig is { EnableAdsSpin: true } config
            && GameAds.IsSupported && !GameAds.IsShowing && GameCore.Ads is { } ads && ads.IsReady(config.AdsSpinType)
            && ads.HasTries(config.AdsSpinType);
        UIHelper.SetActiveIfNotNull(m_watchAds, canWatch);
        m_rollOnce.obj.SetActive(!canWatch);
    }

    private void SpinForAdvertisement()
    {
        if (currentState?.CurrentConfig is not { } config)
            return;

        GameCore.Ads?.Process(config.AdsSpinType, result =>
        {
            if (result == AdsShowResult.Finished)
                m_roulette.Spin();
            else
                UpdateAdsButton();
        });
    }
}
