using System.Diagnostics;

namespace Tests;

/// <summary>
/// What the frames of a staged battle allocate. A frame of a running wave is steady unless something happens in it: an ability is begun,
/// fires, lands or ends, an effect or a floating text is made, or a ship's health or conditions change, or a window opens or closes. In
/// steady frames ships drift, shots travel, fires burn out, numbers rise, sounds start, clocks tick and the record is checked for changes.
/// </summary>
public sealed class FrameLedger
{
    private const string FLEET = "Windlass,Plumbline,Sleetfox,Descant";
    private const string WAVE = "Hailboar,Tinderbox,Glissade,Antiphon";
    private const float STEP = 1 / 60f;
    private const int PATIENCE_MS = 60_000;

    public int SteadyFrames { get; private set; }

    /// <summary>The steady frames that allocated.</summary>
    public List<(int Frame, long Bytes)> Faults { get; } = [];

    /// <summary>The bytes of each frame in which something happened.</summary>
    public List<long> Eventful { get; } = [];

    private static BattleInstance? RunningBattle =>
        ArenaMain.Current?.Instance is { State: BattleInstanceState.RoundActive, Round.State: RoundState.Run } battle ? battle : null;

    /// <summary>Goes from the lobby, or the battle before, into a seeded battle of eight ships on automatic.</summary>
    public static void EnterBattle(bool fast, string fleet = FLEET, string wave = WAVE)
    {
        if (ArenaMain.Current)
            Await(GameStateTransitionTask.Start(GameState.Lobby));

        SeededRandom.SeedAll(1);
        var teams = BattleSetup.Parse(fleet, $"{wave}/{wave}/{wave}");
        SettingsForBattleType options = LocalSettings.Instance.GetSettings(BattleType.Custom);
        options.AutoBattle = true;
        options.FastBattle = fast;
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        GameStateTransitionTask.Start(GameState.Battle);
        StepUntil(() => ArenaMain.Current is { IsInit: true });
    }

    /// <summary>Plays until the first shots may be fired.</summary>
    public static void AwaitWave() => StepUntil(() => RunningBattle is not null);

    public static void Await(TaskBase task) => StepUntil(() => task.HasFinished);

    /// <summary>Plays one frame, and answers its milliseconds.</summary>
    public double Step()
    {
        int state = State();
        long before = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        App.Step(STEP);
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (State() != state)
        {
            Eventful.Add(bytes);
            return milliseconds;
        }

        if (bytes > 0)
            Faults.Add((SteadyFrames + Eventful.Count, bytes));
        SteadyFrames++;
        return milliseconds;
    }

    public static int State()
    {
        if (RunningBattle is not { } battle)
            return Time.frame;

        var state = new HashCode();
        state.Add((battle.ActionCount, Fx.Spawned));
        foreach (Window window in UICore.Instance.ActiveWindows)
            state.Add((window, window.CWindowState));
        foreach (UseAbility use in battle.Actions.OfType<UseAbility>())
            state.Add((use, use.HitNumber, use.Sequences.Count(run => run.State > UseActionSequenceState.CreateEffect)));
        foreach (Unit unit in battle.Battlefield.GetAllUnits())
            state.Add((unit.Health, unit.Shield, unit.Conditions.Entries.Length));
        return state.ToHashCode();
    }

    private static void StepUntil(Func<bool> condition)
    {
        for (long end = Environment.TickCount64 + PATIENCE_MS; !condition(); App.Step(STEP))
        {
            if (Environment.TickCount64 > end)
                throw new TimeoutException("The battle does not begin.");
        }
    }
}
