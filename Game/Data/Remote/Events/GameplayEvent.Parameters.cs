using System.Globalization;
using System.Text;

namespace Game.Data;

// What an event's parameter text says. Any key may also stand inside an object named after an activity, and then holds for that one only.
public sealed partial class GameplayEvent
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(GameplayEvent));
    private static readonly Dictionary<string, EventActivity> s_activities =
        Enum.GetValues<EventActivity>().ToDictionary(activity => activity.ToString());

    private readonly StringBuilder m_buffer = new(100);

    // Typed data is made at every request, so each key is searched in the text only once.
    private readonly Dictionary<(EventActivity?, string), string?> m_texts = [];

    private List<EventActivity> m_activities = [];

    public IReadOnlyList<EventActivity> Activities => m_activities;
    public bool PushNotificationEnabled { get; private set; } = true;

    /// <summary>The reward table of the event's first board; -1 for none, as with all ids here.</summary>
    public int LeaderboardRewardId { get; private set; } = -1;

    public int Leaderboard2RewardId { get; private set; } = -1;
    public int LeaderboardEventId { get; private set; } = -1;
    public int RouletteId { get; private set; } = -1;
    public int SpaceAdventureId { get; private set; } = -1;
    public int ImmortalBossConfigId { get; private set; } = -1;
    public int ContainerConfigId { get; private set; } = -1;
    public int SpecialEventOfferId { get; private set; } = -1;
    public List<int> DailyQuestSetsList { get; private set; } = [];

    /// <summary>The boards that are paid every so often while the event runs.</summary>
    public List<DailyRatingsForEvent> DailyRatingsForEventList { get; private set; } = [];

    /// <summary>Those of them that also name what they count.</summary>
    public List<DailyRatingsForEvent> DailyRatingList { get; private set; } = [];

    /// <summary>The boards that are paid when the event ends.</summary>
    public List<GlobalRatingForEvent> GlobalRatingList { get; private set; } = [];

    public QuestSetSettings? QuestSetSettings { get; private set; }
    public EventNotificationSettings? NotificationSettings { get; private set; }
    public EventHistorySettings? EventHistorySettings { get; private set; }

    public bool HasLeaderboard => LeaderboardRewardId >= 0;
    public bool HasLeaderboard2 => Leaderboard2RewardId >= 0;
    public bool HasLeaderboardEventId => LeaderboardEventId >= 0;
    public bool HasDailyLeaderboardList => DailyRatingsForEventList.Count > 0;
    public bool HasCustomQuestSet => QuestSetIndex != -1 || DailyQuestSetsList.Count > 0;
    public int QuestSetIndex => QuestSetSettings?.questSetIndex ?? -1;

    /// <summary>Reads the parameter text into the properties above. Runs by itself after an event is read.</summary>
    public void SetupParameters()
    {
        m_activities = [];
        PushNotificationEnabled = true;
        try
        {
            if (JsonUs.TryGet(m_buffer, JsonData, "activities", out List<string>? names))
                names.ForEach(AddActivity);

            PushNotificationEnabled = GetInt("push_notification", 1) != 0;
            LeaderboardRewardId = GetInt("lb_reward", LeaderboardRewardId);
            Leaderboard2RewardId = GetInt("lb2_reward", Leaderboard2RewardId);
            LeaderboardEventId = GetInt("lb_event_id", LeaderboardEventId);
            if (JsonUs.TryGet(m_buffer, JsonData, "daily_quest_sets_list", out List<int>? questSets))
                DailyQuestSetsList = questSets;
            RouletteId = GetInt("roulette_id", RouletteId);
            SpaceAdventureId = GetInt("space_adventure_id", SpaceAdventureId);
            ImmortalBossConfigId = GetInt("immortal_boss_id", ImmortalBossConfigId);

            DailyRatingsForEventList = ReadObjects("dailyRating_list", DailyRatingsForEvent.Read);
            DailyRatingList = DailyRatingsForEventList.FindAll(rating => rating.IsTracker);
            GlobalRatingList = ReadObjects("globalRatingsList", GlobalRatingForEvent.Read);
            if (JsonUs.TryGet(m_buffer, JsonData, "questSetSettings", out string? questSet))
                QuestSetSettings = QuestSetSettings.Read(m_buffer, questSet);

            ContainerConfigId = GetInt("containerConfig", -1);
            NotificationSettings = JsonUs.TryGet(m_buffer, JsonData, "notificationSettings", out string? notification)
                ? EventNotificationSettings.Read(m_buffer, notification)
                : EventNotificationSettings.DefaultConfig;
            EventHistorySettings = new EventHistorySettings();
            if (JsonUs.TryGet(m_buffer, JsonData, "historyData.HeaderKey", out string? headerKey))
                EventHistorySettings.CustomHeaderKey = headerKey;
            SpecialEventOfferId = HasActivityType(EventActivity.SpecialEventOffer) ? GetInt("specialEventOfferId", -1) : -1;
        }
        catch (Exception error)
        {
            s_log.Error($"Couldn't setup gameplay event {ServerId}, {error.Message}");
        }
    }

    /// <summary>Finds a key's number. The activity's own one is preferred, but never rescues a general one that is no number.</summary>
    public bool TryGet(string key, EventActivity activity, out float value)
    {
        value = 0;
        if (GetText(null, key) is not { } text)
            return ReadFloat(GetText(activity, key), out value);
        if (!ReadFloat(text, out value))
            return false;

        if (activity != EventActivity.Any && ReadFloat(GetText(activity, key), out float own))
            value = own;
        return true;
    }

    /// <summary>Finds a key's number, without its fraction.</summary>
    public bool TryGet(string key, EventActivity activity, out int value)
    {
        bool isFound = TryGet(key, activity, out float number);
        value = (int)number;
        return isFound;
    }

    public bool TryGet(string key, EventActivity activity, out string value)
    {
        string? own = activity != EventActivity.Any || GetText(null, key) == null ? GetText(activity, key) : null;
        string? text = own ?? GetText(null, key);
        value = text ?? "";
        return text != null;
    }

    public bool TryGet(string key, EventActivity activity, out List<string> value)
    {
        List<string>? list = TryGet(key, activity, out string text) ? JsonUs.ReadList(m_buffer, text) : null;
        value = list ?? [];
        return list != null;
    }

    private static bool ReadFloat(string? text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value);

    private int GetInt(string key, int fallback) => JsonUs.TryGet(m_buffer, JsonData, key, out int value) ? value : fallback;

    /// <summary>The elements of a list that can be read.</summary>
    private List<T> ReadObjects<T>(string key, Func<StringBuilder, string, T?> read) where T : class =>
        JsonUs.TryGet(m_buffer, JsonData, key, out List<string>? elements)
            ? [.. elements.Select(json => read(m_buffer, json)).OfType<T>()]
            : [];

    private string? GetText(EventActivity? activity, string key)
    {
        if (m_texts.TryGetValue((activity, key), out string? text))
            return text;

        JsonUs.TryGet(m_buffer, JsonData, activity is { } owner ? $"{owner}.{key}" : key, out text);
        m_texts[(activity, key)] = text;
        return text;
    }

    // A group stands for its members, which have the numbers behind its own.
    private void AddActivity(string name)
    {
        if (!s_activities.TryGetValue(name, out EventActivity activity))
            return;

        IEnumerable<EventActivity> members = activity is EventActivity.Campaign or EventActivity.Containers
            ? Enumerable.Range((int)activity + 1, 9).Cast<EventActivity>().TakeWhile(Enum.IsDefined)
            : [activity];
        m_activities.AddRange(members.Except(m_activities).ToList());
    }
}
