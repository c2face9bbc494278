/*
 * Shows the clan war as its phase demands: a text and often a time outside the battles, and in
 * Phase2 and PostPhase2 the scores, the row of opponents and the one on view. OnShow asks for
 * fresh data and draws what is at hand; after that OnRequestStart redraws for each update, and
 * Watch renews the labels every second. Drawing reads the shared state through War. UpdateContent
 * is the full pass, and sets the three streak fields before the parts that depend on them.
 */
namespace Game.UI;

/// <summary>
/// The war between two clans. Outside its battles it says what to do now; in them it shows the ten opponents, to be beaten in a row.
/// </summary>
public sealed partial class ClanWarWindow : Window
{
    [Serialize] private UIButton2 m_setDefDeckButton = null!, m_rulesButton = null!, m_leaderboardsButton = null!,
        m_statisticsButton = null!;
    [Serialize] private UIButton2 m_battleButton = null!;
    [Serialize] private UILabel m_tourNumberLabel = null!, m_autoVictoryLabel = null!;
    [Serialize] private NotificationWidget m_deckNotif = null!;
    [Serialize] private ClanWarEnemyClan m_enemyClan = null!;
    [Serialize] private ClanWarScores m_clansScores = null!;
    [Serialize] private ClanWarSelectedEnemy m_selectedEnemy = null!;
    [Serialize] private ClanWarPhaseLabels m_phaseLabels = null!;

    /// <summary>Keeps the two fleets from looking out behind the plates.</summary>
    [Serialize] private SceneObject m_veil = null!;

    /// <summary>
    /// m_currentStreak is the place of the opponent to fight now and m_selectedStreak that of the
    /// one on view, both from zero; m_maxStreak is a count, 0 until UpdateContent has drawn a
    /// battle.
    /// </summary>
    private int m_currentStreak, m_maxStreak, m_selectedStreak;

    /// <summary>False while another page with the same background lies on top.</summary>
    private bool m_resetBackground = true;

    public static Action? OnClanWarWindowStateChange { get; set; }

    private static ClanWarState War => PlayerData.Current.ClanWar;

    /// <summary>
    /// The battle time is reckoned in GMT and turned into local time before it is formatted, so the
    /// player reads his own date.
    /// </summary>
    private static string NextBattleDate => TimeFormatter.GetDateString(TimeConverter.ConvertUnixTimeToDateTime(
        TimeManager.UtcToLocal(GeneralData.Current.ClanWar.GetNextBattleTime(TimeManager.CurrentTimeGMT0))));

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.Next, () => WindowStack.Instance?.Push<DeckWindow>(window => window.InitClanWar()));
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_setDefDeckButton.OnAction = () =>
        {
            // Set before the push, because OnHide reads it: the war background then stays for the
            // deck page instead of giving way to the normal one.
            m_resetBackground = false;
            WindowStack.Instance?.Push<DeckWindow>(window => window.InitClanWarDef());
        };
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window =>
        {
            window.HintId = HintStorage.Const.ClanWarRules?.Id ?? -1;
            window.CurrentMode = RulesWindow.Mode.Rules;
        });
        m_leaderboardsButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.ClanWar);
        m_statisticsButton.OnAction = () => WindowStack.Instance?.Push<ClanWarStatisticsWindow>();
        m_battleButton.OnAction = () =>
        {
            // Asked again at the tap, as the phase may have ended since the button was drawn. The
            // battle starts through the same Next event that is bound above.
            if (War.Current == ClanWarState.Type.Phase2)
                TriggerInput(InputEvent.Next);
        };
        InitStreak();
    }

    protected override void OnShow()
    {
        LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.ClanWar);
        m_resetBackground = true;
        // Subscribed before ForceUpdate below, so that a request started by it isn't missed.
        // Listen takes both halves, to add the handler and to remove it.
        Listen(() => ClanWarStateObserverTask.OnRequestStart += OnRequestStart,
            () => ClanWarStateObserverTask.OnRequestStart -= OnRequestStart);
        // Outside a battle UpdateContent returns before it sets these, so values from an earlier
        // showing have to be cleared here.
        m_currentStreak = 0;
        m_maxStreak = 0;
        // The window opens on the opponent to fight next; an index below zero becomes the first
        // place.
        m_selectedStreak = Math.Max(War.EnemyIndex, 0);
        ClanWarStateObserverTask.ForceUpdate();
        UpdateContent();
        // In a battle UpdateContent has done this already; in other phases it returns early, and
        // this call sets the arrows and the battle button from the cleared fields.
        SetSelectedStreak(reposition: true);
        m_deckNotif.SetValue(UIHelper.IsClanWarDefDeckEmpty());
    }

    /// <summary>
    /// Remembers the opponent on view, so that he can be shown again later; null when he is the
    /// next one anyway. If the player looks at place 5 while 2 is next, place 5 comes back only as
    /// long as 2 is still next.
    /// </summary>
    protected override Action? GetChoice()
    {
        int chosen = m_selectedStreak;
        int next = War.EnemyIndex;
        return chosen == next ? null : () =>
        {
            // After a battle the next opponent is of more interest.
            if (War.EnemyIndex != next)
                return;

            m_selectedStreak = chosen;
            UpdateContent();
        };
    }

    /// <summary>
    /// The row's position follows from m_selectedStreak. If it were restored by itself,
    /// OnWindowUpdate would take the selection from it.
    /// </summary>
    protected override bool KeepsPlaceOf(ScrollView view) => view != m_streakScroll;

    protected override void OnAfterShow()
    {
        // Neither Watch nor the routine beside it is ended by name; StopRoutines in OnHide does
        // it, and each showing starts them afresh.
        StartRoutine(Watch());
        StartRoutine(ClanEnd.Follow(this));
        OnClanWarWindowStateChange?.Invoke();
    }

    protected override void OnHide()
    {
        if (m_resetBackground)
            LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        m_resetBackground = true;
        // UpdateContent switches the refresh on during Phase2, and it must not go on for a window
        // that is hidden.
        ClanWarStateObserverTask.SetRefreshActive(false);
        StopRoutines();
    }

    protected override void OnAfterHide() => OnClanWarWindowStateChange?.Invoke();

    private void OnRequestStart(ClanWarInfoUpdateRequest request)
    {
        // Both are read as the request starts, since by the time Redraw runs the answer may have
        // changed them.
        bool isAwaited = ClanWarStateObserverTask.IsAwaited, wasBattle = War.Current == ClanWarState.Type.Phase2;
        StartRoutine(PollCover.Behind(this, request, Redraw, isAwaited));

        // During the battles others change nothing but the scores, and the player may be dragging the row of opponents.
        void Redraw()
        {
            // The short way needs Phase2 both before and after the request; if the phase has
            // changed meanwhile, or the update was awaited, everything is drawn anew.
            if (!isAwaited && wasBattle && War.Current == ClanWarState.Type.Phase2)
                UpdateClansScores();
            else
                UpdateContent();
        }
    }

    /// <summary>Phases end while one looks at them.</summary>
    private IEnumerator Watch()
    {
        var second = Wait.RealSeconds(1);
        // Carries the phase of the last second along, so that a change can be told from a steady
        // state. The loop has no end of its own.
        for (ClanWarState.Type before = War.Current, now; ; before = now)
        {
            yield return second;
            now = War.Current;
            // Repeated each second for as long as the phase stays this one.
            if (now == ClanWarState.Type.WaitingForUpdate)
                ClanWarStateObserverTask.HearOfChange();
            UpdatePhaseLabels();
            // Only the button has to go, as the opponents and scores stay on view in PostPhase2; a
            // full redraw would also put the row back in place under the player's finger.
            if ((before, now) == (ClanWarState.Type.Phase2, ClanWarState.Type.PostPhase2))
                m_battleButton.obj.SetActive(false);
        }
    }

    private void UpdateContent()
    {
        // Comes before the early return, because the phases without a battle consist of little
        // else.
        UpdatePhaseLabels();
        bool isBattle = War.Current is ClanWarState.Type.Phase2 or ClanWarState.Type.PostPhase2;
        foreach (SceneObject part in new[] { m_enemyClan.obj, m_clansScores.obj, m_selectedEnemy.obj, m_tourNumberLabel.obj,
            m_autoVictoryLabel.obj, m_veil })
            part.SetActive(isBattle);
        m_battleButton.obj.SetActive(War.Current == ClanWarState.Type.Phase2);
        // Regular refreshing is for Phase2 alone; any other phase turns it off here.
        ClanWarStateObserverTask.SetRefreshActive(War.Current == ClanWarState.Type.Phase2);
        if (!isBattle)
            return;

        // These fields come first: the medallions, the panel and the scroll below all work from
        // them.
        m_maxStreak = ClanWarInfo.OPPONENTS;
        m_currentStreak = War.EnemyIndex;
        m_selectedStreak = Math.Clamp(m_selectedStreak, 0, ClanWarInfo.OPPONENTS - 1);
        m_tourNumberLabel.SetTextById("ClanWarWindow_TourNumber", War.CachedStageNumber, War.NumberOfStages);
        UpdateEnemyClan();
        UpdateClansScores();
        UpdateSelectedEnemy();
        // Has to follow UpdateEnemyClan, which lays out the medallions, because it marks only the
        // active ones and scrolls the row to the selected place.
        SetSelectedStreak(reposition: true);
        TraverseTree();
    }

    private void UpdatePhaseLabels()
    {
        ClanWarState.Type phase = War.Current;
        string left = UIHelper.TimeSpanToString(TimeSpan.FromSeconds(War.SecondsLeft), withDays: false);
        ClanWarPhaseLabels labels = m_phaseLabels;
        Show(labels.PlayerSkip, ClanWarState.Type.PlayerSkip, "ClanWarWindow_PlayerSkip");
        Show(labels.ClanSkip, ClanWarState.Type.ClanSkip, "ClanWarWindow_ClanSkip", NextBattleDate);
        Show(labels.Phase1, ClanWarState.Type.Phase1, "ClanWarWindow_Phase1", War.CachedStageNumber, War.NumberOfStages);
        Show(labels.SeasonChanging, ClanWarState.Type.SeasonChange, "ClanWarWindow_SeasonChange");
        // One label serves two phases, so just one Show may run for it in a pass. Were both
        // called, the second would hide what the first had shown.
        if (phase == ClanWarState.Type.PostPhase2)
            Show(labels.Phase2, phase, "ClanWarWindow_PostPhase2");
        else
            Show(labels.Phase2, ClanWarState.Type.Phase2, "ClanWarWindow_Phase2", left);
        labels.Countdown.obj.SetActive(phase is ClanWarState.Type.PlayerSkip or ClanWarState.Type.Phase1 or ClanWarState.Type.SeasonChange);
        labels.Countdown.text = left;
        labels.PostPhase1.obj.SetActive(phase == ClanWarState.Type.PostPhase1);
        labels.WaitingForUpdate.obj.SetActive(phase == ClanWarState.Type.WaitingForUpdate);
        labels.NotStarted.obj.SetActive(phase == ClanWarState.Type.NotStarted);

        // Both times are in seconds. Once the season's end has passed the difference is no longer
        // positive, and the timer is hidden.
        int seasonLeft = GeneralData.Current.ClanWar.GetSeasonEndTime(TimeManager.CurrentTimeGMT0) - TimeManager.CurrentTimeGMT0;
        labels.ClanSkipTimer.obj.SetActive(phase == ClanWarState.Type.ClanSkip && seasonLeft > 0);
        labels.ClanSkipTimer.SetTextById("ClanWarWindow_TimeLeft", TimeFormatter.GetTimerString(seasonLeft));

        // Shows the label in its one phase and hides it in the others; the text is set only when
        // it will be seen.
        void Show(UILabel label, ClanWarState.Type shownIn, string key, params object[] values)
        {
            label.obj.SetActive(phase == shownIn);
            if (phase == shownIn)
                label.SetTextById(key, values);
        }
    }

    private void UpdateClansScores()
    {
        int sum = War.AllyScore + War.EnemyScore;
        m_clansScores.AllyName.text = ClanDescriptionObserverTask.Data?.FormattedName ?? "";
        m_clansScores.AllyScores.text = Figures.Grouped(War.AllyScore);
        m_clansScores.EnemyScores.text = Figures.Grouped(War.EnemyScore);
        // Without any points on either side the bar stands at half, which also avoids dividing by
        // zero. With 30 against 10 it stands at 0.75.
        m_clansScores.AllyProgress.SetValue(sum == 0 ? 0.5f : War.AllyScore / (float)sum);
        m_clansScores.EnemyProgress.SetValue(1);
    }

    private void UpdateEnemyClan()
    {
        m_enemyClan.Name.text = Names.GetClanNameValidated(War.EnemyClanName);
        // Since places count from zero, the index of the next opponent is also the number already
        // passed: index 3 of 10 reads "3/10". A missing list counts as 0.
        m_enemyClan.Status.text = Figures.Text($"{War.EnemyIndex}/{War.Enemies?.Count ?? 0}");
        UIHelper.InitWidgets(m_enemyClan.Streaks, ClanWarInfo.OPPONENTS, (i, medallion) =>
        {
            medallion.SetContent(i, War.EnemyIndex, i == m_selectedStreak);
            medallion.OnTap = () =>
            {
                // The tap only scrolls; the selection changes in OnWindowUpdate as the row glides
                // past. The medallion already on view has nothing to do.
                if (i != m_selectedStreak)
                    ScrollToStreak(i, withTween: true);
            };
        });
    }

    private void UpdateSelectedEnemy()
    {
        // Null means that there is no opponent at this place: his panel and the battle button give
        // way to the label of the automatic victory, and nothing more is filled in.
        PlayerInfo? enemy = War.GetEnemy(m_selectedStreak);
        m_selectedEnemy.obj.SetActive(enemy != null);
        m_autoVictoryLabel.obj.SetActive(enemy == null);
        // This decides only whether the button is seen; SetSelectedStreak decides whether it can
        // be pressed, which needs the opponent on view to be the current one.
        m_battleButton.obj.SetActive(enemy != null && War.Current == ClanWarState.Type.Phase2);
        if (enemy == null)
            return;

        ClanWarSelectedEnemy parts = m_selectedEnemy;
        parts.Name.text = enemy.FormattedName;
        UIHelper.AddGMMenuTooltip(parts, parts.Name, parts.Avatar, enemy);
        Avatars.SetAvatar(parts.Avatar, parts.AvatarFrame, enemy);
        // An opponent without a deck counts as one with no heroes, here and for the ship cards
        // below.
        long power = HeroPower.GetShown(enemy.Deck?.HeroesAsList ?? []);
        parts.Power.SetTextById("ClanWarWindow_Enemy", m_selectedStreak + 1, Figures.Grouped(power));
        parts.Level.SetTextById("ClanWarWindow_EnemyLevel", enemy.Level);
        List<HeroInstance> ships = enemy.Deck?.HeroesAsList ?? [];
        UIHelper.InitWidgets(parts.Ships, ships.Count, (i, card) =>
        {
            card.ShowUpgradeNotification = false;
            card.SetContent(ships[i]);
        });
        // Everyone before the current place is beaten: with m_currentStreak at 3 those are places
        // 0, 1 and 2.
        bool isBeaten = m_selectedStreak < m_currentStreak;
        parts.Beaten.SetActive(isBeaten);
    }
}
