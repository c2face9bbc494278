/*
 * Draws the stages of a crusade as a strip of marks and moves the run forward. UpdateContent
 * derives the whole page from m_crusade; OnShow calls it on opening and OnArrived after a flight.
 * OnNext fetches the defenders and opens the briefing when the flagship is in position, and
 * otherwise sends it flying to the next mark. OnRaid takes the tickets, then ProcessRaid pays the
 * rewards. The streak fields are copies made by UpdateContent, so it has to run before the methods
 * that scroll or index the marks.
 */
namespace Game.UI;

/// <summary>The stages of the crusade along the foot of its scene. From here the player fights, flies on, or sends the autopilot.</summary>
public sealed class CrusadeWindow : Window
{
    /// <summary>
    /// HALF_WAY is added to a stage index, so the strip rests between two marks during a flight.
    /// </summary>
    private const float SCROLL_SECONDS = 0.4f, HALF_WAY = 0.5f;

    [Serialize] private UIButton2 m_nextButton = null!, m_raidButton = null!, m_storeButton = null!, m_rulesButton = null!,
        m_leaderboardButton = null!;
    [Serialize] private UILabel m_raidCost = null!, m_timeLeft = null!, m_restriction = null!;
    [Serialize] private List<CrusadeStreakWidget> m_streaks = [];
    [Serialize] private ScrollView m_streakScroll = null!;
    [Serialize] private SceneObject m_streakBackground = null!, m_raidUsed = null!, m_allWon = null!;

    private CrusadeBase m_crusade = null!;
    /// <summary>
    /// Stages are counted from 0. m_currentStreak is the mark where the flagship stands, which can
    /// be one behind the crusade's CurrentStage; UpdateContent gives m_selectedStreak the same
    /// value.
    /// </summary>
    private int m_maxStreak, m_currentStreak, m_selectedStreak;
    /// <summary>
    /// Begins at 1 so that the first OnWindowUpdate refreshes the time without waiting a second.
    /// </summary>
    private float m_updateTimerTime = 1;
    /// <summary>
    /// Armed by OnShow and cleared at the first restart, so the lobby is asked to switch once per
    /// opening, not in every frame.
    /// </summary>
    private bool m_checkRestart;

    /// <summary>Until the crusade begins anew, with all ships.</summary>
    internal static string TimeLeft =>
        UIHelper.TimeSpanToString(TimeManager.NextDayStartGMT0 - TimeManager.CurrentDateTimeGMT0, withDays: false);

    private static PlayerData Me => PlayerData.Current;
    private static CrusadeSceneController? Scene => CrusadeSceneController.Instance;

    /// <summary>
    /// At 3 tickets a stage, a raid of 8 stages costs 24.
    /// </summary>
    private int RaidCost => GeneralData.Current.Crusade.RaidStageCost * m_crusade.RaidStages;
    private bool HasStagesLeft => m_crusade.CurrentStage < m_maxStreak;

    public void UpdateContent(bool reposition)
    {
        // Comes first because HasStagesLeft compares with it.
        m_maxStreak = m_crusade.NumberOfStages;
        bool isInPosition = m_crusade.ShipInPosition || !HasStagesLeft;
        // After a win CurrentStage names the next stage while the ship still waits at the old one.
        // With CurrentStage 3 and the ship out of position the mark is 2; once it has arrived, or
        // when no stage is left, it is CurrentStage itself.
        m_currentStreak = m_selectedStreak = isInPosition ? m_crusade.CurrentStage : m_crusade.CurrentStage - 1;

        m_nextButton.obj.SetActive(HasStagesLeft);
        m_nextButton.isEnabled = !m_crusade.UsedRaidToday;
        m_raidUsed.SetActive(HasStagesLeft && m_crusade.UsedRaidToday);
        // A crusade without stages has none left either, so the count is tested as well, or an
        // empty one would pass for won.
        m_allWon.SetActive(!HasStagesLeft && m_maxStreak > 0);
        m_nextButton.SetLabelTextById(m_crusade.ShipInPosition ? "CrusadeWindow_Battle" : "CrusadeWindow_Next");

        m_raidButton.isEnabled = Me.Inventory.GetResource(CurrencyType.RaidTicket) >= RaidCost;
        m_raidButton.obj.SetActive(HasStagesLeft && Me.CrusadeService.CurrentMode == CrusadeService.Mode.Normal
            && m_crusade is { RaidAvailableToday: true, RaidStages: > 0 });
        m_raidCost.text = Figures.Text($"{m_crusade.RaidStages} * {GeneralData.Current.Crusade.RaidStageCost} [Symbol_RaidTicket]");

        m_streakBackground.SetActive(m_maxStreak > 0);
        SetStreakRewards();
        UpdateTimer();
        ApplyTables();
        // The marks are filled and the tables laid out before the bounds are measured, and
        // SetSelectedStreak scrolls last, within the new bounds.
        m_streakScroll.RecalculateBounds();
        SetSelectedStreak(reposition);

        string restriction = m_crusade.GetRestrictionString();
        m_restriction.text = restriction;
        m_restriction.transform.parent!.obj.SetActive(restriction.Length > 0);
    }

    /// <summary>An event without an end numbers its stages on from day to day.</summary>
    public void SetStreakRewards()
    {
        int number = 1;
        // The first mark gets the number that makes the next stage to win read StagesCompleted +
        // 1. With 27 completed and CurrentStage 3, a ship in position gives 1 + 27 - 3 = 25, so
        // mark 3 reads 28. Before the flight m_currentStreak is 2 and the extra 1 makes up for it,
        // so the numbers don't jump when the ship arrives.
        if (m_crusade is { HasStreakRewards: true, EventData: { IsInfinite: true } live })
            number += live.StagesCompleted - m_currentStreak - (!m_crusade.ShipInPosition && HasStagesLeft ? 1 : 0);
        UIHelper.InitWidgets(m_streaks, m_maxStreak, (i, mark) => mark.SetContent(i, m_currentStreak, i == m_selectedStreak, number + i));
    }

    public void SetSelectedStreak(bool reposition)
    {
        // TakeWhile counts on the marks in use standing before the hidden ones. Without reposition
        // the arrows stay, and OnArrived removes the one that is done with.
        if (reposition)
            m_streaks.TakeWhile(mark => mark.obj.activeSelf).ToList().ForEach(mark => mark.HideArrows());
        m_nextButton.obj.SetActive((m_currentStreak == m_selectedStreak || !m_crusade.ShipInPosition) && HasStagesLeft);
        if (reposition)
            ScrollToStreak(m_selectedStreak, withTween: false);
    }

    /// <summary>
    /// The strip is moved by a fraction from 0 to 1: of 8 stages, stage 3 lies at 3/7. Fewer than
    /// two stages give 0, which also avoids a division by zero. The stage is a float so that FlyOn
    /// can aim between two marks.
    /// </summary>
    public void ScrollToStreak(float streak, bool withTween) =>
        m_streakScroll.SetDragAmount(m_maxStreak < 2 ? 0 : streak / (m_maxStreak - 1), 0, seconds: withTween ? SCROLL_SECONDS : 0);

    public void UpdateTimer()
    {
        // While the clock isn't known to be right, the label keeps its former text.
        if (TimeManager.IsCorrect)
            m_timeLeft.SetTextById("CrusadeWindow_TimeLeft", TimeLeft);
    }

    /// <summary>Pays the stages one by one, as battles would, and saves before anything of it is shown.</summary>
    public void ProcessRaid()
    {
        // No tickets are taken here; OnRaid has charged them before the call.
        int stages = m_crusade.RaidStages;
        List<BattleReward> rewards = [];
        using (GameEventManager.Guard())
        {
            // Stages are paid from 0 up to the smaller count: a raid of 8 in a crusade of 5 stages
            // pays five rewards.
            for (int stage = 0; stage < Math.Min(stages, m_maxStreak); stage++)
            {
                BattleReward reward = m_crusade.GetStageReward(stage);
                rewards.Add(reward);
                reward.Pay(Me, fleet: []);
                GameEventManager.SendEvent(new CrusadeBattleEvent(stage, BattleEndType.Victory));
            }

            m_crusade.ProcessRaid(stages);
        }

        DataSync.LocalSaveAll();
        WindowStack.Instance?.Push<CrusadeRaidResultWindow>(window => window.Rewards = rewards);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window => window.CurrentMode = m_crusade.RulesMode);
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.EventCrusadeGlobal);
        m_storeButton.OnAction = () => WindowStack.Instance?.Push<GeneralStoreWindow>(window => window.StoreState = Me.CrusadeStoreState);
        m_nextButton.OnAction = OnNext;
        m_raidButton.OnAction = OnRaid;
    }

    protected override void OnShow()
    {
        if (Me.CrusadeService.GetCurrentInstance() is not { } crusade)
            throw new InvalidOperationException("No crusade is chosen: set CrusadeService.CurrentMode before opening its window");

        m_checkRestart = true;
        m_crusade = crusade;
        // Has to precede the arrows below: it sets m_currentStreak and, with reposition, hides the
        // arrows of an earlier opening.
        UpdateContent(reposition: true);
        if (!crusade.ShipInPosition)
        {
            if (crusade.ShowCompletedAnimation)
                Scene?.MoveNodeAway(null);
            else
                Scene?.HideNode();
            // Cleared once read, so the beaten node moves away on one opening and is simply hidden
            // on later ones.
            crusade.ShowCompletedAnimation = false;
            // The last mark has no follower to carry the arrow, and with all stages won
            // m_currentStreak lies past the end.
            if (m_currentStreak < m_maxStreak - 1)
                m_streaks[m_currentStreak + 1].SetIdleArrow();
        }

        m_leaderboardButton.obj.SetActive(crusade is { HasLeaderboard: true, EventData.IsInfinite: true });
    }

    /// <summary>
    /// UpdateContent and ScrollToStreak place the strip themselves, so it is left out here.
    /// </summary>
    protected override bool KeepsPlaceOf(ScrollView view) => view != m_streakScroll;

    protected override void OnWindowUpdate()
    {
        if (m_checkRestart && m_crusade.ToRestart)
        {
            m_checkRestart = false;
            LobbyWindow.SwitchToMode(LobbySlotType.Crusade);
        }

        m_updateTimerTime += Time.delta;
        if (m_updateTimerTime < 1)
            return;

        UpdateTimer();
        // Keeps the fraction: 1.3 seconds leave 0.3, so the refreshes don't drift.
        m_updateTimerTime %= 1;
    }

    [Sample] private static void Begun(CrusadeWindow window) => ShowRun();

    [Sample] private static void Won(CrusadeWindow window) => ShowRun().ShipInPosition = false;

    [Sample]
    private static void AllWon(CrusadeWindow window)
    {
        CrusadeBase crusade = ShowRun();
        // CurrentStage equal to the number of stages makes HasStagesLeft false, which hides the
        // buttons for battle and raid.
        crusade.CurrentStage = crusade.NumberOfStages;
    }

    [Sample]
    private static void Raid(CrusadeWindow window)
    {
        CrusadeBase crusade = ShowRun();
        crusade.CurrentStage = 0;
        crusade.RaidStagesMax = 8;
        crusade.RaidAvailableToday = true;
        Me.Inventory.AddResource(CurrencyType.RaidTicket, 100);
    }

    [Sample]
    private static void LiveEvent(CrusadeWindow window)
    {
        SampleModes.RunCrusadeEvent();
        CrusadeBase crusade = ShowRun(CrusadeService.Mode.Event);

        // The run forgets what it knows of another event as soon as it meets this one.
        crusade.ValidateEventData();
        crusade.EventData.StagesCompleted = 27;
    }

    private static CrusadeBase ShowRun(CrusadeService.Mode mode = CrusadeService.Mode.Normal)
    {
        SampleModes.OpenScene(mode == CrusadeService.Mode.Event
            ? CrusadeSceneController.EventCrusadeSceneName
            : CrusadeSceneController.CrusadeSceneName);
        return SampleModes.Crusade(mode);
    }

    private void OnNext()
    {
        // The briefing is opened by the callback, so OpenBriefing asks for HasEnemy when the
        // defenders have been fetched and not at the press.
        if (m_crusade.ShipInPosition)
            m_crusade.GetDefenders(OpenBriefing);
        else
            FlyOn();
    }

    private void OpenBriefing()
    {
        if (m_crusade.HasEnemy)
            WindowStack.Instance?.Push<CrusadeBriefingWindow>();
        else
            EventManager.SendGameWarning("crusade_no_enemy");
    }

    private void FlyOn()
    {
        if (m_currentStreak + 1 < m_maxStreak)
            m_streaks[m_currentStreak + 1].SetActiveArrow();
        m_streaks[m_currentStreak].Leave();
        ScrollToStreak(m_currentStreak + HALF_WAY, withTween: true);
        // Blocks a second press during the flight. UpdateContent, called on arrival, decides anew
        // whether the button is enabled.
        m_nextButton.isEnabled = false;
        // Without a scene there is no flight to wait for, so the arrival follows at once.
        if (Scene is { } scene)
            scene.StartRoutine(scene.FlightRoutine(() => OnArrived(m_crusade)));
        else
            OnArrived(m_crusade);
    }

    /// <summary>The flight ends in the scene, also when the player has left the page meanwhile.</summary>
    private void OnArrived(CrusadeBase crusade)
    {
        // Set before the test for an open page, so the arrival counts even when nobody is looking;
        // just the redraw is skipped then.
        crusade.ShipInPosition = true;
        if (!IsActive() || crusade != m_crusade)
            return;

        // With ShipInPosition true the current mark moves one on, say from 2 to 3, and the scroll
        // below completes the half step that FlyOn began.
        UpdateContent(reposition: false);
        SetSelectedStreak(reposition: false);
        ScrollToStreak(m_selectedStreak, withTween: true);
        // Removes the arrow that FlyOn lit at this mark. The index equals m_maxStreak when no
        // stage is left, hence the test.
        if (m_selectedStreak < m_maxStreak)
            m_streaks[m_selectedStreak].HideArrows();
    }

    private void OnRaid()
    {
        int cost = RaidCost;
        // Tested again at the press, because the button's state dates from the last UpdateContent
        // and the tickets may have changed since.
        if (Me.Inventory.GetResource(CurrencyType.RaidTicket) < cost)
        {
            UIHelper.ShowNotEnoughRaidTickets();
            return;
        }

        // The tickets go before ProcessRaid, whose save then holds the cost together with the
        // rewards.
        Me.Inventory.ReduceResource(CurrencyType.RaidTicket, cost);
        ProcessRaid();
    }
}
