/*
 * Keeps the scrolled row of opponents and m_selectedStreak in step. Buttons, swipes, taps and the
 * end of a drag only move the scroll; OnWindowUpdate sees the movement, selects the medallion
 * nearest the middle and refreshes the marks and the opponent's panel. The other direction, from
 * the selection to the scroll, is taken only by SetSelectedStreak with reposition, when the
 * content is drawn anew.
 */
namespace Game.UI;

// The row of opponents. Whoever stands in its middle is the one on view, whether by a drag, a swipe, a button or a tap.
public sealed partial class ClanWarWindow
{
    private const float GLIDE = 0.25f, MOMENTUM_REACH = 0.2f;

    [Serialize] private UIButton2 m_streakLeftButton = null!, m_streakRightButton = null!;
    [Serialize] private SwipeNotifier m_streakSwipe = null!;
    [Serialize] private ScrollView m_streakScroll = null!;

    private Vector3 m_lastStreakScrollPosition;

    protected override void OnWindowUpdate()
    {
        // The position is compared with that of the last check, so the search runs only in frames
        // where the row has moved.
        if (!IsActive() || !m_enemyClan.obj.activeSelf || m_streakScroll.transform.localPosition == m_lastStreakScrollPosition)
            return;

        m_lastStreakScrollPosition = m_streakScroll.transform.localPosition;
        // m_maxStreak is 0 until a battle is drawn; the inner Max keeps the upper bound from
        // falling below the lower one, which would make Clamp throw.
        int nearest = Math.Clamp(FindNearest(Middle), 0, Math.Max(m_maxStreak - 1, 0));
        if (nearest == m_selectedStreak)
            return;

        m_selectedStreak = nearest;
        // The scroll itself has led here, so placing it again would cut short the drag or the
        // glide.
        SetSelectedStreak(reposition: false);
        UpdateSelectedEnemy();
    }

    /// <summary>
    /// Corners 0 and 2 lie diagonally opposite, so their mean is the panel's centre in world space.
    /// </summary>
    private Vector3 Middle => m_streakScroll.panel.worldCorners is var corners ? (corners[0] + corners[2]) / 2 : default;

    private void InitStreak()
    {
        m_streakLeftButton.OnAction = () => ScrollToStreak(m_selectedStreak - 1, withTween: true);
        m_streakRightButton.OnAction = () => ScrollToStreak(m_selectedStreak + 1, withTween: true);
        m_streakLeftButton.GetEventListener().IsTappedOn = true;
        m_streakRightButton.GetEventListener().IsTappedOn = true;
        m_streakSwipe.onSwipe = swipe =>
        {
            // A swipe to the left brings the next opponent. The arrows are hidden at the ends of
            // the row, and a swipe there is ignored with them.
            if (swipe.direction == SwipeDirection.Left && m_streakRightButton.obj.activeSelf)
                ScrollToStreak(m_selectedStreak + 1, withTween: true);
            else if (swipe.direction == SwipeDirection.Right && m_streakLeftButton.obj.activeSelf)
                ScrollToStreak(m_selectedStreak - 1, withTween: true);
        };
        // Added rather than assigned, so InitStreak must run only once for a window, as it does
        // from OnInit; a second run would snap twice.
        m_streakScroll.dragEnded += Snap;
    }

    /// <summary>A drag comes to rest on the medallion that its momentum would have reached.</summary>
    private void Snap()
    {
        // The row moves with the momentum, so the point that would end up in the middle lies the
        // opposite way, hence the minus.
        Vector3 aim = Middle - m_streakScroll.momentum * (m_streakScroll.momentumAmount * MOMENTUM_REACH);
        // Cleared once it has been used for the aim, or it would go on pushing against the glide.
        m_streakScroll.momentum = default;
        ScrollToStreak(FindNearest(aim), withTween: true);
    }

    private int FindNearest(Vector3 point)
    {
        // Only active medallions count, so the result is a place in the visible row, the same
        // count that SetSelectedStreak uses for its marks. With none active it is 0.
        List<ClanWarStreakWidget> shown = m_enemyClan.Streaks.FindAll(medallion => medallion.obj.activeSelf);
        return shown.Count == 0 ? 0 : shown.IndexOf(shown.MinBy(medallion => (medallion.transform.position - point).length)!);
    }

    private void SetSelectedStreak(bool reposition)
    {
        m_streakLeftButton.obj.SetActive(m_selectedStreak > 0);
        m_streakRightButton.obj.SetActive(m_selectedStreak < m_maxStreak - 1);
        // The player may look at any opponent but fight only the one whose turn it is, and only in
        // Phase2.
        m_battleButton.isEnabled = m_currentStreak == m_selectedStreak && War.Current == ClanWarState.Type.Phase2;
        foreach ((int place, ClanWarStreakWidget medallion) in m_enemyClan.Streaks.Where(medallion => medallion.obj.activeSelf).Index())
            medallion.SetSelected(place == m_selectedStreak);
        if (reposition)
            ScrollToStreak(m_selectedStreak, withTween: false);
    }

    /// <summary>
    /// Turns a place into a share of the scroll from 0 to 1: among ten opponents place 3 gives 3/9
    /// and place 9 gives 1. Fewer than two would mean a division by zero, so they stay at 0. Places
    /// are clamped, so callers may pass the neighbour of an end.
    /// </summary>
    private void ScrollToStreak(int streak, bool withTween) =>
        m_streakScroll.SetDragAmount(m_maxStreak < 2 ? 0
            : Math.Clamp(streak, 0, m_maxStreak - 1) / (m_maxStreak - 1f), 0, seconds: withTween ? GLIDE : 0);
}

/// <summary>One of the ten opponents in a row.</summary>
public sealed class ClanWarStreakWidget : Form
{
    [Serialize] private UILabel m_number = null!;
    [Serialize] private SceneObject m_completed = null!, m_current = null!;
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private Color m_plainColor = Color.white, m_beatenColor = Color.white;

    public Action? OnTap { get; set; }

    /// <summary>
    /// Both places count from zero: with current at 3, streak 2 is shown as 3 in the beaten colour,
    /// while streak 3 is shown as 4 in the plain one.
    /// </summary>
    public void SetContent(int streak, int current, bool isSelected)
    {
        m_number.text = Figures.Grouped(streak + 1);
        m_number.color = streak < current ? m_beatenColor : m_plainColor;
        m_completed.SetActive(streak < current);
        SetSelected(isSelected);
    }

    public void SetSelected(bool isSelected) => m_current.SetActive(isSelected);

    protected override void OnAwake()
    {
        base.OnAwake();
        // OnTap is read at the moment of the tap, so the window can set or replace it at any time
        // after waking.
        m_button.OnAction = () => OnTap?.Invoke();
    }
}
