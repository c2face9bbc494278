namespace Game.Services;

/// <summary>Notifications through the platform's service, on a device without sensors: it is never hot.</summary>
public sealed class AndroidSystemUtils : ISystemUtils
{
    private const string CHANNEL = "Dov";

    private readonly INotificationService m_service = DesktopNotifications.Instance;

    public AndroidSystemUtils() => m_service.RegisterChannel(CHANNEL, CHANNEL, CHANNEL);

    public void CancelAllNotifications() => m_service.CancelAll();

    public void CancelNotification(int id) => m_service.Cancel(id);

    public void ScheduleLocalNotification(int triggerId, string title, string text, DateTime fireTime, string tag)
    {
        KzLog.Info($"schedule notification {text} [{tag}] at {fireTime}");

        // The trigger is the identifier: a tap on the notification must lead somewhere.
        m_service.Send(new LocalNotification(triggerId, title, text, fireTime, tag), CHANNEL);
    }

    public string GetLaunchKey() => "";

    public bool AreNotificationsEnabled() => m_service.IsAllowed;

    public void OpenApplicationSettings() => m_service.OpenSettings(CHANNEL);

    public int GetNotificationTriggerId() => m_service.LastIntent ?? NotificationsCore.NO_TRIGGER;

    public void RegisterTemperatureReceiver() { }

    public float GetTemperature() => 1;

    public int GetCurrentThermalStatus() => (int)AndroidThermalStatus.None;
}
