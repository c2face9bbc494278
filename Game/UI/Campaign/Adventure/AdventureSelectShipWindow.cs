/*
 * Lets the player pick a ship for a space adventure and start the flight, or buy a try when none
 * is left. OnFill takes config and state from the storage by the ids in CurrentContext, then
 * ShowShips draws the cards and ShowStart the counter and the button. The chosen index lives in
 * the state, not in the window, so a click on a card writes it there and draws both again. The
 * daily timer drives the countdown and, when it runs out, a new OnFill. A config needs at least
 * one available ship.
 */
namespace Game.UI;

/// <summary>The choice of a ship for a space adventure, and the tries that are left today.</summary>
public sealed class AdventureSelectShipWindow : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour
{
    private const Source RESET_SOURCE = Source.DailyLogicGMT0;

    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UIButton2 m_rulesButton = null!;
    [Serialize] private UIButton2 m_startButton = null!;

    // The two looks of the start button.
    [Serialize] private SceneObject m_startLook = null!;
    [Serialize] private SceneObject m_buyLook = null!;

    [Serialize] private UILabel m_triesLabel = null!;
    [Serialize] private UILabel m_startHint = null!;
    [Serialize] private UILabel m_triesTimer = null!;
    [Serialize] private UILabel m_buyLabel = null!;
    [Serialize] private PriceWidget m_price = null!;
    [Serialize] private List<AdventureSelectShipWidget> m_ships = [];

    /// <summary>
    /// The defaults let OnFill draw the window even when there is no storage to ask.
    /// </summary>
    private SpaceAdventureConfig m_currentConfig = SpaceAdventureConfig.DefaultConfig;
    private SpaceAdventureState m_currentState = new();
    private PurchasableTryContainer m_tryContainer = new();
    private bool m_isFirstShipInFleet;
    private bool m_canStart;

    public Context? CurrentContext { get; set; }
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;

    private PurchasableTryHandler Tries => m_currentState.TryHandler;

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_startButton.OnAction = StartOrBuy;
        m_rulesButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("events_rules");
            WindowStack.Instance?.Push<RulesWindow>(rules =>
            {
                rules.CurrentMode = RulesWindow.Mode.Rules;
                rules.HintId = HintStorage.Const.SpaceAdventureRules?.Id ?? -1;
            });
        };
    }

    protected override void OnShow()
    {
        TimerHandlersManager timers = TimerManager.Handlers;
        Listen(() => timers.AppendTickHandler(RESET_SOURCE, OnTick), () => timers.RemoveTickHandler(RESET_SOURCE, OnTick));
        Listen(() => timers.AppendCompletedHandlerToFront(RESET_SOURCE, OnReset),
            () => timers.RemoveCompletedHandler(RESET_SOURCE, OnReset));
        // Run once by hand, so that the countdown is filled in before the first tick comes.
        OnTick(RESET_SOURCE.ToString());
        if (CurrentContext is { } context)
            StartRoutine(EventEnd.Follow(this, context.EventId));
    }

    protected override void OnFill()
    {
        Context context = CurrentContext ?? new Context();
        if (SpaceAdventureStateStorage.Instance is { } storage)
        {
            m_currentConfig = storage.GetConfigBy(context.ConfigId) ?? SpaceAdventureConfig.DefaultConfig;

            // A new day's tries come with the question for the state.
            m_currentState = storage.GetOrCreateState(context.EventId, context.ConfigId);
        }

        m_tryContainer = m_currentConfig.PurchasableTrySource;
        ShowShips();
        ShowStart();
    }

    protected override void OnWindowUpdate()
    {
        if (Switches.Has("developer") && Input.Down(Key.H))
        {
            m_currentState.ResetTriesCount();
            ShowStart();
        }
    }

    /// <summary>
    /// ShowShips sets these handlers again at the next fill.
    /// </summary>
    protected override void OnHide() => m_ships.ForEach(static ship => ship.OnSelected = null);

    [Sample]
    private static void FirstVisit(AdventureSelectShipWindow window) => window.CurrentContext = SampleAdventures.Prepare();

    [Sample]
    private static void ABoughtTry(AdventureSelectShipWindow window)
    {
        window.CurrentContext = SampleAdventures.Prepare();
        SpaceAdventureState state = SampleAdventures.State;
        // With the free tries spent and none bought, TryCounter.Of finds 0 left, and the window
        // shows the buy look if the config has tries for sale.
        state.TryHandler.TriesSpent = state.TryHandler.TryContainer.MaxFreeTries;
    }

    private void ShowShips()
    {
        // The stored index may not fit this config: with three ships, 5 becomes 2 and -1 becomes
        // 0. An empty list would make the upper bound -1, and Math.Clamp throws when that lies
        // below the lower one.
        int selected = Math.Clamp(m_currentState.LastSelectedShipIndex, 0, m_currentConfig.AvailableShips.Count - 1);
        UIHelper.InitWidgets(m_ships, m_currentConfig.AvailableShips.Count, (i, card) =>
        {
            card.OnSelected = OnShipSelected;
            card.SetContent(m_currentConfig.AvailableShips[i], i == selected, i);
        });
    }

    private void OnShipSelected(int index)
    {
        // Written first, as ShowShips and ShowStart read the index back from the state.
        m_currentState.UpdateLastSelectedShipIndex(index);
        ShowShips();
        ShowStart();
    }

    private void ShowStart()
    {
        var tries = TryCounter.Of(m_tryContainer, Tries);
        m_startLook.SetActive(!tries.IsForSale);
        m_buyLook.SetActive(tries.IsForSale);
        m_triesLabel.SetTextById(
            tries.IsForSale ? "AdventureSelectShipWindow_ForSale" : "AdventureSelectShipWindow_Purchases", tries.Left, tries.Total);
        m_canStart = tries.CanStart;
        if (tries.IsForSale)
        {
            m_buyLabel.SetTextById("Button_Buy");
            // The price depends on how many tries were bought already, so it is asked anew at each
            // drawing.
            m_price.SetContent(m_tryContainer.GetTryPrice(Tries.AdditionalTriesPurchased));
        }

        m_isFirstShipInFleet = AdventureSelectShipWidget.IsReady(m_currentConfig.AvailableShips[0]);
        // The first ship being ready is enough at any index; without her, only an index above 0
        // counts as having a ship.
        bool hasShip = m_isFirstShipInFleet || m_currentState.LastSelectedShipIndex > 0;
        m_startHint.SetTextById(hasShip ? "AdventureSelectShipWindow_CanStart" : "AdventureSelectShipWindow_NoShips");
        m_startButton.isEnabled = m_canStart && hasShip;
    }

    private void StartOrBuy()
    {
        Context context = CurrentContext ?? new Context();
        // The counts are read afresh, not taken from m_canStart, which is true for a sale as well
        // as for a start.
        if (Tries.TriesLeft > 0)
        {
            // Set before the transition begins, since RacingGamePanel.ApplySettings finds the
            // flight's state through it.
            SpaceAdventureWorldMap.Context = new SpaceAdventureWorldMap.AdventureContext(context.EventId, context.ConfigId);
            int ship = m_currentConfig.AvailableShips[Math.Clamp(m_currentState.LastSelectedShipIndex, 0,
                m_currentConfig.AvailableShips.Count - 1)].ShipId;
            EventManager.SendSpaceAdventureBeginEvent(context.EventId, context.ConfigId, ship, Tries.TriesSpent);
            GameStateTransitionTask.Start(GameState.SpaceAdventure01);
        }
        else if (Tries.AdditionalTriesLeft > 0 && m_tryContainer.GetTryPrice(Tries.AdditionalTriesPurchased) is { } price)
        {
            PaymentQuestion.AskIfDear(price, BuyTry);
        }
    }

    /// <summary>
    /// Handed to PaymentQuestion as the answer to a yes. Only a purchase that went through is
    /// committed and drawn; the player then presses the button again to fly.
    /// </summary>
    private void BuyTry()
    {
        // A new day may have brought free tries while the player was asked.
        if (Tries.TriesLeft > 0 || !Tries.PurchaseAdditionTry())
            return;

        DataSync.CommitAll();
        ShowStart();
    }

    private void OnTick(string id) =>
        m_triesTimer.SetTextById("AdventureSelectShipWindow_TriesTimer", TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(id)));

    private void OnReset(CompletedTimerData data) => OnFill();

    /// <summary>Which event's adventure it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
        public int ConfigId { get; set; } = -1;
    }

    /// <summary>What the start button and the counter beside it show.</summary>
    /// <param name="Left">Of <paramref name="Total"/>: tries, or, when those are spent, tries that are for sale.</param>
    public readonly record struct TryCounter(bool IsForSale, int Left, int Total, bool CanStart)
    {
        /// <summary>
        /// Counts the tries left as free plus bought minus spent. With 3 free, 1 bought, 2 spent
        /// and 5 priced, 2 of 4 are left and a flight can start. With 4 spent none is left, but 1
        /// bought is under 5, so it turns to the sale and shows 4 of 5. With all 5 bought and 8
        /// spent it shows 0 of 8, and CanStart is false, which disables the button.
        /// </summary>
        public static TryCounter Of(PurchasableTryContainer container, PurchasableTryHandler tries)
        {
            int free = container.MaxFreeTries;
            int bought = tries.AdditionalTriesPurchased;
            int priced = container.AmountOfPurchasableTries;
            int left = free + bought - tries.TriesSpent;
            bool isForSale = left < 1 && bought < priced;
            return isForSale ? new TryCounter(true, priced - bought, priced, true) : new TryCounter(false, left, free + bought, left >= 1);
        }
    }
}
