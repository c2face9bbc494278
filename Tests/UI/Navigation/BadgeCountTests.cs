/*
 * Compares the badge numbers of the quests, the factory and the crew with a player whose level,
 * purse and clock are moved step by step. Each check follows a small change, so the numbers depend
 * on the steps before them and the order matters.
 */
namespace Tests;

/// <summary>Badges count what the player can do now, by the rules of the pages on which he does it.</summary>
public sealed class BadgeCountTests : QuestTest
{
    private static int Quests => UIHelper.GetQuestNotifCount();

    [Test]
    public void AQuestCountsWhileItIsNewAndAgainUntilItsRewardIsClaimed()
    {
        Me.Level = GameParamsStorage.Player.DailyQuestsPlayerLevel;
        List(Config.DailyList, new DailyQuest(), new DailyQuest());
        Assert.That(Quests, Is.EqualTo(2));

        // Seen but unfinished quests do not count. Spending the target then finishes both, and
        // claiming one leaves 1.
        States.Quests.ForEach(quest => quest.IsNew = false);
        Assert.That(Quests, Is.Zero);

        Spend(TARGET);
        Assert.That(Quests, Is.EqualTo(2));

        Record(1).Claim();
        Assert.That(Quests, Is.EqualTo(1));

        // One level below the threshold hides even the reward that is still unclaimed.
        Me.Level = GameParamsStorage.Player.DailyQuestsPlayerLevel - 1;
        Assert.That(Quests, Is.Zero);
    }

    [Test]
    public void TheFactoryCallsWhenAPlaceCouldBeUsedOrAnUpgradeWaits()
    {
        Me.Level = GameParamsStorage.Player.ShipsFactoryPlayerLevel;
        // With the requirements lowered to 1, the price is what keeps the count at zero.
        Records.Fill(GameParamsStorage.Ships.UpgradeData, new { m_requirements = 1 });
        Assert.That(UIHelper.GetFactoryNotifCount(), Is.Zero, "nothing can be paid");

        List<ItemPack> cost = HeroUpgrade.GetStartCost(HeroUpgrade.Type.Level, TestData.WINDLASS, Windlass.UpgradeLevel + 1);
        Inventory.AddRange(cost);
        Assert.That(UIHelper.GetFactoryNotifCount(), Is.EqualTo(1));

        HeroUpgrade.Start(HeroUpgrade.Type.Level, 0, TestData.WINDLASS);
        // What is left of the items is removed, so no other upgrade can be paid and the 1 after a
        // day comes from the finished one.
        cost.ForEach(pack => Inventory.RemoveAll(pack.Id));
        Assert.That(UIHelper.GetFactoryNotifCount(), Is.Zero);

        PassTime(DAY);
        Assert.That(UIHelper.GetFactoryNotifCount(), Is.EqualTo(1));
    }

    [Test]
    public void TheCrewCallsForTrainingsThatCouldBeginAndForThoseThatAreOver()
    {
        Me.Level = GameParamsStorage.Player.CrewPlayerLevel;
        Assert.That(UIHelper.GetCrewNotifCount(), Is.Zero);

        Give(CrewStorage.Const.ExpCurrencyId, 100);
        Assert.That(UIHelper.GetCrewNotifCount(), Is.EqualTo(2));

        Me.Crew.GetMemberWithId(GUNNER)!.PayAndUpgradeLevel();
        // Without the currency no further training could begin, so the later 1 is the training
        // that has ended.
        Inventory.RemoveAll(CrewStorage.Const.ExpCurrencyId);
        Assert.That(UIHelper.GetCrewNotifCount(), Is.Zero);

        PassTime(DAY);
        Assert.That(UIHelper.GetCrewNotifCount(), Is.EqualTo(1));
    }
}
