/*
 * Runs the arena page from the state that ArenaStateObserverTask holds. Showing the page fills it
 * with what is known, asks for an opponent and starts a timer routine. Later answers, inventory
 * changes and repicks lead back to UpdateContent, which sets the streak's numbers first and then
 * fills the opponent, the row of victories and the buff. The selection and the row's position are
 * shared with the streak code, and hiding the page ends the request and the routines.
 */
namespace Game.UI;

/// <summary>
/// The arena: the player's league and place, the next opponent, the streak of the day, and what the next victory is worth. The server
/// deals the opponents, so the page is filled anew after every answer, and is nearly empty while there is none.
/// </summary>
public sealed partial class ArenaWindow : Window
{
    [Serialize] private UILabel m_leagueName = null!, m_rank = null!, m_seasonTimer = null!;
    [Serialize] private UILabel? m_pickTimer;
    [Serialize] private UITexture m_banner = null!;
    [Serialize] private SceneObject m_contentPanel = null!, m_toolPanel = null!;
    [Serialize] private UILabel m_noSeasonMessage = null!;
    [Serialize, GameTag(Tag_UIForm.Arena_BattleButton)] private UIButton2 m_battleButton = null!;
    [Serialize] private UIButton2 m_repickButton = null!;
    [Serialize] private UIButton2 m_leaderboardButton = null!, m_storeButton = null!, m_rulesButton = null!;
    [Serialize] private UILabel m_repickPrice = null!;
    [Serialize] private SceneObject m_playerPositionButton = null!;

    [Serialize] private SceneObject m_enemyParent = null!;
    [Serialize] private UILabel m_enemyInfo = null!, m_enemyName = null!, m_enemyLevel = null!;
    [Serialize] private Sprite m_enemyAvatar = null!, m_enemyAvatarFrame = null!;
    [Serialize] private List<HideableShipWidget> m_enemyShips = [];

    /// <summary>The strongest of the ships that can be seen, large.</summary>
    [Serialize] private Sprite m_enemyHull = null!;

    /// <summary>
    /// Victories won, and how many the streak has. Both are 0 until UpdateContent first finds
    /// usable data, and keep their last values while there is none.
    /// </summary>
    private int m_currentStreak, m_maxStreak;

    public override UILocation AttachedLocation => UILocation.Arena;

    private static ArenaState Arena => PlayerData.Current.ArenaState;

    protected override void OnInit()
    {
        // Goes through the input event, so that the button and the bound input run the same
        // handler.
        m_battleButton.OnAction = () => TriggerInput(InputEvent.Next);
        BindInputEvent(InputEvent.Next, () =>
        {
            EventManager.SendNewPlayerAction("arena_battle");
            WindowStack.Instance?.Push<DeckWindow>(window => window.InitArena(Arena));
        });
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("arena_back");
            Close();
        });
        m_repickButton.OnAction = Repick;
        m_leaderboardButton.OnAction = () => ShowLeaderboard("arena_leaderboard", skip: 0);
        // Rank counts from 0, as m_rank shows it plus one. Skipping that many entries opens the
        // list at the player: rank 41 skips 41 and starts with place 42.
        GetEventListener(m_playerPositionButton).onClick =
            _ => ShowLeaderboard("arena_leaderboard_my", ArenaStateObserverTask.ArenaInfo?.Rank ?? 0);
        m_storeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("arena_store");
            WindowStack.Instance?.Push<GeneralStoreWindow>(window => window.StoreState = PlayerData.Current.ArenaStoreState);
        };
        m_rulesButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("arena_rules");
            WindowStack.Instance?.Push<RulesWindow>(window =>
            {
                window.CurrentMode = RulesWindow.Mode.Arena_Rules;
                window.HintId = HintStorage.Const.ArenaRules?.Id ?? -1;
                window.ArenaInfo = ArenaStateObserverTask.ArenaInfo;
            });
        };
        InitStreak();
        InitBuff();
    }

    protected override void OnShow()
    {
        LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        UpdateContent();
        // Set, like the listeners below, before ForceUpdate, so that the update knows an opponent
        // is wanted and the start of its request is not missed.
        ArenaStateObserverTask.RequestEnemy = true;
        Listen(
            () => ArenaStateObserverTask.OnRequestStart += OnRequestStart, () => ArenaStateObserverTask.OnRequestStart -= OnRequestStart);
        // A change of the inventory refills the whole page, which also takes the selection back to
        // the current victory.
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        ArenaStateObserverTask.ForceUpdate();
        StartRoutine(CountDown());
    }

    /// <summary>
    /// The streak's row is left out because ShowStreak places it by the selection, and a restored
    /// position would select another victory.
    /// </summary>
    protected override bool KeepsPlaceOf(ScrollView view) => view != m_streakScroll;

    protected override void OnAfterShow() => UICore.Instance.GetWindow<StatusPanel>().UpdateContent();

    protected override void OnHide()
    {
        ArenaStateObserverTask.RequestEnemy = false;
        // The background changes just for Event.Hide: in the lobby it returns to its normal look,
        // elsewhere it is hidden. For other events it stays as it is.
        if (m_eventOnHide == Event.Hide && GameCore.Instance?.GameState == GameState.Lobby)
            LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        else if (m_eventOnHide == Event.Hide)
            LobbyBackgroundWindow.TryAndHide();
        // Ends CountDown, which has no end of its own.
        StopRoutines();
    }

    public void UpdateContent()
    {
        ArenaInfoFull? info = ArenaStateObserverTask.ArenaInfo;
        // A complete streak has no next opponent, so a missing one counts as unavailable just
        // while victories are left.
        bool isAvailable = ArenaStateObserverTask.IsValidData && (info!.Enemy != null || info.StreakLength >= Arena.GetMaxStreak());
        m_contentPanel.SetActive(isAvailable);
        m_leaderboardButton.obj.SetActive(isAvailable || ArenaStateObserverTask.LeagueConfig != null);
        m_noSeasonMessage.obj.SetActive(ArenaStateObserverTask.IsNoSeason);
        m_toolPanel.SetActive(isAvailable || ArenaStateObserverTask.IsNoSeason);
        if (!isAvailable)
        {
            // The early return skips UpdateBuffs and SetSelectedStreak, which would otherwise set
            // these buttons, so they are disabled here.
            m_battleButton.isEnabled = m_buffButton.isEnabled = m_buffAdsButton.isEnabled = false;
            m_repickButton.obj.SetActive(false);
            m_buffWidget.SetActive(false);
            return;
        }

        ArenaLeagueConfig league = ArenaStateObserverTask.LeagueConfig!;
        // These three come before ShowEnemy and ShowStreak, which read them.
        m_maxStreak = Arena.GetMaxStreak();
        m_currentStreak = info!.StreakLength;
        // A complete streak has no card for its count: with five of five won, the selection falls
        // back to index 4. The outer Max keeps it at 0 if the streak has no victories.
        m_selectedStreak = Math.Max(Math.Min(m_currentStreak, m_maxStreak - 1), 0);
        m_leaderboardButton.isEnabled = m_storeButton.isEnabled = m_rulesButton.isEnabled = true;
        m_repickButton.obj.SetActive(league.RepickEnabled && info.Enemy != null);
        m_repickPrice.text = league.RepickPrice.GetPriceString();
        m_leagueName.text = league.Name.GetStringForCurrentLanguage();
        m_banner.textureName = $"league/league_{league.Icon}";
        m_rank.text = Figures.Grouped(info.Rank + 1);
        ShowEnemy(info.Enemy);
        ShowStreak();
        UpdateBuffs();
    }

    [Sample] private static void Typical(ArenaWindow window) => SampleModes.Arena();

    /// <summary>
    /// Both changes are needed: without an opponent, it is the full streak length that keeps the
    /// content visible.
    /// </summary>
    [Sample]
    private static void StreakIsOver(ArenaWindow window)
    {
        SampleModes.Arena();
        ArenaInfoFull info = ArenaStateObserverTask.ArenaInfo!;
        info.StreakLength = ArenaStateObserverTask.LeagueConfig!.GetMaxStreak();
        info.Enemy = null;
    }

    [Sample]
    private static void NoSeason(ArenaWindow window) =>
        SampleModes.Show(new ArenaInfoFull { NextStart = TimeManager.CurrentTimeGMT0 + 7200 }, league: null);

    private static void ShowLeaderboard(string action, int skip)
    {
        EventManager.SendNewPlayerAction(action);
        LeaderboardsWindow.LeagueData = ArenaStateObserverTask.LeagueConfig;
        LeaderboardsWindow.Open(LeaderboardType.CurrentArena, skip);
    }

    /// <summary>
    /// Runs for a request made while the page is shown. The page is refilled before the offers are
    /// triggered.
    /// </summary>
    private void OnRequestStart(ArenaInfoUpdateRequest request) => StartRoutine(PollCover.Behind(this, request, () =>
    {
        UpdateContent();
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        IAPStoreState.Instance.OnShowPendingOffer();
    }, ArenaStateObserverTask.IsAwaited));

    private void ShowEnemy(PlayerInfo? enemy)
    {
        // Leaves the former opponent's texts in place. With a complete streak they are not seen,
        // as SetSelectedStreak hides their parent.
        if (enemy == null)
            return;

        HeroInstanceDeck fleet = enemy.Deck ?? new HeroInstanceDeck();
        m_enemyName.text = enemy.FormattedName;
        UIHelper.AddGMMenuTooltip(this, m_enemyName, m_enemyAvatar, enemy);
        Avatars.SetAvatar(m_enemyAvatar, m_enemyAvatarFrame, enemy);
        string power = Figures.Grouped(HeroPower.GetIntPowerForUI(fleet));
        m_enemyInfo.SetTextById("ArenaWindow_Enemy", m_currentStreak + 1, power);
        m_enemyLevel.SetTextById("ArenaWindow_EnemyLevel", enemy.Level);
        List<HeroInstance> ships = fleet.HeroesAsList;
        UIHelper.InitWidgets(m_enemyShips, ships.Count, (i, card) => card.SetContent(ships[i], i));
        // IsHidden goes by the place in the fleet, so the filter has to run before the order is
        // lost. If no ship can be seen, MaxBy yields null and so does the icon.
        m_enemyHull.ShowIcon(ships.Where((_, i) => !HideableShipWidget.IsHidden(i)).MaxBy(ship => ship.Power)?.BaseData?.Icon);
    }

    private void Repick()
    {
        EventManager.SendNewPlayerAction("arena_repick");
        // The order matters: the price is checked, with an offer if need be, before Repick is
        // tried, and a refusal by either leaves the page as it is.
        if (ArenaStateObserverTask.LeagueConfig is not { } league || !UIHelper.CheckPriceAndShowOffer(league.RepickPrice)
            || !Arena.Repick())
            return;

        UpdateContent();
        // UpdateContent shows the state right after the repick, and this asks for an update at
        // once.
        ArenaStateObserverTask.ForceUpdate();
    }

    /// <summary>
    /// Shows the times before the first wait, so that the labels are right as soon as the page
    /// opens.
    /// </summary>
    private IEnumerator CountDown()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            ShowTimes();
            yield return second;
        }
    }

    private void ShowTimes()
    {
        ArenaInfoFull? info = ArenaStateObserverTask.ArenaInfo;
        // Before the first fill both numbers are 0, and 0 >= 0 would pass for a complete streak;
        // asking for at least one victory prevents that.
        bool isOver = info != null && m_maxStreak >= 1 && m_currentStreak >= m_maxStreak;
        m_streakIsOver.obj.SetActive(isOver);
        if (info != null)
        {
            m_seasonTimer.SetTextById("ArenaWindow_Timer", LeftUntil(info.EndTime));
            UIHelper.SetTextIfNotNull(m_pickTimer, TextStorage.GetText("ArenaWindow_PickTimer", LeftUntil(info.PickEndTime)));
            if (isOver)
                m_streakIsOver.SetTextById("ArenaWindow_StreakIsOver_Timer", LeftUntil(info.PickEndTime));
        }

        if (ArenaStateObserverTask.IsNoSeason)
        {
            int start = ArenaStateObserverTask.LastRequest!.NextStartTime;
            // A start that has already passed can't be counted down to, so another text takes its
            // place.
            string key = start >= TimeManager.CurrentTimeGMT0 ? "ArenaWindow_NextSeason" : "ArenaWindow_NoSeason";
            m_noSeasonMessage.SetTextById(key, LeftUntil(start));
        }

        // A moment that has passed gives 0 rather than a negative time.
        static string LeftUntil(int time) => TimeFormatter.GetTimerString(Math.Max(time - TimeManager.CurrentTimeGMT0, 0));
    }
}
