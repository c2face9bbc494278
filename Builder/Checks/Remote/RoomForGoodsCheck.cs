/*
 * Counts what the configuration serves, asks the packed window templates how many places they
 * have, and reports a build error where the places run out. Run tests the backgrounds of the old
 * offers' windows first, then the cards of the offers, then the markers of the chests. These steps
 * get their windows from Load, and pass over a window that is absent or lacks the component they
 * need. Offers and chests come from GeneralData.Current, which must therefore be loaded before
 * Run.
 */
namespace Builder;

/// <summary>The windows of offers and chests have room for what is served: a card for each reward, a marker for each sure prize.</summary>
public sealed class RoomForGoodsCheck : IContentCheck
{
    /// <summary>The windows with an offer's panel, by the kinds of offers that they show.</summary>
    private static readonly Dictionary<IAPStoreOfferType, string[]> s_offerWindows = new()
    {
        [IAPStoreOfferType.Old] = [nameof(IAPStoreOffersWindow), nameof(IAPStoreOffersWindowGroupB)],
        [IAPStoreOfferType.New] = [nameof(StarterOfferWindowTypeB), nameof(StarterOfferWindow)],
        [IAPStoreOfferType.EventFullScreen] = [nameof(IAPStoreEventOfferWindow)],
        [IAPStoreOfferType.DefeatOffer] = [nameof(DefeatOfferWindow)],
    };

    public void Run(ContentBuild build)
    {
        foreach (string name in s_offerWindows[IAPStoreOfferType.Old])
            CheckBackgrounds(build, name);
        foreach ((IAPStoreOfferType type, string[] names) in s_offerWindows)
            Array.ForEach(names, name => CheckOffers(build, type, name));
        CheckChests(build);
    }

    /// <summary>
    /// Builds the window anew at each call, from the first packed template whose source has this
    /// name. Without such a template both parts are null; Window can be null even when Entry is
    /// not, so callers test Window.
    /// </summary>
    internal static (PackedEntry? Entry, SceneObject? Window) Load(ContentBuild build, string name)
    {
        PackedEntry? entry = build.Entries.FirstOrDefault(entry => entry.Kind == AssetKind.Template && entry.Source.Name == name);

        // Faults of the template itself are another check's business.
        return (entry, entry is null ? null : Templates.Check(entry.Bytes, entry.Path, new ContentReport()).obj);
    }

    private static void CheckBackgrounds(ContentBuild build, string name)
    {
        (PackedEntry? entry, SceneObject? window) = Load(build, name);
        if (window?.Get<IAPStoreOffersWindow>() is not { } offers)
            return;

        IReadOnlyList<string>[] lists =
        [
            offers.BackgroundsIconsForBlueprintBanner, offers.BackgroundsIconsForSubscriptionBanner, offers.BackgroundsIconsForShipBanner,
            offers.BackgroundsIconsForDoubleShipBanner, offers.BackgroundsIconsForEmptyBanner,
        ];
        // The entry can't be null here, since a window comes only from an entry that was found.
        // However many lists are empty, the template gets one error.
        if (lists.Any(list => list.Count == 0))
            build.Report.Error(entry!.Source.At(1), "one of the five lists of backgrounds is empty");
    }

    private static void CheckOffers(ContentBuild build, IAPStoreOfferType type, string name)
    {
        // The panel may be switched off in the template until there is an offer to show, so
        // inactive children are searched too.
        if (Load(build, name).Window?.InChildren<IAPStoreOfferSlotWidget>(inactive: true) is not { } panel)
            return;

        foreach (IAPStoreOfferSlot offer in GeneralData.Current.IAPStore.OfferSlots.Where(offer => offer.OfferType == type))
        {
            // A state with nothing but the slot's id is enough to learn the cards of an offer, so
            // the check needs no player.
            var contents = OfferContents.Of(new IAPStoreOfferSlotState { SlotId = offer.SlotId });
            // Room is asked for these contents, not once for the panel, because GetRoom depends on
            // them. With room for 4, an offer of 4 cards passes and one of 5 is an error.
            if (contents.Cards.Count > panel.GetRoom(contents))
                build.Error(offer,
                    $"offer {offer.SlotId} shows {contents.Cards.Count} rewards, and {name} has {panel.GetRoom(contents)} cards for them");
        }
    }

    private static void CheckChests(ContentBuild build)
    {
        if (Load(build, nameof(ContainersWindow)).Window?.Get<ContainersWindow>() is not { } window)
            return;

        ContainersData chests = GeneralData.Current.ContainersData;
        Check(ContainerPosition.Right, chests.GoldContainers);
        Check(ContainerPosition.Event, chests.EventContainers);

        void Check(ContainerPosition position, IEnumerable<ContainerConfig> configurations)
        {
            // The window must have a schedule for both positions that are checked above.
            int markers = window.PurchaseWidget.GetSchedule(position)!.m_rewardsList.Count;
            // Spare markers are no fault: with 3 markers, a chest of 2 or 3 sure prizes passes and
            // one of 4 is reported.
            foreach (ContainerConfig chest in configurations.Where(chest => chest.PremiumDropList.Count > markers))
                build.Error(chest, $"chest {chest.Id} has {chest.PremiumDropList.Count} sure prizes, and the bar {markers} markers");
        }
    }
}
