// Shell: its days, and when it pays and ends.
namespace Game.Economy;

/// <summary>One subscription of the player.</summary>
public sealed class SubscriptionState
{
    public SubscriptionState()
    {
    }

    public SubscriptionState(int id) => Id = id;

    [Member(1), Key("id")] public int Id { get; set; }

    /// <summary>The player's time of the purchase.</summary>
    [Member(2), Key("startTime")] public DateTime StartTime { get; set; }

    [Member(3), Key("days")] public int Days { get; set; }
    [Member(4), Key("lastClaimedTime")] public DateTime LastClaimedTime { get; set; }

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

    public DateTime EndTime => StartTime;
    public DateTime LastDayStart => StartTime;
    public DateTime CurrentTime => TimeManager.CurrentDateTime;
    public bool IsExpired => true;
    public bool CanClaim => false;
    public TimeSpan TimeLeft => TimeSpan.Zero;
    public int DaysLeft => TimeLeft.Days;
    public TimeSpan NextIncome => TimeManager.NextDayStart - TimeManager.CurrentDateTime;
    public long ExpiryTimeMillis => AutoRenewInfo?.ExpiryTimeMillis ?? 0;
}
