// Shell: answers as if no event were running.
namespace Game.Modes;

/// <summary>How running live events change drops, prices and gains.</summary>
public static class GameplayEventHelper
{
    public static GameplayEvent? GetMineEvent(int episodeId) => null;

    /// <summary>The bundle with what events add to this activity's drops; a copy, if that is asked for and there is something to add.</summary>
    public static ItemBundleData ProcessItemDropEvents(EventActivity activity, ItemBundleData bundle, bool isBundleCopied) => bundle;

    public static ContainerState ApplyContainerState(EventActivity activity, ContainerState state) => state;

    public static void ApplyContainerPremium(EventActivity activity, ref int itemId, ref int chance)
    {
    }

    public static SyncPriceBase? ApplyContainerDiscount(EventActivity activity, SyncPriceBase? currentPrice) => currentPrice;

    public static float GetFactoryDiscount01() => 0;

    /// <summary>The factor on one kind of gain: 1 plus the largest boost in force.</summary>
    public static float GetPromotionBoost(Func<PromotionEvent, float> getBoost) => 1;
}
