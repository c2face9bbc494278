/*
 * Shows the event boss named by CurrentContext and lets the player fight him, buy another try or
 * raise the buff. State and configuration are looked up through the event's id each time they are
 * read, and a failed lookup ends in null, which the callers take as nothing to do. UpdateContent
 * is the one full redraw: it fills the abilities and the model, then hands the same state and
 * config to the button and buff panels. It runs on show, after a purchase, on inventory changes
 * and at the start of a new day, so its steps must bear repetition.
 */
namespace Game.UI;

/// <summary>
/// The boss of a live event, who can't be killed: the day's tries against him, the buff, and the time that the event still runs.
/// </summary>
public sealed class PirateBossWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UILabel m_title = null!, m_description = null!, m_percentLeft = null!, m_buff = null!,
        m_numberOfBuffPurchasesLeft = null!;
    [Serialize] private UILabel m_triesLeft = null!, m_nextTryAvailableTimer = null!, m_buyTryLabel = null!;
    [Serialize] private ModuleWidgetBase m_activeAbility = null!, m_passiveAbility = null!, m_passiveAbility2 = null!,
        m_passiveAbility3 = null!;
    /// <summary>
    /// The buff panel and the label for the highest level are shown in turn by UpdateBuffPanel,
    /// while the button object depends on the tries that are left.
    /// </summary>
    [Serialize] private SceneObject m_buffButtonObject = null!, m_buffPanel = null!, m_maxBuffAcquiredLabel = null!;
    /// <summary>
    /// Two faces of the same battle button: one for a fight, the other with the price of a further
    /// try.
    /// </summary>
    [Serialize] private SceneObject m_battleCommonState = null!, m_battlePurchasetate = null!;
    [Serialize] private PriceWidget m_buffPrice = null!, m_purchaseTryPrice = null!;
    [Serialize] private UIButton2 m_battleButton = null!, m_buyBuffButton = null!, m_rulesButton = null!, m_leaderboardButton = null!,
        m_closeButton = null!;
    [Serialize] private ShipModelWidget m_model = null!;
    [Serialize] private UISlicedProgressBar m_percentBar = null!;

    /// <summary>
    /// To be set by the opener before the window is shown, because OnShow draws from it straight
    /// away. The default carries no event's id but -1.
    /// </summary>
    public Context CurrentContext { get; set; } = new();

    /// <summary>
    /// Null when the event has no configuration for this activity, when the storage is missing,
    /// when the state is of another type, or when the lookup throws.
    /// </summary>
    public ImmortalEventBossState? CurrentState => Attempt(() =>
        ConfigId is { } config
            ? ImmortalBossStateStorage.Instance?.GetState(CurrentContext.EventId, config) as ImmortalEventBossState : null);

    /// <summary>The same that the state plays by: the default one stands in for a configuration that is gone.</summary>
    public ImmortalEventBossConfig? CurrentConfig => Attempt(() =>
        ConfigId is { } config ? ImmortalBossStateStorage.Instance?.GetConfigBy(config) ?? ImmortalEventBossConfig.DefaultConfig : null);

    public static ImmortalEventBossData CurrentBossData => GeneralData.Current.ImmortalBossData;
    public bool HideStatusPanel => false;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>
    /// Evaluated inside the delegates that CurrentState and CurrentConfig pass to Attempt, so that
    /// an exception thrown here is caught there too.
    /// </summary>
    private int? ConfigId => GameplayEvents.GetEvent(CurrentContext.EventId)?.GetConfigIdForActivity(EventActivity.GenericImmortalBoss);

    public void UpdateContent()
    {
        // Both are needed for the panels below. If either is missing the window keeps what it
        // showed before.
        if (CurrentState is not { } state || CurrentConfig is not { } config)
            return;

        // Without a boss unit the abilities and the model are skipped, but the tries, the buff and
        // the time are still drawn.
        if (TitanState.CreateBoss(state.GetBossUnitId()) is { } boss)
        {
            m_activeAbility.SetContent(boss, ModuleType.Active);
            m_passiveAbility.SetContent(boss, ModuleType.Passive);
            m_passiveAbility2.SetContent(boss, ModuleType.Passive2);
            m_passiveAbility3.SetContent(boss, ModuleType.Passive3);
            // This method runs again on every inventory change, so the model is loaded just once
            // per visit. OnHide destroys it, and the next visit loads it anew.
            if (!m_model.ModelHasLoaded(out _))
                m_model.LoadModel(boss);
            m_model.SetEnabled(true);
        }

        m_title.SetTextById("PirateBossWindow_Title_2");
        m_description.SetTextById("PirateBossWindow_Dialog");
        UpdateBattleButton(state, config);
        UpdateBuffPanel(state, config);
        SetPercent();
    }

    /// <summary>
    /// Tells three cases apart. With a try left the button leads to a fight; with none left but
    /// some to buy it shows the price; with NoTriesLeft it is disabled, keeps the common face and
    /// shows the timer beside it.
    /// </summary>
    public void UpdateBattleButton(ImmortalEventBossState state, ImmortalEventBossConfig config)
    {
        bool hasTries = state.TriesLeft >= 1, isForSale = !hasTries && !state.NoTriesLeft;
        m_nextTryAvailableTimer.obj.SetActive(state.NoTriesLeft);
        m_triesLeft.SetTextById("PirateBossWindow_TriesLeft", state.TriesLeft);
        m_battleCommonState.SetActive(!isForSale);
        m_battlePurchasetate.SetActive(isForSale);
        m_battleButton.isEnabled = !state.NoTriesLeft;
        m_buyTryLabel.SetTextById("PirateBossWindow_PurchaseTry");
        // The price goes by the number of tries already bought: with 3 on sale and 2 of them left,
        // 3 - 2 = 1 asks for the price after one purchase. With all 3 left it asks for number 0.
        if (isForSale)
            m_purchaseTryPrice.SetContent(
                config.GetTryPrice(config.PurchasableTrySource.AmountOfPurchasableTries - state.AdditionalTriesLeft));
        UpdateDailyTimer();
    }

    public void UpdateBuffPanel(ImmortalEventBossState state, ImmortalEventBossConfig config)
    {
        // Levels start at 0, so with 3 buffs the levels 0 to 2 can still rise and level 3 is the
        // highest.
        bool isRising = state.BuffLevel < config.Buffs.Count;
        List<int> labels = CurrentBossData.BuffAffectPercentLabels;
        // The index is held to the last label: with three labels, level 5 still shows the third.
        // An empty list gives +0%.
        m_buff.text = Figures.Text($"+{(labels.Count == 0 ? 0 : labels[Math.Min(state.BuffLevel, labels.Count - 1)])}%");
        m_buffButtonObject.SetActive(!state.NoTriesLeft);
        m_buffPanel.SetActive(isRising);
        m_maxBuffAcquiredLabel.SetActive(!isRising);
        m_buyBuffButton.isEnabled = isRising;
        // At the highest level there is no next one whose price could be asked for.
        if (!isRising)
            return;

        m_buffPrice.SetContent(config.GetBuffPriceAtLevel(state.BuffLevel));
        // Shows the number of the level that would be bought next, so level 0 reads 1. It isn't a
        // count of remaining purchases.
        m_numberOfBuffPurchasesLeft.SetTextById("PirateBossWindow_PurchaseBuff", state.BuffLevel + 1);
    }

    /// <summary>The share of its days that the event still has.</summary>
    public void SetPercent()
    {
        // With no such event running, the label and the bar keep their last values.
        if (GameplayEvents.GetActiveEvents(EventActivity.GenericImmortalBoss) is not [var running, ..])
            return;

        // The current day counts as left, hence the added 1. Of 7 days with 6 to come, 100 * 7 / 7
        // gives 100; with 3 to come, 400 / 7 gives 57; on the last day, 100 / 7 gives 14 and not
        // 0. A length of 0 is taken as 1, and the result never exceeds 100.
        int percent = GetPercentLeft(running.TotalDaysOfEvent, running.DaysTillTheEndOfEvent);
        m_percentLeft.text = Figures.Text($"{percent}%");
        m_percentBar.SetValue(percent / 100f);
    }

    /// <summary>Multiplied first: a full week is 100 %, and not a little less.</summary>
    public static int GetPercentLeft(int days, int daysLeft) => Math.Min(100 * (daysLeft + 1) / Math.Max(days, 1), 100);

    /// <summary>
    /// The tick rewrites just the remaining time, while the end of the daily timer redraws the
    /// whole window, whose tries depend on the day. The time is also written at once, so the label
    /// needn't wait for the first tick.
    /// </summary>
    public void UpdateDailyTimer()
    {
        Listen(() => TimerManager.Handlers.AppendTickHandler(Source.DailyLogicGMT0, OnTick),
            () => TimerManager.Handlers.RemoveTickHandler(Source.DailyLogicGMT0, OnTick));
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToFront(Source.DailyLogicGMT0, OnDayStart),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.DailyLogicGMT0, OnDayStart));
        ShowTimeLeft();
    }

    /// <summary>
    /// A press does one of two things. With a try in hand it opens the deck; without one it buys a
    /// try and redraws, and the player has to press again to fight. A refused purchase changes
    /// nothing.
    /// </summary>
    public void BattleButtonPressAction()
    {
        if (CurrentState is not { } state)
            return;

        if (state.TriesLeft > 0)
            WindowStack.Instance?.Push<DeckWindow>(window => window.InitImmortalBoss(state));
        else if (state.AdditionalTriesLeft > 0 && state.PurchaseAdditionTry())
            UpdateContent();
    }

    public void BuyBuffPressAction()
    {
        // The comparison with true also covers a missing state, in which case nothing is bought or
        // redrawn.
        if (CurrentState?.PurchaseBuff() == true)
            UpdateContent();
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_battleButton.OnAction = BattleButtonPressAction;
        m_buyBuffButton.OnAction = BuyBuffPressAction;
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.ImmortalBossDamage);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window =>
        {
            window.CurrentMode = RulesWindow.Mode.Rules;
            window.HintId = HintStorage.Const.PirateBossRules?.Id ?? -1;
        });
    }

    protected override void OnShow()
    {
        UpdateContent();
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        StartRoutine(EventEnd.Follow(this, CurrentContext.EventId));
    }

    /// <summary>
    /// Pairs with the loading in UpdateContent, which creates the model again when it finds none.
    /// </summary>
    protected override void OnHide() => m_model.DestroyModel();

    protected override void OnWindowUpdate()
    {
        // The reset is for testing: it takes the developer switch as well as the H key, and the
        // redraw makes the restored values visible.
        if (!Switches.Has("developer") || !Input.Down(Key.H))
            return;

        CurrentState?.ResetValuesToDefault();
        UpdateContent();
    }

    [Sample] private static void Typical(PirateBossWindow window) => Show(window, spent: 1);
    [Sample] private static void TryForSale(PirateBossWindow window) => Show(window, spent: 3);

    [Sample]
    private static void NoTries(PirateBossWindow window)
    {
        ImmortalEventBossState state = Show(window, spent: 3);
        // The purchases are entered before TriesLeft is read on the next line, so that tries they
        // add are spent as well.
        state.TryHandler.AdditionalTriesPurchased = state.AdditionalTriesLeft;
        state.TryHandler.TriesSpent += state.TriesLeft;
        state.BuffLevel = 3;
    }

    private static ImmortalEventBossState Show(PirateBossWindow window, int spent)
    {
        ImmortalEventBossState state = SampleModes.ImmortalBoss();
        state.TryHandler.TriesSpent = spent;
        // The state's id begins with the event's id, followed by an underscore: an id of 17_2
        // would give event 17.
        window.CurrentContext = new Context { EventId = int.Parse(state.Id.Split('_')[0]) };
        return state;
    }

    /// <summary>
    /// Turns an exception from the lookup into a log entry and null, so that a broken event leaves
    /// the window without content instead of breaking its redraw.
    /// </summary>
    private static T? Attempt<T>(Func<T?> find) where T : class
    {
        try
        {
            return find();
        }
        catch (Exception error)
        {
            KzLog.Error($"The event's boss can't be found: {error}");
            return null;
        }
    }

    /// <summary>
    /// A named method and not a lambda written in place, so that the removal refers to the same
    /// handler as the registration.
    /// </summary>
    private void OnTick(string id) => ShowTimeLeft();

    private void ShowTimeLeft() => m_nextTryAvailableTimer.text = TimeFormatter.GetTimerString(DailyLogicTimer.SecondsLeftGMT0);

    private void OnDayStart(CompletedTimerData data) => UpdateContent();

    /// <summary>Which event's boss it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
    }
}
