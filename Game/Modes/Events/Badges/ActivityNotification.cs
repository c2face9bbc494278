namespace Game.Modes;

/// <summary>
/// The rule behind one badge: whether something waits for the player in one activity of one live event.
/// The schedule makes an event's rules when it begins and drops them when it ends.
/// </summary>
public abstract class ActivityNotification(GameplayEvent e)
{
    // By the event's id: a new configuration replaces the event objects, and windows may still hold the former ones.
    private static readonly Dictionary<int, List<ActivityNotification>> s_notificators = [];

    /// <summary>The badges that stand for a whole event, such as those of its places in lists.</summary>
    private static readonly Dictionary<int, List<NotificationWidget>> s_widgets = [];

    public GameplayEvent GameplayEvent { get; } = e;

    public NotificationWidget? notificationWidget { get; set; }

    /// <summary>Whether something waits.</summary>
    public abstract bool EnableNotification { get; }

    public abstract EventActivity SupportedActivity { get; }

    /// <summary>Null for an activity that has no badge.</summary>
    public static ActivityNotification? BuildNotification(EventActivity activity, GameplayEvent e) => activity switch
    {
        EventActivity.Any => new DefaultNotificator(e),
        EventActivity.Container3 => new EventContainerNotificator(e),
        EventActivity.QuestSet => new QuestSetNotificator(e),
        EventActivity.DailyNewbiesRewards => new DailyNewbiesRewardsNotificator(e),
        EventActivity.SpinOfFortune => new RouletteEventSpinAvailableNotificator(e),
        EventActivity.EventHistory => new EventHistoryViewNotificator(e),
        EventActivity.SpaceAdventure => new SpaceAdventureTriesAvailableNotificator(e),
        EventActivity.Xmas2022Chest => new EventXMasChestNotificator(e),
        EventActivity.GenericImmortalBoss => new ImmortalBossAttemptsNotificator(e),
        _ => null,
    };

    /// <summary>Makes an event's rules anew: one for each activity that has a badge, and the general one last.</summary>
    public static List<ActivityNotification> CreateNotificationHandlersFor(GameplayEvent e)
    {
        List<ActivityNotification> rules =
            [.. e.Activities.Append(EventActivity.Any).Select(activity => BuildNotification(activity, e)).OfType<ActivityNotification>()];
        s_notificators[e.ServerId] = rules;
        return [.. rules];
    }

    public static void RemoveNotificationHandlersFor(GameplayEvent? e)
    {
        if (e != null)
            Remove(e.ServerId);
    }

    /// <param name="limitation">Any for all rules; else the one for this activity, which is made if the event lacks it.</param>
    public static List<ActivityNotification> GetNotificationHandlers(GameplayEvent e, EventActivity limitation)
    {
        List<ActivityNotification> rules = s_notificators.GetValueOrDefault(e.ServerId) ?? CreateNotificationHandlersFor(e);
        if (limitation == EventActivity.Any)
            return [.. rules];

        ActivityNotification? rule = rules.Find(rule => rule.SupportedActivity == limitation) ?? BuildNotification(limitation, e);
        return rule == null ? [] : [rule];
    }

    public static bool HasNotificationFor(GameplayEvent? e) =>
        e != null && s_notificators.GetValueOrDefault(e.ServerId)?.Exists(rule => rule.EnableNotification) == true;

    /// <summary>Lets a badge stand for a whole event. It serves one event at a time, because the places of lists are used again.</summary>
    public static void RegisterCommonNotificationFor(GameplayEvent? e, NotificationWidget? widget)
    {
        if (e == null || widget == null)
            return;

        foreach (List<NotificationWidget> others in s_widgets.Values)
            others.RemoveAll(other => other == widget || !other);
        if (!s_widgets.TryGetValue(e.ServerId, out List<NotificationWidget>? widgets))
            s_widgets[e.ServerId] = widgets = [];
        widgets.Add(widget);
    }

    /// <summary>Refreshes every badge of an event.</summary>
    public static void TriggerNotificationUpdate(GameplayEvent e)
    {
        s_notificators.GetValueOrDefault(e.ServerId)?.ForEach(rule => rule.UpdateWidget());
        foreach (NotificationWidget widget in s_widgets.GetValueOrDefault(e.ServerId) ?? [])
            widget.Alive()?.SetValue(HasNotificationFor(e));
    }

    /// <summary>Carries the badges over to the events of a new configuration, and drops those of events that it lacks.</summary>
    public static void FollowConfiguration()
    {
        foreach (int id in s_notificators.Keys.Union(s_widgets.Keys).ToList())
        {
            if (GameplayEvents.GetEvent(id) is not { } e)
                Remove(id);
            else if (s_notificators.TryGetValue(id, out List<ActivityNotification>? former))
                CreateNotificationHandlersFor(e).ForEach(rule => rule.notificationWidget = rule.FindSame(former)?.notificationWidget);
        }
    }

    public virtual bool ActivityIsSupported(EventActivity input) => input == SupportedActivity;

    public void AssignNotificationWidget(NotificationWidget widget) => notificationWidget = widget;

    /// <summary>A badge may stand for several rules of the event, and none of them puts out what another has lit.</summary>
    public void UpdateWidget() => notificationWidget.Alive()?.SetValue(EnableNotification
        || s_notificators.GetValueOrDefault(GameplayEvent.ServerId)
            ?.Exists(rule => rule.notificationWidget == notificationWidget && rule.EnableNotification) == true);

    /// <summary>Whether the player has tries left in the mode behind this activity.</summary>
    protected bool NotificationHasAvailableForStorageActivity(GameplayEvent e) =>
        EventActivityToStateStorageAccess.GetState(e, SupportedActivity) is { TriesLeft: > 0 };

    private static void Remove(int eventId)
    {
        s_notificators.Remove(eventId);
        s_widgets.Remove(eventId);
    }

    private ActivityNotification? FindSame(List<ActivityNotification> rules) =>
        rules.Find(rule => rule.SupportedActivity == SupportedActivity);
}
