namespace Game.Economy;

/// <summary>One subscription of the player. It pays on the game day of its purchase, and then on each until its days are over.</summary>
public sealed class SubscriptionState
{
    /// <summary>From here on it never ends.</summary>
    public const int LIFETIME_DAYS = 999999;

    public SubscriptionState()
    {
    }

    public SubscriptionState(int id) => Id = id;

    [Member(1), Key("id")] public int Id { get; set; }

    /// <summary>The player's time of the purchase.</summary>
    [Member(2), Key("startTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime StartTime { get; set; }

    [Member(3), Key("days")] public int Days { get; set; }
    [Member(4), Key("lastClaimedTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime LastClaimedTime { get; set; }

    /// <summary>What it pays every day.</summary>
    [Member(5), Key("items")] public List<SecureItemPack> Items { get; set; } = [];

    [Member(6), Key("storeSlotId")] public int IAPStoreSlotId { get; set; } = -1;

    /// <summary>The device's store renews it, and <see cref="AutoRenewInfo"/> says until when it runs.</summary>
    [Member(7), Key("is_auto")] public bool IsAutoRenew { get; set; }

    [Member(8), Key("auto_info")] public GoogleSubscriptionInfo? AutoRenewInfo { get; set; }

    /// <summary>It raises the daily limit of gifts to friends.</summary>
    [Member(9), Key("is_valentine")] public bool IsValentine { get; set; }

    [Member(10), Key("is_firmware")] public bool IsFirmware { get; set; }
    [Member(11), Key("firmwareBoost")] public int FirmwareBoost { get; set; }

    public DateTime EndTime => IsAutoRenew
        ? DateTime.UnixEpoch.AddSeconds(ExpiryTimeMillis / 1000)
        : TimeManager.GetDayStartByTime(StartTime.AddDays(Days));

    /// <summary>Its days go by all the same, so what is left of them doesn't tell.</summary>
    public bool IsLifetime => Days >= LIFETIME_DAYS;

    /// <summary>The last day that pays.</summary>
    public DateTime LastDayStart => TimeManager.GetDayStartByTime(IsAutoRenew ? EndTime : StartTime.AddDays(Days - 1));

    /// <summary>The clock on which it runs: the store's or the player's.</summary>
    public DateTime CurrentTime => IsAutoRenew ? TimeManager.CurrentDateTimeGMT0 : TimeManager.CurrentDateTime;

    public bool IsExpired => IsAutoRenew
        ? ExpiryTimeMillis < TimeManager.CurrentTimeGMT0InMilliseconds
        : CurrentTime > EndTime || LastClaimedDay == LastDayStart;

    /// <summary>Today's payment has not been stored.</summary>
    public bool CanClaim => !IsExpired && LastClaimedDay < TimeManager.CurrentDayStart;

    public TimeSpan TimeLeft => EndTime - (IsAutoRenew ? TimeManager.CurrentDateTimeGMT0 : TimeManager.CurrentDayStart);
    public int DaysLeft => TimeLeft.Days;
    public TimeSpan NextIncome => TimeManager.NextDayStart - TimeManager.CurrentDateTime;
    public long ExpiryTimeMillis => IsAutoRenew ? AutoRenewInfo?.ExpiryTimeMillis ?? 0 : 0;

    /// <summary>The payments that have fallen due since the last one; negative or 0 for none.</summary>
    internal int MissedPayments
    {
        get
        {
            DateTime end = TimeManager.GetDayStartByTime(EndTime);
            DateTime today = TimeManager.CurrentDayStart;

            // The day of the end pays only where the store renews, since the hour of its end may still be to come.
            bool isOver = IsAutoRenew ? today > end : today >= end;
            return ((isOver ? end : today) - LastClaimedDay).Days - (isOver ? 1 : 0);
        }
    }

    private DateTime LastClaimedDay => LastClaimedTime == default ? default : TimeManager.GetDayStartByTime(LastClaimedTime);
}
