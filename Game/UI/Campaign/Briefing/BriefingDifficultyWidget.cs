/*
 * Keeps the chosen difficulty and turns a press on one of three buttons into a change of it. A
 * press runs SetDifficulty, which stores the value and calls OnSwitch; the panels are not
 * repainted by that. The owner answers in OnSwitch by redrawing its page, and calls UpdateContent
 * as part of it.
 */
namespace Game.UI;

/// <summary>The choice of a mission's difficulty. A locked one can be chosen too: whoever starts the battle says what it lacks.</summary>
public sealed class BriefingDifficultyWidget : Form
{
    [Serialize] private UIButton2 m_normalButton = null!, m_hardButton = null!, m_veteranButton = null!;
    [Serialize] private BriefingDifficultyButtonWidget m_normalPanel = null!, m_hardPanel = null!, m_veteranPanel = null!;

    /// <summary>
    /// Assigning this neither calls OnSwitch nor repaints. The pages assign it while they redraw
    /// themselves, where a callback would start the same redraw again.
    /// </summary>
    public MissionDifficulty Difficulty { get; set; }
    public Action? OnSwitch { get; set; }
    public UIButton2 HardButton => m_hardButton;

    public void SetDifficulty(MissionDifficulty difficulty)
    {
        // Stored before the callback, which reads the new value back from here.
        Difficulty = difficulty;
        OnSwitch?.Invoke();
    }

    public void UpdateContent()
    {
        foreach (MissionDifficulty difficulty in MissionData.Difficulties)
        {
            if (difficulty == Difficulty)
                GetPanel(difficulty).SetActive();
            else
                GetPanel(difficulty).SetInactive();
        }
    }

    /// <summary>The normal difficulty is never locked.</summary>
    public void SetLockObject(MissionDifficulty difficulty, bool locked)
    {
        if (difficulty != MissionDifficulty.Normal)
            GetPanel(difficulty).SetLock(locked);
    }

    /// <summary>The normal difficulty is always shown.</summary>
    public void ChangePanelActive(MissionDifficulty difficulty, bool active)
    {
        if (difficulty != MissionDifficulty.Normal)
            GetPanel(difficulty).obj.SetActive(active);
    }

    protected override void OnInit()
    {
        m_normalButton.OnAction = () => SetDifficulty(MissionDifficulty.Normal);
        m_hardButton.OnAction = () => SetDifficulty(MissionDifficulty.Hard);
        m_veteranButton.OnAction = () => SetDifficulty(MissionDifficulty.Veteran);
    }

    /// <summary>
    /// A value other than Hard or Veteran falls to the normal panel, so the result is never null
    /// through an unmatched case.
    /// </summary>
    private BriefingDifficultyButtonWidget GetPanel(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Hard => m_hardPanel,
        MissionDifficulty.Veteran => m_veteranPanel,
        _ => m_normalPanel,
    };
}
