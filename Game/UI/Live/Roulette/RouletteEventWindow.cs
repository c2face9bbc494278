/*
 * Presents the wheel of one event and hands that event to the panel that spins it. CurrentContext
 * has to be set before the window is shown, because OnShow looks up the event from it, gets or
 * creates the state for that event and configuration, and constructs the panel and the optional
 * layout. The status panel reads its two currencies from the explicit interface members, and both
 * click actions lead to the offer of currentState. OnHide clears the panel, which lets go of its
 * state and lifts its block.
 */
namespace Game.UI;

/// <summary>The wheel of an event on a page of its own.</summary>
public sealed class RouletteEventWindow : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelHideBehaviour, IStatusPanelCustomCurrency,
    IStatusPanelCustomCurrency2, IStatusPanelBaseButtonVisibilityBehaviour
{
    private const int AMOUNT_PRESET = 1539409872;

    [Serialize] private RouletteLayoutPanel m_roulettePanel = null!;
    [Serialize] private UIButton2 m_rulesButton = null!, m_returnButton = null!, m_leaderboardButton = null!;
    [Serialize] private EventLayout? m_eventLayout;

    /// <summary>
    /// Null until OnShow has found both a context and its event; until then the click actions do
    /// nothing.
    /// </summary>
    private RouletteState? currentState;

    public Context? CurrentContext { get; set; }

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool HideStatusPanel => false;
    public bool IsBaseButtonVisible => true;

    CurrencyType IStatusPanelCustomCurrency.CurrencyType => CurrencyType.XmasEventCurrency;
    int IStatusPanelCustomCurrency.CustomItemId => -1;
    int IStatusPanelCustomCurrency.DisplayPresetId => AMOUNT_PRESET;
    bool IStatusPanelCustomCurrency.ClickAvailable => false;
    bool IStatusPanelCustomCurrency.IsVisible => true;

    CurrencyType IStatusPanelCustomCurrency2.CurrencyType => CurrencyType.AncientEyeFortuneWheelChip;
    int IStatusPanelCustomCurrency2.CustomItemId => -1;
    int IStatusPanelCustomCurrency2.DisplayPresetId => -1;
    bool IStatusPanelCustomCurrency2.ClickAvailable => true;
    bool IStatusPanelCustomCurrency2.IsVisible => true;

    public void ClickAction() => currentState?.ShowBuySpinResourceOffer();

    public void ClickActionSecondCurrency() => currentState?.ShowBuySpinResourceOffer();

    protected override void OnInit()
    {
        m_returnButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_returnButton);
        m_rulesButton.OnAction = () => WindowStack.Create().Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Rules;
            // The rules hint may be missing, and the id is then -1.
            rules.HintId = HintStorage.Const.RouletteRules?.Id ?? -1;
        });
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.RouletteWheelCurrency);
    }

    protected override void OnShow()
    {
        // Without a context or a known event nothing is constructed, and no routine that follows
        // the event's end is started.
        if (CurrentContext is not { } context || GameplayEvents.GetEvent(context.EventId) is not { } e)
            return;

        currentState = PlayerData.Current.RouletteStateStorage.GetOrCreateState(context.EventId, context.ConfigId);
        // The state may have existed before this call, so the configuration is assigned at each
        // showing and not only on creation.
        currentState.AssignConfig(context.ConfigId);
        m_roulettePanel.Construct(e);
        m_eventLayout?.Construct(e);
        TraverseTree();
        // The spin is passed as a question and not as a value, so the answer is that of the moment
        // it is asked, even for a spin that begins after the page has opened.
        StartRoutine(EventEnd.Follow(this, context.EventId, () => m_roulettePanel.IsSpinning));
    }

    protected override void OnHide() => m_roulettePanel.Clear();

    [Sample]
    private static void Typical(RouletteEventWindow window)
    {
        SampleEvents.BindTo(window);
        int config = RouletteStateStorage.RouletteConfigs.FirstOrDefault()?.Id ?? -1;
        // With configuration 7 the fragment reads ,"roulette_id":"7" and its leading comma belongs
        // to it.
        GameplayEvent e = SampleEvents.Run($",\"roulette_id\":\"{config}\"", EventActivity.SpinOfFortune);
        window.CurrentContext = new Context { EventId = e.ServerId, ConfigId = config };
    }

    /// <summary>Between the two multipliers.</summary>
    [Sample]
    private static void Charged(RouletteEventWindow window)
    {
        // Has to come first: it sets the context whose ids are read below.
        Typical(window);
        PowerPanelState power = PlayerData.Current.RouletteStateStorage
            .GetOrCreateState(window.CurrentContext!.EventId, window.CurrentContext.ConfigId).PowerPanelState;
        power.CurrentStepsCount = 17;
        power.TimeToReset = TimeManager.CurrentTimeGMT0 + 2400;
    }

    /// <summary>An advertisement would pay for the next spin.</summary>
    [Sample]
    private static void Free(RouletteEventWindow window)
    {
        // Entry 0 is the one that Typical picks with FirstOrDefault. The index needs at least one
        // configuration, where Typical falls back to -1.
        RouletteStateStorage.RouletteConfigs[0].EnableAdsSpin = true;
        Typical(window);
    }

    /// <summary>Which event's wheel it is.</summary>
    public sealed class Context
    {
        public int EventId { get; set; } = -1;
        public int ConfigId { get; set; } = -1;
    }
}
