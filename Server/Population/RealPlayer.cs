/*
 * Shows a player from two halves of his public copy: the summary, which comes ready to use, and
 * the fleet, which stays as bytes until somebody asks for a deck or the crew. Card and Statistics
 * need the summary alone. The decks, Crew and Info go through one lazy value, which ReadDefence
 * fills by joining the stored decks, the ships and the crew. Whatever touches design data first
 * waits for the tables, and so may block its caller.
 */
namespace Server;

/// <summary>A player as the public copy of his record shows him.</summary>
public sealed class RealPlayer : KnownPlayer
{
    /// <summary>
    /// Made once, even if several threads ask together. If the reading throws, the same exception
    /// comes back at each later access.
    /// </summary>
    private readonly Lazy<Defence> m_defence;

    /// <param name="fleet">A <see cref="PublicFleet"/>, which is read once somebody asks for a ship. Null for a player without one.</param>
    public RealPlayer(ServerState state, int clientId, PublicPlayer known, byte[]? fleet) : base(state, clientId)
    {
        Known = known;
        m_defence = new Lazy<Defence>(() => ReadDefence(fleet));
    }

    public PublicPlayer Known { get; }
    public override string Name => Known.Name;
    public override int Level => Known.Level;
    public override float Power => Known.Power;
    public override HeroInstanceDeck Deck => m_defence.Value.Strongest;
    public override Crew Crew => m_defence.Value.Crew;

    /// <summary>What he flies in the arena.</summary>
    public HeroInstanceDeck ArenaDeck => m_defence.Value.Arena;

    /// <summary>What defends him in the war of the clans.</summary>
    public HeroInstanceDeck ClanWarDeck => m_defence.Value.ClanWar;

    public override PlayerInfo Card => new(
        ClientId, Name, Look<AvatarData>(Known.AvatarId), State.ToDeviceTicks(State.Accounts.LastSeen(ClientId)), deck: null, decks: null,
        Level, Known.VipLevel, namePrefix: null, Known.TitleId, crew: null, Look<FrameData>(Known.FrameId));

    public override PlayerInfo Info
    {
        get
        {
            // Card builds a new object at each call, so filling in the fleets here changes nobody
            // else's.
            PlayerInfo info = Card;
            info.Deck = Deck;
            info.Decks = [.. m_defence.Value.GrandArena];
            info.Crew = Crew;
            return info;
        }
    }

    public override PlayerProfileStats Statistics
    {
        get
        {
            var stats = new PlayerProfileStats
            {
                UserId = ClientId,
                VipLevel = Known.VipLevel,
                FleetPower = Known.FleetPower,
                TotalShipsUnlocked = Known.ShipCount,
                TotalShipStarsCount = Known.Stars,
                DestroyerWavesPassedCount = Known.DestroyerWaves,
            };
            // Negative counters were set to 0 when the copy was made.
            stats.CopyCounters(Known.Counters);
            State.Population.Complete(stats);
            return stats;
        }
    }

    protected override int Experience => Known.Experience;
    protected override HeroInstanceDeck DefenceDeck => m_defence.Value.Profile;

    /// <summary>
    /// What he wears counts only if his stock held it too, since the worn ids were checked for
    /// their kind alone.
    /// </summary>
    protected override Predicate<int> GetBelongings() => Known.Looks.Contains;

    private T? Look<T>(int id) where T : ItemData
    {
        State.Options.Tables.Wait();
        return ItemData.Get(id) as T;
    }

    private Defence ReadDefence(byte[]? bytes)
    {
        State.Options.Tables.Wait();
        // Without bytes he gets no ships, empty decks and an empty grand arena list, not null.
        PublicFleet fleet = bytes == null ? new PublicFleet() : Rududa.Deserialize<PublicFleet>(bytes)!;
        fleet.Ships.ForEach(ship => ship.Crew = fleet.Crew);
        var ships = new HeroCollection { Heroes = fleet.Ships };
        // The stored decks hold only ids, with each ship kept once, so one that flies in both
        // arena and profile is found twice in the same collection.
        return new Defence(
            fleet.Crew, ships.GetInstanceDeck(fleet.Strongest), ships.GetInstanceDeck(fleet.Arena), ships.GetInstanceDeck(fleet.ClanWar),
            ships.GetInstanceDeck(fleet.Profile), fleet.GrandArena.ConvertAll(ships.GetInstanceDeck));
    }

    private sealed record Defence(
        Crew Crew, HeroInstanceDeck Strongest, HeroInstanceDeck Arena, HeroInstanceDeck ClanWar, HeroInstanceDeck Profile,
        List<HeroInstanceDeck> GrandArena);
}
