/*
 * Checks the count on an adventure's start button for tries spent and bought, written as one
 * string that also tells whether tries are for sale or the start is closed.
 */
namespace Tests;

public sealed class AdventureTriesTests
{
    [TestCase(0, 0, ExpectedResult = "2/2")]
    [TestCase(1, 0, ExpectedResult = "1/2")]
    [TestCase(2, 0, ExpectedResult = "buy 2/2", TestName = "free tries are spent, two more are for sale")]
    [TestCase(2, 1, ExpectedResult = "1/3", TestName = "one was bought")]
    [TestCase(3, 1, ExpectedResult = "buy 1/2")]
    [TestCase(4, 2, ExpectedResult = "0/4 closed", TestName = "nothing is left to buy")]
    public string TheStartButtonShows(int spent, int bought)
    {
        // Two tries are free and two prices allow two purchases. With 2 spent and 1 bought the
        // total is 3 and 1 is left, hence "1/3".
        var container = new PurchasableTryContainer { MaxFreeTries = 2, AdditionalPrices = [new ResourcePrice(), new ResourcePrice()] };
        var tries = new PurchasableTryHandler { TryContainer = container, TriesSpent = spent, AdditionalTriesPurchased = bought };
        var counter = AdventureSelectShipWindow.TryCounter.Of(container, tries);
        return $"{(counter.IsForSale ? "buy " : "")}{counter.Left}/{counter.Total}{(counter.CanStart ? "" : " closed")}";
    }
}
