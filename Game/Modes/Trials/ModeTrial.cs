using System.Globalization;

namespace Game.Modes;

/// <summary>
/// <c>--headless --mode NAME [--level N] [--repeat COUNT] [--seed N]</c>: how a player of a level fares in a mode. In every round
/// he has other ships, which have grown as <c>run grow</c> lets them, and fights through the mode's own start. Each mode has a subclass
/// beside it, which is found by its name.
/// </summary>
public abstract class ModeTrial
{
    // A player who has got further has more ships to choose from.
    private static readonly LinearTableFunction s_shipsByLevel = new() { list = [new(1, 5), new(10, 5), new(20, 12)] };

    private readonly List<Step> m_steps = [];

    /// <summary>As the command line has it.</summary>
    public abstract string Name { get; }

    protected static PlayerData Me => PlayerData.Current;

    /// <summary>What stands behind the name, each after a colon.</summary>
    private string[] Arguments { get; set; } = [];

    /// <summary>Draws what the mode leaves to chance; the same seed brings the same round again.</summary>
    protected Random Luck { get; private set; } = new(0);

    public static string Run(string name, int level, int rounds, int seed)
    {
        List<ModeTrial> known =
        [
            .. typeof(ModeTrial).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ModeTrial)))
                .Select(type => (ModeTrial)Activator.CreateInstance(type)!),
        ];
        string[] words = name.Split(':');
        ModeTrial trial = known.Find(trial => trial.Name == words[0])
            ?? throw new ScriptException($"--mode {string.Join('|', known.Select(trial => trial.Name))}");

        trial.Arguments = words[1..];

        // The log of every hit would drown the report, and it costs more than the battle.
        InitKzLog.UserLogsEnabled = Switches.Has("verbose");

        // The trial takes the ships away that a named profile has won, and lessons would hold a new one back.
        DataSync.PlayerData!.Detach();
        Me.Tutorial.CompleteEverything();
        if (Me.Level < level)
            RecordCommands.Level([level.ToString(CultureInfo.InvariantCulture)]);
        for (int round = 0; round < rounds; round++)
        {
            SeededRandom.SeedAll(seed + round);
            trial.Luck = new Random(seed + round);
            trial.DrawShips(level);
            trial.PlayRound();
        }

        return $"{name}, level {level}, {rounds} rounds from seed {seed}\n{trial}";
    }

    public override string ToString()
    {
        var all = new Step("all");
        m_steps.ForEach(all.Add);
        return string.Join('\n', [.. m_steps, all]);
    }

    protected int Argument(int place, int unset) =>
        int.TryParse(Arguments.ElementAtOrDefault(place), CultureInfo.InvariantCulture, out int value) ? value : unset;

    /// <summary>Plays the mode once, as far as it goes in a day.</summary>
    protected abstract void PlayRound();

    /// <summary>Fights one battle to its end and counts it.</summary>
    /// <param name="step">Battles with the same name are added up.</param>
    /// <param name="start">The mode's own way into the battle.</param>
    /// <param name="interfere">Is called before every step of the battle.</param>
    protected BattleResult Fight(string step, Func<bool> start, Action<BattleInstance>? interfere = null)
    {
        if (!start())
            throw new ScriptException($"The mode \"{Name}\" has refused a battle");

        HeadlessBattleDriver driver = BareBattle.Start();
        BattleResult result = driver.Finish(interfere);
        if (m_steps.Find(known => known.Name == step) is not { } sum)
            m_steps.Add(sum = new Step(step));
        sum.Add(result, driver.Elapsed);
        BareBattle.Leave();
        return result;
    }

    /// <summary>Puts these ships into a fleet, and no others.</summary>
    protected static void Fill(HeroDeck deck, IReadOnlyList<HeroInstance> ships)
    {
        for (int place = 0; place < deck.Size; place++)
            deck.SetAtSlot(ships.ElementAtOrDefault(place)?.Id ?? HeroCollection.INVALID_ID, place);
    }

    [DevSwitch("mode")]
    private static string Open(string[] words) => Run(
        words.FirstOrDefault()
            ?? "", Switches.Number("level", 1), Switches.Number("repeat", 1), Switches.Number("seed", Random.Shared.Next(1_000_000)));

    /// <summary>Gives the player other ships, which have grown to a level.</summary>
    /// <param name="level">At most the player's own.</param>
    /// <param name="fits">Leaves out ships that the mode doesn't admit.</param>
    protected void DrawShips(int level, Predicate<HeroData>? fits = null)
    {
        HeroData[] choice = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady && fits?.Invoke(ship) != false)];
        Luck.Shuffle(choice);
        Me.HeroCollection.Heroes.Clear();
        foreach (HeroData ship in choice.Take((int)s_shipsByLevel.Evaluate(level)))
            Me.HeroCollection.Add(ship.Id);
        GrowCommand.Grow([level.ToString(CultureInfo.InvariantCulture)]);
    }

    /// <summary>Battles that are judged together.</summary>
    private sealed class Step(string name)
    {
        private readonly List<double> m_seconds = [];
        private int m_won, m_timeouts;

        public string Name => name;

        public void Add(BattleResult result, double seconds)
        {
            m_seconds.Add(seconds);
            m_won += result.EndType == BattleEndType.Victory ? 1 : 0;
            m_timeouts += result.Timeout ? 1 : 0;
        }

        public void Add(Step other)
        {
            m_seconds.AddRange(other.m_seconds);
            m_won += other.m_won;
            m_timeouts += other.m_timeouts;
        }

        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"{name,-12}{m_seconds.Count,6} fought{Percent,6:0} % won{Median,6:0} s{m_timeouts,5} out of time");

        private double Percent => 100.0 * m_won / Math.Max(m_seconds.Count, 1);

        private double Median => m_seconds.Order().ElementAtOrDefault(m_seconds.Count / 2);
    }
}
