/*
 * Draws a card for one victory by comparing its index with the number already won, and passes taps
 * on to whoever set the click action.
 */
namespace Game.UI;

/// <summary>One victory of the arena's streak: won, to be won now, or later.</summary>
public sealed class ArenaStreakWidget : Form
{
    [Serialize] private UILabel m_number = null!, m_points = null!;
    [Serialize] private SceneObject m_completed = null!, m_current = null!;
    [Serialize] private Sprite m_chest = null!;

    public Action? OnClick { get; set; }

    /// <param name="streak">The victories before this one.</param>
    /// <param name="maxStreak">Not used.</param>
    public void SetContent(int streak, int currentStreak, int maxStreak, bool isSelected)
    {
        // Indices start at 0: with two victories won, cards 0 and 1 are completed, card 2 is the
        // one to win now, and it bears the number 3.
        bool isCompleted = streak < currentStreak;
        m_chest.obj.SetActive(!isCompleted);
        m_completed.SetActive(isCompleted);
        SetSelected(isSelected);
        m_number.text = Figures.Grouped(streak + 1);
        (Saturate, Color) = isCompleted ? (0, Color.gray) : (1, Color.white);
        // The victory to be won now takes its points from the arena info, while others take theirs
        // from the league's table.
        int? points = streak == currentStreak && ArenaStateObserverTask.IsValidData
            ? ArenaStateObserverTask.ArenaInfo!.PointReward
            : ArenaStateObserverTask.LeagueConfig?.GetPoints(streak);
        m_points.text = isCompleted ? "" : $"+{points} [Symbol_ArenaPoints]";
    }

    public void SetSelected(bool isSelected) => m_current.SetActive(isSelected);

    protected override void OnInit() => GetEventListener().onClick = _ => OnClick?.Invoke();
}
