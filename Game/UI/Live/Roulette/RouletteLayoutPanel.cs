/*
 * Sells spins of an event's wheel, starts them and keeps the buttons in step with them.
 * UpdateViewFrom gets the event's state, hands it to the wheel and registers the panel as a
 * receiver. From BeginSpinEvent to EndSpinEvent m_isBlocking is set, the collider window is up and
 * the spin buttons are hidden. A press goes through Roll, which may ask first, then charges, and
 * spins only if the charge succeeded. Clear undoes both the block and the registration.
 */
namespace Game.UI;

/// <summary>The wheel of an event with its buttons: several spins, and one, which an advertisement pays for where there is one.</summary>
public sealed class RouletteLayoutPanel : EventWindowElement, IRouletteEventsReceiver
{
    private const string AMOUNT_OF_TIMES_KEY = "Common_AmountOfTimes";

    [Serialize] private RouletteComponent m_roulette = null!;
    [Serialize] private UIButton2 m_rollOnce = null!, m_rollMultiple = null!;
    [Serialize] private PriceWidget m_rollOncePrice = null!, m_rollMultiplePrice = null!;
    [Serialize] private UILabel m_rollOnceCount = null!, m_rollMultipleCount = null!;
    [Serialize] private WatchAdsButton? m_watchAds;

    private RouletteState? currentState;
    /// <summary>
    /// Changes together with the collider window, in BeginSpinEvent and Unblock, so that a repeated
    /// call neither shows nor hides it twice.
    /// </summary>
    private bool m_isBlocking;

    public bool IsSpinning => m_isBlocking;

    /// <summary>
    /// May run several times for one closing, as hiding and disabling both lead here. Setting the
    /// state to null also makes a payment question that is still open lapse, see Roll.
    /// </summary>
    public void Clear()
    {
        Unblock();
        m_roulette.Clear();
        currentState?.RemoveEventReceiver(this);
        currentState = null;
    }

    public void BeginSpinEvent()
    {
        if (!m_isBlocking)
            UICore.Instance.ShowWindow<ColliderWindow>();
        m_isBlocking = true;
        ShowButtons();
        TriggerNotificationUpdate();
    }

    public void EndSpinEvent()
    {
        Unblock();
        ShowButtons();
        TriggerNotificationUpdate();
    }

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        // The view may be updated while an earlier state is held; that one must stop reporting to
        // this panel before it is replaced.
        currentState?.RemoveEventReceiver(this);
        currentState = PlayerData.Current.RouletteStateStorage.GetOrCreateState(data.ServerId, data.RouletteId);
        currentState.AssignConfig(data.RouletteId);
        m_roulette.Initialize(currentState);
        // Without a configuration there is no price to show, and the panel is not registered.
        if (currentState.CurrentConfig is not { } config)
            return;

        m_rollOnce.OnAction = RollOnce;
        m_rollMultiple.OnAction = RollMultipleTimes;
        m_rollOncePrice.SetContent(PriceOf(config, 1));
        m_rollMultiplePrice.SetContent(PriceOf(config, config.MultipleSpinAmount));
        m_rollOnceCount.SetTextById(AMOUNT_OF_TIMES_KEY, 1);
        m_rollMultipleCount.SetTextById(AMOUNT_OF_TIMES_KEY, config.MultipleSpinAmount);
        m_watchAds?.Initialize(
            config.AdsSpinType, OnAdvertisementShown, () => config.EnableAdsSpin && !m_isBlocking, TutorialType.FirstChest);
        currentState.RegisterEventReceiver(this);
        ShowButtons();
    }

    // An advertisement may become ready, or be gone, while the player looks on.
    protected override void OnFrame() => ShowSingleSpin();

    // An event that ends during a spin takes the page along, and nobody would lift the block.
    protected override void OnDisableInternal() => Clear();

    protected override void OnWindowHideInternal() => Clear();

    /// <summary>
    /// Multiplies a clone, so that the configured price keeps its count: at 3 a spin, 10 spins give
    /// a clone with 30. The product saturates instead of overflowing. Null stands for a price of
    /// another type.
    /// </summary>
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

    /// <summary>
    /// False without a state, a configuration or a supported price, and when the checkout fails.
    /// Roll answers each of these with the offer.
    /// </summary>
    private bool TryChargeCurrencyForSpin(int spins) =>
        currentState?.CurrentConfig is { } config && PriceOf(config, spins) is { } price
            && price.Charge().ResultType == CheckoutResultType.Success;

    private void RollOnce() => Roll(1, m_roulette.Spin);

    private void RollMultipleTimes()
    {
        // The amount is read once, so the number of spins paid for is also the number made.
        if (currentState is { CurrentConfig.MultipleSpinAmount: var amount } state)
            Roll(amount, () => state.MakeMultipleSpin(amount));
        else
            ShowOffer();
    }

    /// <summary>Asks before gold is spent. What an event gives for its wheel has no other use.</summary>
    private void Roll(int spins, Action spin)
    {
        // Kept to be compared when the answer comes. Without a price there is nothing to ask:
        // ChargeAndSpin runs at once, its charge fails and the offer opens.
        RouletteState? asked = currentState;
        if (asked?.CurrentConfig is { } config && PriceOf(config, spins) is { } price)
            PaymentQuestion.AskIfDear(price, ChargeAndSpin, "Roulette_Confirmation", spins);
        else
            ChargeAndSpin();

        void ChargeAndSpin()
        {
            // The event may have ended, and taken its page along, before the player answered.
            if (currentState != asked)
                return;

            if (TryChargeCurrencyForSpin(spins))
                spin();
            else
                ShowOffer();
        }
    }

    private void ShowOffer()
    {
        if (currentState is null)
            VIPStore.Open();
        else
            currentState.ShowBuySpinResourceOffer();
    }

    private void ShowButtons()
    {
        m_rollMultiple.obj.SetActive(!m_isBlocking);
        // Updated before ShowSingleSpin, which reads IsShown to decide whether the paid button
        // gives way.
        m_watchAds?.UpdateWatchAdButton();
        ShowSingleSpin();
    }

    /// <summary>One spin is either free or paid for.</summary>
    private void ShowSingleSpin() => m_rollOnce.obj.SetActive(!m_isBlocking && m_watchAds is not { IsShown: true });

    private void OnAdvertisementShown(AdsShowResult result)
    {
        // A finished advertisement is the payment, so the wheel spins without a charge. After
        // another result no spin starts whose events would refresh the buttons.
        if (result == AdsShowResult.Finished)
            m_roulette.Spin();
        else
            ShowButtons();
    }
}
