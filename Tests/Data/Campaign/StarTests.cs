/*
 * Checks how star conditions judge a finished battle and how a battle is summed up for listeners.
 * StartBattle creates a fleet of four against two waves before each test, and EndBattle disposes
 * of it. Tests change m_battle directly, by wrecking ships or setting the duration, and wrap it
 * with Result, which sets how the battle ended. Only the tests that need real fighting play a
 * battle through a BattleRunner.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

public sealed class StarTests : DataTest
{
    private BattleInstance m_battle = null!;

    /// <summary>
    /// Looked up at each use. StandardStars relies on getting the same object every time, since
    /// Check leaves the won stars in it for StarIsRecieved.
    /// </summary>
    private static StarsConditionData Standard => MissionData.Get(1001)!.GetStarsConditionData(MissionDifficulty.Normal);

    [SetUp]
    public void StartBattle()
    {
        Player[] waves = [Side(BattleSide.Defender, SNAG, SNAG, SNAG), Side(BattleSide.Defender, BOSS, SNAG)];
        m_battle =
            BattleInstance.Create(Side(BattleSide.Agressor, WINDLASS, PLUMBLINE, PLUMBLINE, PLUMBLINE), waves, BattleType.Custom, 90)!;
    }

    [TearDown]
    public void EndBattle() => m_battle.Dispose();

    /// <summary>
    /// Victory alone gives the first star. One or two lost ships cost the third star, three lost
    /// ships the second as well, and a defeat gives none whatever the losses.
    /// </summary>
    [TestCase(BattleEndType.Victory, 0, ExpectedResult = "***")]
    [TestCase(BattleEndType.Victory, 1, ExpectedResult = "**-")]
    [TestCase(BattleEndType.Victory, 2, ExpectedResult = "**-")]
    [TestCase(BattleEndType.Victory, 3, ExpectedResult = "*--")]
    [TestCase(BattleEndType.Defeat, 0, ExpectedResult = "---")]
    public string StandardStars(BattleEndType end, int losses)
    {
        // Wins all three stars first, so the second Check has to clear old ones. Otherwise a
        // defeat could still show stars from here.
        Standard.Check(Result());
        foreach (Unit ship in m_battle.Agressor.Units.Take(losses))
            ship.SetHealth(0);

        int stars = Standard.Check(Result(end));
        string won = string.Concat(Enumerable.Range(0, 3).Select(star => Standard.StarIsRecieved(star) ? '*' : '-'));
        Assert.That(stars, Is.EqualTo(won.Count('*')));
        return won;
    }

    /// <summary>
    /// The ship keeps its health, yet being a phantom costs a star just as one wreck does: 2
    /// instead of 3.
    /// </summary>
    [Test]
    public void ALivingPhantomIsALoss()
    {
        ((UnitInstanceBase)m_battle.Agressor.Units[3].Instance).IsFrakirPhantom = true;
        Assert.That(Standard.Check(Result()), Is.EqualTo(2));
    }

    [TestCase(59.9f, ExpectedResult = true)]
    [TestCase(60f, ExpectedResult = false)]
    public bool TimeMustStayBelowTheLimit(float seconds)
    {
        m_battle.Round.Duration = seconds;
        return new TimeConditionState(60).Check(Result());
    }

    /// <summary>
    /// The fleet has four ships, so a limit of 4 is met and 3 is not. A battle that was quit fails
    /// even with a matching count.
    /// </summary>
    [TestCase(4, BattleEndType.Victory, ExpectedResult = true)]
    [TestCase(3, BattleEndType.Victory, ExpectedResult = false)]
    [TestCase(4, BattleEndType.Quit, ExpectedResult = false)]
    public bool ShipsAreCounted(int most, BattleEndType end) => Make<ShipCountConditionState>(new { m_count = most }).Check(Result(end));

    /// <summary>
    /// Index 0 is the gunship role. One tank among gunships breaks "only gunships" but not the
    /// presence of gunships, so both conditions fail. A role that nobody has, or that doesn't
    /// exist, passes as not used.
    /// </summary>
    [TestCase(0, 1, false, false)]
    [TestCase(0, 0, true, false)]
    [TestCase(4, 0, false, true)]
    [TestCase(99, 0, false, true, TestName = "a role outside the list")]
    public void RolesAreJudgedEvenAfterADefeat(int roleIndex, int tanks, bool only, bool none)
    {
        // Changes the shared hero record after the battle was created, and the ships follow it.
        // The data is installed anew for each test, so the change doesn't spread.
        Fill(HeroData.Get(WINDLASS)!, new { m_roleId = tanks > 0 ? TANK : GUNSHIP });
        var role = new { m_roleIdx = roleIndex };
        BattleResult defeat = Result(BattleEndType.Defeat);
        Assert.That((Make<UseShipTypeConditionState>(role).Check(defeat), Make<DontUseShipTypeConditionState>(role).Check(defeat)),
            Is.EqualTo((only, none)));
    }

    [Test]
    public void AutomaticUsesCountAsUses()
    {
        using BattleRunner runner = BattleRunner.Start([Side(BattleSide.Agressor, WINDLASS)], [Side(BattleSide.Defender, BOSS)])!;
        var abstinence = new DontUseActiveAbilityConditionState();
        Assert.That(abstinence.Check(Result()), Is.True);
        // Nobody triggers an ability by hand here; Finish plays the battle out, and the uses that
        // happen on their own already break the condition. The battle above, never played, passes.
        Assert.That(abstinence.Check(runner.Finish()), Is.False);
    }

    [Test]
    public void AFourthConditionIsReportedAndTheResultKept()
    {
        // All four conditions hold after a victory, yet the result stays at 3, the highest number
        // of stars.
        var stars = new StarsConditionData(Enumerable.Repeat(new WinConditionState(), 4), new ConditionTypes[4]);
        Assert.That(stars.Check(Result()), Is.EqualTo(3));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("4 star conditions"));
    }

    [Test]
    public void ABattleIsSummedUpForListeners()
    {
        // The defenders of both waves are joined in wave order, three ships and then two,
        // including the wave that hasn't fought yet.
        var kills = new KillUnitsEvent(m_battle.GetAllDefenders(), m_battle.GetAllAgressors());
        Assert.That(kills.OpponentTeam.Select(unit => unit.Data.Id), Is.EqualTo(new[] { SNAG, SNAG, SNAG, BOSS, SNAG }));
        Assert.That(kills.PlayerTeam, Has.Count.EqualTo(4));

        using BattleRunner runner = BattleRunner.Start([Side(BattleSide.Agressor, WINDLASS, WINDLASS)], [Side(BattleSide.Defender, SNAG)])!;
        Assert.That(runner.Finish().DamageDealtInBattle(), Is.GreaterThanOrEqualTo(510 + 160));
        Assert.That(((BattleResult?)null).DamageDealtInBattle(), Is.Zero);
    }

    private static Player Side(BattleSide side, params int[] ids)
    {
        var player = new Player("test", side);
        // The position in the list becomes the battle place, so the ids must not contain gaps.
        foreach ((int place, int id) in ids.Index())
            player.AddUnit(UnitInstanceBase.Create(id, 1), (BattlePos)place);
        return player;
    }

    private BattleResult Result(BattleEndType end = BattleEndType.Victory) => new(m_battle, end);
}
