namespace Game.Foundation;

/// <summary>Items enter the inventory.</summary>
public sealed class ItemCollectedEvent(int itemId, int count) : GameEventBase
{
    public int ItemId { get; } = itemId;
    public int Count { get; } = count;
}

/// <summary>Items leave the inventory.</summary>
public sealed class ItemRemovedEvent(int itemId, int count) : GameEventBase
{
    public int ItemId { get; } = itemId;
    public int Count { get; } = count;
}

/// <summary>Chests are bought.</summary>
public sealed class ContainerOpenedEvent(ContainerPosition chestPosition, int times) : GameEventBase
{
    public ContainerPosition ChestPosition { get; } = chestPosition;
    public int Times { get; } = times;
}

/// <summary>The exchanger is used.</summary>
public sealed class ExchangerUsedEvent : GameEventBase;

/// <summary>A wheel begins to spin.</summary>
public sealed class RouletteSpinEvent(int configId, int spinPrice) : GameEventBase
{
    public int RouletteConfigId { get; } = configId;
    public int SpinPrice { get; } = spinPrice;
}

/// <summary>A purchase for real money is counted.</summary>
public sealed class PlayerIAPDoneEvent(IAPProduct boughtItem, IAPSlotBase slotBase) : GameEventBase
{
    public IAPProduct BoughtItem { get; } = boughtItem;
    public IAPSlotBase SlotInfo { get; } = slotBase;
}

/// <summary>The battle pass gains a level.</summary>
public sealed class BattlePassLevelUpEvent : GameEventBase;

/// <summary>Experience for the battle pass is earned.</summary>
public sealed class BattlepassExpEarnedEvent(int amount) : GameEventBase
{
    public int Amount { get; } = amount;
}

/// <summary>A daily reward is claimed.</summary>
public sealed class SignInAcceptedEvent : GameEventBase;

/// <summary>Daily rewards of a subscription, or space loot, are claimed. The list is the sender's own.</summary>
public sealed class SubscriptionDailyRewardsCollectedEvent(List<SecureItemPack> input, bool isSpaceLoot) : GameEventBase
{
    public List<SecureItemPack> ItemsCollected { get; } = input;
    public bool IsSpaceLoot { get; } = isSpaceLoot;
}

/// <summary>Quests can name this event, but nothing sends it.</summary>
public sealed class SubscriptionItemReceivedEvent : GameEventBase;

/// <summary>A rewarded advertisement has been watched.</summary>
public sealed class PlayerFinishedWatchingAdsEvent : GameEventBase;

/// <summary>The advertisement of a quest has been watched.</summary>
public sealed class WatchedAdsQuestEvent : GameEventBase;
