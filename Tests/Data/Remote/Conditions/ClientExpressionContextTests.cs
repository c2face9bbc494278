/*
 * Evaluates conditions written as text against one prepared player and compares the numbers that
 * come back. Describe fills the player, his store slots and the gifts of the VIP store before each
 * test, and Answers runs a condition through Expression with the shared ClientExpressionContext.
 * That context is a single instance that keeps values between evaluations, so Describe ends with
 * ClearCache, and a test that changes the player must know which values are kept. The remaining
 * tests cover the cache, the current offer, conditions that call themselves, and text that has
 * unknown names or can't be read.
 */
namespace Tests;

/// <summary>One player, and what conditions say about him.</summary>
public sealed class ClientExpressionContextTests : StoreTest
{
    private const int HOUR = 3600, DAY = 24 * HOUR;
    /// <summary>
    /// LOOP is a slot whose condition asks for itself.
    /// </summary>
    private const int LOOP = 60, UNKNOWN = 99;

    private static ClientExpressionContext Context => ClientExpressionContext.Instance;

    [SetUp]
    public void Describe()
    {
        // The server's clock stands at noon UTC on Monday, 5 January 2026. Ten hours more keep the
        // player on the same date, but a purchase 23 hours ago falls on his Sunday evening, at
        // 23:00.
        Me.TimeZone = 10 * HOUR; // Monday, 22:00 for the player
        // Three days and one hour, so that dayOfGame has a remainder to drop.
        Me.RegTimestamp = START_TIME - 3 * DAY - HOUR;
        Me.Level = 12;
        // A negative count stands for defeats: -2 gives no wins and 2 defeats.
        Me.VictoryCount = -2;
        // With -1 there is no sum in the record, and usdSum has to come from the slots.
        Me.TotalPayment = -1;
        Me.PurchaseCount = -1;
        Windlass.Rank = 2;
        Windlass.RankUpgradeCount = 1;
        Windlass.UpgradeLevel = 3;
        Give(TestItems.GOLD, 40);
        Me.Subscriptions.List.Add(new SubscriptionState { IAPStoreSlotId = GOLD_PACK });
        Me.Subscriptions.LastExpTime = TimeManager.CurrentTime - DAY;
        Me.LastPurchaseTs = 0;
        // Keys are times and values amounts. The last 2 days hold 5 + 5 = 10, and the most
        // frequent amount of the last 7 days is 5, which gives 10 * 10 + 5 = 105 in the case
        // below.
        Me.IAPTransactionHistory.TransactionDateByPrice = new()
            { [START_TIME - 5 * DAY] = 7, [START_TIME - DAY] = 5, [START_TIME - 60] = 5 };

        State(GOLD_PACK, lastPurchase: 30 * 60, purchases: 2);
        // The cast requires that OFFER is an offer slot; a plain slot has no unlock or expiry
        // times.
        var offer = (IAPStoreOfferSlotState)State(OFFER, lastPurchase: 23 * HOUR, purchases: 1);
        offer.IsUnlocked = true;
        offer.LastUnlockTimestamp = 1000;
        offer.LastExpiredTimestamp = TimeManager.CurrentTime - 2 * HOUR;
        State(RIVAL, lastPurchase: 26 * HOUR, purchases: 3);
        Store.Init();

        // These texts are what isConditionTrueForSlot evaluates. OFFER was bought once, which is
        // below its limit of 2, while RIVAL has reached its limit of 3.
        VIPStore.ItemCategoriesData =
        [
            new() { SubCategories = [new() { Gifts = [Gift(OFFER, "t_purchaseCount < 2"), Gift(RIVAL, "t_purchaseCount < 3"),
                Gift(LOOP, $"isConditionTrueForSlot({LOOP})")] }] },
        ];
        // The context outlives a single test, so values cached for an earlier player have to go.
        Context.ClearCache();
    }

    /// <summary>
    /// Many cases pack several answers into one number by weights of 10 or 100. In
    /// getDaysSincePurchase(50) * 10 + getDaysSincePurchase(99) the 9 is 1 * 10 - 1, where -1 means
    /// that there was no purchase. In the same way 229 is 23 * 10 - 1, with 23 hours since the
    /// latest purchase in group 7. A changed result can therefore come from either term.
    /// </summary>
    [TestCase("platform = 'android' && abgroup = 'NONE' && currency = ''", 1)]
    [TestCase("level", 12)]
    [TestCase("gold", 40)]
    [TestCase("usdSum", 10, TestName = "without a sum in the record the slots are added up")]
    [TestCase("purchases", 2)]
    [TestCase("wins * 10 + defeats", 2)]
    [TestCase("dayOfGame", 3, TestName = "whole days since the registration")]
    [TestCase("day * 100 + month", 501)]
    [TestCase("dayOfYear * 10 + dayOfWeek", 51)]
    [TestCase("time", START_TIME, TestName = "the server's time, whatever the player's clock says")]
    [TestCase("daysSincePurchase", -1, TestName = "a stamp of 0 is no purchase")]
    [TestCase("daysSinceSubExp", 1)]
    [TestCase("lostArenaBattles + vipLevel + t_unlockTs + t_purchaseCount + t_isExpired", 0)]
    [TestCase("getPurchaseCount(10.9)", 2, TestName = "the fraction of an id is cut off")]
    [TestCase("isPurchased(10) * 10 + isPurchased(52)", 10)]
    [TestCase("isActive(50) * 10 + isActive(51)", 10)]
    [TestCase("isExpired(50) * 10 + isExpired(99)", 0)]
    [TestCase("isPurchasedToday(10) * 10 + isPurchasedToday(50)", 10)]
    [TestCase("getDaysSincePurchase(50) * 10 + getDaysSincePurchase(99)", 9,
        TestName = "yesterday evening is a day ago, an unknown slot was never bought")]
    [TestCase("getHoursSincePurchase(10)", 0.5)]
    [TestCase("getMinutesSincePurchase(10) + getMinutesSincePurchase(99)", 29)]
    [TestCase("getHoursSinceExpired(50) * 10 + getHoursSinceExpired(52)", 19)]
    [TestCase("getHoursSincePurchase_g(7) * 10 + getHoursSincePurchase_g(99)", 229)]
    [TestCase("getHoursSinceExpired_g(7)", 2)]
    [TestCase("isPurchasedToday_g(7)", 0)]
    [TestCase("getShipRank(15658) > 2 && getShipRank(15658) < 3", 1)]
    [TestCase("getShipRankFull(15658) * 100 + getShipRankExtended(15658) * 10 + getShipRankParts(15658)", 221)]
    [TestCase("getShipRank(1) + getShipRankFull(1) + getShipRankExtended(1) + getShipRankParts(1)", 0)]
    [TestCase("getItems(11456)", 40)]
    [TestCase("isEvent(1) + hasEventWithActivity('DoubleDrop') + hasEventWithActivity('Nonsense')", 0)]
    [TestCase("date(1, 2, 2026)", 32)]
    [TestCase("isToday(5, 1, 2026) * 10 + isToday(4, 1, 2026)", 10)]
    [TestCase("purchaseAmountPastDays(2) * 10 + purchaseAverageModePastDays(7)", 105)]
    [TestCase("isConditionTrueForSlot(50) * 10 + isConditionTrueForSlot(51)", 10,
        TestName = "the limit in the text decides, not the condition")]
    [TestCase("isBattlePassActive(1)", 0)]
    [TestCase("activeSubscriptionsCount(10) * 10 + activeSubscriptionsCount(11)", 10)]
    [TestCase("episodeStarsCount(1001, 'Normal') * 10 + episodeStarsCount(1001, 'Nightmare')", -1)]
    [TestCase("episodeIsUnlocked(1001, 'Normal') * 10 + episodeIsUnlocked(1002, 'Hard')", 10)]
    [TestCase("episodeIsWon(1001, 'Normal') * 10 + episodeIsWon(1002, 'Normal')", 0)]
    [TestCase("isSpecialPackAvailable(50, 'daily') * 10 + isSpecialPackAvailable(50, 1)", 11,
        TestName = "Sunday was another day and another week")]
    [TestCase("uid > 0 || uid <= 0", 1)]
    [TestCase("lastMission + lastHardMission", 0)]
    [TestCase("currentEpisodeId", TestData.EPISODE_1)]
    public void Answers(string condition, double expected)
    {
        // FindFault must accept the text before it is evaluated, so the check of a condition and
        // its evaluation can't drift apart unnoticed.
        Assert.That(Expression.FindFault(condition), Is.Null);
        Assert.That(new Expression(condition).Evaluate(Context), Is.EqualTo(expected).Within(0.001));
    }

    [Test]
    public void VariablesKeepTheirValueUntilThePassThatFollows()
    {
        // The weight keeps the two variables apart: 12040 is level 12 and 40 gold. After both
        // change, 13040 shows the new level with the old gold, so gold is cached and level isn't.
        // ClearCache then brings the 42.
        const string sum = "gold + level * 1000";
        Answers(sum, 12040);
        Give(TestItems.GOLD, 2);
        Me.Level = 13;
        Answers(sum, 13040);
        Context.ClearCache();
        Answers(sum, 13042);
    }

    [Test]
    public void EachOfferReadsItsOwnValues()
    {
        // No ClearCache stands between these steps, so a change of offer alone must bring new t_
        // values. For OFFER, 1 purchase * 10000 + the unlock time 1000 makes 11000; without an
        // offer the count is 0.
        Context.SetCurrentOffer(Store.GetOfferState(OFFER, false));
        Answers("t_purchaseCount * 10000 + t_unlockTs", 11000);
        Context.SetCurrentOffer(Store.GetOfferState(RIVAL, false));
        Answers("t_purchaseCount", 3);
        Context.SetCurrentOffer(null);
        Answers("t_purchaseCount", 0);
    }

    [Test]
    public void AConditionThatLeadsBackToItselfIsFalse()
    {
        InitKzLog.UserLogsEnabled = true;
        // The inner call to the same slot counts as false, so only level 12 remains of the sum.
        // The loop must end with one logged error instead of an overflow of the stack.
        Answers($"isConditionTrueForSlot({LOOP}) + level", 12);
        Assert.That(TakeLogged(LogKind.Error), Has.Exactly(1).Items);
    }

    [Test]
    public void AScriptThatExpectsTooMuchFailsWithTheValues()
    {
        // Level is 12 and gold 40, so this passes, and a failure would show as an exception from
        // Play. The second script fails on the same level, and its message must list the value of
        // the variable used.
        Dev.Play("run expect \"level >= 12 && getItems(11456) = 40\"");
        Assert.That(
            () => Dev.Play("run expect \"level > 12\" 0.1"),
                Throws.TypeOf<ScriptException>().With.Message.EndsWith("level > 12 is false: level = 12"));
    }

    /// <summary>
    /// The text parses but a name or an argument is wrong. Evaluate throws here, in contrast to
    /// WhatCannotBeReadIsFalse, where EvaluateToBool answers false. Arguments are counted from 1 in
    /// the message.
    /// </summary>
    [TestCase("year", "Unknown variable 'year'")]
    [TestCase("foo(1)", "Unknown function 'foo'")]
    [TestCase("getItems()", "getItems lacks its argument 1")]
    public void AnUnknownNameReachesTheCaller(string condition, string message)
    {
        Assert.That(Expression.FindFault(condition), Is.Not.Null);
        Assert.That(() => new Expression(condition).Evaluate(Context), Throws.ArgumentException.With.Message.EqualTo(message));
    }

    [TestCase("level >")]
    [TestCase("(level")]
    [TestCase("")]
    [TestCase("'text'")]
    [TestCase("date(31, 2, 2026) = 0 ? ")]
    public void WhatCannotBeReadIsFalse(string condition) => Assert.That(new Expression(condition).EvaluateToBool(Context), Is.False);

    private static VipStoreData.Category.SubCategory.Gift Gift(int slotId, string condition) =>
        new() { SlotId = slotId, CustomCondition = condition };

    /// <summary>
    /// lastPurchase is an age in seconds, not a time.
    /// </summary>
    private static IAPStoreSlotState State(int slotId, int lastPurchase, int purchases)
    {
        IAPStoreSlotState state = Store.GetState(slotId, true)!;
        state.LastPurchaseTimestamp = TimeManager.CurrentTime - lastPurchase;
        state.PurchaseCount = purchases;
        return state;
    }
}
