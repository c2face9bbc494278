/*
 * Shows a reached level with a sound and, a moment later, an animation. Level has to be set before
 * the window fills. Showing starts the sound and the Burst routine, and hiding stops the routine.
 */
namespace Game.UI;

/// <summary>Celebrates a new Patron level.</summary>
public sealed class VipLevelUpNotificationWindow : Window
{
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    /// <summary>Seconds until the number bursts.</summary>
    [Serialize] private float m_fxLevelDelay = 0.25f;

    public int Level { get; set; }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Hide;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(Hide);
    }

    protected override void OnShow()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_PlayerLevelUp);
        StartRoutine(Burst());
    }

    protected override void OnFill() => m_level.text = Figures.Grouped(Level);

    /// <summary>
    /// Without this, a window closed within the delay would still play its animation afterwards.
    /// </summary>
    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void Typical(VipLevelUpNotificationWindow window) => window.Level = 4;

    private IEnumerator Burst()
    {
        yield return Wait.RealSeconds(m_fxLevelDelay);
        PlayAnimation(Event.Custom1);
    }
}
