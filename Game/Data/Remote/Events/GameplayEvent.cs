namespace Game.Data;

/// <summary>A live event as the server schedules it. What it does follows from its type and its parameter text.</summary>
public sealed partial class GameplayEvent : ICallbacks
{
    // Two years. The longest event of the calendar takes two weeks.
    private const long ENDLESS_MINUTES = 2 * 365 * 24 * 60;

    private const string DEFAULT_PARAMETERS =
        """{"activities":["Campaign","Arena"],"items":[{"id":"11490","chance":"100","count":"1"}]}""";

    [Member(1), Key("server_id")] public int ServerId { get; set; } = -1;
    [Member(2), Key("enabled")] public bool Enabled { get; set; }
    [Member(3), Key("type")] public EventType Type { get; set; } = EventType.ItemsDrop;
    [Member(4), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(5), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(6), Key("start_time")] public long StartUnixTime { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    [Member(7), Key("duration")] public long DurationMin { get; set; } = 1440;
    [Member(8), Key("rules")] public LocalizedString Rules { get; set; } = new();
    [Member(10), Key("bgrIcon")] public string BackgroundIcon { get; set; } = "";
    [Member(11), Key("priority")] public int Priority { get; set; }
    [Member(12), Key("dsc2")] public LocalizedString Description2 { get; set; } = new();
    [Member(13), Key("btnIcon")] public string ButtonIcon { get; set; } = "";
    [Member(14), Key("history_reward")] public List<SecureItemPack> HistoryReward { get; set; } = [];
    [Member(15), Key("background_pixel_offset_v2")] public string BackgroundPixelOffset { get; set; } = "(0.0, 0.0)";

    /// <summary>The parameters, in the dialect of <see cref="JsonUs"/>.</summary>
    [Member(100), Key("json_data")]
    public string JsonData
    {
        get;
        set
        {
            field = value;
            m_texts.Clear();
        }
    } = DEFAULT_PARAMETERS;

    /// <summary>It always runs, such as the newcomer's week, which everybody begins on a day of his own.</summary>
    public bool IsEndless => DurationMin > ENDLESS_MINUTES;

    public long EndUnixTime => StartUnixTime + Math.Max(DurationMin, 0) * 60;

    /// <summary>An event of the winter of 2022 is left over in old clients; it never runs.</summary>
    public bool IsValid => !HasActivityType(EventActivity.Xmas2022);

    public bool HideInEventsWindow => HasActivityType(EventActivity.HideInEventWindow);
    public Vector2 BackgroundPixelOffsetValue => BackgroundPixelOffset.ParseStringToVector2();

    public static string GetDefaultBackgroundPath() => "offers/backgrounds/event_bg_default";

    public string GetBackgroundPath() =>
        string.IsNullOrEmpty(BackgroundIcon) ? GetDefaultBackgroundPath() : $"offers/backgrounds/{BackgroundIcon}";

    public bool HasActivityType(EventActivity type) => m_activities.Contains(type);

    public bool HasAnyOfActivity(IEnumerable<EventActivity> activities) => activities.Any(HasActivityType);

    /// <summary>Whether the event serves an activity; one that lists <see cref="EventActivity.Any"/> serves all.</summary>
    public bool IsForActivity(EventActivity activity) =>
        m_activities.Count > 0 && (activity == EventActivity.Any || HasActivityType(activity) || HasActivityType(EventActivity.Any));

    /// <summary>The configuration that the event names for an activity; -1 for none.</summary>
    public int GetConfigIdForActivity(EventActivity activity) => activity switch
    {
        EventActivity.SpinOfFortune => RouletteId,
        >= EventActivity.GenericRoulette1 and <= EventActivity.GenericRoulette4 => RouletteId,
        EventActivity.SpaceAdventure => SpaceAdventureId,
        EventActivity.GenericImmortalBoss => ImmortalBossConfigId,
        _ => -1,
    };

    /// <summary>The event's values for an activity, made anew at every call; null when it has none.</summary>
    public EventData? GetData(EventActivity activity)
    {
        if (!IsValid || !IsForActivity(activity))
            return null;

        EventData? data = Type switch
        {
            EventType.ItemsDrop => new ItemDropEvent(),
            EventType.ContainerItemDrop => new ContainerItemDropEvent(),
            EventType.Factory => new FactoryEvent(),
            EventType.Crusade => new CrusadeEvent(),
            EventType.Promotion => new PromotionEvent(),
            EventType.Invasion => new InvasionEvent(),
            EventType.Custom => new CustomEvent(),
            _ => null,
        };
        data?.SetValues(this, activity);
        return data;
    }

    /// <summary>A copy whose parameters are not read yet.</summary>
    public GameplayEvent Clone() => new()
    {
        ServerId = ServerId,
        Enabled = Enabled,
        Type = Type,
        Name = Name.Clone(),
        Description = Description.Clone(),
        StartUnixTime = StartUnixTime,
        DurationMin = DurationMin,
        Rules = Rules.Clone(),
        BackgroundIcon = BackgroundIcon,
        Priority = Priority,
        Description2 = Description2.Clone(),
        ButtonIcon = ButtonIcon,
        HistoryReward = HistoryReward.ConvertAll(pack => pack.Clone()),
        BackgroundPixelOffset = BackgroundPixelOffset,
        JsonData = JsonData,
    };

    void ICallbacks.AfterDeserialize() => SetupParameters();
}

/// <summary>What a live event does.</summary>
public enum EventType
{
    ItemsDrop = 10,
    ContainerItemDrop = 15,
    Mine = 20,
    BlueprintPurchase = 25,
    Factory = 30,
    Crusade = 40,
    FlappyCrusade = 50,
    Promotion = 60,
    Invasion = 80,
    Custom = 100,
}

/// <summary>Where a moment stands to an event.</summary>
public enum EventTimeState { Past = 0, Now = 1, Future = 2 }
