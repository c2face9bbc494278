/*
 * Measures what the campaign's controller adds to a battle. CompareBattles fights the same seeds
 * on the bare rules and as full missions, adding up each kind in its own stopwatch. Run then times
 * accepting a mission and raiding it. Start and Refuel provide the resources before each attempt,
 * and a refusal throws, so that no refused attempt is timed as if it had run.
 */
using System.Diagnostics;

namespace Bench;

public sealed class CampaignBench : IBenchmark
{
    private const int MISSION_ID = 1007;
    private const int BATTLES = 1000;
    private const MissionDifficulty NORMAL = MissionDifficulty.Normal;

    public string Name => "Campaign: the controller around a battle";

    public void Run(Report report)
    {
        GameContent.Load();
        InitKzLog.UserLogsEnabled = false;
        PlayerStart.Begin();
        MissionData mission = MissionData.Get(MISSION_ID)!;
        MissionCommands.Reach(mission, NORMAL);

        CompareBattles(report, mission);
        // The mission is cancelled in the same call, so that the next repetition can start it
        // again.
        report.Measure("accepting a mission: checks, sides, reward, entry", () =>
        {
            Start(mission);
            Campaign.CancelMission();
        }, "5 ms");
        report.Measure("a ten-fold raid", () =>
        {
            Refuel();
            _ = Campaign.Raid(mission, NORMAL, RaidType.MultiRaid) ?? throw new InvalidOperationException("The raid was refused");
        }, "5 ms");
    }

    /// <summary>Each battle is fought twice with one seed. The sides are built in both, since no battle is without them.</summary>
    private static void CompareBattles(Report report, MissionData mission)
    {
        var bare = new Stopwatch();
        var whole = new Stopwatch();
        for (int seed = 0; seed < BATTLES; seed++)
        {
            // Seeded again before the second fight, so both draw the same random numbers; outside
            // the stopwatches, so seeding costs neither side.
            SeededRandom.SeedAll(seed);
            bare.Start();
            Fight([BattleCore.CreateAgressor(HeroDeckType.Campaign)], Campaign.GetEnemies(mission.GetDescription(NORMAL)));
            bare.Stop();

            SeededRandom.SeedAll(seed);
            whole.Start();
            Start(mission);
            BattleResult result = Fight(BattleCore.Aggressors, BattleCore.Defenders);
            BattleCore.SetupReward(result);
            BattleCore.ProcessResult(result);
            whole.Stop();
        }

        report.Row($"{BATTLES:N0} battles on the bare rules", $"{bare.Elapsed.TotalSeconds:F2} s");
        // The ratio less one is the extra cost: 2.10 s against 2.00 s gives +5.0 %.
        report.Row("the same as missions, without the save", $"{whole.Elapsed / bare.Elapsed - 1:+0.0 %;-0.0 %}", "+5 %");
    }

    private static BattleResult Fight(IEnumerable<Player> aggressors, IEnumerable<Player> defenders)
    {
        using BattleRunner runner = BattleRunner.Start(aggressors, defenders, BattleType.Campaign_Mission)!;
        // The result is taken before the using statement disposes of the runner.
        return runner.Finish();
    }

    private static void Start(MissionData mission)
    {
        Refuel();
        if (!Campaign.StartMission(mission, NORMAL))
            throw new InvalidOperationException("The mission was refused");
    }

    /// <summary>
    /// Sets the amounts instead of adding to them, so each attempt starts from the same stock
    /// however many went before.
    /// </summary>
    private static void Refuel()
    {
        PlayerData.Current.Inventory.SetResource(CurrencyType.Stamina, 100);
        PlayerData.Current.Inventory.SetResource(CurrencyType.RaidTicket, 10);
    }
}
