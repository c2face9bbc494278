using System.Diagnostics;

namespace Bench;

/// <summary>A seeded battle of eight ships at double speed: first the game's own work, then whole frames in a window.</summary>
public sealed class SceneBench : IBenchmark
{
    private const string FLEET = "Windlass,Plumbline,Sleetfox,Descant";
    private const string WAVE = "Hailboar,Tinderbox,Glissade,Antiphon";
    private const int FRAMES = 600;
    private const float STEP = 1 / 60f;

    public string Name => "Scene: a battle of eight ships";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        GameContent.Load();
        var opening = BattleScene.Open();
        StepUntil(() => !opening.waiting);

        report.Row("three waves, from the start to the first picture", $"{Milliseconds(Enter):0} ms", "2 s");
        Play();
        Enter();
        report.Row("a frame without drawing", Play(), "6 ms");
        report.Measure("a ship put on the field and taken off", SwapShip, "3 ms");
        if (!DrawingBench.Peer(report))
            return;

        FrameTimer.InWindow(report, drawingThread: true, () =>
        {
            Enter();
            report.Row("a whole frame at 1280 × 720, four samples and glow", $"{Play()}, {Rendering.drawCalls} draw calls", "33 ms, 250 draw calls");
        });
    }

    private static void Enter()
    {
        if (ArenaMain.Current)
            BattleCore.Shutdown();

        App.Step(STEP);
        SeededRandom.SeedAll(1);
        var (teams, options) = (BattleSetup.Parse(FLEET, $"{WAVE}/{WAVE}/{WAVE}"), LocalSettings.Instance.GetSettings(BattleType.Custom));
        (options.AutoBattle, options.FastBattle) = (true, true);
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        BattleCore.Start();
        StepUntil(() => ArenaMain.Current!.IsInit);
    }

    private static string Play()
    {
        var (times, quietFrames) = (new double[FRAMES], 0);
        for (int frame = 0; frame < FRAMES; frame++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            times[frame] = Milliseconds(static () => App.Step(STEP));
            quietFrames += GC.GetAllocatedBytesForCurrentThread() == bytes ? 1 : 0;
        }

        Array.Sort(times);
        return $"median {times[FRAMES / 2]:0.00} ms, 99th percentile {times[FRAMES * 99 / 100]:0.00} ms, {quietFrames} of {FRAMES} allocate nothing";
    }

    private static void SwapShip()
    {
        var ship = new Ship(BattleCore.Aggressors[0].Units[0].Instance);
        EngineObject.DestroyNow(BattleObjects.Instance.Launch(ship, null, BattleSettings.Instance.Animations.DefaultController)!.obj);
        ship.Dispose();
    }

    private static void StepUntil(Func<bool> condition)
    {
        while (!condition())
            App.Step(STEP);
    }

    private static double Milliseconds(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
