// Shell: where a tapped notification leads, and the rules of what is due when.
namespace Game.Services;

/// <summary>Reminders that the device shows while the game is closed.</summary>
public sealed partial class NotificationsCore
{
    public const int NO_TRIGGER = -1;

    private static NotificationsCore? s_instance;

    private ISystemUtils? m_systemUtils;

    static NotificationsCore() => App.reset += () => s_instance = null;

    public static NotificationsCore Instance => s_instance ??= new NotificationsCore();

    /// <summary>The notification whose tap started the game, as a number of <see cref="NotificationTrigger"/>; -1 for a usual start.</summary>
    public int LaunchTrigger => m_systemUtils?.GetNotificationTriggerId() ?? NO_TRIGGER;

    public bool AreNotificationsEnabled => false;

    public bool IsValid => false;

    public PushNotificationList NotificationPushData => GeneralData.Current.NotificationSettings.Pushes;

    public static void Start()
    {
        Instance.m_systemUtils = new AndroidSystemUtils();
        PushNotifications();
    }

    /// <summary>Called at the start and at the end of the game. No reminder is scheduled so far.</summary>
    public static void PushNotifications()
    {
    }

    public void OnPause(bool paused)
    {
    }

    public void OnQuit() => PushNotifications();

    public void OpenApplicationSettings() => m_systemUtils?.OpenApplicationSettings();

    /// <summary>Opens what the tapped notification was about. False for a usual start, which goes to its usual screen.</summary>
    public bool TryStartLocationFromPush() => false;
}
