/*
 * Keeps the chosen victory and the scrolled row in step, and shows what belongs to that victory.
 * Arrows, swipes, taps and flings all go through ScrollToStreak. If the row can move, this just
 * moves it, and OnWindowUpdate reads the new position and selects the victory there; otherwise it
 * selects directly. UpdateContent must have set the streak's numbers before ShowStreak builds the
 * cards.
 */
namespace Game.UI;

// The row of victories. They can be pressed or stepped through to see what later ones ask and pay. A row that is longer than its place is
// dragged, and how far chooses the victory.
public sealed partial class ArenaWindow
{
    private const float SCROLL_SECONDS = 0.5f;

    /// <summary>How far ahead a fling is judged, in seconds of its speed.</summary>
    private const float FLING_REACH = 0.2f;

    [Serialize] private List<ArenaStreakWidget> m_streaks = [];
    [Serialize] private ScrollView m_streakScroll = null!;
    [Serialize] private UILabel m_streakStatus = null!, m_streakEnemyStatus = null!, m_streakIsOver = null!;
    [Serialize] private SceneObject m_streakLeftButton = null!, m_streakLeftButton2 = null!;
    [Serialize] private SceneObject m_streakRightButton = null!, m_streakRightButton2 = null!;
    [Serialize] private SwipeNotifier m_swipe = null!;
    [Serialize] private SceneObject m_rewardParent = null!;
    [Serialize] private List<ItemWidget> m_rewards = [];
    [Serialize] private SceneObject m_pointsRewardParent = null!, m_bonusPointsRewardParent = null!;
    [Serialize] private UILabel m_pointsReward = null!, m_bonusPointsReward = null!, m_chestCaption = null!;

    /// <summary>
    /// Index from 0 of the victory whose details are shown. UpdateContent sets it back to the
    /// current one.
    /// </summary>
    private int m_selectedStreak;
    /// <summary>
    /// The position last turned into a selection; OnWindowUpdate does nothing until the row leaves
    /// it.
    /// </summary>
    private float m_lastStreakScrollPosition;

    public void ScrollToStreak(int streak, bool withTween)
    {
        // Spreads the indices evenly over 0 to 1: of five victories, index 2 lies at 2 / 4 = 0.5.
        // A single victory would divide by zero, hence the 0.
        if (m_streakScroll.canMoveX)
            m_streakScroll.SetDragAmount(m_maxStreak < 2 ? 0 : streak / (m_maxStreak - 1f), 0, seconds: withTween ? SCROLL_SECONDS : 0);
        else
            Select(streak);
    }

    /// <summary>
    /// Does not check for the row's end. The arrows are hidden there, and OnSwipe looks at the
    /// arrow before it calls.
    /// </summary>
    public void ScrollLeft()
    {
        EventManager.SendNewPlayerAction("arena_scroll_left");
        ScrollToStreak(m_selectedStreak - 1, withTween: true);
    }

    public void ScrollRight()
    {
        EventManager.SendNewPlayerAction("arena_scroll_right");
        ScrollToStreak(m_selectedStreak + 1, withTween: true);
    }

    protected override void OnWindowUpdate()
    {
        float position = m_streakScroll.amount.x;
        // Besides a visible page this asks for at least one victory, without which StreakAt would
        // give Math.Clamp a maximum of -1 and throw.
        bool canFollow = IsActive() && m_contentPanel.active && m_maxStreak >= 1 && ArenaStateObserverTask.IsValidData;
        if (!canFollow || position == m_lastStreakScrollPosition)
            return;

        m_lastStreakScrollPosition = position;
        // A tween moves the row over several frames, so the victories passed on the way may be
        // selected in turn.
        Select(StreakAt(position));
    }

    private static void ExplainCurrency(string action, int itemId, SceneObject anchor)
    {
        EventManager.SendNewPlayerAction(action);
        ModalWindowManager.Instance.AddModalTask<CurrencyTooltipWindow>(tooltip =>
        {
            tooltip.Item = ItemData.Get(itemId);
            tooltip.StickTo = anchor.transform;
        });
    }

    private void InitStreak()
    {
        foreach (SceneObject arrow in new[] { m_streakLeftButton, m_streakLeftButton2 })
            GetEventListener(arrow).onClick = _ => ScrollLeft();
        foreach (SceneObject arrow in new[] { m_streakRightButton, m_streakRightButton2 })
            GetEventListener(arrow).onClick = _ => ScrollRight();
        // Needed because a released drag can stop between two cards; Snap brings it to one.
        m_streakScroll.dragEnded += Snap;
        m_swipe.onSwipe = OnSwipe;
        GetEventListener(m_pointsRewardParent).onClick =
            _ => ExplainCurrency("arena_points_tooltip", CurrencyStorage.Const.ArenaPointsId_Tooltip, m_pointsRewardParent);
        GetEventListener(m_bonusPointsRewardParent).onClick =
            _ => ExplainCurrency("arena_bonus_points_tooltip", CurrencyStorage.Const.ArenaBonusPointsId_Tooltip, m_bonusPointsRewardParent);
    }

    private void OnSwipe(SwipeEventData swipe)
    {
        if (!ArenaStateObserverTask.IsValidData || !ArenaStateObserverTask.HasEnemy)
            return;
        // Swiping left moves on to later victories. An arrow that is hidden means that the row
        // ends on that side, so it serves as the range check here.
        if (swipe.direction == SwipeDirection.Left && m_streakRightButton.active)
            ScrollRight();
        else if (swipe.direction == SwipeDirection.Right && m_streakLeftButton.active)
            ScrollLeft();
    }

    /// <summary>Comes to rest on the victory that the fling would nearly have reached.</summary>
    private void Snap()
    {
        if (m_maxStreak < 1 || !m_streakScroll.canMoveX)
            return;

        // The width that the row can travel, which turns a speed in its units into a share of the
        // scroll range.
        float travel = m_streakScroll.bounds.size.x - m_streakScroll.panel.localRect.width;
        // Momentum to the left is negative and raises the amount, hence the minus. With a travel
        // of 1000, an amount of 0.3 and a momentum of -1500, the result is 0.3 + 0.2 * 1.5 = 0.6.
        float reached = m_streakScroll.amount.x - FLING_REACH * m_streakScroll.momentum.x / travel;
        // Stopped first, or the rest of the fling would pull against the tween that follows.
        m_streakScroll.momentum = Vector3.zero;
        ScrollToStreak(StreakAt(reached), withTween: true);
    }

    /// <summary>
    /// The reverse of the division in ScrollToStreak: with five victories, 0.6 * 4 = 2.4 gives
    /// index 2. Clamping covers a row pulled beyond its ends and a fling judged to go past them.
    /// Needs m_maxStreak of at least 1.
    /// </summary>
    private int StreakAt(float dragAmount) => Math.Clamp(Mathf.RoundToInt(dragAmount * (m_maxStreak - 1)), 0, m_maxStreak - 1);

    private void Select(int streak)
    {
        if (streak == m_selectedStreak)
            return;

        m_selectedStreak = streak;
        // The row is already where it should be or still moving, so placing it again would disturb
        // the drag or the tween.
        SetSelectedStreak(reposition: false);
    }

    private void ShowStreak()
    {
        UIHelper.InitWidgets(m_streaks, m_maxStreak, (i, card) =>
        {
            card.SetContent(i, m_currentStreak, 0, i == m_selectedStreak);
            card.OnClick = () =>
            {
                if (i != m_selectedStreak)
                    ScrollToStreak(i, withTween: true);
            };
        });
        // New cards need the row placed at the selection, at once and without a tween.
        SetSelectedStreak(reposition: true);
    }

    /// <summary>
    /// Brings all that depends on the selection up to date. Pass true for reposition after a
    /// refill, and false when the selection came from the row itself.
    /// </summary>
    private void SetSelectedStreak(bool reposition)
    {
        int selected = m_selectedStreak;
        int current = m_currentStreak;
        int max = m_maxStreak;
        m_streakLeftButton.SetActive(selected > 0);
        m_streakLeftButton2.SetActive(selected > 0);
        m_streakRightButton.SetActive(selected < max - 1);
        m_streakRightButton2.SetActive(selected < max - 1);
        // The opponent at hand belongs to the current victory, so battle is possible just there.
        // In a complete streak of five, current is 5 and the selection at most 4, which keeps the
        // button disabled.
        m_battleButton.isEnabled = selected == current;
        m_enemyParent.SetActive(selected == current);
        // Cards in use stand at the front of the list, so the first inactive one ends the loop.
        foreach ((int i, ArenaStreakWidget card) in m_streaks.TakeWhile(card => card.obj.activeSelf).Index())
            card.SetSelected(i == selected);

        ShowOtherEnemy();
        ShowRewards();
        // Victories already won have no reward to promise. With two of five won, indices 2 to 4
        // show one.
        m_rewardParent.SetActive(current < max && selected >= current);
        m_streakStatus.text = current < max
            ? TextStorage.GetText("ArenaWindow_Streak", current + 1, max)
            : TextStorage.GetText("ArenaWindow_StreakIsOver");
        if (reposition)
            ScrollToStreak(selected, withTween: false);
    }

    /// <summary>In the opponent's place: how strong a later one will be, or that this one is beaten.</summary>
    private void ShowOtherEnemy()
    {
        // Neither holds for the current victory, whose opponent is shown instead. A complete
        // streak counts nothing as beaten here, since its end has a text of its own.
        bool isLater = m_selectedStreak > m_currentStreak, isBeaten = m_selectedStreak < m_currentStreak && m_currentStreak < m_maxStreak;
        m_streakEnemyStatus.obj.SetActive(isLater || isBeaten);
        if (isBeaten)
        {
            m_streakEnemyStatus.SetTextById("ArenaWindow_completed", m_selectedStreak + 1);
        }
        else if (isLater && ArenaStateObserverTask.LeagueConfig is { } league)
        {
            float power = ArenaStateObserverTask.ArenaInfo!.PlayerPower;
            m_streakEnemyStatus.SetTextById(
                "ArenaWindow_NextEnemy", m_selectedStreak + 1, (int)league.GetEnemyMinPower(power, m_selectedStreak),
                (int)league.GetEnemyMaxPower(power, m_selectedStreak));
        }
    }

    private void ShowRewards()
    {
        int basic = Arena.GetBasicPoints();
        // Takes the points from the same sources as ArenaStreakWidget.SetContent, so that the card
        // and the details agree.
        int points = ArenaStateObserverTask.IsValidData && m_selectedStreak == m_currentStreak
            ? ArenaStateObserverTask.ArenaInfo!.PointReward
            : ArenaStateObserverTask.LeagueConfig?.GetPoints(m_selectedStreak) ?? 0;
        // Splits the points into a basic part and a bonus: 30 points with a basic 20 show 20 and
        // 10. A negative basic value means no split, so the whole sum is shown and the bonus
        // hidden.
        int shown = basic < 0 ? points : basic;
        m_pointsReward.text = Figures.Grouped(shown);
        m_bonusPointsRewardParent.SetActive(points > shown);
        m_bonusPointsReward.text = Figures.Grouped(points - shown);
        // The chest may belong to another victory than the selected one, so the caption names the
        // number handed back here.
        List<ItemDropData> items = Arena.GetCurrentNextStreakReward(m_selectedStreak, out int victory)?.GetPromised() ?? [];
        m_chestCaption.SetTextById("ArenaWindow_StepChest", victory);
        UIHelper.InitWidgets(m_rewards, items.Count, (i, card) =>
        {
            int id = items[i].ItemId, most = BattleReward.GetRaisedCount(id, items[i].MaxCount);
            card.SetContent(id, most);
            // Both ends of the range are raised in the same way, which keeps them comparable.
            card.ShowCount(BattleReward.GetRaisedCount(id, items[i].MinCount), most);
        });
    }
}
