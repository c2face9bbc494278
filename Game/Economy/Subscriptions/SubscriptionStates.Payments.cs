namespace Game.Economy;

/// <content>Each game day's payment goes into a store of items, and from there to the player when he claims it.</content>
public sealed partial class SubscriptionStates
{
    /// <summary>Stores what was missed while the game was closed.</summary>
    public void Initialize()
    {
        TurnIntoGold();
        DailyLogicTimer.OnDayStart -= PayCurrentPlayer;
        DailyLogicTimer.OnDayStart += PayCurrentPlayer;
        OnDayStartCallback();
    }

    public void OnDayStartCallback()
    {
        foreach (SubscriptionState state in List)
        {
            for (int missed = state.MissedPayments; missed > 0; missed--)
                CollectItemsToStorage(state);
        }

        UpdateExpired(false);
    }

    public bool CollectItemsToStorage(SubscriptionState? state)
    {
        if (state == null)
            return false;

        state.LastClaimedTime = TimeManager.CurrentDateTime;
        AddItemsToStorage(state.Id, state.Items);
        return true;
    }

    public void AddItemsToStorage(int stateId, List<SecureItemPack> items)
    {
        Dictionary<int, List<SecureItemPack>> storage = EnsureStorageExists();
        storage[stateId] = ItemHelper.Merge([.. storage.GetValueOrDefault(stateId) ?? [], .. ItemHelper.Process(items)]);
    }

    /// <summary>Gives the player all that is stored, beyond any cap.</summary>
    public void ClaimCollectedItems()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        Dictionary<int, List<SecureItemPack>> storage = EnsureStorageExists();
        EventManager.SendSpaceLootSubscriptionsCollected(storage, inventoryAlreadyChanged: false);
        List<SecureItemPack> items = ItemHelper.Process(storage.Values.SelectMany(stored => stored));
        PlayerData.Current.Inventory.AddRange(items, ignoreCap: true);
        storage.Clear();
        DailyRewardsCollected++;
        DataSync.CommitAll();
        GameEventManager.SendEvent(new SubscriptionDailyRewardsCollectedEvent(items, isSpaceLoot: false));
        Listeners.Tell(OnClaimed);
    }

    /// <summary>Older saves have none.</summary>
    public Dictionary<int, List<SecureItemPack>> EnsureStorageExists() => ItemsReadyToBeClaimed ??= [];

    /// <summary>
    /// Only gold can be claimed. An offer of former versions paid workshop hours instead: those that have gathered go to the player, and
    /// from now on his subscription pays what the offer does today.
    /// </summary>
    private void TurnIntoGold()
    {
        foreach (List<SecureItemPack> stored in EnsureStorageExists().Values)
        {
            PlayerData.Current.Inventory.AddRange(stored.FindAll(item => !IsGold(item)), ignoreCap: true);
            stored.RemoveAll(item => !IsGold(item));
        }

        foreach (SubscriptionState state in List.Where(state => !state.Items.Exists(IsGold)))
        {
            if (GeneralData.Current.IAPStore.GetSlotBySlotId(state.IAPStoreSlotId)
                is IAPStoreSlot { SlotType: IAPStoreSlotType.Subscription } slot)
                state.Items = ItemHelper.Process([new SecureItemPack(slot.SubscriptionItem)]);
        }
    }

    /// <summary>Static, so that the subscriptions of a record that has been replaced hear nothing more.</summary>
    private static void PayCurrentPlayer() => Instance.OnDayStartCallback();
}
