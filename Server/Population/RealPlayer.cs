namespace Server;

/// <summary>A player as his committed record shows him.</summary>
public sealed class RealPlayer : KnownPlayer
{
    /// <summary>Waits for the design tables.</summary>
    public RealPlayer(ServerState state, int clientId, StoredRecord record) : base(state, clientId)
    {
        Summary = record.Summary;
        StoredFleet fleet = record.ReadFleet(state);
        Heroes = fleet.Heroes;
        Crew = fleet.Crew;
        MaxWaves = fleet.Destroyer?.MaxWavesCompleted ?? -1;
        Deck = Heroes.GetDefaultDecks(1)[0];
    }

    public override string Name => State.Records.Clean(Summary.Name) ?? "";
    public override int Level => Summary.Level;
    public override HeroInstanceDeck Deck { get; }
    public override Crew Crew { get; }

    /// <summary>All his ships and fleets.</summary>
    public HeroCollection Heroes { get; }

    /// <summary>What he flies in the arena; the strongest four while he has chosen nothing.</summary>
    public HeroInstanceDeck ArenaDeck => FleetOf(Heroes.ArenaDeck);

    public PlayerSummary Summary { get; }

    public override PlayerInfo Info => new(
        ClientId, Name, Summary.AvatarData, LastSeen, Deck, KeepOnce(Heroes.GetGrandArenaDefenseDecks()), Level,
            Summary.VIPLevel, namePrefix: null,
        Summary.EquippedTitleId, Crew, Summary.FrameData);

    public override PlayerProfileStats Statistics
    {
        get
        {
            var stats = new PlayerProfileStats
            {
                UserId = ClientId,
                VipLevel = Summary.VIPLevel,
                FleetPower = Summary.PlayerFleetPower > 0 ? Summary.PlayerFleetPower : Heroes.GetSummaryPower(),
                TotalShipsUnlocked = Heroes.Count,
                TotalShipStarsCount = (int)Heroes.Heroes.Sum(hero => hero.RankExWithUpgradeLevel),
                DestroyerWavesPassedCount = MaxWaves,
            };
            stats.CopyCounters(Summary.PlayerProfileStorage ?? new PlayerProfileStorage());
            State.Population.Complete(stats);
            return stats;
        }
    }

    protected override int Experience => Summary.Experience;

    protected override HeroInstanceDeck DefenceDeck => FleetOf(Heroes.PlayerProfileDefenseDeck);

    private int MaxWaves { get; }
    private long LastSeen => State.ToDeviceTicks(State.Accounts.LastSeen(ClientId));

    protected override Predicate<int> GetBelongings()
    {
        // The record itself is large, and rarely asked for.
        Dictionary<int, long> stock = State.Records.Find(ClientId)?.ReadStock() ?? [];
        return item => stock.GetValueOrDefault(item) > 0;
    }

    /// <summary>A record may name a ship in several places, but nobody meets it twice.</summary>
    private static List<HeroInstanceDeck> KeepOnce(List<HeroInstanceDeck> fleets)
    {
        var flying = new HashSet<int>();
        foreach (HeroInstanceDeck fleet in fleets)
        {
            for (int place = 0; place < fleet.Size; place++)
            {
                if (fleet[place] is { } ship && !flying.Add(ship.Id))
                    fleet[place] = null;
            }
        }

        return fleets;
    }

    private HeroInstanceDeck FleetOf(HeroDeck deck) =>
        KeepOnce([Heroes.GetInstanceDeck(deck)])[0] is var fleet && !fleet.IsEmpty() ? fleet : Deck;
}
