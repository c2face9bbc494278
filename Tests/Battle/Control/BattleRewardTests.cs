/*
 * Checks what a finished battle or raid pays: how packs are summed, which health marks of a titan
 * are rewarded, and how an advertisement changes a raid. The titan and raid tests need a started
 * or won mission first, while the others work on reward objects alone.
 */
namespace Tests;

public sealed class BattleRewardTests : ModeTest
{
    [Test]
    public void PacksAreMergedUnknownOnesDroppedAndSumsStopAtTheTop()
    {
        var reward = new BattleReward();
        // The gold is 2^24 + 1, the first whole number that a float cannot hold, so a sum that
        // passes through float would come back one short.
        reward.AddItems(
            [new SecureItemPack(TestItems.SILVER, 100), new SecureItemPack(77, 5), new SecureItemPack(TestItems.GOLD, 16_777_217)]);
        // 100 silver is already there, so a plain int sum would wrap to a negative number; it has
        // to stop at int.MaxValue.
        reward.AddItem(new ItemPack(TestItems.SILVER, int.MaxValue));
        reward.AddExperience(int.MaxValue);
        reward.AddExperience(5);
        reward.AddPlayerExperience(-5);

        Assert.That(reward.Items, Has.Count.EqualTo(2));
        Assert.That((reward.GetSilver(), reward.GetGold()), Is.EqualTo((int.MaxValue, 16_777_217)));
        Assert.That((reward.Experience, reward.PlayerExperience), Is.EqualTo((int.MaxValue, 0)));
        Assert.That(() => BattleResult.CreateForRaid(reward).SetReward(reward), Throws.ArgumentException);
    }

    /// <summary>
    /// Health is what remains after the damage, so 20 and 80 mean a fall from 100. A mark counts if
    /// health was above it before and is at or below it now: 75 to 60 crosses nothing, 7 to 6 lands
    /// on the mark of 6.
    /// </summary>
    [TestCase(20, 80, 100, ExpectedResult = "75 50 25")]
    [TestCase(0, 500, 100, ExpectedResult = "75 50 25 last")]
    [TestCase(60, 15, 100, ExpectedResult = "", Description = "the battle before reached the mark")]
    [TestCase(7, 3, 10, ExpectedResult = "", Description = "the top mark of 10 is 6")]
    [TestCase(6, 1, 10, ExpectedResult = "75")]
    [TestCase(0, 0, 10, ExpectedResult = "")]
    public string ATitanPaysForEachMarkCrossed(long health, long damage, long maxHealth)
    {
        var titan = new TitanBattleReward.TitanDamage(health, damage, maxHealth);
        (bool IsHit, string Name)[] marks =
            [(titan.Is75Hit, "75"), (titan.Is50Hit, "50"), (titan.Is25Hit, "25"), (titan.IsLastHit, "last")];
        return string.Join(' ', marks.Where(mark => mark.IsHit).Select(mark => mark.Name));
    }

    [Test]
    public void ADestroyedTitanPaysAllFourLists()
    {
        Campaign.StartMission(First, NORMAL);
        var reward = new TitanBattleReward();

        reward.AddDamageRewards(End(BattleEndType.Victory).BattleInstance!.Defender.Units[0], new TitanData());

        // The three marks pay 128 each and the last hit 256.
        Assert.That(reward.GetGold(), Is.EqualTo(3 * 128 + 256));
    }

    [TestCase(AdsShowResult.Finished, ExpectedResult = 2)]
    [TestCase(AdsShowResult.Skipped, ExpectedResult = 1)]
    public int ARaidOffersItsAdvertisementOnce(AdsShowResult shown)
    {
        // The raid needs the mission won and a ticket in stock.
        MarkWon(NORMAL, First.Id);
        Inventory.AddResource(CurrencyType.RaidTicket, 1);
        RaidResult raid = Campaign.Raid(First, NORMAL, RaidType.SingleRaid)!;
        Assert.That(raid.CanWatchAd, Is.False);

        List<AdsShowResult> answers = [];
        TestAds.Offer(GameAds.Type.Raid, shown);
        raid.WatchVideoAd(answers.Add);
        // The second call must not answer again, even after a skipped advertisement. A finished
        // one doubles the count.
        raid.WatchVideoAd(answers.Add);

        int count = raid.List[0].MainReward.Single().Count;
        Assert.That(answers, Is.EqualTo(new[] { shown }));
        Assert.That(raid.List[0].TotalReward.Items.Single(pack => pack.Id == TestItems.ORE).Count, Is.EqualTo(count));
        return count;
    }
}
