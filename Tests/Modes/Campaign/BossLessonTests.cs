/*
 * Simulates each boss battle with two fleets of equal level, the one that the mission's hint shows
 * and one that ignores the lesson, and demands a clear gap between their shares of victories. The
 * test reads the hint's fleet and the boss's wave from the game's own content and turns them into
 * text that BattleSetup can parse. GetShareWon then plays a fixed number of seeded battles for
 * each fleet.
 */
using static System.FormattableString;

namespace Tests;

/// <summary>Each boss of the campaign teaches something, and its hint shows a fleet that has learnt it.</summary>
public sealed class BossLessonTests : EngineTest
{
    /// <summary>
    /// CLEARLY is in percentage points. One battle of 24 is worth about 4.2, so the hint's fleet
    /// must win at least 8 battles more than the other (33.3), as 7 give only 29.2.
    /// </summary>
    private const int BATTLES = 24, BOSS_LEVEL = 40, CLEARLY = 30;

    /// <summary>Equal levels make equal power. They are low enough that a fleet can lose.</summary>
    [TestCase(8496, 26, "Windlass,Fermata,Limekiln,Millward", TestName = "Auntie Selvage: fire and stuns on her leave the Patchers alone")]
    [TestCase(2012, 30, "Windlass,Limekiln,Rimetick,Descant", TestName = "The Turnpike: steady guns, not strong abilities")]
    [TestCase(3014, 39, "Windlass,Plumbline,Sleetfox,Descant", TestName = "Held Breath: strikes the whole fleet")]
    [TestCase(4014, 38, "Windlass,Glissade,Limekiln,Millward", TestName = "King Remnant: guns that need no abilities")]
    [TestCase(5016, 38, "Windlass,Limekiln,Glissade,Descant", TestName = "The Long Pour: stuns")]
    [TestCase(6016, 37, "Tollgate,Squallheron,Sleetfox,Mistadder", TestName = "Old Whiteout: fire")]
    [TestCase(7018, 37, "Tinderbox,Hailboar,Windlass,Mistadder", TestName = "Granny Knot: the same ships in other places")]
    [TestCase(8020, 38, "Squallheron,Hoarstoat,Tinderbox,Plumbline",
        TestName = "The Remainder: a tank, a healer and a hush, not guns alone")]
    public void TheFleetOfTheHintAnswersTheBoss(int missionId, int level, string ignorant)
    {
        GameContent.Load();
        InitKzLog.UserLogsEnabled = false;
        MissionData mission = MissionData.Get(missionId)!;
        IEnumerable<int> shown = HintData.Get(mission.HintId)!.Entries.First(entry => entry.Type == HintEntryType.Decks)
            .GetDeck(0).Units.Select(ship => ship!.Id);
        IEnumerable<UnitInfo> wave = mission.GetDescription(MissionDifficulty.Normal).Armies[^1].Units;
        // The last army is the one fought. A place without a unit becomes an empty entry between
        // commas, so that the other units keep their places.
        string boss = string.Join(',', wave.Select(unit => unit.Id > 0 ? $"{unit.Id}@{BOSS_LEVEL}" : ""));

        double learnt = GetShareWon(string.Join(',', shown), level, boss);
        double careless = GetShareWon(ignorant, level, boss);

        TestContext.Out.WriteLine(Invariant($"{missionId}: {learnt:F0} % against {careless:F0} %"));
        Assert.That(learnt - careless, Is.GreaterThan(CLEARLY), $"the hint's fleet wins {learnt:F0} %, the other {careless:F0} %");
    }

    private static double GetShareWon(string fleet, int level, string boss)
    {
        string ships = string.Join(',', fleet.Split(',').Select(ship => $"{ship}@{level}"));
        int won = 0;
        for (int seed = 1; seed <= BATTLES; seed++)
        {
            // Both fleets meet the same seeds, 1 to 24, and so does each later run of the test.
            // The seed is set before the sides are built, so that nothing random comes ahead of
            // it.
            SeededRandom.SeedAll(seed);
            var sides = BattleSetup.Parse(ships, boss);
            using BattleRunner runner = BattleRunner.Start(sides.Aggressors, sides.Defenders)!;
            // Whatever is not a victory counts as not won, and the share lies between 0 and 100.
            won += runner.Finish().EndType == BattleEndType.Victory ? 1 : 0;
        }

        return 100.0 * won / BATTLES;
    }
}
