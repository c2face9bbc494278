/*
 * Shows one event with its name, icon, badge, remaining time and selection mark. SetContent has to
 * come first; afterwards the owner calls UpdateTimer and moves the selection, while the badge is
 * also read again each time the slot is enabled.
 */
namespace Game.UI;

/// <summary>An event in the list of those that run.</summary>
public sealed class NewGameplayEventSlot : UICheckbox
{
    [Serialize] private UILabel m_name = null!, m_timer = null!;
    [Serialize] private Sprite m_sprite = null!;
    [Serialize] private NotificationWidget m_notif = null!;
    [Serialize] private SceneObject m_selector = null!;

    private GameplayEvent? m_event;

    public void SetContent(GameplayEvent e)
    {
        m_event = e;

        // Scripts find it by its name: which others stand before it depends on the calendar.
        name = m_name.text = e.Name.GetStringForCurrentLanguage();
        m_sprite.ShowIcon(e.ButtonIcon);
        ActivityNotification.RegisterCommonNotificationFor(e, m_notif);
        UpdateNotificator();
    }

    /// <summary>
    /// Enabling the slot can lead here before SetContent, so m_event may still be null.
    /// </summary>
    public void UpdateNotificator() => m_notif.SetValue(ActivityNotification.HasNotificationFor(m_event));

    /// <summary>
    /// Touches this slot's mark alone; the caller has to deselect the former one.
    /// </summary>
    public void Select() => m_selector.SetActive(true);

    public void Deselect() => m_selector.SetActive(false);

    public void UpdateTimer()
    {
        // Reached only if the timer runs before SetContent.
        if (m_event is not { } e)
        {
            KzLog.Error("Trying to update null event, this shouldn't happening, check reasons and make fix");
            return;
        }

        m_timer.ShowTimeLeft("GameplayEventsWindow_Timer", e);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateNotificator();
    }
}
