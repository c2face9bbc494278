namespace Game.Services;

/// <summary>Stands in where the platform has no service for notifications: it only logs what would be scheduled.</summary>
public sealed class FakeSystemUtils : ISystemUtils
{
    public void CancelAllNotifications() { }

    public void ScheduleLocalNotification(int triggerId, string title, string text, DateTime fireTime, string tag) =>
        KzLog.Info($"PUSH {(NotificationTrigger)triggerId} with tag {tag} for {fireTime}.{fireTime.Kind} time");

    /// <summary>Repeats are not even logged.</summary>
    public void ScheduleLocalNotification(
        int triggerId, string title, string text, DateTime fireTime, string tag, int repeatInterval, DateTime lastTime) { }

    public string GetLaunchKey() => "";

    public bool AreNotificationsEnabled() => true;

    public void OpenApplicationSettings() { }

    public int GetNotificationTriggerId() => NotificationsCore.NO_TRIGGER;

    public void RegisterTemperatureReceiver() { }

    public float GetTemperature() => -1;

    public int GetCurrentThermalStatus() => 0;
}
