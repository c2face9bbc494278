/*
 * Covers crew upgrades on two levels: the pure rules for turn order, parallel upgrades and boost
 * prices, and then a whole upgrade on a player, from payment through waiting to its effect on ship
 * figures. The last test changes the table between two starts and checks who stays in the roster.
 */
using Result = Game.Core.Crew.CanUpgradeResult;

namespace Tests;

public sealed class CrewTests : PlayerTest
{
    /// <summary>
    /// Pairs are rank and level, with cycles of 10 levels. At 15 and 12 the junior still has to
    /// reach 20; at 20 and 12 it waits for the senior; at 20 and 20 the next cycle opens with the
    /// junior.
    /// </summary>
    [TestCase(15, 12, Result.Ok, Result.NeedRank)]
    [TestCase(20, 12, Result.NeedMaxCycleLevel, Result.Ok)]
    [TestCase(20, 20, Result.Ok, Result.NeedRank)]
    public void LowerRanksLeadThroughEachCycle(int juniorLevel, int seniorLevel, Result junior, Result senior)
    {
        (int, int)[] perk = [(1, juniorLevel), (2, seniorLevel)];

        Assert.That(perk.Select(member => CrewRules.CheckTurn(member, perk, 10)), Is.EqualTo(new[] { junior, senior }));
    }

    [TestCase(0, 0, ExpectedResult = Result.Ok)]
    [TestCase(1, 4, ExpectedResult = Result.NeedVIPLevelFor2Upgrades)]
    [TestCase(1, 5, ExpectedResult = Result.Ok)]
    [TestCase(2, 9, ExpectedResult = Result.NeedVIPLevelFor3Upgrades)]
    [TestCase(2, 10, ExpectedResult = Result.Ok)]
    [TestCase(3, 15, ExpectedResult = Result.MaxUpgrades)]
    public Result UpgradesAtOnce(int running, int vipLevel) => CrewRules.CheckRoom(running, vipLevel, 5, 10);

    /// <summary>
    /// Half of 3600 seconds left costs 100 * 0.5 = 50 to complete and 0.6 of that, 30, to halve.
    /// The halving price doubles per boost and is at least 1. The largest case is int.MaxValue *
    /// 0.6 rounded up, so the cap comes before the factor.
    /// </summary>
    [TestCase(1800, 0, 30, 50)]
    [TestCase(900, 1, 30, 20, TestName = "completing may cost less than halving")]
    [TestCase(1, 0, 1, 1)]
    [TestCase(3600, 40, 1288490189, 1, TestName = "doubling saturates for the crew")]
    public void BoostPrices(int secondsLeft, int boosts, int half, int complete)
    {
        Assert.That(CrewRules.GetBoost(CrewUpgradeBoostType.Half, secondsLeft, 3600, 100, 0.6f, boosts),
            Is.EqualTo((half, secondsLeft / 2)));
        Assert.That(CrewRules.GetBoost(CrewUpgradeBoostType.Complete, secondsLeft, 3600, 100, 0.6f, boosts), Is.EqualTo((complete, 0)));
    }

    [Test]
    public void ALevelIsPaidWaitedForAndThenFeltOnEveryShip()
    {
        // Looks the member up on every call, because a restart replaces the player's objects.
        CrewMember Gunner() => Me.Crew.GetMemberWithId(GUNNER)!;
        Assert.That(Gunner().PayAndUpgradeLevel(), Is.False);
        Inventory.AddRange([new ItemPack(CrewStorage.Const.ExpCurrencyId, 100), new ItemPack(TestItems.GOLD, 40)]);
        Assert.That((Gunner().PayAndUpgradeLevel(), Gunner().PayAndUpgradeLevel()), Is.EqualTo((true, false)));
        Assert.That(Me.Crew.Members.Skip(1).Select(Me.Crew.CanUpgradeMember),
            Is.EqualTo(new[] { Result.NeedRank, Result.NeedVIPLevelFor2Upgrades }));

        Restart(secondsLater: 1800);
        Gunner().PayAndBoostUpgrade(CrewUpgradeBoostType.Half);
        Gunner().PayAndBoostUpgrade(CrewUpgradeBoostType.Complete);
        Gunner().FinishUpgrade();
        // Halving took 30 of the 40 gold and left 900 of 1800 seconds. The 10 that remain do not
        // pay for completing, and finishing early changes nothing.
        Assert.That((Gunner().Level, Gunner().UpgradeTimeLeft, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((0, 900, 10)));

        PassTime(900);
        Gunner().FinishUpgrade();
        Gunner().FinishUpgrade();
        Assert.That(Gunner() is { Level: 1, IsUpgrading: false, BoostCount: 0 });
        Assert.That(Windlass.GetParam(UnitParam.ActiveAttack), Is.EqualTo(150 * 1.005f).Within(0.001));
        Assert.That(Windlass.Power, Is.EqualTo(80 + UnitDataBase.MaxPower * 0.005f * 0.2f).Within(0.01));
    }

    [Test]
    public void TheRosterFollowsTheTable()
    {
        Me.Crew.GetMemberWithId(PURSER)!.Level = 4;

        Restart(meanwhile: () => new CrewStorage()
            .Install(new[] { 1009, PURSER }.Select(id => Records.Make<CrewMemberData>(new { m_id = id }))));

        // The survivor keeps its level and comes first although the table lists 1009 before it;
        // the newcomer joins at level 0.
        Assert.That(Me.Crew.Members.Select(member => (member.Id, member.Level)), Is.EqualTo(new[] { (PURSER, 4), (1009, 0) }));
    }
}
