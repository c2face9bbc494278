/*
 * Shared course of a sale window: the opener puts the offer into Data, OnInit wires the buttons,
 * OnShow subscribes to the events that can end the sale, and OnFill lets the subclass draw through
 * UpdateContent. Buying and closing each run a delegate from Data and then hide the window; a
 * completed offer timer or the event of the offers window takes the closing path too. Data has to
 * be set before OnShow, because the timer handlers are subscribed only when it carries a timer id.
 */
namespace Game.UI;

/// <summary>
/// Base of the windows that show a ship before it is bought. The store waits below, unseen, and comes back when they close.
/// </summary>
public abstract class VipStoreSaleWindow : Window
{
    [Serialize] private UIButton2 m_closeButton = null!, m_buyButton = null!;
    [Serialize] private UILabel m_slotDurationTimer = null!;
    [Serialize] private PriceWithDiscountWidget m_priceWithDiscountWidget = null!;
    [Serialize] private WindowLightSettingsApplier? m_lightingApplier;
    [Serialize] protected ShipModelWidget m_shipModel = null!;
    [Serialize] protected UILabel m_shipName = null!;
    [Serialize] protected Sprite m_role = null!;

    public VipStorePurchaseDataWrapper? Data { get; set; }

    public bool TimerEnabled => !string.IsNullOrEmpty(Data?.TimerId);

    /// <summary>Whether the countdown goes with its last second.</summary>
    protected virtual bool HidesEndedTimer => false;

    public void TriggerPurchase()
    {
        // If starting the purchase throws, the fault is reported and the close delegate runs, so
        // the player gets back what lies below. Without a fault only the purchase delegate runs.
        // The window hides in both cases.
        try
        {
            Data?.OnPurchaseIntent();
        }
        catch (Exception fault)
        {
            EventManager.SendGameError(GetType().Name, fault.ToString());
            Data?.OnCloseIntent?.Invoke();
        }

        Hide();
    }

    public void PlayerCloseIntent()
    {
        Data?.OnCloseIntent?.Invoke();
        Hide();
    }

    /// <summary>
    /// Hides without running OnCloseIntent, unlike PlayerCloseIntent. Being declared new, it is
    /// chosen only by calls through this type or its subclasses.
    /// </summary>
    public new void Close() => Hide();

    public void SetupPrice()
    {
        if (Data is { } data)
            m_priceWithDiscountWidget.SetupPrice(new(data.CurrentPrice, data.OldPrice, data.DiscountValue));
    }

    public void UpdateTimer()
    {
        // Without a timer the count is 0 and the label is switched off. The text gets one second
        // less than is left, so 60 seconds are formatted as 59.
        int left = TimerEnabled ? TimersInfo.SecondsLeftOnTimer(Data!.TimerId!) : 0;
        m_slotDurationTimer.obj.SetActive(TimerEnabled && (left > 0 || !HidesEndedTimer));
        m_slotDurationTimer.SetTextById("ChallengeWindow_AvailableUntil", TimeFormatter.GetTimerString(left - 1));
    }

    public abstract void UpdateContent();

    protected override void OnInit()
    {
        m_closeButton.OnAction = PlayerCloseIntent;
        m_buyButton.OnAction = TriggerPurchase;
        BindInputEvent(InputEvent.ButtonBack, PlayerCloseIntent);
    }

    protected override void OnShow()
    {
        m_lightingApplier?.Apply();

        // An offer that comes up wants the whole screen.
        Listen(() => IAPStoreOffersWindowNew.OnCloseOrSwitch += PlayerCloseIntent,
            () => IAPStoreOffersWindowNew.OnCloseOrSwitch -= PlayerCloseIntent);
        if (TimerEnabled)
        {
            Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Offer, OnTimerCompleted),
                () => TimerManager.Handlers.RemoveCompletedHandler(Source.Offer, OnTimerCompleted));
            Listen(() => TimerManager.Handlers.AppendTickHandler(Source.Offer, OnTimerTick),
                () => TimerManager.Handlers.RemoveTickHandler(Source.Offer, OnTimerTick));
        }
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnHide()
    {
        m_lightingApplier?.Revert();
        m_shipModel.DestroyModel();
    }

    /// <summary>Shows a ship as it will stand in the hangar.</summary>
    protected void ShowShip(HeroInstance ship)
    {
        m_shipName.text = ship.Name;
        m_role.ShowIcon(ship.BaseData?.Role?.Icon);
        // A refill with the same prefab stops here, so the loaded model and the angle the player
        // turned it to stay as they are. The name and role above are refreshed either way.
        if (m_shipModel.ModelHasLoaded(out string shown) && shown == ship.GetCurrentPrefab())
            return;

        m_shipModel.LoadModel(ship);
        m_shipModel.SetEnabled(true);
        m_shipModel.RotateWidget?.Reset(instant: true);
    }

    private void OnTimerCompleted(CompletedTimerData data)
    {
        if (obj.active)
            PlayerCloseIntent();
    }

    private void OnTimerTick(string id)
    {
        if (obj.active)
            UpdateTimer();
    }
}
