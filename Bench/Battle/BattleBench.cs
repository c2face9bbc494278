/*
 * Times whole battles, the memory that their steps allocate, and one formula beside the same in
 * NCalc. Run first installs the test fleets and seeds the random numbers, then passes one parsed
 * setup to all the measurements, and each of them starts battles of its own through Start.
 * CountQuietSteps drives a battle step by step because it has to look between the steps. The
 * installed tables are global, so RestoreTables must come last; ConditionTickBench calls it for
 * the same reason.
 */
using System.Diagnostics;
using Tests;

namespace Bench;

public sealed class BattleBench : IBenchmark
{
    private const string FLEET = "Herald,Striker,Bomber,Healer";
    private const string ENEMY = "Tank,Chainer,Stunner,Executor";
    private const int BATTLES = 300;

    /// <summary>
    /// Takes the results of the measured formulas, so that the calls have a visible effect and
    /// can't be dropped as dead work.
    /// </summary>
    private double m_sum;

    public string Name => "Battle: the bare rules";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        Fleets.Install();
        SeededRandom.SeedAll(1);
        var setup = BattleSetup.Parse(FLEET, ENEMY);

        MeasureSteps(report, setup);
        report.Measure("a battle of eight ships, from set-up to result", () =>
        {
            using BattleRunner runner = Start(setup);
            runner.Finish();
        });
        MeasureFormulas(report, setup);
        RestoreTables();
    }

    /// <summary>Drops the tables of the test fleets, so that the packed ones return for the benchmarks that follow.</summary>
    internal static void RestoreTables()
    {
        // The tables are known only as Type objects, so their Instance is read by reflection;
        // HeroStorage merely lends the name of the property.
        foreach (Type table in DesignData.TypesByPath.Values)
            EngineObject.DestroyNow(table.GetProperty(nameof(HeroStorage.Instance))?.GetValue(null) as Asset);
    }

    private static BattleRunner Start(BattleSetup setup) => BattleRunner.Start(setup.Aggressors, setup.Defenders)!;

    private static void MeasureSteps(Report report, BattleSetup setup)
    {
        double played = 0;
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < BATTLES; i++)
        {
            using BattleRunner runner = Start(setup);
            runner.Finish();
            played += runner.Elapsed;
        }

        // Battle time over wall time, with the start of each battle included: 300 battles of 40 s
        // played in 2 s give 6,000 × real time. Dividing by the length of a step turns that into
        // steps per second, so 0.05 s a step would make it 120,000.
        double speed = played / watch.Elapsed.TotalSeconds;
        report.Row("speed on one core", $"{speed:N0} × real time, {speed / BattleRunner.STEP:N0} steps/s", "1,000 ×");

        (int steps, long bytes) = CountQuietSteps(setup);
        report.Row($"the {steps:N0} steps of a battle in which no ability starts, lands or ends", $"{bytes} B", "0 B");
    }

    /// <summary>A step is quiet when it neither begins nor ends with a running ability.</summary>
    private static (int Steps, long Bytes) CountQuietSteps(BattleSetup setup)
    {
        using BattleRunner runner = Start(setup);
        BattleInstance battle = runner.Battle;
        bool IsQuiet() => battle is { ActionCount: 0, Round.State: RoundState.Run };

        int steps = 0;
        long bytes = 0;
        while (!runner.IsFinished)
        {
            // Checked on both sides of the step: an ability that starts during it shows only
            // afterwards, and one that ends during it showed only before.
            bool wasQuiet = IsQuiet();
            // This counter belongs to the current thread, so allocations of other threads don't
            // blur the figure.
            long before = GC.GetAllocatedBytesForCurrentThread();
            runner.Step();
            if (wasQuiet && IsQuiet())
            {
                steps++;
                bytes += GC.GetAllocatedBytesForCurrentThread() - before;
            }
        }

        return (steps, bytes);
    }

    private void MeasureFormulas(Report report, BattleSetup setup)
    {
        const string FORMULA = "[atk]*1.5+([aim_maxhp]-[aim_hp])*0.1";

        using BattleRunner runner = Start(setup);
        Unit caster = runner.Battle.Agressor.Units[0];
        Unit target = runner.Battle.Defender.Units[0];
        report.Measure($"`{FORMULA}`", () => m_sum += AbilityProcessor.GetResult(FORMULA, caster, target, caster.ActiveAbility), "0 B");

        // Built outside the measured action, so that parsing isn't repeated with each call. The
        // three values are set anew every time, because the calculator too has to fetch them from
        // the units.
        var peer = new NCalc.Expression(FORMULA);
        report.Measure("the same in NCalc, parsed once", () =>
        {
            peer.Parameters["atk"] = caster.GetUnitParam(UnitParam.ActiveAttack);
            peer.Parameters["aim_maxhp"] = target.MaxHealth;
            peer.Parameters["aim_hp"] = target.Health;
            m_sum += (double)peer.Evaluate()!;
        });
    }
}
