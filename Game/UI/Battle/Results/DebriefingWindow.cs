namespace Game.UI;

/// <summary>
/// What the result windows share: heading, ships, rewards, and the ways on and to the statistics. The stack runs a window's opening
/// callback and shows it again whenever it returns to the top, so showing must change nothing in the player's record.
/// </summary>
public abstract class DebriefingWindow : Window
{
    [Serialize] protected UIButton2 m_continueButton = null!;
    [Serialize] protected List<DebriefingShipWidget> m_ships = [];
    [Serialize] protected RewardRow? m_rewards;
    [Serialize] protected PlayerProfileWidget? m_playerProfileWidget;
    [Serialize] private ResultHeading m_heading = null!;
    [Serialize] private UIButton2 m_statisticsButton = null!;
    [Serialize] private UIButton2? m_playRecordingButton;

    private bool m_isLeaving;
    private BattleResult? m_seenResult;

    public BattleResult? BattleResult { get; set; }

    /// <summary>Where continue leads; without it, back to where the battle began.</summary>
    public Action? OnContinue { get; set; }

    /// <summary>The player comes back to the result, from its statistics say: nothing is celebrated or counted up to him again.</summary>
    protected bool IsSeenAgain { get; private set; }

    protected bool IsVictory => BattleResult?.EndType == BattleEndType.Victory;
    protected IReadOnlyList<IItemPack> RewardItems => BattleResult?.Reward?.Items ?? [];
    protected IReadOnlyList<Unit> Attackers => BattleResult?.BattleInstance?.Agressor.Units ?? [];
    protected virtual string Title => IsVictory ? TextStorage.GetText("Common_Win") : TextStorage.GetText("DebriefingDefeatWindow_title");
    protected virtual bool IsCelebrated => IsVictory;

    // Their names in the analytics, where they have any.
    protected virtual string? ContinueAction => null;
    protected virtual string? StatisticsAction => null;
    protected virtual bool ContinuesOnBack => true;
    protected virtual bool OffersRecording => true;

    /// <summary>The ship as the player owns it. In battle it may have taken another form, or be a phantom of itself.</summary>
    public static HeroInstance? OwnShipOf(Unit unit) => (unit.Instance.DeadOriginalUnit ?? unit).Instance switch
    {
        HeroInstance ship when ship.Id != ship.OriginalId => ship.CloneWithId(ship.OriginalId),
        var ship => ship as HeroInstance,
    };

    /// <summary>
    /// Drops what outlasts a visit to another page. Called for each new battle too, since not every way out leads through continue.
    /// </summary>
    internal virtual void ForgetBattle()
    {
    }

    protected static void ReturnFromBattle() => GameStateTransitionTask.Start(GameState.Context_PreviousState);

    protected static void Report(string? action)
    {
        if (action is not null)
            EventManager.SendNewPlayerAction(action);
    }

    protected abstract void Fill();

    protected virtual void Leave() => (OnContinue ?? ReturnFromBattle)();

    protected virtual void OnOpenStatistics()
    {
    }

    protected override void OnInit()
    {
        m_continueButton.OnAction = Continue;
        BindInputEvent(InputEvent.Next, Continue);
        if (ContinuesOnBack)
            BindInputEvent(InputEvent.ButtonBack, m_continueButton);
        m_statisticsButton.OnAction = OpenStatistics;
    }

    protected override void OnShow()
    {
        m_isLeaving = false;
        IsSeenAgain = BattleResult is not null && BattleResult == m_seenResult;
        m_seenResult = BattleResult;
        ResultGroundWindow.Open();
        m_heading.Show(Title, IsCelebrated, isNew: !IsSeenAgain);
        m_eventOnShow = IsSeenAgain ? Event.Custom4 : Event.Show;
        All<Entrance>(inactive: true).ForEach(entrance => entrance.enabled = !IsSeenAgain);
        if (IsSeenAgain)
            SampleAnimation(Event.Show, SampleMethod.LastFrame);
        m_playerProfileWidget?.UpdateContent();
        Fill();
        if (OffersRecording && m_playRecordingButton is not null)
            StartRoutine(UIHelper.ReplaykitRecordingViewRoutine(m_playRecordingButton));
    }

    protected override void OnHide()
    {
        StopRoutines();
        OnContinue = null;
    }

    protected void ShowRewards(IEnumerable<IItemPack> rewards) => m_rewards?.Show(rewards, animated: !IsSeenAgain);

    protected void ShowShips(IEnumerable<HeroInstance?> fleet, Action<DebriefingShipWidget, HeroInstance>? fill = null)
    {
        List<HeroInstance> ships = [.. fleet.OfType<HeroInstance>()];
        UIHelper.InitWidgets(m_ships, ships.Count, (i, card) =>
        {
            card.SetContent(ships[i]);
            fill?.Invoke(card, ships[i]);
        }, rename: true);
    }

    protected void ShowAttackers() => ShowShips(Attackers.Select(OwnShipOf));

    protected void ShowDeck(HeroDeckType deck) => ShowShips(PlayerData.WorkingCopy?.HeroCollection.GetHeroesForDeck(deck) ?? []);

    /// <summary>Plays what each ship has gained since it was as in the list.</summary>
    protected void ShowGrowth(IEnumerable<HeroInstance> ships, IEnumerable<HeroInstance?> before, float delay) =>
        ShowShips(ships, (card, ship) =>
        {
            card.SetContent(ship, before.FirstOrDefault(copy => copy?.Id == ship.Id), delay);
            if (IsSeenAgain)
                card.EndGrowth();
        });

    private void Continue()
    {
        // The window stays on the screen while the transition covers it; a second press would go back two states.
        if (m_isLeaving)
            return;

        m_isLeaving = true;
        Report(ContinueAction);
        StopRoutines();
        SampleAnimation(Event.Show, SampleMethod.LastFrame);
        Leave();
    }

    private void OpenStatistics()
    {
        if (m_isLeaving)
            return;

        BattleResult? result = BattleResult;
        Report(StatisticsAction);
        OnOpenStatistics();
        WindowStack.Instance?.Push<BattleStatisticsWindow>(statistics => statistics.BattleResult = result);
    }
}
