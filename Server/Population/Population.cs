namespace Server;

/// <summary>
/// Everybody whom a player can meet: 300 simulated players, the same in every mode and after every restart, and the real ones as their
/// committed records show them. Whatever tells of a fleet waits for the design tables.
/// </summary>
public sealed class Population : Store
{
    /// <summary>Real accounts never come so far.</summary>
    public const int FIRST_ID = 1_000_001;

    public const int COUNT = 300;

    /// <summary>Stands for a simulated player who is yet to be chosen.</summary>
    public const int NOBODY = 0;

    /// <summary>The power of the strongest simulated fleet.</summary>
    public const float STRONGEST = 47_000;

    private const float WEAKEST = 200, NEW_FLEET = 320, STEP_OF_LEVEL = 0.05f;

    // Has no factor in common with the count, so every strength occurs once, in an order that doesn't show.
    private const int STRENGTH_STEP = 119;

    private const int REAL_OPPONENTS = 100;

    private readonly string[] m_names;
    private readonly Lazy<SimulatedPlayer>[] m_simulated;

    public Population(ServerState state) : base(state)
    {
        using var names = new StreamReader(typeof(Population).Assembly.GetManifestResourceStream("names.txt")!);
        m_names = names.ReadToEnd().Split([',', '\n'], StringSplitOptions.TrimEntries);
        m_simulated = [.. Enumerable.Range(0, COUNT).Select(index => new Lazy<SimulatedPlayer>(() => Make(index)))];
        Database.Migrate("simulated_acts", "CREATE TABLE simulated_acts (client_id INTEGER PRIMARY KEY, time INTEGER NOT NULL)");
    }

    /// <summary>
    /// Adds what a mode knows about a player, by <see cref="PlayerProfileStats.UserId"/>: his league and place, for example.
    /// </summary>
    public event Action<PlayerProfileStats>? Completing;

    /// <summary>The clan of a real or a simulated player, or null. The feature that has clans sets it.</summary>
    public Func<int, ClanDescriptionBase?> ClanOf { get; set; } = _ => null;

    /// <summary>Of the simulated players.</summary>
    public IReadOnlyList<string> Names => m_names;

    public IEnumerable<SimulatedPlayer> Simulated => m_simulated.Select(player => player.Value);

    public static bool IsSimulated(int id) => id is >= FIRST_ID and < FIRST_ID + COUNT;

    /// <summary>Null for a real player before his first commit, and for an id that nobody has.</summary>
    public KnownPlayer? Find(int id) => IsSimulated(id) ? FindSimulated(id) : FindReal(id);

    public SimulatedPlayer? FindSimulated(int id) => IsSimulated(id) ? m_simulated[id - FIRST_ID].Value : null;

    public RealPlayer? FindReal(int id) => State.Get<PublicPlayers>().Find(id);

    /// <summary>Of one fleet, as battles count it; that of four new ships for a player who has none.</summary>
    public float PowerOf(int id) => Find(id) is { Power: > 0 and var power } ? power : NEW_FLEET;

    /// <summary>
    /// Different players whose fleets lie in a window of power; in one case of three a real one, if any fits. Where the window holds too
    /// few, the nearest ones fill up, so that the answer is never shorter than asked for.
    /// </summary>
    /// <param name="except">The caller, and whoever else must not come.</param>
    /// <param name="seed">The same one gives the same players again.</param>
    public List<KnownPlayer> Near(float min, float max, int count, IReadOnlyCollection<int> except, int seed)
    {
        var dice = new Dice(seed);
        List<int> others = [.. Enumerable.Range(0, COUNT).Where(index => !except.Contains(FIRST_ID + index)).OrderBy(DistanceOf)];

        // Steps of level make a fleet a little stronger or weaker than it was meant to be.
        Queue<KnownPlayer> simulated = Fitting(others.TakeWhile(index => DistanceOf(index) <= max * STEP_OF_LEVEL).Select(At));
        Queue<KnownPlayer> real = Fitting(State.Accounts.LatestActive(REAL_OPPONENTS).Except(except).Select(FindReal).OfType<RealPlayer>());
        List<KnownPlayer> found = [];
        while (found.Count < count && simulated.Count + real.Count > 0)
            found.Add((real.Count > 0 && (simulated.Count == 0 || dice.Next(3) == 0) ? real : simulated).Dequeue());

        found.AddRange(others.Select(At).Except(found).Take(count - found.Count));
        return found;

        KnownPlayer At(int index) => m_simulated[index].Value;

        float DistanceOf(int index) => Math.Max(Math.Max(min - GetStrength(index), GetStrength(index) - max), 0);

        Queue<KnownPlayer> Fitting(IEnumerable<KnownPlayer> players) =>
            new(dice.Shuffle(players.Where(player => player.Power > 0 && player.Power >= min && player.Power <= max)));
    }

    /// <summary>The ids of the simulated players with the most similar fleets, the nearest first. They never change.</summary>
    public static IEnumerable<int> Neighbours(float power) =>
        Enumerable.Range(0, COUNT).OrderBy(index => MathF.Abs(GetStrength(index) - power)).Select(index => FIRST_ID + index);

    /// <summary>What a simulated player's fleet was made to be worth, which is known before it is made.</summary>
    public static float StrengthOf(int simulatedId) => GetStrength(simulatedId - FIRST_ID);

    /// <summary>
    /// A player's strongest four, grown or shrunk to a power, for a mode that needs an exact strength. They fly without their crew, whose
    /// help would come on top: don't send it along.
    /// </summary>
    public HeroInstanceDeck FleetOf(int id, float power) =>
        Find(id) is { } player ? FleetBuilder.Scale(player.Deck, power, crew: null) : new HeroInstanceDeck();

    /// <summary>Somebody with a fleet of a wanted power, and without his crew. None of its ships is above its commander.</summary>
    public PlayerInfo CardWithFleet(KnownPlayer player, float power)
    {
        PlayerInfo card = player.Card;
        card.Deck = FleetOf(player.ClientId, power);
        card.Level = card.Deck.HeroesAsList.Select(ship => ship.Level).Append(card.Level).Max();
        return card;
    }

    /// <summary>Whether a player doesn't want to hear of another.</summary>
    public bool HasBlocked(int id, int other) => FindReal(id)?.Known.Blacklist.Contains(other) == true;

    /// <summary>Without waiting for the fleet of a simulated player whom nobody has asked for yet.</summary>
    public string? NameOf(int id) => IsSimulated(id) ? m_names[id - FIRST_ID] : FindReal(id)?.Name;

    public override void ForgetFuture() => Database.Execute("DELETE FROM simulated_acts WHERE time > $1", State.Now);

    /// <summary>When a simulated player last did something that others noticed; 0 for never.</summary>
    internal int LastActOf(int id) => Database.Number("SELECT time FROM simulated_acts WHERE client_id = $1", id);

    internal void NoteAct(int id) => Database.Execute("INSERT OR REPLACE INTO simulated_acts VALUES ($1, $2)", id, State.Now);

    internal void Complete(PlayerProfileStats stats) => Completing?.Invoke(stats);

    /// <summary>In even ratios, so that any window of five percent to either side holds about as many players.</summary>
    private static float GetStrength(int index) =>
        WEAKEST * MathF.Pow(STRONGEST / WEAKEST, index * STRENGTH_STEP % COUNT / (COUNT - 1f));

    private SimulatedPlayer Make(int index)
    {
        State.Options.Tables.Wait();
        return new SimulatedPlayer(State, FIRST_ID + index, m_names[index], GetStrength(index));
    }
}
