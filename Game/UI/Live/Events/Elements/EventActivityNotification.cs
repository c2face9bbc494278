namespace Game.UI;

/// <summary>Lights while something waits in the event, or in one activity of it.</summary>
public sealed class EventActivityNotification : EventWindowElement
{
    [Serialize] private NotificationWidget m_notificationWidget = null!;
    [Serialize] private bool limitEventActivity;
    [Serialize] private EventActivity m_singleActivityType;

    private List<ActivityNotification> m_notificationHandler = [];

    public void UpdateNotification() =>
        m_notificationWidget.SetValue(m_notificationHandler.Exists(rule => rule.EnableNotification));

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        // The page may have shown another event before, whose rules must let go of the badge.
        foreach (ActivityNotification former in m_notificationHandler.Where(rule => rule.notificationWidget == m_notificationWidget))
            former.notificationWidget = null;
        bool isServed = !limitEventActivity || data.HasActivityType(m_singleActivityType);
        m_notificationHandler = isServed
            ? ActivityNotification.GetNotificationHandlers(data, limitEventActivity ? m_singleActivityType : EventActivity.Any)
            : [];
        m_notificationHandler.ForEach(rule => rule.AssignNotificationWidget(m_notificationWidget));
        UpdateNotification();
    }

    protected override void OnEnableInternal() => UpdateNotification();
}
