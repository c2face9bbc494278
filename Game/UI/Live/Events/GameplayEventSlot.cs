/*
 * Fills a list entry with an event's name, icon and badge in SetContent, and rewrites the
 * remaining time whenever UpdateTimer is called.
 */
namespace Game.UI;

/// <summary>The older entry for an event. Its badge counts news and free chests alone.</summary>
public sealed class GameplayEventSlot : UICheckbox
{
    [Serialize] private UILabel m_name = null!, m_timer = null!;
    [Serialize] private Sprite m_sprite = null!;
    [Serialize] private NotificationWidget m_notif = null!;

    private GameplayEvent? m_event;

    public void SetContent(GameplayEvent e)
    {
        m_event = e;
        m_name.text = e.Name.GetStringForCurrentLanguage();
        m_sprite.ShowIcon(e.ButtonIcon);
        int chests = e.HasActivityType(EventActivity.SkinContainer) ? UIHelper.GetSkinContainersNotifCount(e)
            : UIHelper.GetEventContainersNotifCount(e);
        // Without a GameplayEvents instance the comparison yields false, and the chests alone
        // decide.
        m_notif.SetValue(GameplayEvents.Instance?.ChangedEvents.Contains(e.ServerId) == true || chests > 0);
    }

    public void UpdateTimer()
    {
        // A slot that has no event yet leaves its timer untouched.
        if (m_event is { } e)
            m_timer.ShowTimeLeft("GameplayEventsWindow_Timer", e);
    }
}
