/*
 * Stores a player's loot, pirate and notification values for one season and adds up the currency
 * gained. Initialize registers OnEventCurrencyAdd through SeasonalCounting.Watch, after which each
 * matching gain raises the total and posts a score. The loot and pirate values have no logic here
 * and change only through their setters.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the spring event.</summary>
public sealed class SpringEventState
{
    public const string LOOT_COLLECTED = "loot_collected";
    public const string SPAWN_PIRATE = "spawn_pirate";
    public const string LOOT_BLOCKED = "loot_blocked";
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string TOTAL_LOOT_COLLECTED = "total_loot_collected";

    /// <summary>
    /// Null until the first Initialize. It must be kept, because Watch needs this very object to
    /// remove the old subscription.
    /// </summary>
    private Inventory.Handler? m_currencyInventoryHandler;

    /// <summary>
    /// Read anew at each access, so it follows a change of the working copy; null while there is
    /// none.
    /// </summary>
    public static SpringEventState? Instance => PlayerData.WorkingCopy?.SpringEventState;

    [Member(1), Key(LOOT_COLLECTED)] public int LootCollected { get; set; }
    [Member(2), Key(SPAWN_PIRATE)] public bool SpawnPirate { get; set; }
    [Member(3), Key(LOOT_BLOCKED)] public bool LootBlocked { get; set; }
    [Member(4), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(5), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(6), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(7), Key(TOTAL_LOOT_COLLECTED)] public int TotalLootCollected { get; set; }

    /// <summary>Nothing calls it so far, so the currency is not counted.</summary>
    public void Initialize() => m_currencyInventoryHandler =
        SeasonalCounting.Watch(m_currencyInventoryHandler, CurrencyStorage.Const.AmbrosiaId, OnEventCurrencyAdd);

    /// <summary>
    /// The pack enters the inventory anyway, as Watch asks for that, so this method must only count
    /// it.
    /// </summary>
    public void OnEventCurrencyAdd(ItemPack itemPack, bool notify)
    {
        CurrencyCollected = Saturating.Add(CurrencyCollected, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.SpringEventCurrency032022, useShortCheckCycle: true);
    }
}
