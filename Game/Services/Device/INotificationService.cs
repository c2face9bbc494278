namespace Game.Services;

/// <summary>The platform's own service for local notifications.</summary>
public interface INotificationService
{
    /// <summary>The identifier of the notification that was tapped to start the game; null for a usual start.</summary>
    int? LastIntent { get; }

    bool IsAllowed { get; }

    void RegisterChannel(string id, string name, string description);

    void Send(LocalNotification notification, string channelId);

    void Cancel(int id);

    void CancelAll();

    void OpenSettings(string channelId);
}

/// <param name="Id">Comes back as <see cref="INotificationService.LastIntent"/> when the player taps it.</param>
public sealed record LocalNotification(int Id, string Title, string Text, DateTime FireTime, string Group);

/// <summary>
/// A desktop shows no notifications while the game is closed: it only remembers them, and <c>--launch-trigger</c> taps one.
/// </summary>
public sealed class DesktopNotifications : INotificationService
{
    private readonly List<LocalNotification> m_scheduled = [];

    public static DesktopNotifications Instance { get; private set; } = new();

    static DesktopNotifications() => App.reset += () => Instance = new DesktopNotifications();

    public IReadOnlyList<LocalNotification> Scheduled => m_scheduled;

    public int? LastIntent => Switches.Has("launch-trigger") ? Switches.Number("launch-trigger", 0) : null;

    public bool IsAllowed => true;

    public void RegisterChannel(string id, string name, string description)
    {
    }

    public void Send(LocalNotification notification, string channelId) => m_scheduled.Add(notification);

    public void Cancel(int id) => m_scheduled.RemoveAll(notification => notification.Id == id);

    public void CancelAll() => m_scheduled.Clear();

    public void OpenSettings(string channelId)
    {
    }
}
