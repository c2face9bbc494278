/*
 * Times a battle frame by frame. Run brings the game to the lobby, enters battles and plays each
 * for 600 frames through a FrameLedger, first without drawing and then in a window. Play collects
 * the times and Spread turns them into a median and a 99th percentile. The ledger also sorts
 * frames into steady and eventful ones, from which InWindow reports allocations.
 */
using System.Diagnostics;
using Tests;

namespace Bench;

/// <summary>A seeded battle of eight ships with its HUD: first the game's own work, then whole frames in a window.</summary>
public sealed class SceneBench : IBenchmark
{
    private const int FRAMES = 600;

    public string Name => "Scene: a battle of eight ships";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        GameContent.Load();
        GameCore.Create();
        FrameLedger.Await(new LoadUITask().Run());
        PlayerStart.Begin();
        FrameLedger.Await(GameStateTransitionTask.Start(GameState.Lobby));

        // Taken right before entering the battle, so that loading the interface and reaching the
        // lobby are not counted.
        long start = Stopwatch.GetTimestamp();
        FrameLedger.EnterBattle(fast: true);
        report.Row("three waves, from the lobby to the first picture", $"{Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms", "2 s");
        // This battle is played and its times dropped, so that first-time costs stay out of the
        // next one, which is reported.
        Play(new FrameLedger());
        FrameLedger.EnterBattle(fast: true);
        report.Row("a frame at double speed without drawing", Spread(Play(new FrameLedger()).Whole), "6 ms");
        // Needs the battle entered above, since SwapShip takes its unit from there.
        report.Measure("a ship put on the field and taken off", SwapShip, "3 ms");
        if (DrawingBench.Peer(report))
            FrameTimer.InWindow(report, () => InWindow(report));
    }

    private static void InWindow(Report report)
    {
        // The first battle in a window compiles the shaders and fills the caches.
        FrameLedger.EnterBattle(fast: true);
        Play(new FrameLedger());

        // A ledger of its own, so that the counts below leave out the warm-up battle.
        var ledger = new FrameLedger();
        FrameLedger.EnterBattle(fast: true);
        (double[] whole, double[] own, int drawCalls) = Play(ledger);
        report.Row("a whole frame at double speed, 1280 × 720, four samples and glow", Spread(whole), "33 ms");
        report.Row("the main thread's work in it, without the wait for the picture", Spread(own), Backend.gpu.software ? "" : "6 ms");
        report.Row("draw calls", $"{drawCalls} at most", "250");
        // With 500 steady frames and 3 faults, 497 allocate nothing; the bytes are the sum over
        // the faults.
        report.Row(
            $"the {ledger.SteadyFrames} steady frames of those {FRAMES}: ships drift, shots fly, fires burn, numbers rise, clocks tick",
            $"{ledger.SteadyFrames - ledger.Faults.Count} allocate nothing, all together {ledger.Faults.Sum(fault => fault.Bytes):N0} B",
            "0 B");
        // Needs at least one eventful frame, as no values have neither a mean nor a maximum.
        report.Row(
            $"the other {ledger.Eventful.Count}: an ability begins, fires, lands or ends, an effect or text is made, " +
            "health or conditions change",
            $"mean {ledger.Eventful.Average():N0} B, at most {ledger.Eventful.Max():N0} B");
    }

    /// <summary>
    /// The caller must have entered a battle; recording starts once the wave has been awaited.
    /// Times are returned in the order of the frames.
    /// </summary>
    private static (double[] Whole, double[] Own, int DrawCalls) Play(FrameLedger ledger)
    {
        FrameLedger.AwaitWave();
        double[] whole = new double[FRAMES];
        double[] own = new double[FRAMES];
        int drawCalls = 0;
        for (int frame = 0; frame < FRAMES; frame++)
        {
            whole[frame] = ledger.Step();
            // Read before the next step, while the figure belongs to this frame: 20 ms with 14 ms
            // of presenting leaves 6 ms.
            own[frame] = whole[frame] - FrameStats.MillisecondsOf(FrameStats.Phase.Present);
            drawCalls = Math.Max(drawCalls, Rendering.drawCalls);
        }

        return (whole, own, drawCalls);
    }

    /// <summary>
    /// Sorts the caller's array in place, so the order of frames is lost. The array must hold
    /// FRAMES values: of 600, index 300 is the median and 594 the 99th percentile.
    /// </summary>
    private static string Spread(double[] times)
    {
        Array.Sort(times);
        return $"median {times[FRAMES / 2]:0.00} ms, 99th percentile {times[FRAMES * 99 / 100]:0.00} ms";
    }

    /// <summary>
    /// Destroys the ship's object and disposes of the ship in the same call, so repetitions leave
    /// no ships behind.
    /// </summary>
    private static void SwapShip()
    {
        var ship = new Ship(BattleCore.Aggressors[0].Units[0].Instance);
        EngineObject.DestroyNow(BattleObjects.Instance.Launch(ship, null, BattleSettings.Instance.Animations.DefaultController)!.obj);
        ship.Dispose();
    }
}
