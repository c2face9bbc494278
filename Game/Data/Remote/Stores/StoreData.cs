namespace Game.Data;

/// <summary>When the goods of a store change by themselves.</summary>
public enum StoreRefreshType { Timer = 0, Daily = 1 }

/// <summary>A shop that takes one of the game's own currencies.</summary>
[As(1, typeof(StoreData)), As(2, typeof(BlueprintsStoreData))]
public class StoreData
{
    public const int BUTTON_NAME_EVENT_LINK_DEFAULT = -1;
    public const string BUTTON_NAME_DEFAULT_KEY = "Common_Shop";

    [Member(1), Key("slots")] public List<StoreSlot> Slots { get; set; } = [];

    /// <summary>Only the first is used.</summary>
    [Member(2), Key("promoSlots")] public List<StorePromoSlot> PromoSlots { get; set; } = [];

    [Member(9), Key("promoTitle1")] public LocalizedString PromoSlotTitle1 { get; set; } = new();
    [Member(10), Key("promoTitle2")] public LocalizedString PromoSlotTitle2 { get; set; } = new();

    /// <summary>Seconds between two changes of the goods.</summary>
    [Member(4), Key("refreshCooldown")] public int RefreshTimer { get; set; } = 60;

    [Member(5), Key("refreshType")] public StoreRefreshType RefreshType { get; set; }
    [Member(6), Key("canRefresh")] public bool CanRefresh { get; set; } = true;
    [Member(7), Key("refreshResource")] public CurrencyType RefreshCurrency { get; set; } = CurrencyType.Silver;

    /// <summary>The price by how often the player has paid for new goods, counted from 1.</summary>
    [Member(8), Key("refreshToPrice")] public LinearTableFunction RefreshToPrice { get; set; } = new("", "");

    /// <summary>Whether an event's store shows <see cref="CustomCurrency"/> instead of the usual one.</summary>
    [Member(11), Key("hasCustomCurrency")] public bool HasCustomCurrency { get; set; }

    [Member(12), Key("customCurrency")] public CurrencyType CustomCurrency { get; set; } = CurrencyType.Silver;

    /// <summary>Whether the player's level chooses the slots, from <see cref="SlotSets"/> instead of <see cref="Slots"/>.</summary>
    [Member(13), Key("useSlotsSet")] public bool UseSlotsSet { get; set; }

    [Member(14), Key("slotsSet")] public List<StoreSlotsSet> SlotSets { get; set; } = [];
    [Member(15), Key("start_unix_time")] public long StartUnixTime { get; set; }
    [Member(16), Key("end_unix_time")] public long EndUnixTime { get; set; }

    /// <summary>Whether the store exists only between its start and its end.</summary>
    [Member(17), Key("time_limited")] public bool TimeLimited { get; set; }

    /// <summary>The live event whose name stands on the store's button.</summary>
    [Member(18), Key("button_name_event_link")] public int ButtonNameEventLink { get; set; } = BUTTON_NAME_EVENT_LINK_DEFAULT;

    public DateTime StartDay => StartDayTime.Date;
    public DateTime EndDay => EndDayTime.Date;
    public DateTime StartDayTime => DateTime.UnixEpoch.AddSeconds(StartUnixTime);
    public DateTime EndDayTime => DateTime.UnixEpoch.AddSeconds(EndUnixTime);

    /// <summary>Negative after the end.</summary>
    public TimeSpan LifetimeLeft => EndDayTime - TimeManager.CurrentDateTimeGMT0;

    public bool IsOpen => !TimeLimited || TimeSuitable;

    public bool TimeSuitable => StartDayTime < TimeManager.CurrentDateTimeGMT0 && EndDayTime > TimeManager.CurrentDateTimeGMT0;
}
