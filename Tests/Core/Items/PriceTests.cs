/*
 * Covers paying with a held currency, the daily limit on simulated purchases and the building of
 * web store addresses. The player of PlayerTest is put into a state first, then the price is
 * charged, and both the result and what is left or logged are checked.
 */
namespace Tests;

public sealed class PriceTests : PlayerTest
{
    [TestCase(99, CheckoutResultType.Failure, 99)]
    [TestCase(100, CheckoutResultType.Success, 0)]
    public void ACurrencyIsPaidWholeOrNotAtAll(int held, CheckoutResultType result, int left)
    {
        Give(TestItems.GOLD, held);

        Assert.That(new ResourcePrice(CurrencyType.Gold, 100).Charge().ResultType, Is.EqualTo(result));
        Assert.That(Inventory.GetCount(TestItems.GOLD), Is.EqualTo(left));
    }

    [TestCase(7, true, 5, 0, null)]
    [TestCase(8, true, 0, 0, "Couldn't find product")]
    [TestCase(7, false, 0, 0, "Can't get purchase slot id!")]
    [TestCase(7, true, 6, 0, "limit (10) will be reached")]
    [TestCase(7, true, 6, 1, null, TestName = "yesterday's spending does not count")]
    public void AProductReachesTheStoreOnlyWithinTheDailyLimit(int productId, bool hasSlot, int spent, int daysAgo, string? error)
    {
        GameCore.Create().Session =
            new LogicSession { ClientConfig = new ClientConfig { PrivateBetaTestModeDailySimulatedIAPBalanceLimit = 10 } };
        // One product costs 5 under a limit of 10: after 5 spent the sum is exactly 10 and passes,
        // after 6 it would be 11 and fails.
        GeneralData.Current.IAPProductsData.Products.Add(new IAPProduct { ServerProductId = 7, UsdValue = 5 });
        Me.SimulatedSpentIAPBalance = spent;
        // One day back means 86400 seconds before START_TIME, and then the 6 already spent no
        // longer counts.
        Me.SimulatedLastIAPBalanceUpdateTs = START_TIME - daysAgo * 86400;
        Me.PendingIAPStack = hasSlot ? [1465, 1466] : [];
        List<CheckoutResultType> results = [];

        new IAPPrice { ServerProductId = productId }.Charge(result => results.Add(result.ResultType));

        // Comparing with a list of one also proves that the callback ran exactly once, and before
        // Charge returned.
        Assert.That(results, Is.EqualTo(new[] { error == null ? CheckoutResultType.Success : CheckoutResultType.Failure }));
        Assert.That(TakeLogged(LogKind.Error), error == null ? Is.Empty : Has.One.Contains(error));
    }

    [TestCase("https://shop.example/buy", ExpectedResult = "https://shop.example/buy?user-id=7")]
    [TestCase("http://shop.example/buy?lang=de#top", ExpectedResult = "http://shop.example/buy?lang=de&user-id=7#top")]
    [TestCase("file:///etc/passwd", ExpectedResult = null)]
    [TestCase("/bin/sh", ExpectedResult = null)]
    [TestCase("shop.example", ExpectedResult = null)]
    public string? OnlyWebAddressesAreOpened(string link) => IAPPrice.GetWebStoreAddress(link, 7);
}
