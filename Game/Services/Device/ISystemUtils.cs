namespace Game.Services;

/// <summary>What the game asks of the device.</summary>
public interface ISystemUtils
{
    void CancelAllNotifications();

    void ScheduleLocalNotification(int triggerId, string title, string text, DateTime fireTime, string tag);

    string GetLaunchKey();

    bool AreNotificationsEnabled();

    void OpenApplicationSettings();

    /// <summary>The trigger of the notification whose tap started the game; -1 for a usual start.</summary>
    int GetNotificationTriggerId();

    void RegisterTemperatureReceiver();

    float GetTemperature();

    /// <summary>A number of <see cref="AndroidThermalStatus"/>.</summary>
    int GetCurrentThermalStatus();
}
