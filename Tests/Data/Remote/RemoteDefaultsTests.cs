/*
 * Pins the values which freshly constructed records carry. Each row of the table pairs a new
 * record with a lambda that reads it and with the expected value, and Case hides the record's type
 * behind a Func<object>, so that one test method serves unrelated records.
 */
namespace Tests;

/// <summary>Servers leave out what equals a default, so a changed default changes their configuration.</summary>
public sealed class RemoteDefaultsTests : EngineTest
{
    /// <summary>
    /// A row that reads several values compares them as one tuple. The last row probes both sides
    /// of a limit: level 110 lies in the range of a default group and 111 doesn't.
    /// </summary>
    private static readonly TestCaseData[] s_defaults =
    [
        Case(new GeneralData(), data => data.MainStore.RefreshTimer, 60),
        Case(new MiscData(), misc => (misc.DayStartSeconds, misc.ChangeNameGoldPrice.GetPriceString()), (28800, "1 000[Symbol_Gold]")),
        Case(new RemoteConfig(), config => config.DailyQuestsWeeklyActivityRewards[4].Item.ToString(), "16283 x 10"),
        Case(new RemoteConfig(), config => config.StandaloneDailySpecialPackSlotIDs.Sum(), 1465 + 1466 + 1467 + 1468),
        Case(new CampaignConfig(), config => config.StaminaPurchaseValue, 24),
        Case(new ParamBuffConfig(), buff => (buff.GetValue(0), buff.GetValue(3), buff.GetPrice(0).Count, buff.GetPrice(5).Count),
            (1f, 10f, 2000, 2000)),
        Case(new DailyRewardsGrid(), grid => grid.StartDate, new DateTime(2015, 1, 1)),
        Case(new InviteRewardsData(), gifts => (gifts.StaminaGiftValue, gifts.StaminaGiftMax), (10, 5)),
        Case(new IAPStoreOfferSlot(), offer => (offer.ConditionExpression, offer.TimeLimitHours, offer.BannerItemId), ("0", 24f, -1)),
        Case(new IAPStoreRegularSlot(), slot => (slot.SubscriptionDays, slot.IsActive, slot.DiscountColor), (7, true, "FF004F")),
        Case(new StoreSlot(), slot => (slot.SlotId, slot.SingleItem.Count, slot.IsLocked()), (-1, 1, false)),
        Case(new ContainerConfig(), chest => (chest.FreeCount, chest.PackCount, chest.LargePackCount), (1, 10, 50)),
        Case(new ContainersData(), chests => chests.Containers.Length, 4),
        Case(new RouletteConfig(), wheel => (wheel.AdsSpinType, wheel.PowerPanelConfig.StepsCount), (GameAds.Type.Roulette1, 30)),
        Case(new Mine(), mine => (mine.EpisodeNumber, mine.RatePerHour), (-1, 3600d)),
        Case(new LevelGroup(), levels => (levels.LevelInRange(110), levels.LevelInRange(111)), (true, false)),
    ];

    /// <summary>
    /// The lambda runs only here, so an exception in it fails a single case, whereas one in a
    /// record's constructor would break the whole static table.
    /// </summary>
    [TestCaseSource(nameof(s_defaults))]
    public void Default(Func<object> read, object expected) => Assert.That(read(), Is.EqualTo(expected));

    /// <summary>
    /// The display names replace the delegate's, which would look the same in each row; the two
    /// RemoteConfig rows are told apart by "16283 x 10" and 5866.
    /// </summary>
    private static TestCaseData Case<T>(T record, Func<T, object> read, object expected) =>
        new TestCaseData(new Func<object>(() => read(record)), expected).SetArgDisplayNames(typeof(T).Name, expected.ToString()!);
}
