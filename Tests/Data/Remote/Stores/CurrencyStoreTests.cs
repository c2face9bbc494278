/*
 * Checks when a time-limited store is open, which currency a schedule yields, and what a table's
 * axes are called after the wire.
 */
namespace Tests;

public sealed class CurrencyStoreTests : PlayerTest
{
    [TestCase(-1, 1, ExpectedResult = true)]
    [TestCase(0, 1, ExpectedResult = false, TestName = "a store isn't open in the second in which it begins")]
    [TestCase(-1, 0, ExpectedResult = false, TestName = "nor in that in which it ends")]
    public bool ATimeLimitedStore(int start, int end)
    {
        // An hour of offset would push local time past the end of the first case, so its true
        // result shows that the limits ignore the player's zone.
        Me.TimeZone = 3600;
        return new StoreData { StartUnixTime = START_TIME + start, EndUnixTime = START_TIME + end }.TimeSuitable;
    }

    /// <summary>
    /// An entry holds from its own start second until the next one starts: 199 still gives Gold,
    /// 200 already AlienCrystal. Before the earliest start the result is DynamicCurrency.
    /// </summary>
    [TestCase(99, ExpectedResult = CurrencyType.DynamicCurrency)]
    [TestCase(100, ExpectedResult = CurrencyType.Gold)]
    [TestCase(199, ExpectedResult = CurrencyType.Gold)]
    [TestCase(200, ExpectedResult = CurrencyType.AlienCrystal)]
    public CurrencyType TheCurrencyOfTheSeason(int time)
    {
        var config = new DynamicCurrencyConfig
        {
            Schedule =
            [
                new() { StartTime = 200, Currency = CurrencyType.AlienCrystal },
                new() { StartTime = 100, Currency = CurrencyType.Gold },
            ],
        };
        config.GetCurrentCurrency(out CurrencyType currency, time);
        return currency;
    }

    [Test]
    public void TablesKeepTheirAxes()
    {
        var sent = new ExchangerData { CountToGold = new LinearTableFunction("a", "b") { list = [new(0, 10)] } };
        LinearTableFunction read = Rududa.Deserialize<ExchangerData>(Rududa.Serialize(sent))!.CountToGold;
        // The names "a" and "b" don't survive, as the copy has those of its property. A single
        // point makes a constant, hence 10 at 5.
        Assert.That((read.paramName, read.valueName, read.Evaluate(5)), Is.EqualTo(("Count", "Gold", 10f)));
    }
}
