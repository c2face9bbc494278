/*
 * Separates the cost of weapon code from that of moving objects. On one firing range, Run measures
 * frames with nothing added, with bare moving triggers and with real shots, at single and double
 * speed; the last row less the middle one is the weapons' share. MeasureFrames launches, steps and
 * clears away. Salvos and changing strips are timed afterwards, each in its own way.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>What the weapons' own code costs beside the same number of bare objects that the engine moves and tests.</summary>
public sealed class VolleyBench : IBenchmark
{
    private const string FLEET = "Windlass,Windlass,Windlass,Windlass";
    private const int BULLETS = 60, MISSILES = 40, STRIPS = 20, FRAMES = 300;
    private const float FRAME = 1 / 60f;

    // Slow enough to stay in flight for the whole measurement.
    private const float SPEED = 0.5f;

    public string Name => "Scene/Volley";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        GameContent.Load();
        var range = FiringRange.Open(BattleSetup.Parse(FLEET, FLEET));
        // The ship is asked for below only when the range is ready.
        while (!range.IsReady)
            App.Step(FRAME);

        Ship caster = range.GetShip(BattleSide.Agressor, BattlePos.Front);
        foreach (float scale in (float[])[1, 2])
        {
            Time.scale = scale;
            report.Row($"eight ships, a frame at speed {scale}", MeasureFrames(() => { }));
            report.Row($"with {BULLETS + MISSILES} bare triggers that move", MeasureFrames(LaunchBare));
            report.Row($"with {BULLETS} bullets and {MISSILES} missiles", MeasureFrames(() => Launch(caster)), "1 ms more than bare, 0 B");
        }

        // The loop ends at double speed; the salvos and strips are measured at normal speed.
        Time.scale = 1;
        MeasureSalvo(report, caster);
        MeasureStrips(report);
        range.Close();
        EngineObject.DestroyNow(BattleScene.Instance?.obj);
    }

    /// <summary>
    /// Lays the shots out in rows of ten: index 37 is column 7 of row 3, so x = 7.7 - 5 = 2.7 and y
    /// = 2.1 - 3 = -0.9.
    /// </summary>
    private static Vector3 StartOf(int index) => new(index % 10 * 1.1f - 5, index / 10 * 0.7f - 3, -2.5f);

    /// <summary>
    /// The first 60 indices are bullets and the other 40 missiles. Each effect must have a
    /// LifeTime, but of FxBullet and FxMissile only those present are started. The speed is set
    /// before Action, so that the shot starts out slow.
    /// </summary>
    private static void Launch(Unit caster)
    {
        for (int i = 0; i < BULLETS + MISSILES; i++)
        {
            SceneObject shot = Fx.Spawn(DataLoader.LoadAbilityEffect(i < BULLETS ? "kit_bullet" : "kit_missile"), StartOf(i))!;
            shot.Get<LifeTime>()!.Reset(100);
            shot.Get<FxBullet>()?.SetSpeed(SPEED);
            shot.Get<FxBullet>()?.Action(caster, Vector3.forward, null, null);
            shot.Get<FxMissile>()?.SetSpeed(SPEED);
            shot.Get<FxMissile>()?.Action(caster, StartOf(i) + Vector3.forward * 20, default);
        }
    }

    /// <summary>
    /// Matches Launch in number, starting points and speed, leaving out the weapons' components.
    /// The objects go into the effects folder, which MeasureFrames destroys.
    /// </summary>
    private static void LaunchBare()
    {
        for (int i = 0; i < BULLETS + MISSILES; i++)
        {
            BareMover shot = new SceneObject("bare", SceneFolder.GetForBattleEffects()).Add<BareMover>();
            shot.transform.position = StartOf(i);
            SphereCollider trigger = shot.Add<SphereCollider>();
            trigger.isTrigger = true;
            trigger.radius = 0.2f;
        }
    }

    /// <summary>
    /// Steps 100 frames uncounted after the launch, then times 300 one by one. The folder is
    /// destroyed at the end, so the next measurement starts without these shots; for that reason
    /// launchers must ask for the folder again and not keep it.
    /// </summary>
    private static string MeasureFrames(Action launch)
    {
        launch();
        for (int i = 0; i < FRAMES / 3; i++)
            App.Step(FRAME);

        var frames = new List<Measurement>(FRAMES);
        // Times a fixed number of frames. Measurement.Of would choose the number itself, and the
        // shots might not stay in flight that long.
        for (int i = 0; i < FRAMES; i++)
            frames.Add(Once(static () => App.Step(FRAME)));

        EngineObject.DestroyNow(SceneFolder.GetForBattleEffects().obj);
        return $"{Median(frames)}";
    }

    private static void MeasureSalvo(Report report, Unit caster)
    {
        List<Measurement> launches = [];
        for (int i = 0; i < 50; i++)
        {
            launches.Add(Once(() =>
            {
                FxMissiles salvo = Fx.Spawn(DataLoader.LoadAbilityEffect("kit_salvo"))!.Get<FxMissiles>()!;
                salvo.SetCount(10);
                salvo.Action(caster, Vector3.forward * 9, default);
            }));
            // Clearing away is outside the timed call, so the row holds the launch alone.
            EngineObject.DestroyNow(SceneFolder.GetForBattleEffects().obj);
        }

        report.Row("launching a salvo of ten", $"{Median(launches)}", "3 ms");
    }

    private static void MeasureStrips(Report report)
    {
        List<CurveToMesh> strips =
            [.. Enumerable.Range(0, STRIPS).Select(_ => new SceneObject("strip", SceneFolder.GetForBattleEffects()).Add<CurveToMesh>())];
        report.Measure($"{STRIPS} strips that change", () => strips.ForEach(static strip =>
        {
            // Switches x between two values, such as 0 and 1, so that the mesh is built for a new
            // end point.
            strip.EndPoint = strip.EndPoint with { x = 1 - strip.EndPoint.x };
            strip.GenerateMesh();
        }), "0.3 ms");
    }

    /// <summary>
    /// Times a single call, for work that cannot be repeated freely. The clock is started last and
    /// read first, so reading the byte counter is not timed.
    /// </summary>
    private static Measurement Once(Action call)
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        call();
        return new Measurement(Stopwatch.GetElapsedTime(start).TotalSeconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }

    /// <summary>
    /// Sorts times and bytes separately, so the two figures may come from different calls. Of 300
    /// values it takes index 150, the upper of the middle two; an empty list throws.
    /// </summary>
    private static Measurement Median(List<Measurement> all) =>
        new(all.Select(one => one.Seconds).Order().ElementAt(all.Count / 2), all.Select(one => one.Bytes).Order().ElementAt(all.Count / 2));

    private sealed class BareMover : Component
    {
        protected override void OnFixedStep() => transform.Translate(Vector3.forward * (SPEED * Time.delta));
    }
}
