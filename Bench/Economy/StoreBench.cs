namespace Bench;

/// <summary>What runs when the lobby or a tooltip opens, with the configuration that the server hands out.</summary>
public sealed class StoreBench : IBenchmark
{
    // Found nowhere, so that every shelf is searched to its end.
    private static readonly Predicate<int> s_nowhere = id => id == int.MaxValue;

    private int m_found;

    public string Name => "Economy: offers and shops";

    public void Run(Report report)
    {
        GameContent.Load();
        PlayerStart.Begin();

        // Without an interface no picture is found, and an offer without its picture would be skipped.
        GeneralData.Current.IAPStore.OfferSlots.ForEach(offer => offer.MBannerMode = BannerMode.Off);
        IAPStoreState store = IAPStoreState.Instance;
        report.Measure("a pass over all offers", () => TriggerAll(store), "2 ms");
        report.Measure("whether shops, chests or offers have an item", () => m_found += IsAnywhere(store) ? 1 : 0, "10 ms");
        PlayerData.Current.SpaceLootState.Initialize(RemoteContent.Load().Client.SpaceLootConfigJSON);
        report.Measure("twelve hours of salvage, made up for at once", SalvageHalfADay, "100 ms");
    }

    private static void SalvageHalfADay()
    {
        PlayerData.Current.SpaceLootState.CollectLoot();
        TimersInfo.GetTimer(SpaceLootState.MAX_CAPACITY_TIMER_ID)!.lengthSec = DailyTimeLimit.SECONDS_IN_DAY;
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + DailyTimeLimit.SECONDS_IN_DAY / 2);
        TimerManager.Handlers.TickHandlers[Source.SpaceLoot]!(SpaceLootState.MAX_CAPACITY_TIMER_ID);
    }

    private static void TriggerAll(IAPStoreState store)
    {
        store.OfferSlots.ForEach(offer => offer.IsUnlocked = false);
        store.TriggerOffers(setupNextOffer: true);
    }

    private static bool IsAnywhere(IAPStoreState store) =>
        StoreState.GetAvailableStores.Values.Any(shop => shop.CanGetItem(s_nowhere)) ||
        Containers.Instance.CanGetItem(s_nowhere, out _) || store.CanGetItem(out _, s_nowhere);
}
