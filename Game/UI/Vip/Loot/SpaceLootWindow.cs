/*
 * Shows the gathered loot, its rates, the capacity timer and the subscriptions, and lets the
 * player claim. UpdateContent rebuilds the lists from the player's loot state; it runs on filling
 * and again whenever a subscription, the loot or its source level changes. UpdateStaticText covers
 * what depends on levels, and the tick handler covers the timer alone. Claiming runs as a routine
 * that collects first and then animates copies of the cards. While it runs, m_isClaiming holds
 * back both a second claim and any rebuilding, and the end of the routine catches up with one
 * refresh.
 */
namespace Game.UI;

/// <summary>What the salvagers have gathered, how fast they do, and the player's subscriptions, which pay here, too.</summary>
public sealed class SpaceLootWindow : Window, IStatusPanelButtonsHideBehaviour
{
    public const string MAX_CAPACITY_TIMER_ID = SpaceLootState.MAX_CAPACITY_TIMER_ID;

    /// <summary>
    /// At most 18 cards fly, however many were gathered. Their starts lie 0.05 seconds apart, so
    /// the eighteenth leaves no sooner than 0.85 seconds after the first.
    /// </summary>
    private const int MOST_FLYING = 18;
    private const float BETWEEN_FLIGHTS = 0.05f;

    [Serialize] private Form m_lootFormContainer = null!;

    /// <summary>Copied for each card that flies to the player.</summary>
    [Serialize] private SpaceLootRewardItem m_lootCollectEffect = null!;
    [Serialize] private UIButton2 m_closeButton = null!, m_rulesButton = null!, m_claimLoot = null!;
    [Serialize] private UILabel m_lootLevel = null!, m_lootCapacityTimer = null!, m_lootBonusValue = null!, m_playerVip = null!;
    [Serialize] private List<SpaceLootRewardItem> m_lootItems = [];
    [Serialize] private SceneObject m_emptyNote = null!;
    [Serialize] private ScrollView m_scrollView = null!;
    [Serialize] private List<SpaceLootBaseElement> m_baseElements = [];
    [Serialize] private Sprite m_lootTimerProgress = null!;
    [Serialize] private SubscriptionPanel m_subscriptionPanel = null!;
    [Serialize] private CampaignProgressCounter m_progressCounter = null!;

    private List<SpaceLootRewardItemData> m_currentData = [];
    /// <summary>
    /// Set and cleared by Claim alone. ClaimLoot and UpdateContent both return early while it is
    /// true.
    /// </summary>
    private bool m_isClaiming;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>
    /// Looked up anew on each use, so it follows the current player record. Code that must stay
    /// with one record, as OnShow does, has to keep it in a local variable.
    /// </summary>
    private static SpaceLootState LootState => PlayerData.Current.SpaceLootState;

    /// <summary>
    /// A missing timer and an overdue one both give 0, which the window shows as full capacity.
    /// </summary>
    private static int GlobalTimerSecondsLeft =>
        TimersInfo.TimerExists(MAX_CAPACITY_TIMER_ID) ? Math.Max(TimersInfo.SecondsLeftOnTimer(MAX_CAPACITY_TIMER_ID), 0) : 0;

    public void CloseWindow() => Close();

    public void OpenRulesWindow() => WindowStack.Instance?.Push<RulesWindow>(rules =>
    {
        rules.CurrentMode = RulesWindow.Mode.Rules;
        rules.HintId = HintStorage.Const.SpaceLootRules?.Id ?? -1;
    });

    /// <summary>
    /// The routine runs on the task manager's host and not on this window, so it can outlast the
    /// window. Claim therefore checks that the window exists before it touches its widgets at the
    /// end.
    /// </summary>
    public void ClaimLoot()
    {
        if (!m_isClaiming && LootState.ItemsCount > 0)
            TaskManager.Instance.Host.StartRoutine(Claim());
    }

    public void UpdateContent()
    {
        // The player watches his cards fly, and what is below them comes afterwards.
        if (m_isClaiming)
            return;

        // Groups come in descending order of their reward type, and packs keep their order within
        // a group. The cards below are filled by index from this list, so it has to be complete
        // before InitWidgets runs.
        m_currentData =
        [
            .. LootState.GainedItemsByType.OrderByDescending(group => group.RewardType)
                .SelectMany(group => group.Items.Select(pack => new SpaceLootRewardItemData(pack, group.RewardType))),
        ];
        UIHelper.InitWidgets(m_lootItems, m_currentData.Count, (index, card) => card.SetData(m_currentData[index]), rename: true);
        m_emptyNote.SetActive(m_currentData.Count == 0);
        m_claimLoot.isEnabled = m_currentData.Count > 0;
        UIHelper.InitWidgets(m_baseElements, LootState.BaseRewards.Count,
            (index, card) => card.SetData(LootState.BaseRewards[index], LootState));
        m_subscriptionPanel.UpdateElements();
        // Called by hand so that the time and the bar are right at once, without waiting for the
        // next tick.
        CapacityTimerTickHandler(MAX_CAPACITY_TIMER_ID);
        ApplyTables();
    }

    protected override void OnInit()
    {
        m_claimLoot.OnAction = ClaimLoot;
        m_closeButton.OnAction = CloseWindow;
        m_rulesButton.OnAction = OpenRulesWindow;
        BindInputEvent(InputEvent.ButtonBack, CloseWindow);
        // The effect serves only as a template for copies, so it stays hidden itself.
        m_lootCollectEffect.obj.SetActive(false);
    }

    protected override void OnShow()
    {
        EventManager.SendSpaceLootWindowOpen(SubscriptionStates.Instance.ActiveCount, GlobalTimerSecondsLeft, LootState.ItemsCount);
        // Each subscription is given together with its exact counterpart. A handler added here
        // needs the same pair, or it would go on calling a closed window.
        Listen(() => SubscriptionStates.OnSubscriptionItemChange += OnSubscriptionItemChange,
            () => SubscriptionStates.OnSubscriptionItemChange -= OnSubscriptionItemChange);

        // By the time that the page closes, the record may be another one.
        SpaceLootState loot = LootState;
        Listen(() => loot.OnContentUpdated += UpdateContent, () => loot.OnContentUpdated -= UpdateContent);
        Listen(() => loot.OnSourceLevelChanged += StateLevelChanged, () => loot.OnSourceLevelChanged -= StateLevelChanged);
        Listen(() => TimerManager.Handlers.AppendTickHandler(SpaceLootState.SpaceLootTimerSource, CapacityTimerTickHandler),
            () => TimerManager.Handlers.RemoveTickHandler(SpaceLootState.SpaceLootTimerSource, CapacityTimerTickHandler));
        GameEventManager.SendEvent(new EmptyEvent());
    }

    protected override void OnFill()
    {
        UpdateContent();
        UpdateStaticText();
    }

    /// <summary>
    /// Nothing is lost by this, as OnFill builds the list again from the loot state.
    /// </summary>
    protected override void OnHide() => m_currentData.Clear();

    private void OnSubscriptionItemChange(SubscriptionState changed) => UpdateContent();

    private void StateLevelChanged(SpaceLootConfig.LootSource source, SpaceLootConfig.LootSource.Level level)
    {
        UpdateContent();
        UpdateStaticText();
    }

    private void UpdateStaticText()
    {
        // The index counts from 0, so index 2 is shown as level 3.
        m_lootLevel.SetTextById("SubscriptionWindow_LootCaption", LootState.CurrentLevelIndex + 1);
        m_playerVip.SetTextById("SpaceLoot_Patron", PlayerData.Current.VIPLevel);
        m_lootBonusValue.text = Figures.Text($"+{LootState.CurrentModifier?.PercentBonus ?? 0}%");
        m_progressCounter.Init(LootState.CampaignStepLength);
    }

    /// <summary>
    /// Serves as the tick handler of the loot's timer source and is also called directly by
    /// UpdateContent. Ticks that carry another timer's id are ignored.
    /// </summary>
    private void CapacityTimerTickHandler(string id)
    {
        if (id != MAX_CAPACITY_TIMER_ID)
            return;

        int left = GlobalTimerSecondsLeft;
        m_lootCapacityTimer.text = left > 0
            ? TextStorage.GetText("SubscriptionWindow_LootTimer", $" [3FFF3A]{TimeFormatter.GetTimerString(left)}[-]")
            : $"[FF0000]{TextStorage.GetText("SpaceLoot_Max")}[-]";
        // The bar fills as time runs out: with a capacity of 36000 seconds and 9000 left it stands
        // at 0.75, and with 0 left it is full. More time left than the capacity gives an empty
        // bar, not a negative one. A capacity of 0 would divide by zero, so the pattern leaves the
        // bar as it is. The cast to float keeps the division from dropping its fraction.
        if (LootState is { IsActive: true, CurrentLevel.MaxCapacityInSeconds: > 0 and var capacity })
            m_lootTimerProgress.fillAmount = 1 - Math.Min(left / (float)capacity, 1);
    }

    /// <summary>Hands the loot over, and then lets the cards fly: who leaves meanwhile has it all the same.</summary>
    private IEnumerator Claim()
    {
        // Has to come before CollectLoot: if collecting raises a content update, the cards must
        // stay in place to be copied.
        m_isClaiming = true;
        var blocker = new WindowTask<ColliderWindow>();
        blocker.Run();
        List<SceneObject> flying = [];
        try
        {
            LootState.CollectLoot();
            // The copies start from the cards' positions, so the list is scrolled back before
            // those are read.
            m_scrollView.ResetPosition();
            foreach (SpaceLootRewardItem card in m_lootItems.Take(MOST_FLYING)
                .Where(card => card.obj.active && card.Data is not null).ToList())
            {
                SpaceLootRewardItem effect = CardTemplates.Copy(m_lootCollectEffect);
                // Noted right after it is made, so that the cleanup below finds it even if a later
                // step throws.
                flying.Add(effect.obj);
                effect.transform.position = card.transform.position;
                effect.SetEffectData(card.Data!);
            }

            TraverseTree();
            // Hides the original cards while their copies fly. The cleanup sets it back to 1.
            m_lootFormContainer.Alpha = 0;
            float longest = 0;
            foreach (SceneObject effect in flying)
            {
                longest = effect.Get<SpaceLootRewardItem>()!.PlayAnimation(Event.Custom1);
                yield return Wait.RealSeconds(BETWEEN_FLIGHTS);
            }

            yield return Wait.RealSeconds(longest);
        }
        finally
        {
            // Cleared before the refresh below, which would otherwise return without doing
            // anything.
            m_isClaiming = false;
            flying.ForEach(effect => Destroy(effect.Alive()));
            if (exists)
            {
                m_lootFormContainer.Alpha = 1;
                if (IsActive())
                    UpdateContent();
            }

            // Being in the finally block, this also runs when collecting or copying throws, so the
            // blocker doesn't stay up over the screen.
            blocker.Stop();
        }
    }

    [Sample]
    private static void Full(SpaceLootWindow window) => Fill(withSubscription: true);

    /// <summary>What it has paid still waits.</summary>
    [Sample]
    private static void SubscriptionEnded(SpaceLootWindow window)
    {
        Fill(withSubscription: true);
        SubscriptionStates.Instance.List.Clear();
    }

    [Sample]
    private static void Empty(SpaceLootWindow window) => LootState.GainedItemsByType.Clear();

    /// <summary>
    /// Prepares the player's state for the samples: four ordinary packs and two of the bonus type,
    /// which get the patron label and the red tint.
    /// </summary>
    private static void Fill(bool withSubscription)
    {
        LootState.Initialize(RemoteContent.Load().Client.SpaceLootConfigJSON);
        LootState.GainedItemsByType =
        [
            new ItemsGroup
            { RewardType = SpaceLootRewardType.Default, Items = [new(11490, 1920), new(11106, 24), new(34741, 6), new(51122, 2)] },
            new ItemsGroup { RewardType = SpaceLootRewardType.BonusVipLevel, Items = [new(11490, 192), new(11106, 3)] },
        ];
        if (withSubscription)
            SampleSubscriptions.Begin(days: 30);
    }
}
