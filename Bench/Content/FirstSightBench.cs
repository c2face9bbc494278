/*
 * Compares ships whose assets went through AssetGPUPreloader with ships that were merely loaded.
 * Run opens a battle in a window, waits for the arena and stops time, so that the frames differ by
 * little but the new ship. It then splits the heroes into two halves that share none, since a hero
 * can be seen for the first time only once. Measure sums up a half, and Extra shows, times and
 * removes a single ship. Frame advances the whole game and is the clock for all of it.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>What a ship that was never drawn adds to the frame in which it appears, on a battlefield where time stands.</summary>
public sealed class FirstSightBench : IBenchmark
{
    private const int STEADY_FRAMES = 5;

    public string Name => "Content: the first sight of a ship";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        GameContent.Load();

        FrameTimer.InWindow(report, () =>
        {
            Wait opening = BattleScene.Open();
            while (opening.waiting)
                Frame();

            var teams = BattleSetup.Parse("Windlass", "Snag");
            BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
            BattleCore.Start();
            while (!ArenaMain.Current!.IsInit)
                Frame();

            Time.scale = 0;
            var own = (Ship)ArenaMain.Current.Instance!.Battlefield.GetAliveUnits(BattleSide.Agressor).First();
            HeroData[] unseen = [.. HeroStorage.Instance.Items.Where(hero => hero.Blueprint != null && hero.Id != own.Data.Id)];
            // Integer division, so an odd hero goes to the second half: 41 heroes give 20
            // pre-warmed and 21 others.
            int half = unseen.Length / 2;
            report.Row($"over a steady frame, {half} pre-warmed ships", Measure(unseen[..half], own, preWarm: true), "2 ms");
            report.Row("the other ships, loaded but not pre-warmed", Measure(unseen[half..], own, preWarm: false));
            BattleCore.Shutdown();
            // The scale is global and would keep time standing for whatever runs next.
            Time.scale = 1;
        });
    }

    private static string Measure(HeroData[] heroes, Ship beside, bool preWarm)
    {
        (double First, double Later)[] extras =
            [.. heroes.Select(hero => Extra(new Ship(HeroInstance.Create(hero.Id, 1)!), beside, preWarm))];
        // In ascending order the middle entry is the median, the upper of the two middle ones for
        // an even count, and the last is the worst. At least one hero is needed, or the indexing
        // fails.
        double[] firsts = [.. extras.Select(extra => extra.First).Order()];
        return $"median {firsts[firsts.Length / 2]:0.0} ms, most {firsts[^1]:0.0} ms " +
            $"(later frames: most {extras.Max(extra => extra.Later):0.0} ms)";
    }

    /// <summary>How far the first frame lies over the steady one; and the worst later one, which shows the noise of the machine.</summary>
    private static (double First, double Later) Extra(Ship ship, Ship beside, bool preWarm)
    {
        SceneObject? template = DataLoader.LoadUnit(ship.Instance.GetCurrentPrefab());
        if (preWarm)
            AssetGPUPreloader.Preload(template);
        // An untimed frame separates the loading and pre-warming from the frame that counts.
        Frame();

        long start = Stopwatch.GetTimestamp();
        ShipView view =
            BattleObjects.Instance.Launch(ship, beside.View!.transform.parent, BattleSettings.Instance.Animations.DefaultController)!;
        // The left operand is evaluated first, so the launch and the frame add up without overlap:
        // 4 ms and 18 ms make 22 ms.
        double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds + Frame();
        double[] later = [.. Enumerable.Range(0, STEADY_FRAMES).Select(_ => Frame()).Order()];
        // The median of the five later frames, which a single slow one can't shift. Frames of 15,
        // 16, 16, 17 and 19 ms give 16, so a first frame of 22 ms lies 6 ms over it and the worst
        // later one 3 ms.
        double steady = later[STEADY_FRAMES / 2];

        // Removed before the next hero comes, so that the ships don't pile up and slow the later
        // measurements.
        EngineObject.DestroyNow(view.obj);
        ship.Dispose();
        return (first - steady, later[^1] - steady);
    }

    /// <summary>
    /// The game is told that 1/60 s has passed however long the step takes; the result is the real
    /// time spent.
    /// </summary>
    private static double Frame()
    {
        long start = Stopwatch.GetTimestamp();
        App.Step(1 / 60f);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
