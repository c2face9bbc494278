/*
 * Turns openings into item packs and answers what a chest could drop. OpenContainer fetches the
 * position's counters, lets Roll run once for each opening, and hands the packs to the inventory
 * only after the last roll has succeeded. Roll moves the counters as it goes, so the order of its
 * steps decides which prize falls. The queries read the same configuration and event rules but
 * roll nothing, except GetRandomShipFromConfig, which Roll uses for the certain ship.
 */
namespace Game.Economy;

/// <content>What falls out of a chest, and what might.</content>
public sealed partial class Containers
{
    /// <summary>After every opening.</summary>
    public static Action? OnContainerOpen { get; set; }

    /// <summary>Rolls what the chest drops in so many openings, and puts it into the inventory. Nothing is charged.</summary>
    /// <param name="bonusItems">Gets the premium items, which come on top.</param>
    public bool OpenContainer(ContainerPosition pos, int times, out List<SecureItemPack> items, List<SecureItemPack> bonusItems)
    {
        // Without an event both names hold the same object. During one, openings and premium
        // progress count on the first, the way to the ship on the second.
        ContainerState state = GetState(pos, ignoreEvents: false);
        ContainerState own = GetState(pos, ignoreEvents: true);
        // Comes after GetState, which for the event and skin chests has by then carried the
        // progress of this position's ended events over to its own state.
        if (PlayerSession.Config.RemoveInactiveContainerStates)
            List.RemoveAll(IsOver);

        items = [];
        for (int opening = 0; opening < times; opening++)
        {
            if (!Roll(pos, state, own, items, bonusItems))
                return false;
        }

        Listeners.Tell(OnContainerOpen);
        if (pos == ContainerPosition.Event)
            PlayerSession.PostScore(LeaderboardType.EventContainer, useShortCheckCycle: true);
        // Filtered before the inventory is filled, so the player doesn't receive these tickets and
        // the caller doesn't see them either. Bonus items are left as they are.
        if (TutorialLogic.Current.GetStage(TutorialType.FirstChest) == 1)
            items.RemoveAll(item => item.ItemData is HeroTicketData);
        Player.Inventory.AddRange(items);
        Player.Inventory.AddRange(bonusItems);
        return true;
    }

    /// <summary>Lets a running event replace the premium item.</summary>
    public static void ApplyEventSettingsForDrop(ContainerPosition pos, ref int premiumItemId, ref int premiumItemChance) =>
        GameplayEventHelper.ApplyContainerPremium(ContainersData.GetActivity(pos), ref premiumItemId, ref premiumItemChance);

    /// <summary>One roll of a bundle, with what running events add to it.</summary>
    public static List<SecureItemPack> GetItemFromBundle(ItemData? bundleItem, ContainerPosition pos) => bundleItem is ItemBundleData bundle
        ? WithEventItems(bundle, pos).RollDrop(stackSameItems: false, randomOrder: true)
        : [];

    /// <summary>One of the ships that the chest may drop; null where it drops none.</summary>
    public SecureItemPack? GetRandomShipFromConfig(ContainerPosition pos)
    {
        var main = ItemData.Get(GetConfig(pos).ItemId);
        if (main is not ItemBundleData bundle)
            return main is HeroTicketData ? new SecureItemPack(main.Id) : null;

        // Looks one level into nested bundles. Entries that could roll a count of zero are left
        // out, so a certain ship can't come out empty.
        List<ItemDropData> ships =
        [
            .. bundle.Items.SelectMany(entry => entry.ItemData is ItemBundleData nested ? nested.Items : [entry])
                .Where(entry => entry is { MinCount: >= 1, MaxCount: >= 1, ItemData: HeroTicketData }),
        ];
        if (ships.Count == 0)
            return null;

        // Every entry is equally likely, whatever its drop chance: with four entries each has 1 in
        // 4, and a ship listed twice has 2 in 4.
        ItemDropData ship = ships[RandomStatic.Next(ships.Count)];
        return new SecureItemPack(ship.ItemId, ship.RollCount());
    }

    /// <summary>How likely each item falls out of an opening, from 0 to 1.</summary>
    public Dictionary<int, float> GetItemsWithDropRate(ContainerPosition pos)
    {
        if (ItemBundleData.Get(GetConfig(pos).ItemId) is not { } bundle)
            return [];

        ItemBundleData offered = pos == ContainerPosition.Skin ? bundle : WithEventItems(bundle, pos);
        // An item may stand in several entries, so its chances are added up: 0.1 and 0.05 give
        // 0.15.
        return offered.GetNormalizedDropData()
            .GroupBy(rate => rate.ItemId, rate => rate.Chance)
            .ToDictionary(item => item.Key, item => item.Sum());
    }

    /// <summary>Whether the gold or the silver chest may drop an item that the condition accepts.</summary>
    public bool CanGetItem(Predicate<int>? condition, out ContainerPosition containerType)
    {
        // Gold is asked first and wins if both match. The appended Invalid gives First an answer
        // when neither does.
        ContainerPosition[] order = [ContainerPosition.Right, ContainerPosition.Left];
        containerType = order.Where(pos => CanGetItem(condition, pos)).Append(ContainerPosition.Invalid).First();
        return containerType != ContainerPosition.Invalid;
    }

    /// <summary>
    /// Answers false without a condition, and until the lesson of the first chest is completed.
    /// </summary>
    public bool CanGetItem(Predicate<int>? condition, ContainerPosition pos)
    {
        if (condition == null || !TutorialLogic.Current.IsCompleted(TutorialType.FirstChest))
            return false;

        ContainerConfig config = GetConfig(pos);
        // Without distribution by days, every step of the premium list counts, also those the
        // player hasn't reached yet.
        IEnumerable<int> premium = config.DistributePremiumItemsByDays
            ? [config.GetPremiumItemId(0)]
            : config.PremiumDropList.Select(step => step.ItemId).Append(config.PremiumItemId);
        return premium.Append(config.ItemId).SelectMany(ItemHelper.GetPossibleItems).Concat(GetItemsWithDropRate(pos).Keys)
            .Any(condition.Invoke);
    }

    /// <summary>The same for the event's chest, while there is one.</summary>
    public bool CanGetItemInEvent(Predicate<int>? condition) =>
        GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container3).Count > 0
        && CanGetItem(condition, ContainerPosition.Event);

    /// <summary>
    /// An event that is no longer known counts as over, but only while GameplayEvents is valid;
    /// otherwise a missing event list would make every event's state look finished. The position's
    /// own state is never over.
    /// </summary>
    private static bool IsOver(ContainerState state) => state.EventServerId != ContainerState.DefaultId && GameplayEvents.IsValid &&
        GameplayEvents.GetEvent(state.EventServerId)?.GetState(GameplayEvents.CurrentUnixTime) is null or EventTimeState.Past;

    private static ItemBundleData WithEventItems(ItemBundleData bundle, ContainerPosition pos) =>
        GameplayEventHelper.ProcessItemDropEvents(ContainersData.GetActivity(pos), bundle, isBundleCopied: true);

    /// <summary>The pack itself, or one roll of the bundle that it names, as many times as it says.</summary>
    private static IEnumerable<SecureItemPack> Unpack(SecureItemPack drop, ContainerPosition pos) => drop.ItemData is ItemBundleData bundle
        ? GetItemFromBundle(bundle, pos).Select(pack => new SecureItemPack(pack.Id, Saturating.Multiply(pack.Count, drop.Count)))
        : [drop];

    /// <summary>One opening. Each is rolled by the counters that the one before has left.</summary>
    private bool Roll(
        ContainerPosition pos, ContainerState state, ContainerState own, List<SecureItemPack> items, List<SecureItemPack> bonusItems)
    {
        ContainerConfig config = GetConfig(pos);
        // The count before this opening, so 0 for the first. All premium lookups below use it,
        // although PurchaseCount moves on in between.
        int opened = state.PurchaseCount;
        int premiumId = config.GetPremiumItemId(opened);
        int chance = config.GetPremiumItemChance(opened);
        var drop = new SecureItemPack(config.ItemId);
        // Leaves before any counter has changed.
        if (drop.ItemData == null)
            return false;

        // A count of 1 means the second opening. The player's flag keeps the present to a single
        // time, even if an event's state starts counting from 0 again.
        bool mayHoldPresent = pos == ContainerPosition.Right && opened == 1 && !Player.GotPresentFromSecondGoldContainer;
        if (mayHoldPresent && ItemData.Exist(config.SecondDropItemId))
        {
            drop = new SecureItemPack(config.SecondDropItemId);
            chance = 0;
            Player.GotPresentFromSecondGoldContainer = true;
        }

        // Must follow the present, whose chance of 0 a running event may still replace.
        ApplyEventSettingsForDrop(pos, ref premiumId, ref chance);
        // Derived anew from the number of openings, so what the last roll left here doesn't
        // matter. IsPremiumDue then adds this opening.
        state.PurchaseCountForPremium = config.GetProgressToPremium(opened);
        state.PurchaseCount = Saturating.Add(opened, 1);
        SecureItemPack? skin = null;
        // The order counts: IsPremiumDue raises the counter only if the premium item exists, and
        // chance is tried only once the premium is due.
        if (ItemData.Exist(premiumId) && IsPremiumDue(state, config, opened) && MathMisc.CheckChance(chance))
        {
            state.PurchaseCountForPremium = 0;
            var premium = new SecureItemPack(premiumId, config.GetPremiumItemCount(opened));
            // A skin takes the place of the normal drop, while other premium items come on top of
            // it.
            if (pos == ContainerPosition.Skin)
                skin = premium;
            else
                bonusItems.AddRange(Unpack(premium, pos));
        }

        // IsShipDue stands first because it also counts: an opening that yields a skin still moves
        // the ship's counter.
        SecureItemPack? ship = IsShipDue(own, config) && skin == null ? GetRandomShipFromConfig(pos) : null;
        items.AddRange(Unpack(skin ?? ship ?? drop, pos));
        return true;
    }

    /// <summary>Counts the opening towards the premium item.</summary>
    private static bool IsPremiumDue(ContainerState state, ContainerConfig config, int opened)
    {
        int needed = config.GetPurchasesForPremium(opened);
        if (needed <= 0)
            return false;

        // A new revision of the prizes restarts the count, and this opening becomes its first.
        // Event states don't follow the revision.
        if (state.EventServerId == ContainerState.DefaultId && state.PremiumCounterRev != config.PremiumCounterRev)
        {
            state.PremiumCounterRev = config.PremiumCounterRev;
            state.PurchaseCountForPremium = 0;
        }
        // With 10 needed, a progress of 9 becomes 10 here and the premium is due.
        return ++state.PurchaseCountForPremium >= needed;
    }

    /// <summary>
    /// Counts the opening on the position's own state and starts over when the ship is due: with 10
    /// needed, the tenth gives true and leaves 0. With 0 needed the counter is reset each time and
    /// no ship is due.
    /// </summary>
    private static bool IsShipDue(ContainerState own, ContainerConfig config)
    {
        if (++own.PurchaseCountForShip < config.PurchasesForShip)
            return false;

        own.PurchaseCountForShip = 0;
        return config.PurchasesForShip > 0;
    }
}
