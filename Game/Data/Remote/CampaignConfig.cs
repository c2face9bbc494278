/*
 * Holds settings as plain data and computes nothing from them. Stamina purchases and retry resets
 * follow the same scheme: one table leads from the VIP level to how many are allowed, a second
 * from the count to the price, and a separate member names the currency. Once the data has been
 * read, the callback at the end labels those tables again.
 */
namespace Game.Data;

/// <summary>The campaign's daily limits, the prices of going beyond them, and the VIP levels of raids and trophies.</summary>
public sealed class CampaignConfig : ICallbacks
{
    [Member(1), Key("norm_r10_vip")] public int NormalRaid10_UnlockVipLevel { get; set; }
    /// <summary>
    /// The labels tell what goes in and what comes out: a VIP level here, and the number of the
    /// purchase in the price table below.
    /// </summary>
    [Member(2), Key("vip_to_max_st_purc")] public LinearTableFunction VipToMaxStaminaPurchase { get; set; } = new("VIP", "Purchases");
    [Member(3), Key("st_purchase_to_price")] public LinearTableFunction StaminaPurchaseToPrice { get; set; } = new("Purchase", "Price");
    [Member(4), Key("st_purchase_curr")] public CurrencyType StaminaPurchaseCurrency { get; set; }
    [Member(5), Key("st_purchase_val")] public int StaminaPurchaseValue { get; set; } = 24;
    [Member(6), Key("daily_retries_hard")] public int DailyRetries_Hard { get; set; } = 3;
    [Member(7), Key("vip_to_daily_retr_rs")] public LinearTableFunction VipToMaxDailyRetryResets { get; set; } = new("VIP", "Resets");
    [Member(8), Key("daily_retr_rs_to_price")] public LinearTableFunction DailyRetryResetToPrice { get; set; } = new("Reset", "Price");
    [Member(9), Key("daily_retr_rs_curr")] public CurrencyType DailyRetryResetCurrency { get; set; }
    [Member(10), Key("unlock_trophy_slots_mission_id")] public int UnlockTrophySlotsMissionId { get; set; } = -1;
    [Member(11), Key("fourth_trophy_vip")] public int FourthTrophyVip { get; set; } = 2;
    [Member(12), Key("fifth_trophy_vip")] public int FifthTrophyVip { get; set; } = 4;
    [Member(13), Key("elite_rmax_vip")] public int EliteRaidMax_UnlockVipLevel { get; set; }
    [Member(14), Key("elite_r1_vip")] public int EliteRaid1_UnlockVipLevel { get; set; }
    [Member(15), Key("vip_to_daily_raid_tickers")] public LinearTableFunction VipToDailyRaidTickets { get; set; } =
        new("VIP", "Raid Tickets");

    /// <summary>The titan season whose end opens the fifth episode; -1 leaves it open.</summary>
    [Member(16), Key("ep5_lock_titan_season")] public int Episode5LockTitanSeason { get; set; } = -1;

    /// <summary>
    /// Starts at -1 like the season above, which can't be mistaken for an event of the sources,
    /// since those have ids from 1 to 99.
    /// </summary>
    [Member(17), Key("ep5_lock_event_id")] public int Episode5LockEventId { get; set; } = -1;
    [Member(18), Key("daily_retries_vet")] public int DailyRetries_Veteran { get; set; } = 3;

    /// <summary>
    /// The tables have setters, so reading may put other objects in place of those that the
    /// initialisers labelled. The texts repeat the initialisers' own, so a label has to be changed
    /// in both places.
    /// </summary>
    void ICallbacks.AfterDeserialize()
    {
        VipToMaxStaminaPurchase.SetNames("VIP", "Purchases");
        StaminaPurchaseToPrice.SetNames("Purchase", "Price");
        VipToMaxDailyRetryResets.SetNames("VIP", "Resets");
        DailyRetryResetToPrice.SetNames("Reset", "Price");
    }
}
