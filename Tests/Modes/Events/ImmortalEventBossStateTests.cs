/*
 * Fights the boss of event 701 with one free try, a second for 20 gold and a buff for 10, and
 * checks what a battle uses up and what the next day restores. MeetTheBoss installs that
 * configuration before each test.
 */
using static Tests.Records;

namespace Tests;

public sealed class ImmortalEventBossStateTests : ModeTest
{
    /// <summary>
    /// Fetched from the storage at each use, so a check after midnight sees the state as it is for
    /// the new day.
    /// </summary>
    private static ImmortalEventBossState Boss => ImmortalBossStateStorage.Instance!.GetOrCreateState(eventId: 701, configId: 1);

    [SetUp]
    public void MeetTheBoss() => GeneralData.Current.ImmortalBossData.Configs =
    [
        new()
        {
            Id = 1, MobStorageId = TestData.BOSS,
            BattleRewards = [new() { count = 1, items = [new(TestItems.ORE, 2)] }, new() { count = 1, items = [new(TestItems.ORE, 3)] }],
            Buffs = [new() { AutoAttackBuff = 1.5f }],
            BuffsPriceTable = Table((0, 10)),
            PurchasableTrySource = new() { MaxFreeTries = 1, AdditionalPrices = [new ResourcePrice(CurrencyType.Gold, 20)] },
        },
    ];

    [TestCase(BattleEndType.Defeat, ExpectedResult = "5 paid, 1 told")]
    [TestCase(BattleEndType.Quit, ExpectedResult = "0 paid, 0 told")]
    public string EachBattleSpendsATryAndItsShips(BattleEndType end)
    {
        Inventory.AddResource(CurrencyType.Gold, 100, ignoreCap: true);
        Assert.That(Boss.PurchaseBuff(), Is.True);
        Assert.That(Boss.TryStartBattle(), Is.True);
        Unit inBattle = BattleCore.Aggressors[0].Clone().Units[0];
        double unaided = Ships.Heroes.First(ship => ship.Id == inBattle.Data.Id).GetParam(UnitParam.AutoAttack);
        // The buff multiplies by 1.5; the tolerance of 1 leaves room for rounding.
        Assert.That(inBattle.AutoAttack, Is.EqualTo(1.5 * unaided).Within(1));
        int[] fleet = [.. BattleCore.Aggressors[0].Units.Select(ship => ship.Data.Id)];
        End(end);

        Assert.That(Boss.BannedPlayerUnits, Is.EquivalentTo(fleet));
        Assert.That(Ships.ImmortalEventBossBattle.Count, Is.Zero);
        // The order matters: the start is refused because the free try is gone, then the purchase
        // opens another. Quitting costs the try and the ships as well, and brings neither pay nor
        // an event.
        Assert.That((Boss.TryStartBattle(), Boss.PurchaseAdditionTry(), Boss.TriesLeft, Boss.BuffLevel), Is.EqualTo((false, true, 1, 1)));
        return $"{Inventory.GetCount(TestItems.ORE)} paid, {Events.OfType<ImmortalEventBossBattleEvent>().Count()} told";
    }

    [Test]
    public void MidnightGivesEverythingBack()
    {
        ImmortalEventBossState boss = Boss;
        boss.BuffLevel = 1;
        boss.BannedPlayerUnits = [TestData.WINDLASS];
        boss.TryHandler.TriesSpent = 1;
        PassTime(DAY);
        Assert.That((Boss.BuffLevel, Boss.BannedPlayerUnits.Count, Boss.NoTriesLeft), Is.EqualTo((0, 0, false)));
    }
}
