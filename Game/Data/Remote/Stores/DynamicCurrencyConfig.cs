namespace Game.Data;

/// <summary>The timetable of what <see cref="CurrencyType.DynamicCurrency"/> stands for.</summary>
public sealed class DynamicCurrencyConfig
{
    [Member(1), Key("s")] public List<DynamicCurrencyEntry> Schedule { get; set; } = [];

    /// <summary>The entry that began last; null before the first.</summary>
    public DynamicCurrencyEntry? GetCurrentSchedule(int currentTime) =>
        Schedule.Where(entry => entry.StartTime <= currentTime).MaxBy(entry => entry.StartTime);

    public bool GetCurrentCurrency(out CurrencyType currency, int currentTime)
    {
        DynamicCurrencyEntry? entry = GetCurrentSchedule(currentTime);
        currency = entry?.Currency ?? CurrencyType.DynamicCurrency;
        return entry != null;
    }
}

/// <summary>A currency that is in force until the next entry begins.</summary>
public sealed class DynamicCurrencyEntry
{
    [Member(1), Key("st")] public int StartTime { get; set; }
    [Member(3), Key("c")] public CurrencyType Currency { get; set; }
    [Member(4), Key("currency_label")] public LocalizedString CurrencyLabel { get; set; } = new();
}
