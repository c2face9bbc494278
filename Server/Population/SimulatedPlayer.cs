namespace Server;

/// <summary>A player who exists on this server only. All about him follows from his id and the strength that comes with it.</summary>
public sealed class SimulatedPlayer : KnownPlayer
{
    private const int A_MINUTE = 60, A_DAY = 24 * 3600;
    private const int MOST_SESSIONS_A_DAY = 4, SHORTEST_SESSION = 10, LONGEST_SESSION = 60;
    private const int DESTROYER_LEVEL = 15, CREW_LEVEL = 16, TITLE_LEVEL = 30, LEVELS_A_SHIPYARD_STEP = 25;
    private const double POWER_AT_MAX_LEVEL = 47_000, LEVEL_GROWTH = 0.85;
    private const float SHARE_OF_SECOND_FLEET = 0.9f, SHARE_OF_THIRD_FLEET = 0.8f, SHARE_OF_RESERVE = 0.5f, SHARE_OF_DESTROYER = 0.6f;

    private readonly AvatarData? m_avatar;
    private readonly FrameData? m_frame;
    private readonly int m_vipLevel, m_titleId;
    private readonly List<HeroInstanceDeck> m_fleets;
    private readonly List<HeroInstance> m_ships;

    public SimulatedPlayer(ServerState state, int id, string name, float power) : base(state, id)
    {
        Name = name;
        var dice = new Dice(id);
        Diligence = dice.Share();

        int typicalLevel = 1 + (int)(HeroStorage.Const.MaxLevel * Math.Pow(power / POWER_AT_MAX_LEVEL, LEVEL_GROWTH));
        Crew = MakeCrew(typicalLevel, Diligence);

        var builder = new FleetBuilder(dice.Shuffle(HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady)), Crew);
        m_fleets = [builder.Build(power), builder.Build(power * SHARE_OF_SECOND_FLEET), builder.Build(power * SHARE_OF_THIRD_FLEET)];
        m_ships = [.. m_fleets.SelectMany(fleet => fleet.HeroesAsList)];
        m_ships.AddRange(builder.BuildReserve(
            typicalLevel / 8, power / HeroDeckBase.DeckSize * SHARE_OF_RESERVE, 1 + typicalLevel / LEVELS_A_SHIPYARD_STEP));

        // No ship is ahead of its player.
        Level = Math.Min(m_ships.Select(ship => ship.Level).Append(typicalLevel).Max(), HeroStorage.Const.MaxLevel);

        Experience = dice.Next(Math.Max(GameParamsStorage.Player.GetExpForLevel(Level + 1), 1));
        double spends = dice.Share();
        m_vipLevel = Math.Min((int)(spends * spends * 12 * Math.Min(Level / 60.0, 1)) + Level / 30, 15);
        m_avatar = PickLook(AvatarStorage.Instance.Items, avatar => avatar.IsDefaultAvatar, ref dice);
        m_frame = PickLook(FrameStorage.Instance.Items, frame => frame.IsDefaultFrame, ref dice);
        List<PlayerTitleData> titles = [.. PlayerTitleStorage.Instance.Items.Where(title => !title.IsEvent)];
        m_titleId = Level >= TITLE_LEVEL && titles.Count > 0 && dice.Next(3) == 0 ? dice.Pick(titles).Id : -1;
    }

    public override string Name { get; }
    public override int Level { get; }
    public override HeroInstanceDeck Deck => m_fleets[0];
    public override Crew Crew { get; }

    /// <summary>How much he plays, from 0 to 1.</summary>
    public double Diligence { get; }

    public override PlayerInfo Info => new(
        ClientId, Name, m_avatar, State.ToDeviceTicks(LastSeen(State.Now)), Deck, [.. m_fleets], Level, m_vipLevel, namePrefix: null,
        m_titleId, Crew, m_frame);

    public override PlayerProfileStats Statistics
    {
        get
        {
            // What a player of this level has done, who reached it in so many days.
            int days = 1 + Level * Level / 41;
            var dice = new Dice(ClientId, Level);
            int battles = Times(30);
            var stats = new PlayerProfileStats
            {
                UserId = ClientId,
                VipLevel = m_vipLevel,
                FleetPower = FleetPower,
                TotalShipsUnlocked = m_ships.Count,
                TotalShipStarsCount = Stars,
                TotalArenaBattles = Times(5),
                TotalGrandArenaBattles = Level < 20 ? 0 : Times(3),
                ClanWarWinsCount = Level < 12 ? 0 : Times(1),
                ClanBossLastHitCount = Level < 12 ? 0 : Times(0.1),
                TitanMaxDamageAmount = Level < 18 ? 0 : (long)(Power * (20 + dice.Next(20))),
                DestroyerWavesPassedCount = DestroyerWaves,
                ContainerSimpleBlueOpenCount = Times(6),
                ContainerPremiumGoldOpenCount = Times(1 + m_vipLevel),
                ContainerRareRedOpenCount = Times(0.2) + State.Boards.GetMost(LeaderboardType.EventContainer, this),
                ContainerSkinVioletOpenCount = Times(0.1),
                BattlepassExpEarned = Times(60) + State.Boards.GetMost(LeaderboardType.BattlePass, this),
                CurrencyCreditsAcquired = Times(500L * (Level + 5)),
                CurrencyGoldAcquired = Times(270),
                TotalProfileBattlesWins = Times(0.3),
                TotalPiratesDestroyedCount = Times(2),
                TotalGunshipsDestroyedCount = battles * 3,
                TotalTanksDestroyedCount = battles * 2,
                TotalEcmShipsDestroyedCount = battles * 2,
                TotalGuardsDestroyedCount = battles,
                TotalEngineersDestroyedCount = battles,
            };
            stats.TotalArenaWins = stats.TotalArenaBattles * 6 / 10;
            stats.TotalGrandArenaWins = stats.TotalGrandArenaBattles / 2;
            stats.TotalShipsDestroyedCount = battles * 9;
            State.Population.Complete(stats);
            return stats;

            int Times(double perDay) => (int)Math.Min(days * perDay * (0.5 + Diligence / 2 + dice.Share() / 4), int.MaxValue);
        }
    }

    protected override int Experience { get; }

    /// <summary>What all his ships are worth.</summary>
    public float FleetPower => m_ships.Sum(ship => ship.Power);

    /// <summary>Those of all his ships.</summary>
    public int Stars => m_ships.Sum(ship => ship.Rank);

    /// <summary>The levels of the ship factory, over all ships.</summary>
    public int FactoryLevels => m_ships.Sum(ship => ship.UpgradeLevel - 1);

    /// <summary>
    /// The best run of his destroyer, as his profile tells it; -1 without one. After a won run the next one goes on counting.
    /// </summary>
    public int DestroyerWaves => Level < DESTROYER_LEVEL ? -1 : 1 + Level / 10;

    /// <summary>Grows with his fleet, from the level on at which players get one.</summary>
    public int DestroyerPower => Level < DESTROYER_LEVEL ? 0 : (int)(Power * SHARE_OF_DESTROYER);

    /// <summary>When he was last playing; now, while he plays.</summary>
    public int LastSeen(int now) =>
        LatestSessions(now).Select(session => session.End).Append(State.Population.LastActOf(ClientId)).Max(time => Math.Min(time, now));

    /// <summary>By his hours alone, so that to ask it of everybody costs the database nothing.</summary>
    public bool IsOnline(int now) => LatestSessions(now).Any(session => session.End >= now);

    /// <summary>
    /// He does something that another player notices, perhaps outside his hours:
    /// whoever has just joined a clan was not last seen yesterday.
    /// </summary>
    public void Appear() => State.Population.NoteAct(ClientId);

    /// <summary>The seconds that he has played between two moments.</summary>
    public int PlayedBetween(int from, int until) => Enumerable.Range(from / A_DAY - 1, Math.Max(until / A_DAY - from / A_DAY + 2, 0))
        .SelectMany(SessionsOf).Sum(session => Math.Max(Math.Min(session.End, until) - Math.Max(session.Start, from), 0));

    private IEnumerable<(int Start, int End)> LatestSessions(int now) =>
        Enumerable.Range(now / A_DAY - 2, 3).SelectMany(SessionsOf).Where(session => session.Start <= now);

    /// <summary>He keeps to his hours, more or less.</summary>
    private IEnumerable<(int Start, int End)> SessionsOf(int day)
    {
        int count = 1 + (int)(Diligence * MOST_SESSIONS_A_DAY);
        for (int i = 0; i < count; i++)
        {
            var habit = new Dice(ClientId, i);
            var today = new Dice(ClientId, i, day);
            int start = day * A_DAY + habit.Next(A_DAY) + today.Next(LONGEST_SESSION * A_MINUTE);
            yield return (start, start + (SHORTEST_SESSION + today.Next(LONGEST_SESSION - SHORTEST_SESSION)) * A_MINUTE);
        }
    }

    protected override Predicate<int> GetBelongings() => item => item == m_avatar?.Id || item == m_frame?.Id || item == m_titleId;

    private static Crew MakeCrew(int level, double diligence)
    {
        float trained = Math.Clamp((level - CREW_LEVEL) / (float)(HeroStorage.Const.MaxLevel - CREW_LEVEL), 0, 1);
        int levelOfEach = (int)(CrewStorage.Const.MaxLevel * trained * (0.6 + 0.4 * diligence));
        var crew = new Crew();
        crew.Members.AddRange(CrewStorage.Instance.Items.Select(member => new CrewMember { Id = member.Id, Level = levelOfEach }));
        crew.UpdateCrewBuff();
        return crew;
    }

    /// <summary>Half of the players keep to what everybody has.</summary>
    private static T? PickLook<T>(IEnumerable<T> all, Func<T, bool> isFree, ref Dice dice) where T : ItemData
    {
        List<T> free = [.. all.Where(isFree)], choice = dice.Next(2) == 0 && free.Count > 0 ? free : [.. all];
        return choice.Count == 0 ? null : dice.Pick(choice);
    }
}
