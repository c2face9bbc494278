namespace Tests;

public sealed class IosPricingTests : EngineTest
{
    private const string TABLE = "\"Here (USD)\",\"There (EUR)\",\"Elsewhere (USD)\",plain\n" +
        "2.99,\"1.50\",7,1\r\n0.99,x,8,2\n1.99,5.50,9,3\n";

    [TestCase("USD", 1.49, ExpectedResult = 0.99, TestName = "a tie goes to the lower price")]
    [TestCase("USD", 1.50, ExpectedResult = 1.99)]
    [TestCase("USD", 1.99, ExpectedResult = 1.99)]
    [TestCase("USD", 5, ExpectedResult = 2.99)]
    [TestCase("USD", 0.10, ExpectedResult = 0.99)]
    [TestCase("EUR", 3, ExpectedResult = 1.5)]
    [TestCase("GBP", 2.5, ExpectedResult = 2)]
    [TestCase("GBP", 3.5, ExpectedResult = 4)]
    public double PricesSnapToTheNearestTier(string currency, double value) =>
        (double)new IosPricing(TABLE).GetNearestValue(currency, (decimal)value);

    [Test]
    public void ADamagedTableLeavesWholePrices()
    {
        var pricing = new IosPricing(TABLE + "1.00\n");
        Assert.That(pricing.GetNearestValue("USD", 1.2m), Is.EqualTo(1m));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("too short"));
    }

    [Test]
    public void TheGamesOwnTableHasPrices() => Assert.That(IosPricing.Instance.GetNearestValue("EUR", 3.1m), Is.Not.EqualTo(3m));
}
