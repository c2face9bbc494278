/*
 * Checks three sources of free rewards for a player: the daily reward grid, the newcomers' daily
 * rewards with their two banners, and the gifts that follow a first gold purchase. Each test puts
 * its own reward table into the shared GeneralData, takes the matching state from the player's
 * record, moves the clock with PassTime and compares what the claims return or leave in the
 * inventory. The tables must be in place before the first claim, and the time that passes between
 * claims decides what is due.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class GiftTests : PlayerTest
{
    private const int DAY = 86400;

    private static DailyRewardGridState Grid => Me.DailyRewardGridState;

    [SetUp]
    public void Configure()
    {
        // The ids run 7, then 3, so moving on to the next grid can pass only if the order of the
        // list decides and not the order of the ids.
        GeneralData.Current.DailyRewards.Grids =
        [
            new() { Id = 7, Rewards = [Reward(ORE, 1), Reward(ORE, 2)] },
            new() { Id = 3, Rewards = [Reward(PLATE, 1)] },
        ];
    }

    [Test]
    public void OneRewardADayAndThenTheNextGrid()
    {
        List<string?> claimed = [];
        // Each number is the days that pass before a claim. The second 0 finds the day's reward
        // taken; the 3 shows that missed days neither skip a reward nor add one; the following 1
        // moves on to grid 3, and the last 1 wraps round to grid 7.
        foreach (int days in (int[])[0, 0, 3, 1, 0, 1])
        {
            PassTime(days * DAY);
            claimed.Add(Grid.Claim(ads: false)?.ToString());
        }

        Assert.That(claimed, Is.EqualTo((string?[])[$"{ORE} x 1", null, $"{ORE} x 2", $"{PLATE} x 1", null, $"{ORE} x 1"]));
        // Four of the six claims succeed and each sends one event; the ore adds up to 1 + 2 + 1 =
        // 4.
        Assert.That((Inventory.GetCount(ORE), Events.OfType<SignInAcceptedEvent>().Count()), Is.EqualTo((4, 4)));
    }

    [Test]
    public void AnAdvertisementPaysTodaysRewardOnceMore()
    {
        int[] counts = [Claim(), ClaimWithAds(), ClaimWithAds()];
        PassTime(DAY);
        // The array is built after PassTime, so its last three claims fall on the second day,
        // while those in counts belong to the first.
        Assert.That((int[])[.. counts, Claim(), ClaimWithAds(), ClaimWithAds()], Is.EqualTo((int[])[1, 1, 0, 2, 2, 0]));

        static int Claim() => Grid.Claim(ads: false)?.Count ?? 0;

        // As the window does.
        static int ClaimWithAds()
        {
            // Stepping the count back makes the claim pay the reward that was just taken instead
            // of the next one. If the claim is refused, the count is put back below; otherwise the
            // following day would repeat an old reward.
            Grid.ClaimCount--;
            int count = Grid.Claim(ads: true)?.Count ?? 0;
            Grid.ClaimCount += count == 0 ? 1 : 0;
            return count;
        }
    }

    [TestCase(3, 2, ExpectedResult = 1)]
    [TestCase(3, 3, ExpectedResult = 2)]
    [TestCase(0, 3, ExpectedResult = 1, TestName = "a reward without a level is the same for all")]
    public int VipPlayersGetMore(int rewardsLevel, int playersLevel)
    {
        // This is the single ore of grid 7, so the result is 1 without the bonus and 2 with the
        // coefficient. The player's level has to reach the reward's level, and a reward level of 0
        // switches the bonus off although the coefficient is set.
        DailyReward reward = GeneralData.Current.DailyRewards.Grids[0].Rewards[0];
        reward.VIPLevel = rewardsLevel;
        reward.VIPCoeff = 2;
        Me.VIPLevel = playersLevel;
        return Grid.Claim(false)!.Count;
    }

    [Test]
    public void AGridThatIsGoneIsFollowedByTheFirst()
    {
        Grid.CurrentGridId = 99;
        Grid.ClaimCount = 5;
        // The tuple is evaluated from left to right: GetCurrentGrid has to run first, since
        // looking up the missing id 99 is what resets ClaimCount from 5 to 0.
        Assert.That((Grid.GetCurrentGrid()!.Id, Grid.ClaimCount), Is.EqualTo((7, 0)));
        GeneralData.Current.DailyRewards.Grids.Clear();
        Assert.That((Grid.CanClaim(), Grid.Claim(false)), Is.EqualTo((false, (ItemPack?)null)));
    }

    [Test]
    public void NewcomersGetTheBigRewardLastAndEachBannerOnce()
    {
        GeneralData.Current.DailyNewbiesRewardsData = new DailyNewbiesRewardsData
        {
            Rewards = [new() { Item = new(ORE) }, new() { Item = new(ORE, 2) }], BigReward = new() { Item = new(ENGINE) },
            LeftBanner = new() { Item = new(PLATE) }, RightBanner = new() { Item = new(VALVE) },
        };
        DailyNewbiesRewardsState state = Me.DailyNewbiesRewardState;
        List<int> claimed = [];
        // Two ordinary rewards, then the big one, then nothing: the fourth day yields null, noted
        // as 0. The banners are asked for on all four days, yet the inventory ends with one item
        // from each.
        for (int day = 0; day < 4; day++)
        {
            claimed.Add(state.ClaimDailyReward()?.Single().Id ?? 0);
            Assert.That(state.ClaimDailyReward(), Is.Null);
            state.ClaimLeftBannerReward();
            state.ClaimRightBannerReward();
            PassTime(DAY);
        }

        Assert.That(claimed, Is.EqualTo((int[])[ORE, ORE, ENGINE, 0]));
        Assert.That((Inventory.GetCount(PLATE), Inventory.GetCount(VALVE)), Is.EqualTo((1, 1)));
    }

    // Bought at 23:50 on the player's clock.
    [TestCase(-5, 9, 0, ExpectedResult = 0)]
    [TestCase(-5, 10, 0, ExpectedResult = 1, TestName = "ten minutes later it is the next day")]
    [TestCase(3, 10, 1, ExpectedResult = 2)]
    [TestCase(3, 10, 30, ExpectedResult = 3, TestName = "entry 0 belongs to the purchase itself")]
    public int GiftsAfterTheFirstGold(int hoursFromGMT, int minutes, int days)
    {
        GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs = [ENGINE, ORE, CHEST, PLATE];
        Me.TimeZone = hoursFromGMT * 3600;
        // The clock starts at noon UTC. For -5 this passes 17 hours less ten minutes, to 04:50
        // UTC, which is 23:50 for the player; for 3 it passes 9 hours less ten minutes, to 20:50
        // UTC, again 23:50.
        PassTime((24 - 12 - hoursFromGMT) * 3600 - 600);
        FirstGoldPurchaseRewardsState state = Me.FirstGoldPurchaseRewardsState;
        Assert.That(state.AvailableRewards, Is.Zero);
        state.ProcessGoldPurchase();
        // Gifts are counted by the player's midnights and not by full days since the purchase: ten
        // minutes give 1, and one more day gives 2. After 30 days the count stops at 3, as the
        // list has four entries and the first isn't among the gifts.
        PassTime(minutes * 60 + days * DAY);
        return state.AvailableRewards;
    }

    [Test]
    public void GiftsCanBeClaimedInAnyOrder()
    {
        GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs = [ENGINE, ORE, CHEST, PLATE];
        FirstGoldPurchaseRewardsState state = Me.FirstGoldPurchaseRewardsState;
        state.ProcessGoldPurchase();
        PassTime(3 * DAY);
        // Entry 3 is paid once and refused the second time, and entry 0 can't be claimed at all,
        // so no engine arrives. One of three gifts is gone, which leaves 2.
        Assert.That((state.ClaimRewards(3) == null, state.ClaimRewards(3) == null, state.ClaimRewards(0) == null),
            Is.EqualTo((false, true, true)));
        Assert.That((state.AvailableRewards, Inventory.GetCount(PLATE), Inventory.GetCount(ENGINE)), Is.EqualTo((2, 1, 0)));
        state.ClaimRewards(2);
        Assert.That(Inventory.GetCount(GOLD), Is.EqualTo(5), "a bundle is opened");
    }

    private static DailyReward Reward(int itemId, int count) => new() { Item = new SecureItemPack(itemId, count) };
}
