namespace Game.UI;

/// <summary>The mark of one stage: won, still to win, or where the flagship waits, with an arrow towards the next.</summary>
public sealed class CrusadeStreakWidget : Form
{
    [Serialize] private UILabel m_number = null!, m_currentNumber = null!;
    [Serialize] private Sprite m_chest = null!;
    [Serialize] private SceneObject m_completed = null!, m_current = null!;
    [Serialize] private SceneObject m_idleArrow = null!, m_activeArrow = null!;

    /// <param name="streak">The stage, counted from 0.</param>
    /// <param name="currentStreak">Where the flagship is.</param>
    /// <param name="isSelected">Whether the page stands at it; the mark looks the same.</param>
    /// <param name="viewNumber">What the player reads.</param>
    public void SetContent(int streak, int currentStreak, bool isSelected, int viewNumber)
    {
        SetCurrent(streak == currentStreak);
        SetCompleted(streak < currentStreak);
        m_number.text = m_currentNumber.text = Figures.Grouped(viewNumber);
    }

    public void SetCurrent(bool isCurrent) => m_current.SetActive(isCurrent);

    /// <summary>The flagship flies on from a stage that is won.</summary>
    public void Leave()
    {
        SetCurrent(false);
        SetCompleted(true);
    }

    public void SetIdleArrow()
    {
        ShowArrows(isIdle: true, isActive: false);
        PlayAnimation(Event.Custom6);
    }

    public void SetActiveArrow()
    {
        ShowArrows(isIdle: false, isActive: true);
        PlayAnimation(Event.Custom7);
    }

    public void HideArrows() => ShowArrows(isIdle: false, isActive: false);

    private void SetCompleted(bool isCompleted)
    {
        m_chest.obj.SetActive(!isCompleted);
        m_completed.SetActive(isCompleted);
    }

    private void ShowArrows(bool isIdle, bool isActive)
    {
        m_idleArrow.SetActive(isIdle);
        m_activeArrow.SetActive(isActive);
    }
}
