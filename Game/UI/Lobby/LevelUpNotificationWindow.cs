/*
 * Announces a new level with figures that the caller puts into the properties before the window is
 * shown. Filling copies them into the labels, while showing plays a sound and starts a routine
 * that hides the level number, waits and then reveals it with an animation. The close button, two
 * input events and a click on the background all lead to hiding, which reports the closing and
 * stops the routine.
 */
namespace Game.UI;

/// <summary>Celebrates a new level and the Fuel that it brings.</summary>
public sealed class LevelUpNotificationWindow : Window
{
    [Serialize] private UILabel m_level = null!, m_currentStaminaBefore = null!, m_currentStaminaAfter = null!;
    [Serialize] private UILabel m_maxStaminaBefore = null!, m_maxStaminaAfter = null!;
    [Serialize] private SceneObject m_maxStaminaRow = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    /// <summary>Seconds until the number strikes in.</summary>
    [Serialize] private float m_fxLevelDelay;

    /// <summary>
    /// The labels are written from these in OnFill alone, so a value set later isn't seen until the
    /// next fill.
    /// </summary>
    public int Level { get; set; }
    public int CurrentStaminaBefore { get; set; }
    public int CurrentStaminaAfter { get; set; }
    public int MaxStaminaBefore { get; set; }
    public int MaxStaminaAfter { get; set; }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Hide;
        BindInputEvent(InputEvent.Next, m_closeButton);
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(Hide);
    }

    protected override void OnShow()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_PlayerLevelUp);
        StartRoutine(PlayFxLevel());
    }

    protected override void OnFill()
    {
        m_level.text = Figures.Grouped(Level);
        m_currentStaminaBefore.text = Figures.Grouped(CurrentStaminaBefore);
        m_currentStaminaAfter.text = Figures.Grouped(CurrentStaminaAfter);
        m_maxStaminaBefore.text = Figures.Grouped(MaxStaminaBefore);
        m_maxStaminaAfter.text = Figures.Grouped(MaxStaminaAfter);
        // A level that leaves the maximum unchanged needs no such row. In the sample 122 becomes
        // 124, so the row shows.
        m_maxStaminaRow.SetActive(MaxStaminaAfter != MaxStaminaBefore);
    }

    protected override void OnHide()
    {
        // Reported here and not in the button's action, so that each way of closing counts.
        EventManager.SendNewPlayerAction("level_up_hide");
        StopRoutines();
    }

    [Sample]
    private static void Typical(LevelUpNotificationWindow window)
    {
        window.Level = 12;
        window.CurrentStaminaBefore = 41;
        window.CurrentStaminaAfter = 71;
        window.MaxStaminaBefore = 122;
        window.MaxStaminaAfter = 124;
    }

    private IEnumerator PlayFxLevel()
    {
        // Whoever closed the last one at once has left the number in the middle of its strike.
        m_level.obj.SetActive(false);
        yield return Wait.Seconds(m_fxLevelDelay);
        m_level.obj.SetActive(true);
        PlayAnimation(Event.Custom1);
    }
}
