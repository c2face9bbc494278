/*
 * Takes subscriptions through running, ending and collecting while the loot window stays open, and
 * notes at each step whether a label shows the text for the next income. The notes are compared as
 * one list at the end, so a failure shows the whole course.
 */
namespace Tests;

public sealed class SpaceLootWindowTests : UITest
{
    private const int DAY = 86_400;

    private static SubscriptionStates Subscriptions => SubscriptionStates.Instance;

    [Test]
    public void OnlyARunningSubscriptionPromisesMoreGold()
    {
        PlayerStart.Begin();
        Subscribe(days: 2);
        Subscribe(days: 3);
        Window page = WindowGallery.TaskFor("SpaceLootWindow").Window;
        WindowGallery.Open("SpaceLootWindow");
        Until(page.IsActive);
        List<string> seen = [];
        Note("two");
        Pass(DAY);
        Note("one has ended");
        Subscriptions.ClaimCollectedItems();
        Note("nothing to collect");
        // Two days have now passed in all, after which the three-day subscription promises nothing
        // more.
        Pass(DAY);
        Note("both have ended");
        Subscribe(days: 2);
        Note("another");
        Pass(DAY);
        Subscriptions.ClaimCollectedItems();
        Note("ended and collected");

        Assert.That(seen, Is.EqualTo((string[])
        [
            "two: True", "one has ended: True", "nothing to collect: True", "both have ended: False", "another: True",
            "ended and collected: False",
        ]));

        void Note(string state)
        {
            Settle();
            string promise = TextStorage.GetText("SubscriptionWindow_NextIncome");
            seen.Add($"{state}: {page.All<Label>().Any(label => label.text == promise)}");
        }
    }

    private static void Subscribe(int days) => Subscriptions.AddSubscription(new SubscriptionPurchaseContext
        { Days = days, Items = [SubscriptionSlots.OnSale[0].SubscriptionItem] });

    /// <summary>
    /// Moves the game's clock ahead, then lets two seconds run in which the open page can react.
    /// </summary>
    private static void Pass(int seconds)
    {
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + seconds);
        Seconds(2);
    }
}
