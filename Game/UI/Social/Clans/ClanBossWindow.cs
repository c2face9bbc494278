/*
 * Draws the clan's boss from the observer's Info, the clan description and the player's inventory.
 * Apart from the countdown, what is shown goes through UpdateContent, which redraws the whole page
 * and may run any number of times. OnShow draws what is already known, subscribes, and then
 * follows a request that is still running or forces one; UpdateContent is handed along to redraw
 * after it. OnHide ends the refresh, the routines and the ship model, so OnShow has to start them
 * anew each time.
 */
namespace Game.UI;

/// <summary>
/// The boss that the clan fights together: what is left of it, the tries of the day, and the buff that members can buy for all.
/// </summary>
public sealed class ClanBossWindow : Window
{
    [Serialize] private UILabel m_title = null!, m_description = null!, m_healthPercent = null!, m_killCounter = null!;
    [Serialize] private UILabel m_tryCounter = null!, m_tryCounterForClan = null!, m_tryCountResetTimer = null!,
        m_notAvailableTimer = null!;
    [Serialize] private UILabel m_buffNextBonus = null!, m_buffCurrentBonus = null!;
    [Serialize] private SceneObject m_bossView = null!, m_battlePanel = null!, m_notAvailableRoot = null!, m_buffPanel = null!;
    [Serialize] private ShipModelWidget m_shipWidget = null!;
    [Serialize] private ModuleWidgetBase m_activeAbility = null!, m_passiveAbility = null!;
    [Serialize] private UISlicedProgressBar m_healthBar = null!;
    [Serialize] private PriceWidget m_buffPrice = null!;
    [Serialize] private UIButton2 m_battleButton = null!, m_buyBuffButton = null!, m_rulesButton = null!;
    [Serialize] private UIButton2 m_clanRatingButton = null!, m_damageRatingButton = null!;

    /// <summary>
    /// These three are looked up at each use and never kept, so a redraw after an answer works with
    /// the current objects.
    /// </summary>
    private static ClansData Rules => GeneralData.Current.Clans;
    private static ClanBossInfo? Info => ClanBossStateObserverTask.Info;
    private static ClanBossState State => PlayerData.Current.ClanBossState;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_shipWidget.AnswerTaps();
        m_battleButton.OnAction = () => WindowStack.Instance?.Push<DeckWindow>(window => window.InitClanBoss(State));
        m_rulesButton.OnAction = ShowRules;
        m_clanRatingButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.Clans);
        m_damageRatingButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.ClanCurrentBoss);
        // BuyBuff is handed on without the price or the clan and looks both up again, since they
        // may have changed by the time it runs.
        m_buyBuffButton.OnAction = () =>
        {
            if (ClanDescriptionObserverTask.Data is { } clan)
                PaymentQuestion.AskIfDear(State.GetBuffPrice(clan.ClanId), BuyBuff);
        };
    }

    protected override void OnShow()
    {
        LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.ClanBoss);
        UpdateContent();
        // The event is static and outlives the page, so the subscription is handed over together
        // with its undo. It has to stand before ForceUpdate, so that the start of a forced request
        // can be heard.
        Listen(() => ClanBossStateObserverTask.OnRequestStart += OnRequestStart,
            () => ClanBossStateObserverTask.OnRequestStart -= OnRequestStart);
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        ClanBossStateObserverTask.SetRefreshActive(true);
        // A request that already runs began before the subscription above, so its start will not
        // be heard and it is followed by hand. It counts as awaited unless the periodic refresh
        // caused it.
        if (ClanBossStateObserverTask.LastRequest is { HasFinished: false } running)
            Follow(running, running.UpdateCause != UpdateCause.Refresh);
        else
            ClanBossStateObserverTask.ForceUpdate();
        StartRoutine(ShowTimeLeft());
        StartRoutine(ClanEnd.Follow(this));

        // The countdown has reached its end: the answer brings the new tries.
        Listen(() => DailyLogicTimer.OnDayStartGMT0 += ClanBossStateObserverTask.HearOfChange,
            () => DailyLogicTimer.OnDayStartGMT0 -= ClanBossStateObserverTask.HearOfChange);
    }

    protected override void OnHide()
    {
        LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        ClanBossStateObserverTask.SetRefreshActive(false);
        // ShowTimeLeft loops without an exit of its own and ends only by being stopped from
        // outside.
        StopRoutines();
        m_shipWidget.DestroyModel();
    }

    [Sample]
    private static void Typical(ClanBossWindow window) => SampleClans.Boss();

    [Sample]
    private static void NotAvailable(ClanBossWindow window)
    {
        SampleClans.Boss();
        // Boss() must have filled Info before this. The id is meant to match no boss in the rules,
        // so that no fight is found and the page shows its other state.
        ClanBossStateObserverTask.Info!.Id = int.MaxValue;
    }

    private static void ShowRules()
    {
        // A boss without an entry in the rules, or whose hint doesn't exist, leaves the tap
        // without effect.
        if (Info is { } info && Rules.Get(info.Id) is { HintId: var hint } && HintData.Get(hint) != null)
            WindowStack.Instance?.Push<RulesWindow>(window =>
            {
                window.HintId = hint;
                window.CurrentMode = RulesWindow.Mode.Intel;
            });
    }

    private void BuyBuff()
    {
        // The order matters: the purchase is tried only once the price check has passed, and the
        // page is redrawn only if the purchase went through. That redraw also locks the button
        // while the buff message waits in the inbox.
        if (ClanDescriptionObserverTask.Data is { } clan && UIHelper.CheckPriceAndShowOffer(State.GetBuffPrice(clan.ClanId))
            && State.PurchaseBuff())
            UpdateContent();
    }

    private void OnRequestStart(ClanBossInfoUpdateRequest request) => Follow(request, ClanBossStateObserverTask.IsAwaited);

    private void Follow(ClanBossInfoUpdateRequest request, bool isAwaited) =>
        StartRoutine(PollCover.Behind(this, request, UpdateContent, isAwaited));

    /// <summary>
    /// There are three cases. Without a clan or without Info, both the boss and the note of absence
    /// are hidden; with Info but no fight only the note shows; with both the boss shows. Info is
    /// ignored without a clan, even if the observer still holds one.
    /// </summary>
    private void UpdateContent()
    {
        ClanBossInfo? info = ClanDescriptionObserverTask.Data == null ? null : Info;
        ClanBossFight? fight = info == null ? null : ClanBossFight.Find(Rules, info);
        m_notAvailableRoot.SetActive(info != null && fight == null);
        foreach (SceneObject part in new[] { m_title.obj, m_battlePanel, m_bossView })
            part.SetActive(fight != null);
        if (info != null && fight != null)
            ShowBoss(info, fight);
        // Called in all three cases, because ShowBuff also hides its own panel when there is
        // nothing to show.
        ShowBuff();
    }

    /// <summary>
    /// Needs a fight that was found for this same info, as the boss's entry in the rules is taken
    /// for granted here.
    /// </summary>
    private void ShowBoss(ClanBossInfo info, ClanBossFight fight)
    {
        ClanBossData boss = Rules.Get(info.Id)!;
        m_title.SetTextById("ClanBossWindow_Title", boss.Name[TextStorage.Language]);
        m_description.text = boss.Desc[TextStorage.Language];
        if (UnitInstanceBase.Create(fight.Boss) is { } ship)
        {
            m_shipWidget.Present(ship);
            m_activeAbility.SetContent(ship, ModuleType.Active);
            m_passiveAbility.SetContent(ship, ModuleType.Passive);
        }

        // Health is a fraction of the whole: 0.25 goes to the label as 25 and to the bar as 0.25.
        string percent = Figures.Decimal(info.HealthNormalized * 100, 3);
        m_healthPercent.SetTextById("ClanBossWindow_HpPercent", percent);
        m_healthBar.SetValue((float)info.HealthNormalized);
        // Counts the present boss too: with 4 killed, the label says 5.
        m_killCounter.SetTextById("ClanBossWindow_KillCounter", Figures.Grouped(info.TotalKilled + 1));

        int tries = PlayerData.Current.Inventory.GetResource(CurrencyType.ClanBossLife);
        m_tryCounter.SetTextById("ClanBossWindow_TryCount", tries, Rules.MaxBossTryCount);
        m_tryCounterForClan.SetTextById("ClanBossWindow_TryCountForClan", info.TryCount);
        // The cast cuts health down to whole points. With a durability of 1000 and 0.0005 of it
        // left, 0.5 becomes 0 and the battle stays shut, although the fraction is still above
        // zero.
        m_battleButton.isEnabled = (long)(info.HealthNormalized * fight.Durability) > 0 && tries > 0;
    }

    /// <summary>
    /// At the highest level the button and the next bonus vanish, and no price is asked for.
    /// Otherwise buying is open to a client listed in Players; a missing list also leaves it open,
    /// since null differs from false.
    /// </summary>
    private void ShowBuff()
    {
        m_buffPanel.SetActive(Rules.BossBuffEnabled && Info != null && ClanDescriptionObserverTask.Data != null);
        if (Info is not { } info || ClanDescriptionObserverTask.Data is not { } clan)
            return;

        bool isRising = info.BuffLevel < Rules.MaxBossBuffLevel;
        float bonus = Rules.BossBuffBonus.Evaluate(info.BuffLevel);
        m_buffCurrentBonus.text = Figures.Text($"+{Figures.Decimal(bonus, 2)}%");
        m_buyBuffButton.obj.SetActive(isRising);
        m_buffNextBonus.obj.SetActive(isRising);
        if (!isRising)
            return;

        m_buffPrice.SetContent(State.GetBuffPrice(clan.ClanId));
        // Shows the gain and not the new total: if the curve gives 5 now and 8 for the next level,
        // the label gets +3%.
        m_buffNextBonus.text = Figures.Text($"+{Figures.Decimal(Rules.BossBuffBonus.Evaluate(info.BuffLevel + 1) - bonus, 2)}%");

        // A bought level counts once the server has taken it.
        m_buyBuffButton.isEnabled = !InboxManager.HasEvent(typeof(ClanBossBuffMessage))
            && info.Players?.Contains(PlayerSession.ClientId) != false;
    }

    /// <summary>Until all have new tries.</summary>
    private IEnumerator ShowTimeLeft()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            // Read from the timer on each turn and not counted down, so late turns don't add up to
            // an error.
            string left = TimeFormatter.GetTimerString(DailyLogicTimer.SecondsLeftGMT0);
            m_tryCountResetTimer.text = left;
            m_notAvailableTimer.SetTextById("ClanBossWindow_RecoveryForClan", left);
            yield return second;
        }
    }
}
