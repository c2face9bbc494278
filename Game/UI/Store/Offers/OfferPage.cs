/*
 * Leads from an offer to the window that sells it. FindWay decides whether the offer can be
 * reached now and returns a callback, or null if it can't. Offers without a page elsewhere end in
 * CreateTask, which picks the opening task by offer type and gives it an action that sets up the
 * window.
 */
namespace Game.UI;

/// <summary>Where each kind of offer is sold.</summary>
public static class OfferPage
{
    /// <summary>The way to an offer; null for one that can't be opened now.</summary>
    public static Action? FindWay(IAPStoreOfferSlot offer)
    {
        // The slot list is asked before the offer's type, so a listed offer goes to the daily
        // packs or nowhere; it never falls through to the pages below.
        if (GeneralData.Current.RemoteConfig.StandaloneDailySpecialPackSlotIDs.Contains(offer.SlotId))
            return DailySpecialPacksWindow.IsAvailable(offer) ? DailySpecialPacksWindow.Open : null;
        if (offer.OfferType == IAPStoreOfferType.VipStoreOnly)
            return VIPStore.CanOpenOffer(offer.SlotId, out _, out _) ? () => VIPStore.TryOpenOffer(offer.SlotId) : null;
        if (offer.IsOfferFromSet && GameplayEvents.GetActiveEvents(EventActivity.OffersSetDependence).Count == 0)
            return null;
        // The task is built when the way is taken, not when it is looked up.
        return () => ModalWindowManager.Instance.AddModalTask(CreateTask(offer), ModalWindowManager.s_exceptBattlePredicate);
    }

    /// <summary>Opens the pages of the offer's kind at this one.</summary>
    /// <param name="isTriggered">It has come up by itself.</param>
    public static TaskBase CreateTask(IAPStoreOfferSlot offer, bool isTriggered = false)
    {
        return offer.OfferType switch
        {
            IAPStoreOfferType.New => new IAPStoreOpenNewTask { Action = Turn },
            IAPStoreOfferType.DefeatOffer => new IAPStoreOpenDefeatOfferTask { Action = Turn },
            IAPStoreOfferType.SecretDeal => new IAPStoreOpenSecretDealTask { Action = Turn },
            IAPStoreOfferType.EventFullScreen => new IAPStoreOpenEventFullScreenOfferTask { Action = Turn },
            IAPStoreOfferType.Set => new IAPStoreOpenSetOffersTask { Action = window => window.IsTriggered = isTriggered },
            var type => new IAPStoreOpenTask
            {
                UseABGroups = type == IAPStoreOfferType.Old,
                Action = window =>
                {
                    window.IsTriggered = isTriggered;
                    window.SlotId = offer.SlotId;
                    // Type BestForNewbies, for example, gives UseABGroups false and is passed on
                    // as the override; Old gives true and sets this flag back to false.
                    window.OverrideOfferType = type != IAPStoreOfferType.Old;
                    window.OfferTypeOverriden = type;
                },
            },
        };

        void Turn(IAPStoreOffersWindowNew window)
        {
            window.IsTriggered = isTriggered;
            window.SlotId = offer.SlotId;
        }
    }
}
