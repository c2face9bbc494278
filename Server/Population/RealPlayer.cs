namespace Server;

/// <summary>A player as his committed record shows him.</summary>
public sealed class RealPlayer : KnownPlayer
{
    private readonly StoredRecord m_record;

    /// <summary>Waits for the design tables.</summary>
    public RealPlayer(ServerState state, int clientId, StoredRecord record) : base(state, clientId)
    {
        m_record = record;
        StoredFleet fleet = record.ReadFleet(state);
        (Heroes, Crew, MaxWaves) = (fleet.Heroes, fleet.Crew, fleet.Destroyer?.MaxWavesCompleted ?? -1);
        Deck = Heroes.GetDefaultDecks(1)[0];
    }

    public override string Name => Summary.Name ?? "";
    public override int Level => Summary.Level;
    public override HeroInstanceDeck Deck { get; }
    public override Crew Crew { get; }

    /// <summary>All his ships and fleets.</summary>
    public HeroCollection Heroes { get; }

    public PlayerSummary Summary => m_record.Summary;

    public override PlayerInfo Info => new(
        ClientId, Name, Summary.AvatarData, LastSeen, Deck, Heroes.GetGrandArenaDefenseDecks(), Level, Summary.VIPLevel, namePrefix: null,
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

    protected override HeroInstanceDeck DefenceDeck =>
        Heroes.GetInstanceDeck(Heroes.PlayerProfileDefenseDeck) is var defence && !defence.IsEmpty() ? defence : Deck;

    private int MaxWaves { get; }
    private long LastSeen => State.ToDeviceTicks(State.Accounts.LastSeen(ClientId));

    protected override Predicate<int> GetBelongings()
    {
        Dictionary<int, long> stock = m_record.ReadStock();
        return item => stock.GetValueOrDefault(item) > 0;
    }
}
