/*
 * Gives the records that come from the server their effect on the player's record, the session and
 * the observer tasks. HandleEvents passes a stream's news to OnPopStoredEvents, which moves the
 * stream's counter through beforeEach, runs onPopStoredEvent and then raises OnHandled.
 * onPopStoredEvent files mail, acts on notices itself or through a helper, and leaves what it does
 * not match to HandlePurchase. Records are handled one by one in list order, so a later one meets
 * what an earlier one has changed: Refund, for example, looks for the mail that Complete has
 * added.
 */
namespace Game.Net;

// What each record does when it arrives. All changes go to the working copy, and the next commit carries them.
public sealed partial class InboxManager
{
    /// <summary>
    /// Raised by HandlePurchase for a PurchaseFailedNotification. It is static, so a subscriber
    /// stays on until it unsubscribes, even when the session gets another InboxManager.
    /// </summary>
    public static event Action? OnPurchaseFail;

    /// <summary>A record has taken effect.</summary>
    public static event Action<EventDataBase>? OnHandled;

    /// <summary>
    /// Looked up anew at each use, so a handler writes to the record that is current at that
    /// moment.
    /// </summary>
    private static PlayerData Me => PlayerData.Current;

    /// <summary>Handles records as if they had just come from the server. One that fails is logged, and the rest take effect.</summary>
    public void OnPopStoredEvents(IReadOnlyList<EventDataBase>? events) => OnPopStoredEvents(events, beforeEach: null);

    /// <summary>
    /// HandleEvents uses beforeEach to move the stream's counter. The public overload passes null,
    /// so records handed in there move no counter, and none is left out because of its number.
    /// </summary>
    private static void OnPopStoredEvents(IReadOnlyList<EventDataBase>? events, Action<EventDataBase>? beforeEach)
    {
        // None comes again, so no listener may stop one half-way.
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        foreach (EventDataBase evt in events ?? [])
        {
            // Stands before the try, so the counter has passed the record even if its handler then
            // throws. An exception from beforeEach itself would end the whole batch.
            beforeEach?.Invoke(evt);
            try
            {
                onPopStoredEvent(evt);
                // Reached only when the handler has not thrown, so listeners hear nothing of a
                // record that failed.
                Listeners.Tell(OnHandled, evt);
            }
            catch (Exception error)
            {
                KzLog.Error($"The event {evt.GetType().Name} ({evt.InboxId}) has failed: {error}");
            }
        }

        // Once for the whole batch, however many letters it holds. A null list gives null here,
        // which is not true, and skips the backup.
        if (events?.Any(evt => evt is PlayerMessage) == true)
            Me.BackupMailToLocal();
    }

    private static void onPopStoredEvent(EventDataBase evt)
    {
        KzLog.Info($"Received an event: {evt.GetType().Name}; {evt.InboxId} at {Time.real}");
        switch (evt)
        {
            // Every record derived from MailDataBase ends here, so HandlePurchase never sees one.
            case MailDataBase mail:
                // The three types must derive from RewardMessageBase: a failing cast would throw
                // before the mail is added, and the mail would be lost from this batch.
                if (mail is ArenaRewardMessage or TitanRewardMessage or GrandArenaRewardMessage)
                    EventManager.SendRewardReceived(((RewardMessageBase)mail).Reward, ((RewardMessageBase)mail).RewardType);
                Me.AddToMail(mail);
                break;
            case FriendUpdateEvent:
                FriendListObserverTask.HearOfChange();
                break;
            case ClanUpdateEvent:
                ClanDescriptionObserverTask.HearOfChange();
                break;
            case SocialUpdateEvent:
                SocialDataObserverTask.ForceUpdate();
                break;
            case GiftSentToFriendMessage gift:
                CountGift(gift);
                break;
            case ClanFoundedMessage:
                // He may have spent some of it since, if the connection was gone for a while.
                ResourcePrice price = GeneralData.Current.Clans.CreatePrice;
                // The price comes from the current game data, not from the record.
                Me.Inventory.ReduceResource(price.Resource, price.Count);
                break;
            case BlueprintsRequestedMessage:
                GameEventManager.SendEvent(new RequestedBlueprintEvent());
                break;
            case BlueprintsGivenMessage gift:
                PayForGift(gift);
                break;
            case ClanSupplySpentMessage:
                Me.ClanWar.FinishRepair();
                break;
            case GeneralDataUpdateEvent:
                RemoteDataUpdateTask<GeneralData>.RequestUpdate();
                break;
            case IntelOffersDataUpdateEvent:
                IntelOffersObserverTask.RequestUpdate();
                break;
            // Without a session the guard fails and the record goes on to HandlePurchase, which
            // has no case for it, so the mute has no effect.
            case ChatMutedUpdateEvent mute when GameCore.Instance?.Session is { } session:
                session.ChatMuted = !mute.RemoveMute;
                session.ChatMutedTill = mute.MutedTill;
                break;
            case ArenaConfigUpdateEvent:
                RemoteDataUpdateTask<ArenaConfig>.RequestUpdate();
                break;
            // Must stand before the general AddExpMessage case, which takes the ones that are not
            // VIP.
            case AddExpMessage { isVIP: true } experience:
                Me.AddVIPExperience(experience.Amount);
                break;
            case AddExpMessage experience:
                Me.AddExperience(experience.Amount);
                break;
            case EventAddTryMessage tries:
                AddTries(tries);
                break;
            case AssetBundlesMessage { Action: AssetBundlesMessage.ActionType.Update } bundles:
                UpdateBundles(bundles.Bundle);
                break;
            case DailyRatingResetRequestMessage reset:
                Me.DailyRatingStorage.ResetRatingFor(reset.EventId, reset.LbType);
                break;
            // HandlePurchase has no default of its own: a record that fits nowhere there changes
            // nothing, but OnHandled is still raised for it.
            default:
                HandlePurchase(evt);
                break;
        }
    }

    private static void CountGift(GiftSentToFriendMessage gift)
    {
        // The list holds a friend once, however many gifts he gets. While no friend list is loaded
        // this step is skipped, and the rest still counts the gift.
        if (FriendListObserverTask.Data is { } friends && !friends.GiftsSent.Contains(gift.FriendClientId))
            friends.GiftsSent.Add(gift.FriendClientId);
        if (gift.IsValentine)
        {
            Me.ValentineEvent.ValentinesSent++;
            // Adds one point per valentine. Without Leaderboards only the player's own count above
            // grows.
            PlayerSession.Leaderboards?.IncrementScore(LeaderboardType.ValentinesSent, 0, useShortCheckCycle: true, toAdd: 1);
        }

        GameEventManager.SendEvent(new GiftSentEvent(gift.FriendClientId));
    }

    private static void PayForGift(BlueprintsGivenMessage gift)
    {
        // With a reward of 20 for each blueprint, a gift of 3 takes 3 from the inventory and earns
        // 60 experience, the number that the notice shows too.
        int experience = gift.Count * GeneralData.Current.Clans.BlueprintGiveReward;
        Me.Inventory.Remove(gift.BlueprintId, gift.Count);
        Me.AddExperience(experience);
        Notice.Confirm("ClanExchangeWindow_SentBlueprints", gift.Count, experience);
    }

    private static void HandlePurchase(EventDataBase evt)
    {
        switch (evt)
        {
            case PurchaseFailedNotification:
                // Cleared before the listeners are told, so they already find the buying process
                // ended.
                Me.IAPStore.IsByuingProcessActive = false;
                Listeners.Tell(OnPurchaseFail);
                Notice.Queue("IAP_PurchaseFailed");
                break;
            // An unknown slot, or one without a context, fails the pattern, and then no mail is
            // made. The mail is built here rather than received, so it needs a PostTime of its
            // own.
            case AddPurchaseMessage grant when FindContext(grant.slotId) is { } context:
                Me.AddToMail(new PurchaseNotificationMessage { Context = context, PostTime = TimeManager.CurrentTimeGMT0 });
                break;
            case RemotePurchaseCompletedMessage purchase:
                Complete(purchase);
                break;
            case RemotePurchaseRefundMessage refund:
                Refund(refund);
                break;
            case PurchaseHistoryMessage history:
                Me.IAPTransactionHistory.LoadHistory(history);
                break;
            // This and the next two hand the receipt to the callback set for their platform. With
            // none set, the record passes without effect.
            case VKontaktePurchaseCompletedMessage purchase:
                VkHelper.WebGL.Callbacks.onPurchaseCompleted?.Invoke(purchase.StoreProductId, purchase.Receipt, purchase.OrderId);
                break;
            case OdnoklassnikiPurchaseCompletedMessage purchase:
                OkHelper.WebGL.Callbacks.onPurchaseCompleted?.Invoke(purchase.StoreProductId, purchase.Receipt, purchase.OrderId);
                break;
            case YandexPurchaseCompletedMessage purchase:
                YaHelper.WebGL.Callbacks.onPurchaseCompleted?.Invoke(purchase.StoreProductId, purchase.Receipt, purchase.OrderId);
                break;
            case PurchaseResultMessage result:
                Report(result);
                break;
            case SubscriptionInfoMessage { ProductId: { } product, SubscriptionInfo: { } info }:
                Me.Subscriptions.UpdateAutoRenewState(product, info);
                break;
        }
    }

    /// <summary>The event of a payment that turns out invalid is dropped.</summary>
    private static void Report(PurchaseResultMessage result)
    {
        // Take is called before the state is looked at, so the held event is taken whatever the
        // state. Only a validated one is sent on and counted.
        if (EventManager.Instance.Take(result.TAEventId) is not { } held || result.State != IAPTransactionState.Validated)
            return;

        EventManager.Instance.Send(held);
        Me.PurchaseEventCount++;
    }

    private static PurchaseContextBase? FindContext(int slotId) =>
        GeneralData.Current.IAPStore.GetSlotBySlotId(slotId)?.GetPurchaseContext();

    /// <summary>Real money has been paid outside the game: the goods come by mail.</summary>
    private static void Complete(RemotePurchaseCompletedMessage purchase)
    {
        // An unknown slot is reported as a failed purchase and no mail is made.
        if (GeneralData.Current.IAPStore.GetSlotBySlotId(purchase.SlotId) is not { } slot)
        {
            EventManager.SendPurchaseFailed(
                $"{purchase.SlotId}", $"{purchase.BillingPlatform}: Can't find store slot for id {purchase.SlotId}", message: null);
            return;
        }

        // One context only: each call opens the bundles anew.
        var mail = new RemotePurchaseRewardMessage(purchase.SlotId)
        {
            OrderId = purchase.OrderId,
            From = KeyOf("MailWindow_FromDefault"),
            Subject = KeyOf("MailWindow_Subject_AdminPackage"),
            Content = KeyOf("MailWindow_Subject_XsollaPurchase"),
        };
        // Without a context nothing is mailed or reported as done, and the buying flag stays as it
        // was.
        if (mail.PurchaseContext is not { } context)
            return;

        Me.IAPStore.IsByuingProcessActive = false;
        Me.AddToMailFromSystem(mail);
        EventManager.Instance.Send(EventManager.CreatePurchaseDone(
            context.PurchaseSource, context.PurchaseSource, context.StoreProductId ?? "", context.ServerProductId,
                purchase.SlotId, count: 1,
            purchase.Price, purchase.IsoCurrencyCode, (slot.Price as IAPPrice)?.GetTier() ?? 0, purchase.OrderId, delayed: false,
            $"{purchase.BillingPlatform}", periodNumber: -1));
    }

    /// <summary>The mail window looks a text up when it has Russian only.</summary>
    private static LocalizedString KeyOf(string textKey) => new() { localizedStrings = new() { [Language.Russian] = textKey } };

    /// <summary>
    /// An unclaimed delivery is only removed, as its goods were never paid out. For a claimed one,
    /// or when no mail of that order is listed, the refund's own context takes the goods back.
    /// </summary>
    private static void Refund(RemotePurchaseRefundMessage refund)
    {
        if (Me.Mail.OfType<RemotePurchaseRewardMessage>().FirstOrDefault(mail => mail.OrderId == refund.OrderId) is { } delivery)
        {
            // Mail built by Complete is given no id there, so GenerateId makes one if needed. It
            // is set on the listed object itself, so RemoveMail can look for it.
            Me.RemoveMail(delivery.GenerateId());

            // A claimed mail may still be listed, and then its goods must be taken back too.
            if (!delivery.HasClaimed)
                return;
        }

        if (refund.PurchaseContext is { } context)
            context.Refund();
        else
            KzLog.Error($"Can't refund purchase cause purchase context is null, OrderId:{refund.OrderId}");
    }

    private static void AddTries(EventAddTryMessage tries)
    {
        // Tries count only for an event that is active now. If it has ended, or has no state, they
        // are dropped.
        if (GameplayEvents.GetActiveEvents(tries.EventActivity).Find(running => running.ServerId == tries.EventId) is { } running)
            EventActivityToStateStorageAccess.GetState(running, tries.EventActivity)?.AddTry(tries.Amount);
    }

    private static void UpdateBundles(AssetBundlesMessage.BundleType bundle)
    {
        // AllRemoteData asks for the Config bundle only while no new bundles are known to be
        // available. Otherwise the type is null and nothing is queued.
        BundleType? type = bundle switch
        {
            AssetBundlesMessage.BundleType.RemoteOfferTextures => BundleType.UI_RemoteOfferTextures,
            AssetBundlesMessage.BundleType.AllRemoteData when !BundleManager.Instance.NewBundlesAvailable => BundleType.Config,
            _ => null,
        };
        // Two equal requests before the update leave one entry in the list.
        if (type is { } known && !BundleManager.Instance.BundlesToUpdate.Contains(known))
            BundleManager.Instance.BundlesToUpdate.Add(known);
    }
}
