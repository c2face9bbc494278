using System.Text;

namespace Game.Data;

/// <summary>What the player's value tracker counts for an event.</summary>
public class ValueTrackerSettings
{
    public ActionType actionType;

    /// <summary>The item id of the counted currency; -1 for none.</summary>
    public int currencyId = -1;

    public enum ActionType { CurrencyGain = 0, CurrencySpend = 1, RouletteSpin = 2, ImmortalBossDamage = 3 }

    public override string ToString() => $"{actionType}_{currencyId}";

    protected bool ReadTracker(StringBuilder buffer, string json)
    {
        if (JsonUs.TryGet(buffer, json, "currencyId", out int currency))
            currencyId = currency;
        return EnumReader.TryGet(buffer, json, "actionType", out actionType);
    }
}

/// <summary>A counted value that is posted to a leaderboard.</summary>
public class RatingValueTrackerSettings : ValueTrackerSettings
{
    public LeaderboardType lbType;
    public EventActivity activity;

    protected bool ReadRatingTracker(StringBuilder buffer, string json) =>
        ReadTracker(buffer, json)
        & EnumReader.TryGet(buffer, json, "lbType", out lbType)
        & EnumReader.TryGet(buffer, json, "activity", out activity);
}

/// <summary>A board that is paid and emptied every so often while its event runs.</summary>
public sealed class DailyRatingsForEvent : RatingValueTrackerSettings
{
    /// <summary>The id of the reward table.</summary>
    public int lbId;

    public int daysToTrigger;
    public int minutesToTrigger;
    public bool rejectSameValues;

    public TimeSpan TimeToAdd => new(daysToTrigger, 0, minutesToTrigger, 0);

    /// <summary>The days from one payment to the next. All are made at midnight, UTC.</summary>
    public int PeriodDays => Math.Max(daysToTrigger, 1);

    /// <summary>Whether the parameters say what the player's tracker has to count for this board.</summary>
    public bool IsTracker { get; private set; }

    public static DailyRatingsForEvent? Read(StringBuilder buffer, string json)
    {
        var rating = new DailyRatingsForEvent();
        bool hasDays = JsonUs.TryGet(buffer, json, "daysToTrigger", out rating.daysToTrigger);
        bool hasMinutes = JsonUs.TryGet(buffer, json, "minutesToTrigger", out rating.minutesToTrigger);
        rating.rejectSameValues = JsonUs.TryGet(buffer, json, "rejectSameValues", out int reject) && reject == 1;
        rating.IsTracker = rating.ReadRatingTracker(buffer, json);
        bool hasBoard = EnumReader.TryGet(buffer, json, "lbType", out LeaderboardType _);
        return hasBoard && JsonUs.TryGet(buffer, json, "lb_id", out rating.lbId) && (hasDays || hasMinutes) ? rating : null;
    }

    public override string ToString() => $"daily_{activity}_{lbType}_{actionType}";
}

/// <summary>A board that is paid when its event ends.</summary>
public sealed class GlobalRatingForEvent : RatingValueTrackerSettings
{
    public static GlobalRatingForEvent? Read(StringBuilder buffer, string json)
    {
        var rating = new GlobalRatingForEvent();
        return rating.ReadRatingTracker(buffer, json) ? rating : null;
    }

    public override string ToString() => $"global_{activity}_{lbType}_{actionType}";
}

/// <summary>The set of quests that an event opens by a counted value.</summary>
public sealed class QuestSetSettings : ValueTrackerSettings
{
    public int questSetIndex;

    public static QuestSetSettings? Read(StringBuilder buffer, string json)
    {
        var settings = new QuestSetSettings();
        bool hasSet = JsonUs.TryGet(buffer, json, "quest_set_id", out settings.questSetIndex);
        return hasSet && settings.ReadTracker(buffer, json) ? settings : null;
    }
}

/// <summary>How an event announces itself.</summary>
public sealed class EventNotificationSettings
{
    public enum WindowType { Small = 0, Big = 1 }

    public static EventNotificationSettings DefaultConfig => new();

    public WindowType NotificationType { get; private set; }

    /// <summary>The window that the notification opens.</summary>
    public string DestinationWindow { get; private set; } = "NewGameplayEventsWindow";

    public string OpenParams { get; private set; } = "";

    public static EventNotificationSettings Read(StringBuilder buffer, string json)
    {
        var settings = new EventNotificationSettings();
        if (EnumReader.TryGet(buffer, json, "notificationType", out WindowType type))
            settings.NotificationType = type;
        if (JsonUs.TryGet(buffer, json, "destinationWindow", out string? window))
            settings.DestinationWindow = window;
        if (JsonUs.TryGet(buffer, json, "openParams", out string? parameters))
            settings.OpenParams = parameters;
        return settings;
    }
}

/// <summary>How an event looks back on its past occurrences.</summary>
public sealed class EventHistorySettings
{
    /// <summary>The text key of the header; empty for the usual one.</summary>
    public string CustomHeaderKey { get; set; } = "";
}

/// <summary>Reads a value that its enumeration really has. The text's reader takes every number for one.</summary>
file static class EnumReader
{
    public static bool TryGet<T>(StringBuilder buffer, string json, string key, out T value) where T : struct, Enum
    {
        if (JsonUs.TryGetEnum(buffer, json, key, out value) && Enum.IsDefined(value))
            return true;

        value = default;
        return false;
    }
}
