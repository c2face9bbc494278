/*
 * Pays out a pick-up according to its type. Collect ignores loot that is empty or has no data,
 * then branches into advertisements, event loot with a single item, and the chest for the rest. A
 * free chest is consumed and granted at once, while a priced one is only offered and consumed when
 * the sale succeeds. Chest belongs to the player record and outlives this call; its LoadedBundleId
 * tells whose content it holds.
 */
namespace Game.Modes;

// What a pick-up pays. Most are opened like the trophies of a victory; those of events hold a single item, and some are an advertisement.
public sealed partial class LootState
{
    private static TrophiesState Chest => Me.Trophies;

    /// <param name="onClaimed">Called when loot that costs Fuel has been paid for, and so is gone.</param>
    public void Collect(Action onClaimed)
    {
        if (IsEmpty || LootData is not { } loot)
            return;

        bool isPriced = loot.InteractEnergyConsumption >= 1;
        switch (loot.Type)
        {
            case LootData.LootType.AdsGold:
                EventManager.SendNewPlayerAction("loot_node_ads_click");
                // Free loot is used up before the advertisement is asked for, so it is gone even
                // if the video is not watched to the end. The report below carries an empty list,
                // because no item has been handed out at that point.
                if (!isPriced)
                    Consume(loot);
                GameCore.Ads?.Process(GameAds.Type.Gold, OnAdvertisementEnded);
                if (!isPriced)
                    Report(loot, []);
                break;
            case LootData.LootType.Halloween or LootData.LootType.Cyberpunk or LootData.LootType.Spring:
                Consume(loot);
                CollectSingle(loot, isPriced);
                break;
            default:
                EventManager.SendNewPlayerAction("loot_node_common_click");
                if (isPriced)
                    OfferChest(loot, onClaimed);
                else
                    OpenChest(loot);
                break;
        }
    }

    private static void Report(LootData loot, List<SecureItemPack> received)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        GameEventManager.SendEvent(new CampaignMapLootCollectedEvent(loot.Type, received));
    }

    private static void CollectSingle(LootData loot, bool isPriced)
    {
        EventManager.SendNewPlayerAction(loot.Type switch
        {
            LootData.LootType.Halloween => "loot_node_halloween_click",
            LootData.LootType.Cyberpunk => "loot_node_cyberpunk_click",
            _ => "loot_node_spring_currency_click",
        });
        if (loot.Items.RollDropTakeFirst(stackSameItems: false, randomOrder: true) is not { } rolled)
            return;

        // The cast drops the fraction: 5 rolled with a coefficient of 1.5 would become 7.
        // Cyberpunk loot keeps the rolled count but swaps the item for the current dynamic
        // currency.
        SecureItemPack item = loot.Type switch
        {
            LootData.LootType.Halloween when HalloweenEventHelper.IsBlackGhostSkinEffectActive() =>
                new SecureItemPack(rolled.Id, (int)(rolled.Count * HalloweenEventHelper.BlackGhostSkinCandyCoefficient)),
            LootData.LootType.Cyberpunk =>
                new SecureItemPack(CurrencyStorage.GetResourceId(ItemHelper.GetCurrentDynamicCurrency()), rolled.Count),
            _ => new SecureItemPack(rolled),
        };
        using (GameEventManager.Guard())
            Me.Inventory.AddRange([item]);
        if (loot.IsCyberpunk)
        {
            Me.CyberpunkEvent.ShowNextPart();
            Me.CyberpunkEvent.CollectLoot(item.Count);
        }

        Show(item);
        if (!isPriced)
            Report(loot, [item]);
    }

    /// <summary>
    /// Fills the chest without touching the inventory; granting is left to the caller. The LootId
    /// noted at the end is what OfferChest compares to recognise its own content later.
    /// </summary>
    private void LoadChest(LootData loot, bool isPriced)
    {
        Chest.InitReward(
            loot.Items, loot.RadarReward, loot.DatabanksReward, loot.InteractEnergyConsumption, blueprintStepChance: false,
            firstTimeNotRadarReward: null, addToInventory: false, unpaid: isPriced);
        Chest.LoadedBundleId = LootId;
    }

    private void OpenChest(LootData loot)
    {
        Consume(loot);
        LoadChest(loot, isPriced: false);
        // The items are granted before the window opens, so closing it has only the chest to
        // clear.
        List<SecureItemPack> items = Chest.AddAllItemsToInventory();
        Show(items, Chest.CanWatchAd, onClose: () => Chest.ClearState());
        Report(loot, items);
    }

    /// <summary>Shows what the chest holds. Turned down, it stays as it is, and shows the same again.</summary>
    private void OfferChest(LootData loot, Action onClaimed)
    {
        int price = loot.InteractEnergyConsumption;
        // Both conditions matter: another pick-up may have loaded the chest since, or its unpaid
        // content may be gone. Only when neither happened is the earlier roll kept, so turning an
        // offer down and tapping again does not roll new items.
        if (Chest.LoadedBundleId == LootId && !Chest.IsEmpty(unpaid: true))
            Chest.GenerateAdditionalRewards(loot.DatabanksReward, price, unpaid: true);
        else
            LoadChest(loot, isPriced: true);

        List<SecureItemPack> items = Chest.GetItemsListToReceive(unpaid: true);
        // Runs after a successful claim, when the window has already granted the items, so adding
        // them here would pay twice. The list was fetched before the chest is cleared and serves
        // the report. The caller is told last, once the loot is consumed.
        Offer(items, price, onSold: () =>
        {
            Consume(loot);
            Chest.ClearState(unpaid: true);
            Report(loot, items);
            onClaimed();
        });
    }
}
