/*
 * Plays the destroyer mode against a small configuration from InstallTables: two waves, two tries
 * a day and tiny pools of ships. OpenTheMode prepares the current player's state; the tests then
 * begin runs with Run.Start and finish them with End, or skip the battle and call the wave
 * generator and the upgrade rolls directly. Outcomes of chance are turned into short strings by
 * Describe and Offered, so that they can be compared. Picks are kept in Run, so the upgrade tests
 * depend on the order in which they select.
 */
using static Tests.Records;
using WaveType = Game.Data.DestroyerStorage.Constants.WaveType;
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Tests;

public sealed class DestroyerStateTests : ModeTest
{
    /// <summary>
    /// InstallTables gives each of these two ships an army of its own, so the ids in a drawn
    /// line-up tell which army it was.
    /// </summary>
    private const int TOUGH = 1010, TOUGHER = 1011;

    private static DestroyerState Run => Me.Destroyer;

    private static DestroyerStorage.Constants Const => DestroyerStorage.Const;

    [SetUp]
    public void OpenTheMode()
    {
        DestroyerState.Init();
        // This fills the day's tries to 2, from which the first start of a test takes one.
        Run.CheckAndRestart();
    }

    /// <summary>
    /// The last two numbers are the level and the record of waves afterwards. A defeat changes
    /// neither; a victory raises the level by one, and the record with it, to 2 from level 0 and to
    /// 32 from level 3.
    /// </summary>
    [TestCase(BattleEndType.Defeat, 0, 0, 1)]
    [TestCase(BattleEndType.Victory, 0, 1, 2)]
    [TestCase(BattleEndType.Victory, 3, 4, 32)]
    public void ARunPaysItsWavesAndAVictoryRaisesTheNext(BattleEndType end, int level, int nextLevel, int best)
    {
        Run.GlobalWaveLevel = level;
        // A record of 1 before a defeat shows that a lost run doesn't lower it. Before a victory
        // it is 0, so the expected record has to come from the run itself.
        Run.MaxWavesCompleted = end == BattleEndType.Defeat ? 1 : 0;
        Assert.That(Run.Start(), Is.True);
        // The tuple is evaluated from left to right: the second start is refused while the run
        // lasts. It takes no try, so 2 - 1 = 1 is left, and the two defenders match the two
        // configured waves.
        Assert.That((Run.Start(), BattleCore.Defenders.Count, Inventory.GetResource(CurrencyType.DestroyerTry)), Is.EqualTo((false, 2, 1)));

        BattleResult result = End(end);

        Assert.That((Run.GlobalWaveLevel, Run.MaxWavesCompleted), Is.EqualTo((nextLevel, best)));
        Assert.That(Inventory.GetCount(TestItems.ORE),
            Is.EqualTo(10 * Const.CalculateRewardsCount(level, end == BattleEndType.Victory ? 2 : 0)));
        Assert.That(result.Reward, Is.Not.Null);
    }

    [Test]
    public void AFailureAboveTheFirstLevelPaysTheLastWaveOfTheOneBelow()
    {
        Run.GlobalWaveLevel = 2;
        Run.Start();
        End(BattleEndType.Quit);
        // Level 2 was left without a win, so the pay is worked out for level 1. The check against
        // zero keeps the test from passing when both sides are nothing.
        Assert.That(Inventory.GetCount(TestItems.ORE), Is.EqualTo(10 * Const.CalculateRewardsCount(1, 1)).And.GreaterThan(0));
    }

    [Test]
    public void ANewDayWaitsForTheEndOfTheRun()
    {
        Run.Start();
        // During a run the timer only sets the mark, and the tries stay at 1. CheckAndRestart acts
        // on the mark once the run has ended: it clears it and brings the tries back to 2.
        Run.OnDailyTimer();
        Assert.That((Run.ShouldRestart, Inventory.GetResource(CurrencyType.DestroyerTry)), Is.EqualTo((true, 1)));

        End(BattleEndType.Defeat);
        Run.CheckAndRestart();
        Assert.That((Run.ShouldRestart, Inventory.GetResource(CurrencyType.DestroyerTry)), Is.EqualTo((false, 2)));
    }

    // An S is a common ship, T and U are advanced ones, B is a boss, and a dot an empty place.
    [TestCase(WaveType.Common, ExpectedResult = "SSST SSSU")]
    [TestCase(WaveType.SameMobsDeck, ExpectedResult = "SSSS")]
    [TestCase(WaveType.Boss, ExpectedResult = ".BB BSS SSST SSSU")]
    [TestCase(WaveType.RandomArmy, ExpectedResult = "TT UU")]
    [TestCase(WaveType.PredefinedArmy, ExpectedResult = "UU")]
    [TestCase(WaveType.RandomAlgorithm, ExpectedResult = "SSSS SSST SSSU TT UU")]
    [TestCase(WaveType.RandomAlgorithmFromPool, ExpectedResult = "SSSS UU")]
    public string EachKindOfWaveHasItsLineUp(WaveType type)
    {
        // Id 9999 stands in the advanced pool too, but no ship is installed for it here, so the
        // exclusion has to keep it out; Describe would show it as a question mark. Army 2 is UU,
        // and the pool of algorithms can give that or SSSS.
        var config = new DestroyerStorage.Constants.WaveConfig
        {
            type = type, predefinedArmyId = 2, algorithmsPool = [WaveType.PredefinedArmy, WaveType.SameMobsDeck], excludedMobs = [9999],
        };
        // A new generator for each draw keeps the draws independent. A line-up that comes once in
        // six is missed by all 300 with a chance of (5/6) to the power of 300, below 10 to the
        // power of -23, so the distinct strings are in effect the full set.
        return string.Join(' ',
            Enumerable.Range(0, 300).Select(_ => Describe(new DestroyerLineups(Const).Generate(config)!)).Distinct().Order());
    }

    [Test]
    public void NoArmyComesTwiceBeforeAllHaveCome()
    {
        var lineups = new DestroyerLineups(Const);
        var config = new DestroyerStorage.Constants.WaveConfig { type = WaveType.RandomArmy };
        // The memory of used armies lives in the generator, so both draws share one and each round
        // gets a new one. With two armies, independent draws would differ half the time by luck;
        // twenty rounds make that about one in a million.
        for (int run = 0; run < 20; run++, lineups = new DestroyerLineups(Const))
            Assert.That(Describe(lineups.Generate(config)!), Is.Not.EqualTo(Describe(lineups.Generate(config)!)));
    }

    [Test]
    public void OffersFollowThePicksSoFar()
    {
        // Single holds because the laser is the one ability that InstallTables tags for this mode
        // and as single target.
        AbilityModifiersHandle laser = Run.RollActiveAbilities(WaveUpgradeType.ActivePassiveAbility).Single();
        Assert.That(laser.AbilityData!.Id, Is.EqualTo(TestData.LASER));
        Assert.That(laser.Modifiers!.Modifiers.Select(modifier => modifier.Data.Type),
            Is.EqualTo(new[] { AbilityModifierType.SequenceTarget, AbilityModifierType.DamageBonus }));

        Run.SelectAbility(laser, WaveUpgradeType.ActivePassiveAbility);
        Assert.That(Run.RollActiveAbilities(WaveUpgradeType.ActiveAbility), Is.Empty);
        // A lone active-passive pick has index 0 in the order of picks but place 2 on screen, so
        // the same number 0 gives true for the pick and false for the place.
        Assert.That((Run.GetAbilityIndexForUI(0), Run.IsActivePassive(0, forUI: false), Run.IsActivePassive(0, forUI: true)),
            Is.EqualTo((2, true, false)));

        // Picked later, and yet counted first.
        Run.SelectAbility(Handle(TestData.CANNON), WaveUpgradeType.ActiveAbility);
        // The mask has four places: active picks fill it from the front, and active-passive ones
        // from place 2. Empty places are null and read as 0 here.
        Assert.That(Run.GetAbilitiesMask().Select(pick => pick?.AbilityData?.Id ?? 0),
            Is.EqualTo(new[] { TestData.CANNON, 0, TestData.LASER, 0 }));
        // The cannon now has index 0 and pushes the laser to index 1, still at place 2. Code that
        // keeps an index across a pick would therefore point at another ability.
        Assert.That((Run.GetAbilityIndexForUI(0), Run.GetAbilityIndexForUI(1), Run.GetAbilityIndexAt(2)), Is.EqualTo((0, 2, 1)));
    }

    [Test]
    public void AModifierReplacesItsLowerLevelAndOpensWhatFollows()
    {
        Run.SelectAbility(Handle(TestData.CANNON), WaveUpgradeType.ActiveAbility);
        Run.SelectAbility(Handle(TestData.LASER), WaveUpgradeType.ActiveAbility);
        AbilityModifiers ofLaser = Run.ActiveAbilities[1].Modifiers!;

        // The other ability has it too, from elsewhere.
        Run.ActiveAbilities[0].Modifiers!.AddModifier(new AbilityModifier(AbilityModifierData.Get(TestData.REPEAT_MODIFIER)!));
        // The cannon's copy was added directly, past SelectModifier, and must not count for the
        // laser: 1001 is still offered at level 0.
        Assert.That(Offered(), Is.EqualTo("1001:0 1003:0"));
        Pick(TestData.REPEAT_MODIFIER);
        Assert.That(Offered(), Is.EqualTo("1001:1 1003:0"));
        Pick(TestData.REPEAT_MODIFIER);
        Assert.That(Offered(), Is.EqualTo("1002:0 1003:0"));

        Assert.That(ofLaser.Modifiers.Single().Level, Is.EqualTo(1));
        Assert.That(Run.ActiveAbilities[0].Modifiers!.Modifiers.Single().Level, Is.Zero);
        // Two abilities and two modifiers were selected, which makes 4; the modifier added by hand
        // leaves no entry.
        Assert.That(Run.DataForEvent, Has.Count.EqualTo(4));
    }

    protected override void InstallTables()
    {
        base.InstallTables();
        MobData tough =
            TestData.Mob(new { m_id = TOUGH, m_prefab = "snag", m_healthBase = 600, m_autoAttackBase = 60, m_activeAttackBase = 200 });
        MobData tougher =
            TestData.Mob(new { m_id = TOUGHER, m_prefab = "snag", m_healthBase = 700, m_autoAttackBase = 60, m_activeAttackBase = 200 });
        TestData.Add(MobStorage.Instance, tough, tougher);
        new ArmyStorage().Install(
            Make<ArmyData>(new { m_id = 1, m_armies = new[] { TestData.Wave(TOUGH, TOUGH) } }),
            Make<ArmyData>(new { m_id = 2, m_armies = new[] { TestData.Wave(TOUGHER, TOUGHER) } }));
        Fill(AbilityData.Get(TestData.LASER)!, new { m_tags = Tagged(AbilityTags.Type.DestroyerAbility, AbilityTags.Type.SingleTarget) });
        TestData.Add(AbilityModifierStorage.Instance,
            Make<AbilityModifierData>(new { m_id = 1, m_type = AbilityModifierType.SequenceTarget }),
            Make<AbilityModifierData>(new { m_id = 2, m_type = AbilityModifierType.DamageBonus }));
        // All three cell ids lead to modifier 1, so the offer is the same whichever cell is
        // chosen.
        Fill(AbilityModifierStorage.Const, new
        {
            m_sequenceTargetModifierFrontCellId = 1, m_sequenceTargetModifierLeftCellId = 1, m_sequenceTargetModifierRightCellId = 1,
            m_activePassiveSingleTargetDamageBonusId = 2,
        });
        // Ore is the mode's own reward and the ships' experience goes to another item, so the
        // tests can count ore alone. The negative chances rule out a second advanced ship, which
        // is why a common wave has exactly one T or U.
        Fill(DestroyerStorage.Const, new
        {
            m_waveCount = 2, m_waves = new object[] { new { }, new { type = WaveType.SameMobsDeck } }, m_dailyTriesCount = 2,
            m_destroyerExpCurrencyId = TestItems.ORE, m_shipsExpCurrencyId = TestItems.LOGBOOK,
            m_mobsPool = Enumerable.Repeat(TestData.SNAG, 4), m_sameMobsPool = new[] { TestData.SNAG },
            m_advancedMobsPool = new[] { TOUGH, TOUGHER, 9999 }, m_bossesPool = new[] { TestData.BOSS, TestData.BOSS },
                m_armiesPool = new[] { 1, 2 },
            m_commonGenerateAlgorithmWeight = 1, m_sameMobsGenerateAlgorithmWeight = 1, m_predefinedArmyGenerateAlgorithmWeight = 1,
            m_chanceOfAdditionalAdvancedMob = -1f, m_chanceOfAdditionalAdvancedMobForSameMobsDeck = -1f,
            m_activeSingleTargetWeight01 = 2f, m_activePassiveSingleTargetWeight01 = 2f,
            m_baseRewards = new { waveExpressions = new[] { "1", "2" } },
            m_cycleRewardsTable = Enumerable.Repeat(new { waveExpressions = new[] { "1", "1" } }, 10),
            m_globalWaveToBasePowerFunc = Table((0, 300)), m_minWaveToPowerFunc = Table((1, 1)), m_maxWaveToPowerFunc = Table((1, 1)),
        });
    }

    private static AbilityModifiersHandle Handle(int ability) =>
        new() { AbilityData = AbilityData.Get(ability), Modifiers = new AbilityModifiers() };

    /// <summary>
    /// Sorted by id because a roll has no fixed order; each offer reads as id:level.
    /// </summary>
    private static string Offered() => string.Join(' ', Run.RollAbilityModifiers().OrderBy(offer => offer.Modifier!.Data.Id)
        .Select(offer => $"{offer.Modifier!.Data.Id}:{offer.Modifier.Level}"));

    /// <summary>
    /// Rolls again and takes the offer from that roll, so it throws if the modifier is not offered
    /// exactly once at this moment.
    /// </summary>
    private static void Pick(int modifier) =>
        Run.SelectModifier(Run.RollAbilityModifiers().Single(offer => offer.Modifier!.Data.Id == modifier));

    /// <summary>Shuffled line-ups are sorted; those with bosses have an order.</summary>
    private static string Describe(List<UnitInfo> wave)
    {
        string line = string.Concat(wave.Select(unit => unit.Id switch
        {
            TestData.SNAG => 'S', TOUGH => 'T', TOUGHER => 'U', TestData.BOSS => 'B', -1 => '.', _ => '?',
        }));
        // Dots and bosses mark places, so their order is part of the result.
        return line.Contains('B') ? line : string.Concat(line.Order());
    }
}
