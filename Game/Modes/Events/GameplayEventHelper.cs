using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

/// <summary>How running live events change drops, prices and gains.</summary>
public static class GameplayEventHelper
{
    /// <summary>The event that opens the mine of an episode, if one runs.</summary>
    public static GameplayEvent? GetMineEvent(int episodeId) => EpisodeData.Get(episodeId) is { } episode
        ? GameplayEvents.GetEvents(EventTimeState.Now)
            .Find(e => e.Type == EventType.Mine && e.IsForActivity(EventActivity.Campaign + episode.GetNumber()))
        : null;

    /// <summary>
    /// The bundle with what events add to this activity's drops; a copy, if that is asked for and there is something to add.
    /// </summary>
    public static ItemBundleData ProcessItemDropEvents(EventActivity activity, ItemBundleData bundle, bool isBundleCopied)
    {
        foreach (ItemDropEvent drop in GameplayEvents.GetActiveEventsData<ItemDropEvent>(activity))
        {
            if (isBundleCopied)
                bundle = bundle.Clone();
            isBundleCopied = false;
            foreach (ItemDropData item in drop.Items)
                bundle = ItemHelper.AddItemToBundle(bundle, item.Clone(), false);
        }

        return bundle;
    }

    /// <summary>The state of a chest; a new one, if an event puts a chest of its own in its place.</summary>
    public static ContainerState ApplyContainerState(EventActivity activity, ContainerState state)
    {
        ContainerItemDropEvent? own = GameplayEvents.GetActiveEventsData<ContainerItemDropEvent>(activity)
            .Find(e => e.CustomState || state.Position == ContainerPosition.Event);
        return own == null ? state : new ContainerState
            { EventServerId = own.ServerId, Position = state.Position, FreeCount = state.FreeCount };
    }

    /// <summary>Puts an event's item into the guaranteed step of a chest.</summary>
    public static void ApplyContainerPremium(EventActivity activity, ref int itemId, ref int chance)
    {
        if (GameplayEvents.GetActiveEventsData<ContainerItemDropEvent>(activity).Find(e => e.CustomState) is { } own)
        {
            itemId = own.PremiumItemId;
            chance = own.PremiumItemChance;
        }
    }

    [return: NotNullIfNotNull(nameof(currentPrice))]
    public static SyncPriceBase? ApplyContainerDiscount(EventActivity activity, SyncPriceBase? currentPrice)
    {
        int percent = GameplayEvents.GetActiveEventsData<ContainerItemDropEvent>(activity)
            .Find(e => e.DiscountPercent >= 1)?.DiscountPercent ?? 0;
        if (percent > 99)
            return new FreePrice();
        if (percent == 0 || currentPrice is not ResourcePrice price)
            return currentPrice;

        ResourcePrice reduced = price.Clone();
        reduced.Count = Math.Max((int)(price.Count - (float)price.Count * percent / 100 + 0.5f), 1);
        return reduced;
    }

    public static float GetFactoryDiscount01()
    {
        FactoryEvent? sale = GameplayEvents.GetActiveEventsData<FactoryEvent>(EventActivity.ShipsFactory).Find(e => e.DiscountPercent >= 1);
        return Math.Clamp((sale?.DiscountPercent ?? 0) / 100f, 0, 1);
    }

    /// <summary>The factor on one kind of gain: 1 plus the largest boost in force, of an event or of a subscription.</summary>
    public static float GetPromotionBoost(Func<PromotionEvent, float> getBoost)
    {
        float boost = GameplayEvents.GetActiveEventsData<PromotionEvent>(EventActivity.Promotion).Select(getBoost).Append(0).Max();
        foreach (SubscriptionState subscription in PlayerData.WorkingCopy?.Subscriptions.List ?? [])
        {
            if (subscription is { IsFirmware: true, IsExpired: false })
                boost = Math.Max(boost, subscription.FirmwareBoost);
        }

        return 1 + boost;
    }
}
