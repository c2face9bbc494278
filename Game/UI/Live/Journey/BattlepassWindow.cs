/*
 * Runs the page of the season's track: it shows progress, time left and what waits to be claimed,
 * and leads to purchases, quests, rules, leaderboard and history. OnShow resets the filling flags,
 * calls UpdateContent and subscribes to claims and to the end of the season. Each claim brings
 * UpdateContent back, which redraws the page from BattlepassState and passes the cards to
 * UpdateCards. Between those calls m_season serves the timer and the reward count. Claiming all
 * goes by a pop-up whose confirmation calls TakeAll.
 */
namespace Game.UI;

/// <summary>
/// The Journey: a track of levels with free rewards above and elite ones below. Behind the last level the paragon levels go on for ever.
/// </summary>
public sealed partial class BattlepassWindow : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour,
    IStatusPanelCustomCurrency2
{
    private const Source SEASON_SOURCE = Source.BattlePassSeason;
    private const int AMOUNT_PRESET = 11929;

    /// <summary>How many paragon levels are shown beyond those that the player has.</summary>
    private const int PARAGONS_AHEAD = 3;

    [Serialize] private UILabel m_seasonTimeLeft = null!, m_seasonTimeLeftLabel = null!, m_currentLevel = null!,
        m_currentLevelProgress = null!;
    [Serialize] private UILabel m_elitePassActivationLabel = null!;
    [Serialize] private Sprite m_lockSprite = null!;
    [Serialize] private UISlicedProgressBar m_currentLevelProgressBar = null!;
    [Serialize] private UIButton2 m_addProgressButton = null!, m_closeButton = null!, m_dailiesButton = null!, m_leaderboardButton = null!;
    [Serialize] private UIButton2 m_questSetButton = null!, m_rulesButton = null!, m_activateButton = null!, m_takeAllButton = null!,
        m_historyButton = null!;
    [Serialize] private ActivityHistoryBadge m_historyBadge = null!;
    [Serialize] private NotificationWidget m_takeAllNotif = null!, m_dailiesNotif = null!;
    [Serialize] private ItemWidget? m_expPointsWidget;
    [Serialize] private List<BattlepassLevelWidget> m_levels = [], m_paragonLevelsList = [];
    [Serialize] private ScrollView m_rewardScroll = null!;
    [Serialize] private SceneObject m_paragonLevelsText = null!, m_questSetNotification = null!;

    private SecondClock m_clock;

    // Kept while the window is shown: asking for it again may begin another season in the player's record.
    private BattlepassSeason? m_season;
    /// <summary>
    /// False until FillCards has gone through the cards of this opening; UpdateCards reads it to
    /// choose between gradual filling and rewriting at once.
    /// </summary>
    private bool m_areCardsFilled;

    /// <summary>The regular ones, in order.</summary>
    public IReadOnlyList<BattlepassLevelWidget> Levels => m_levels;

    public ScrollView RewardScroll => m_rewardScroll;

    /// <summary>The index of the level to which the track glides, in place of the player's own. It holds for one opening.</summary>
    public int? SoughtLevel { get; set; }

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public CurrencyType CurrencyType => CurrencyType.BattlepassExp;
    public int CustomItemId => -1;
    public int DisplayPresetId => AMOUNT_PRESET;
    public bool ClickAvailable => true;
    public bool IsVisible => true;

    private static BattlepassState State => BattlepassState.Instance;

    /// <summary>Sells steps of the Journey, as soon as purchases are ready.</summary>
    public static void OpenExperiencePurchase() => new OffersDataValidationTask
    {
        SuccessAction = () =>
        {
            EventManager.SendBattlepassOpenBuyExpWindow();
            WindowStack.Create().Push<BattlePassExpPurchaseWindow>();
        },
    }.Run();

    public void ClickActionSecondCurrency() => OpenExperiencePurchase();

    public void UpdateContent()
    {
        // Without a season the method stops here and leaves the page as it was; during an opening,
        // OnAfterShow then closes the window.
        m_season = BattlepassState.Data.CurrentSeason;
        if (m_season is not { } season)
            return;

        BattlepassState state = State;
        m_currentLevel.SetTextById("BattlepassWindow_Level", state.Level);
        // The cast keeps the division from being whole-numbered: 400 of 1000 gives 0.4 rather than
        // 0.
        m_currentLevelProgressBar.SetValue((float)state.Experience / season.LevelExp);
        m_currentLevelProgress.SetTextById("BattlepassWindow_Exp", state.Experience, season.LevelExp);
        UpdateCards(season);
        ShowTimeLeft(season);

        m_elitePassActivationLabel.obj.SetActive(state.HasPremium);
        m_lockSprite.obj.SetActive(!state.HasPremium);
        // The button follows the one-off purchase, while the label and the lock follow HasPremium,
        // so a change to one does not move the other.
        m_activateButton.obj.SetActive(!OneOffGoods.IsTaken(CurrencyStorage.Const.BattlepassPremiumId));
        // One count drives both the button and its badge, so the button is enabled exactly when
        // the badge gets a number above zero.
        int waiting = CountRewards();
        m_takeAllButton.isEnabled = waiting > 0;
        m_takeAllNotif.SetValue(waiting);
        m_dailiesNotif.SetValue(QuestHelper.GetRegularQuests().Count(row => row.Data is QuestState { State: QuestStates.State.Completed }));
        m_questSetNotification.SetActive(UIHelper.GetBattlePassQuestSetNotification() > 0);
        m_historyBadge.SetData(state);
    }

    public bool HasReward() => CountRewards() > 0;

    public void ClaimAllRewards()
    {
        if (m_season is not { } season)
            return;

        // This list is only what the pop-up displays, and nothing is marked here. The callback
        // keeps just the season's id, and TakeAll collects the rewards anew.
        List<SecureItemPack> rewards = State.GetUnclaimedRewards(season, out _, out _);
        if (rewards.Count > 0)
            ModalWindowManager.Instance.AddModalTask<TakeAllRewardWindow>(window =>
            {
                window.Items = rewards;
                window.OnTake = () => TakeAll(season.Id);
            });
    }

    public void OpenDescriptionButtonEvent()
    {
        EventManager.SendNewPlayerAction("battlepass_description");
        WindowStack.Create().Push<BattlePassHistoryWindow>();
    }

    /// <summary>The rewards of the levels that come after those the player has, numbered from behind the regular ones.</summary>
    internal static List<BattlepassLevel> GetParagonLevels(List<BattlepassLevel> reached, List<BattlepassLevel> configured) =>
        configured.Count == 0
        ? []
        : [.. reached, .. Enumerable.Range(reached.Count, PARAGONS_AHEAD).Select(i => configured[i % configured.Count])];

    protected override void OnInit()
    {
        m_closeButton.OnAction = Leave;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        // The event and the purchase page wait in SuccessAction until the validation of the offers
        // has succeeded.
        m_activateButton.OnAction = () => new OffersDataValidationTask
        {
            SuccessAction = () =>
            {
                EventManager.SendBattlepassOpenBuyPremiumWindow();
                WindowStack.Create().Push<BattlePassElitePurchaseWindow>();
            },
        }.Run();
        m_addProgressButton.OnAction = OpenExperiencePurchase;
        m_dailiesButton.OnAction = () => UICore.Instance.GetWindow<StatusPanel>().OpenQuests();
        m_rulesButton.OnAction = () =>
        {
            EventManager.SendBattlepassOpenRules();
            WindowStack.Create().Push<RulesWindow>(rules =>
            {
                rules.CurrentMode = RulesWindow.Mode.Rules;
                rules.HintId = HintStorage.Const.BattlepassRules?.Id ?? -1;
            });
        };
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.BattlePass);
        m_questSetButton.OnAction = () =>
        {
            // The season is looked up at the press and not taken from m_season, which may be
            // older.
            if (BattlepassState.Data.CurrentSeason is { } season)
                WindowStack.Create().Push<QuestsSetWindow>(window => window.QuestSetId = season.QuestsSetId);
            else
                KzLog.Error("Battlepass current season is null, check tool settings");
        };
        m_takeAllButton.OnAction = ClaimAllRewards;
        m_historyButton.OnAction = OpenDescriptionButtonEvent;
    }

    protected override void OnShow()
    {
        // Must come before UpdateContent: with m_areCardsFilled left over from the last opening,
        // UpdateCards would rewrite the cards at once and not bring the track to the player's
        // level.
        m_areCardsFilled = m_isPlaced = false;
        m_expPointsWidget?.SetContent(CurrencyStorage.Const.BattlepassExpId, 1);
        m_seasonTimeLeftLabel.SetTextById("BattlepassWindow_Timer");
        UpdateContent();
        // OnClaimed is static and outlives the window, so each subscription is handed to Listen
        // together with its removal; without that, a hidden window would go on redrawing.
        Listen(() => BattlepassLevelWidget.OnClaimed += UpdateContent, () => BattlepassLevelWidget.OnClaimed -= UpdateContent);
        Listen(() => BattlepassParagonLevelWidget.OnClaimed += UpdateContent,
            () => BattlepassParagonLevelWidget.OnClaimed -= UpdateContent);
        Listen(
            () => TimerManager.Handlers.AppendCompletedHandlerToBack(SEASON_SOURCE, OnSeasonEnded),
            () => TimerManager.Handlers.RemoveCompletedHandler(SEASON_SOURCE, OnSeasonEnded));
    }

    protected override void OnAfterShow()
    {
        // The last season may have ended under another page.
        if (m_season is null)
            Close();
    }

    /// <summary>
    /// The returned action marks the track as placed, after which FillCards leaves it where it
    /// stands instead of scrolling to the player's level.
    /// </summary>
    protected override Action GetChoice() => () => m_isPlaced = true;

    /// <summary>
    /// Cleared so that the next opening starts at the player's own level, unless a caller sets it
    /// again.
    /// </summary>
    protected override void OnAfterHide() => SoughtLevel = null;

    protected override void OnWindowUpdate()
    {
        if (m_season is { } season && m_clock.HasStruck())
            ShowTimeLeft(season);
    }

    [Sample]
    private static void Halfway(BattlepassWindow window) => SampleJourney.Prepare(level: 24, hasElitePass: false);

    [Sample]
    private static void Elite(BattlepassWindow window) => SampleJourney.Prepare(level: 30, hasElitePass: true);

    [Sample]
    private static void Paragon(BattlepassWindow window) => SampleJourney.Prepare(level: 53, hasElitePass: true);

    private void ShowTimeLeft(BattlepassSeason season) =>
        m_seasonTimeLeft.text = TimeFormatter.GetTimerString((int)season.TimeLeft.TotalSeconds);

    /// <summary>
    /// Counts free and elite rewards together, for the season kept in m_season; without one there
    /// is nothing to claim.
    /// </summary>
    private int CountRewards() => m_season is null ? 0 : State.GetUnclaimedRewards(m_season, out _, out _).Count;

    private void Leave()
    {
        EventManager.SendBattlepassClose();
        Close();
    }

    /// <summary>
    /// A season that runs out closes the page the same way as the close button, and so sends the
    /// same event.
    /// </summary>
    private void OnSeasonEnded(CompletedTimerData data) => Leave();

    /// <summary>
    /// Pays what is open now, which may be less than the pop-up has shown: two presses open two of them, and the season may have ended.
    /// </summary>
    private void TakeAll(int seasonId)
    {
        if (BattlepassState.Data.CurrentSeason is not { } season || season.Id != seasonId)
            return;

        // The rewards are gathered before the marks are set, since a level once marked would no
        // longer be listed as unclaimed.
        List<SecureItemPack> rewards = State.GetUnclaimedRewards(season, out List<int> free, out List<int> elite);
        free.ForEach(State.ClaimReward);
        elite.ForEach(State.ClaimPremiumReward);
        GiftClaim.Pay(rewards);
        // Marks and payment both precede the commit, so that what is saved holds them together.
        // UpdateContent comes last, to redraw from the marked state.
        DataSync.CommitAll();
        UpdateContent();
    }
}
