/*
 * Checks how the player's titan state follows the info that a poll brings, and what a battle or a
 * buff does to it. MeetTheTitan holds an active titan at try 1 before each test, and a test plays
 * the next poll by calling Hold again. The info passes through the static TitanStateObserverTask,
 * so a test changes the state without touching it directly.
 */
using static Tests.Records;

namespace Tests;

public sealed class TitanStateTests : ModeTest
{
    private const int SEASON = 7;

    private static TitanState Titan => Me.TitanState;

    [SetUp]
    public void MeetTheTitan()
    {
        Fill(MobStorage.Const, new { m_titanId = TestData.BOSS });
        TitanState.Init();
        GeneralData.Current.Titan.CommonReward = false;
        Hold(tryNumber: 1, 2_000_000_000_000);
    }

    [Test]
    public void TheBattleIsFoughtAndReportedAsItBeganWhateverAPollBrings()
    {
        var league = new TitanLeagueInfo { BattleReward = [new(TestItems.ORE, 5)], RewardLastHit = [new(TestItems.GOLD, 1)] };
        // The titan is already damaged, so the damage expected below is the 3 of 4 trillion that
        // it still had, not its maximum.
        TitanStateObserverTask.Hold(Info(tryNumber: 1, durability: 3_000_000_000_000, max: 4_000_000_000_000), league);
        TitanStateObserverTask.Announce(new TitanInfoUpdateRequest(UpdateCause.Refresh));
        // The ids are taken before the battle, to be compared with the ships that are banned after
        // it.
        int[] fleet = [.. BattleCore.CreateAgressor(HeroDeckType.Titan).Units.Select(ship => ship.Data.Id)];
        Titan.BuffLevel = 1;
        Assert.That(Titan.Start(), Is.True);
        // With the info gone in mid-battle, rewards and damage can only come from what was taken
        // at the start.
        TitanStateObserverTask.Hold(null);

        long health = 0, shield = 0;
        BattleResult result = HeadlessBattleDriver.Start()!.Finish(battle =>
        {
            if (battle.State == BattleInstanceState.RoundActive && health == 0)
            {
                health = battle.Defender.Units[0].Health;
                shield = battle.Defender.Units[0].Shield;
            }
            BattleEndCommands.SinkWave(battle, BattleSide.Defender);
        });

        Assert.That(result.Reward!.Items.Single(pack => pack.Id == TestItems.ORE).Count, Is.EqualTo(5));
        Assert.That(Inventory.GetCount(TestItems.ORE), Is.EqualTo(5));
        Assert.That(((TitanBattleReward)result.Reward).RewardLastHit, Is.Not.Empty);
        Assert.That(Events.OfType<TitanBattleFinishedEvent>().Single().BattleDamage, Is.EqualTo(3_000_000_000_000), "to the last point");
        Assert.That((Inventory.GetResource(CurrencyType.TitanLife), Titan.BuffLevel), Is.EqualTo((GeneralData.Current.Titan.Lives - 1, 0)));
        Assert.That(Titan.BannedPlayerUnits, Is.EquivalentTo(fleet));
    }

    [Test]
    public void ANewPeriodBringsBackLivesAndShips()
    {
        // Try 1 is made the state's own before ships are banned, so that the next Hold with try 1
        // is a repeat and lifts no ban.
        Titan.ApplyInfo(TitanStateObserverTask.TitanInfo);
        Titan.BannedPlayerUnits = [TestData.WINDLASS];
        Titan.BuffLevel = 2;
        Ships.TitanBattle.Add(TestData.WINDLASS);
        Ships.TitanBattle.Add(TestData.PLUMBLINE);
        Titan.UpdateDeck();
        Assert.That((Ships.TitanBattle.Contains(TestData.WINDLASS), Ships.TitanBattle.Count), Is.EqualTo((false, 1)));

        Hold(tryNumber: 1, 100);
        Assert.That(Titan.BannedPlayerUnits, Is.Not.Empty);

        // Nine lives are put in past the cap, so the number checked below is set by the new period
        // and isn't a remainder.
        Inventory.SetResource(CurrencyType.TitanLife, 9, ignoreCap: true);
        Hold(tryNumber: 2, 100);
        Assert.That(Titan.BannedPlayerUnits, Is.Empty);
        Assert.That(Inventory.GetResource(CurrencyType.TitanLife), Is.EqualTo(GeneralData.Current.Titan.Lives));
        Assert.That(Titan.BuffLevel, Is.EqualTo(2), "that ends with the season");
    }

    /// <summary>
    /// The roll decides only about the level: 100 silver less the price of 10 leaves 90 either way.
    /// </summary>
    [TestCase(100, ExpectedResult = "True 1 90")]
    [TestCase(0, ExpectedResult = "False 0 90", TestName = "bad luck keeps the price")]
    public string ABuffIsPaidForAndRolled(int chance)
    {
        GeneralData.Current.Titan.Buffs = [new() { Bonus = 10, Chance = chance, Price = new ResourcePrice(CurrencyType.Silver, 10) }];
        Inventory.AddResource(CurrencyType.Silver, 100, ignoreCap: true);
        bool isBought = Titan.PurchaseBuff();
        return $"{isBought} {Titan.BuffLevel} {Inventory.GetResource(CurrencyType.Silver)}";
    }

    private static void Hold(int tryNumber, long durability) => TitanStateObserverTask.Hold(Info(tryNumber, durability, durability));

    /// <summary>
    /// The season stays the same for all info, so a higher try number alone makes the new period.
    /// </summary>
    private static TitanBattleInfo Info(int tryNumber, long durability, long max) => new()
    {
        State = ServiceState.Active, Season = SEASON, CurrentTryNum = tryNumber,
        TitanDescription = new TitanDescription { CurrentDurabilityLong = durability, MaxDurabilityLong = max },
    };
}
