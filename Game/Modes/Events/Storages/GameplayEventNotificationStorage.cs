namespace Game.Modes;

/// <summary>Which notices of live events the player has seen or switched off; only the latest five.</summary>
public sealed class GameplayEventNotificationStorage
{
    public const int MAX_SIZE = 5;
    public const string NOTIFICATION_VIEW_STATES = "notification_view_states";

    private LimitedList<Data> m_notificationViewStates = new(MAX_SIZE);

    // Kept until the slots change, so that saves leave no garbage.
    private List<Data?>? m_copy;

    /// <summary>A copy of the slots, the oldest first; empty ones are null.</summary>
    [Member(1), Key(NOTIFICATION_VIEW_STATES)]
    public List<Data?> NotificationViewStates
    {
        get => m_copy ??= m_notificationViewStates.ToList();
        set
        {
            m_notificationViewStates = new LimitedList<Data>(MAX_SIZE, value);
            m_copy = null;
        }
    }

    public Data GetViewState(int eventId)
    {
        if (m_notificationViewStates.FirstOrDefault(state => state?.EventId == eventId) is { } known)
            return known;

        var state = new Data { EventId = eventId };
        m_notificationViewStates.Add(state);
        m_copy = null;
        DataSync.SaveSoon();
        return state;
    }

    public void MarkAsViewed(int eventId) => GetViewState(eventId).NotificationShowedTs = TimeManager.CurrentTime;

    public void MarkAsDisabled(int eventId) => GetViewState(eventId).HasViewed = true;

    /// <summary>The notice of one event.</summary>
    public sealed class Data
    {
        public const string EVENT_ID = "event_id";
        public const string HAS_VIEWED = "has_viewed";
        public const string NOTIFICATION_SHOWED_TS = "show_timestamp";

        [Member(1), Key(EVENT_ID)] public int EventId { get; set; }

        /// <summary>The player has switched the notice off.</summary>
        [Member(2), Key(HAS_VIEWED)] public bool HasViewed { get; set; }

        /// <summary>When it was shown last, on the player's own clock.</summary>
        [Member(3), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    }
}
