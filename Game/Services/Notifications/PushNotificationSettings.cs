namespace Game.Services;

/// <summary>What the server lets the device remind the player of.</summary>
public sealed class PushNotificationSettings
{
    [Member(0), Key("timeFrom")] private int m_timeFrom;
    [Member(1), Key("timeTo")] private int m_timeTo;

    /// <summary>With <see cref="TimeTo"/> the hours for reminders. No rule looks at them.</summary>
    public DateTime TimeFrom
    {
        get => TimeConverter.ConvertUnixTimeToDateTime(m_timeFrom);
        set => m_timeFrom = TimeConverter.ConvertDateTimeToUnixTime(value);
    }

    public DateTime TimeTo
    {
        get => TimeConverter.ConvertUnixTimeToDateTime(m_timeTo);
        set => m_timeTo = TimeConverter.ConvertDateTimeToUnixTime(value);
    }

    [Member(2), Key("pushesList")] public PushNotificationList Pushes { get; set; } = new();
}

/// <summary>The texts of all reminders.</summary>
public sealed class PushNotificationList
{
    [Member(0), Key("items")] public List<PushNotificationData> items { get; set; } = [];

    /// <summary>The first active text of the trigger.</summary>
    public PushNotificationData? GetItem(NotificationTrigger trigger) => GetItems(trigger)?[0];

    /// <summary>All active texts of the trigger; null when there is none.</summary>
    public List<PushNotificationData>? GetItems(NotificationTrigger trigger)
    {
        List<PushNotificationData> active = items.FindAll(item => item.Active && item.Trigger == trigger);
        if (active.Count > 0)
            return active;

        KzLog.Warning($"No push data for {trigger}");
        return null;
    }
}

/// <summary>One reminder. A device shows <see cref="Title"/> and <see cref="AndroidMessage"/>.</summary>
public sealed class PushNotificationData
{
    [Member(1), Key("message")] public LocalizedString Message { get; set; } = new();
    [Member(2), Key("title")] public LocalizedString Title { get; set; } = new();
    [Member(3), Key("trigger")] public NotificationTrigger Trigger { get; set; }

    /// <summary>The days for which a reminder repeats.</summary>
    [Member(4), Key("expires")] public long Expires { get; set; }

    [Member(5), Key("active")] public bool Active { get; set; }
    [Member(6), Key("android_message")] public LocalizedString AndroidMessage { get; set; } = new();

    public LocalizedString GetMessage() => AndroidMessage;
}
