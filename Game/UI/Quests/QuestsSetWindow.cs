/*
 * Draws the chains of the set named by QuestSetId and pays them out. OnShow runs UpdateContent,
 * which refreshes the quest states, looks the set up, then fills chests, list and banner, or
 * closes the window if there is no such set. The window hands itself to the list as reward source,
 * and ClaimReward pays a single chain and redraws the rows in place. The claim, the redraw and the
 * experience count are virtual, so a subclass can replace them.
 */
namespace Game.UI;

/// <summary>
/// A set of quest chains, with chests along one bar for what they bring in together. The Journey's trials are shown by this class; live
/// events have sets of their own.
/// </summary>
public partial class QuestsSetWindow
    : Window, IQuestSetRewardSource, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour,
    IStatusPanelCustomCurrency2
{
    private const Source SEASON_SOURCE = Source.BattlePassSeason;
    private const int AMOUNT_PRESET = 11929;

    private static readonly Dictionary<BattlepassSeasonType, string> s_bannerNamesBySeason = new()
    {
        [BattlepassSeasonType.Type1] = "trials_fon_bp",
        [BattlepassSeasonType.Type2] = "trials_fon_bp2",
    };

    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UIButton2? m_rulesButton;
    [Serialize] private QuestList m_questList = null!;
    [Serialize] private UITexture? m_topBanner;
    [Serialize] private bool m_isTopBannerStatic;

    /// <summary>
    /// Found anew by UpdateContent; null when the id is -1 or names no set.
    /// </summary>
    private QuestsSetState? m_currentQuestState;

    /// <summary>Set by the opener; without one the window closes.</summary>
    public int QuestSetId { get; set; } = -1;

    /// <summary>
    /// Goes through the virtual CountExp, so an override there changes this figure too.
    /// </summary>
    public int CurrentActivityExp => CountExp();

    public virtual bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public CurrencyType CurrencyType => CurrencyType.BattlepassExp;
    public int CustomItemId => -1;
    public int DisplayPresetId => AMOUNT_PRESET;
    public bool ClickAvailable => true;
    public virtual bool IsVisible => true;

    protected static QuestStates? Quests => QuestStates.Instance;

    /// <summary>In the order in which the page lists them, apart from those that are not shown yet.</summary>
    internal static IEnumerable<QuestsChainState> GetListed(QuestsSetState set) => set.QuestsChainStates
        .Where(chain => chain is { Data: { } data } && IsListed(set, data))
        .OrderBy(chain => !chain.CanClaim())
        .ThenBy(chain => chain.Condition is not (CompleteMissionCondition or CompleteAnyMissionCondition))
        .ThenBy(chain => chain.IsCompleted())
        .ThenByDescending(chain => QuestSlot.ShownGoal(chain) is { } goal ? chain.Data!.Goals.IndexOf(goal) : -1)
        .ThenBy(chain => chain.Data!.Priority);

    public virtual void ClaimReward(int setId, int chainId)
    {
        if (FindState(setId) is not { } set || set.QuestsChainStates.Find(chain => chain.Id == chainId) is not { } chain
            || !chain.CanClaim())
            return;

        // Sent before Claim, while the current goal is still the one being paid. The goal is taken
        // as not null on the strength of the CanClaim check above.
        EventManager.SendBattlePassQuestComplete(chain.GetCurrentGoalRewards(), setId, chainId, chain.GetCurrentGoal()!.Id);
        chain.Claim();
        // The rows are redrawn without SetRecords, so their order and the choice of listed chains
        // stay as they are until the next UpdateContent.
        foreach (QuestSlot slot in m_questList.activeNodes)
            slot.UpdateContent();
        UpdateChests();
    }

    public virtual void UpdateContent()
    {
        // Has to come before the lookup, so that the set is read from refreshed states.
        if (QuestSetId != -1)
            Quests?.UpdateQuests();
        m_currentQuestState = QuestSetId == -1 ? null : FindState(QuestSetId);
        if (m_currentQuestState is not { } set)
        {
            Close();
            return;
        }

        UpdateChests();
        m_questList.RewardSource = this;
        m_questList.SetRecords(GetListed(set).Select(chain => new ScrollableItemData<object>(chain)));
        if (!m_isTopBannerStatic && GeneralData.Current.Battlepass.CurrentSeason is { } season)
            UIHelper.SetTextureIfNotNull(m_topBanner, s_bannerNamesBySeason.GetValueOrDefault(season.SeasonType));
    }

    /// <summary>What the chests are measured by.</summary>
    public virtual int CountExp() => UIHelper.GetBattlePassExp();

    public void ClickActionSecondCurrency() => BattlepassWindow.OpenExperiencePurchase();

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        BindRules(m_rulesButton, () => HintStorage.Const.QuestSetRules);
        for (int i = 0; i < m_chests.Count; i++)
        {
            // The lambdas would all share the loop variable and, once the loop is over, pass
            // m_chests.Count; the copy gives each its own chest.
            int index = i;
            m_chests[i].Button.OnAction = () => OpenChest(index);
        }
    }

    protected override void OnShow()
    {
        UpdateContent();

        // The next season begins the Journey's trials anew.
        if (QuestSetId != -1 && QuestSetId == BattlepassState.Instance.QuestSetId)
            Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(SEASON_SOURCE, OnSeasonEnded),
                () => TimerManager.Handlers.RemoveCompletedHandler(SEASON_SOURCE, OnSeasonEnded));
    }

    /// <summary>
    /// The hint is asked for when the rules open, not when the button is bound, so it may change in
    /// between. A null hint becomes id -1, and a null button is skipped.
    /// </summary>
    protected static void BindRules(UIButton2? button, Func<HintData?> hint) =>
        button?.OnAction = () => WindowStack.Create().Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.QuestSet;
            rules.HintId = hint()?.Id ?? -1;
        });

    [Sample]
    private static void Trials(QuestsSetWindow window)
    {
        SampleQuests.Prepare();
        PlayerData.Current.Battlepass.Level = 12;
        PlayerData.Current.Battlepass.Experience = 450;
        // With no current season this is -1, and the window closes as soon as it is shown.
        window.QuestSetId = GeneralData.Current.Battlepass.CurrentSeason?.QuestsSetId ?? -1;
    }

    private void OnSeasonEnded(CompletedTimerData data) => Close();

    private static QuestsSetState? FindState(int setId) => Quests?.QuestSets.Find(set => set.SetId == setId);

    /// <summary>
    /// A chain is held back while its predecessor is active, while its condition declines to be
    /// displayed, or while its mission difficulty is locked. Comparing with true and false lets
    /// null through: missing quest states or a missing condition hide nothing.
    /// </summary>
    private static bool IsListed(QuestsSetState set, QuestChain chain) =>
        Quests?.IsQuestsChainActive(set.SetId, chain.PreviousId) != true
        && chain.Condition?.IsQuestDisplayed() != false
        && (chain.Condition is not CompleteAnyMissionCondition missions || Campaign.IsDifficultyUnlocked(missions.Difficulty));
}
