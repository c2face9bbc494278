namespace Game.UI;

/// <summary>What an announcement tells the window that it leads to.</summary>
public interface INotificationDestinationContext
{
    int EventId { get; set; }
    string? Param { get; set; }
}

/// <summary>A window that an event's announcement can lead to.</summary>
public interface INotificationDestinationSource
{
    INotificationDestinationContext? CurrentContext { get; set; }

    INotificationDestinationContext CreateProcessNotificationContext(int eventId, string? param = null);
}
