namespace Server;

/// <summary>
/// The arena's seasons. A season's first call puts a player into a league and into one of its divisions, where simulated players fill the
/// places that no real one has. Of each player it is known which battle he was sent last, so that an outcome counts only once.
/// </summary>
public sealed class ArenaStore : Store
{
    private const int DAY = 24 * 3600;
    private const double LEAST_SHARE = 0.2, MOST_SHARE = 0.95;
    
    /// <summary>A whole streak, and some who were sent away.</summary>
    private const int OPPONENTS_REMEMBERED = 20;

    private const int CHOICE = 4;

    /// <summary>By how much an opponent is at least stronger than the one who was beaten before him.</summary>
    private const float GROWTH = 1.01f;


    public ArenaStore(ServerState state) : base(state)
    {
        Database.Migrate("arena", """
            CREATE TABLE arena_divisions (
                id INTEGER PRIMARY KEY AUTOINCREMENT, season INTEGER NOT NULL, ends INTEGER NOT NULL, league INTEGER NOT NULL,
                power REAL NOT NULL, is_paid INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE arena_players (
                client INTEGER NOT NULL, season INTEGER NOT NULL, division INTEGER NOT NULL, points INTEGER NOT NULL, pick INTEGER NOT NULL,
                battle INTEGER NOT NULL, streak INTEGER NOT NULL, losses INTEGER NOT NULL, has_fought INTEGER NOT NULL,
                opponents TEXT NOT NULL, is_met INTEGER NOT NULL, PRIMARY KEY (client, season));
            """,
            """
            ALTER TABLE arena_players ADD COLUMN enemy_power REAL NOT NULL DEFAULT 0;
            ALTER TABLE arena_players ADD COLUMN beaten_power REAL NOT NULL DEFAULT 0;
            """,
            "ALTER TABLE arena_players ADD COLUMN since INTEGER NOT NULL DEFAULT 0");
        state.Boards.Supply(LeaderboardType.CurrentArena, division => ReadDivision((int)division));
        state.Boards.SupplyOwn(LeaderboardType.CurrentArena, client => ReadDivision(FindLatest(client)?.Division ?? 0));
        state.Boards.Supply(LeaderboardType.GlobalArena, _ => ReadSeason());
        state.Population.Completing += Complete;
    }

    /// <summary>When the next season has to be paid, if anybody plays in one.</summary>
    public int? NextPayment => Database.Query(
        "SELECT ends FROM arena_divisions WHERE is_paid = 0 ORDER BY ends LIMIT 1", row => (int?)row.GetInt32(0)).FirstOrDefault();

    private ArenaConfig Config => State.Content.Arena;

    public override void ForgetFuture()
    {
        Database.Execute("DELETE FROM arena_divisions WHERE ends > $1", State.Content.Calendar.Arena.GetLatest(State.Now).End + DAY);
        Database.Execute("DELETE FROM arena_players WHERE division NOT IN (SELECT id FROM arena_divisions)");
        Database.Execute("UPDATE arena_divisions SET is_paid = 0 WHERE ends > $1", State.Now);
        Database.Execute("UPDATE arena_players SET since = 0 WHERE since > $1", State.Now);
    }

    /// <summary>Pays the seasons that have ended, however long ago.</summary>
    public void PayDue()
    {
        if (NextPayment <= State.Now)
            State.DoEach(ReadDivisions("is_paid = 0 AND ends <= $1 ORDER BY ends, id", State.Now), Pay);
    }

    /// <summary>Applies what the player tells of his last battle, and answers with his standing and his next one.</summary>
    /// <param name="isFirstBattle">He has never fought here, and so meets somebody weak.</param>
    public ArenaInfoFull Play(int clientId, ArenaState? told, bool isFirstBattle)
    {
        PayDue();
        Occurrence season = FindSeason();
        State.Options.Tables.Wait();
        float power = State.Population.PowerOf(clientId);
        return Database.Transaction(() =>
        {
            if (told != null && Find(clientId, told.SeasonNumber) is { } last
                && (last.Pick, last.Battle) == (told.PickNumber, told.BattleNumber))
            {
                Apply(last, told.Result);
            }

            ArenaPlayer player = Find(clientId, season.Number) ?? Join(clientId, season, power);
            ArenaLeagueConfig league = LeagueOf(Config, ReadDivisions("id = $1", player.Division)[0].League);
            if (!player.HasFought && !league.Match(power))
            {
                // His first question may have come before his first commit, which tells what he has.
                player = Join(clientId, season, power);
                league = LeagueOf(Config, power);
            }

            int today = State.Now / DAY;
            if (player.Pick != today)
            {
                player.Pick = today;
                player.BeginStreak();
            }

            PlayerInfo? opponent = player.Streak < league.GetMaxStreak() ? MeetOpponent(player, league, power, isFirstBattle) : null;
            Save(player);
            return new ArenaInfoFull
            {
                IsActive = true,
                State = ServiceState.Active,
                SeasonNumber = season.Number,
                NextStateChange = season.End,
                NextStart = season.End,
                PickNumber = today,
                PickEndTime = (today + 1) * DAY,
                BattleNumber = player.Battle,
                LastVictory = player.Battle - player.Losses,
                StreakLength = player.Streak,
                Enemy = opponent,
                Points = player.Points,
                PointReward = league.GetPointsWithPenalty(player.Streak, player.Losses),
                Rank = PlaceOf(player),
                LeagueId = league.Id,
                DivisionId = player.Division,
                PlayerPower = power,
            };
        });
    }

    /// <summary>Begins the streak anew.</summary>
    public void Restart(int clientId) => Database.Transaction(() =>
    {
        if (FindLatest(clientId) is not { } player)
            return 0;

        player.BeginStreak();
        player.Battle++;
        return Save(player);
    });

    private void Pay(Division division)
    {
        List<ArenaLeagueReward> brackets = LeagueOf(Config, division.League).LeagueRewards;
        HashSet<int> fighters = [.. Database.Query(
            "SELECT client FROM arena_players WHERE division = $1 AND has_fought", row => row.GetInt32(0), division.Id)];

        // Whoever has fought is paid, also one who has never won: for that he needs a score.
        List<Standing> lines = ReadDivision(division.Id).ConvertAll(line => line with { Score = line.Score + 1 });
        State.Boards.PayRanking(
            new Board(LeaderboardType.CurrentArena, (uint)division.Id), division.Season, brackets,
            (bracket, rank) => new ArenaRewardMessage(bracket.items, rank), division.Ends, fighters.Contains, lines);
        Database.Execute("UPDATE arena_divisions SET is_paid = 1 WHERE id = $1", division.Id);
    }

    private static ArenaLeagueConfig LeagueOf(ArenaConfig config, int id) =>
        config.Leagues.Find(league => league.Id == id) ?? config.Leagues.LastOrDefault() ?? new ArenaLeagueConfig();

    /// <summary>A simulated player's points: each day another share of what a whole streak brings, spread over the hours.</summary>
    private static int GetPoints(int simulatedId, ArenaLeagueConfig league, Occurrence season, int time)
    {
        int fullStreak = Enumerable.Range(0, league.GetMaxStreak()).Sum(league.GetPoints);
        double points = 0;
        for (int day = season.Start; day < Math.Min(time, season.End); day += DAY)
        {
            double share = LEAST_SHARE + (MOST_SHARE - LEAST_SHARE) * new Dice(simulatedId, season.Number, day / DAY).Share();
            points += fullStreak * share * Math.Min(time - day, DAY) / DAY;
        }

        return (int)points;
    }

    /// <summary>
    /// The season whose rules are in service. Clients wait only a moment for those of a new one, so they are published before anybody hears
    /// of it.
    /// </summary>
    private Occurrence FindSeason()
    {
        CalendarEntry seasons = State.Content.Calendar.Arena;
        if (Config.Revision != seasons.GetLatest(State.Now).Number)
            State.Publisher.Publish();
        return seasons.Get(Config.Revision);
    }

    private void Apply(ArenaPlayer player, ArenaState.ResultType result)
    {
        Division division = ReadDivisions("id = $1", player.Division)[0];
        ArenaLeagueConfig league = LeagueOf(Config, division.League);
        if (result == ArenaState.ResultType.None || division.IsPaid)
            return;

        // Nobody wins without a ship or in no time. It counts as a defeat, since a game sends what isn't answered for ever.
        if (result == ArenaState.ResultType.Victory
            && !State.Get<BattleJudge>().CanWin(player.Client, battles: 1, State.Now - player.Since, player.EnemyPower))
        {
            result = ArenaState.ResultType.Defeat;
        }

        // Only a new number tells the game that it was heard.
        player.Battle++;
        player.Since = State.Now;
        if (result == ArenaState.ResultType.Repick || player.Streak >= league.GetMaxStreak())
        {
            player.IsMet = true;
        }
        else if (result == ArenaState.ResultType.Victory)
        {
            player.Points += league.GetPointsWithPenalty(player.Streak, player.Losses);
            player.Losses = 0;
            player.IsMet = true;
            player.BeatenPower = player.Opponents.Count > 0 && State.Population.Find(player.Opponents[^1]) is { } beaten
                ? FleetPowerOf(beaten, player.EnemyPower)
                : player.EnemyPower;
            player.Streak++;
        }
        else
        {
            player.Losses++;
        }

        player.HasFought |= result != ArenaState.ResultType.Repick;
        Save(player);
    }

    /// <summary>The opponent stays the same until he was beaten, sent away, or the day is over.</summary>
    private PlayerInfo MeetOpponent(ArenaPlayer player, ArenaLeagueConfig league, float power, bool isFirstBattle)
    {
        if (player.IsMet || player.Opponents.Count == 0 || State.Population.Find(player.Opponents[^1]) is not { Power: > 0 } opponent)
        {
            // The window that the page names. In the highest leagues few players are just that strong, so simulated ones grow into it.
            (float min, float max) = (league.GetEnemyMinPower(power, player.Streak), league.GetEnemyMaxPower(power, player.Streak));
            min = Math.Clamp(player.BeatenPower * GROWTH, min, max);
            var dice = new Dice(player.Client, player.Season, player.Pick, player.Battle);
            float wanted = min + (isFirstBattle ? 0 : (max - min) * (float)dice.Share());
            opponent = State.Population.Near(min, max, CHOICE, [player.Client, .. player.Opponents], dice.Next(int.MaxValue))
                .MinBy(other => (FleetPowerOf(other, wanted) <= player.BeatenPower, Math.Abs(FleetPowerOf(other, wanted) - wanted)))!;
            player.EnemyPower = opponent is RealPlayer ? FleetPowerOf(opponent, wanted) : wanted;
            player.Opponents = [.. player.Opponents.Append(opponent.ClientId).TakeLast(OPPONENTS_REMEMBERED)];
            player.IsMet = false;
        }

        if (opponent is not RealPlayer real)
            return State.Population.CardWithFleet(opponent, player.EnemyPower);

        PlayerInfo info = real.Info;
        info.Deck = real.ArenaDeck;
        info.Decks = null;
        return info;
    }

    /// <summary>A real player's is as he has left it.</summary>
    private HeroInstanceDeck FleetOf(KnownPlayer opponent, float power) =>
        opponent is RealPlayer real ? real.ArenaDeck : State.Population.FleetOf(opponent.ClientId, power);

    private float FleetPowerOf(KnownPlayer opponent, float power) => HeroPower.GetPower(FleetOf(opponent, power));

    /// <summary>Into a division of his league that still has a place.</summary>
    private ArenaPlayer Join(int clientId, Occurrence season, float power)
    {
        int league = (Config.Leagues.Find(league => league.Match(power)) ?? LeagueOf(Config, 0)).Id;
        int division = Database.Number("""
            SELECT id FROM arena_divisions WHERE season = $1 AND league = $2
            AND (SELECT COUNT(*) FROM arena_players WHERE division = id) < $3 ORDER BY id LIMIT 1
            """, season.Number, league, Config.DivisionSize);
        if (division == 0)
        {
            Database.Execute(
                "INSERT INTO arena_divisions (season, ends, league, power) VALUES ($1, $2, $3, $4)",
                season.Number, season.End, league, power);
            division = Database.Number("SELECT last_insert_rowid()");
        }

        return new ArenaPlayer
            { Client = clientId, Season = season.Number, Division = division, Battle = 1, IsMet = true, Since = State.Now };
    }

    private List<Standing> ReadDivision(int id)
    {
        if (ReadDivisions("id = $1", id) is not [var division])
            return [];

        List<Standing> lines = ReadPoints("division = $1", id);
        ArenaLeagueConfig league = LeagueOf(Config, division.League);
        Occurrence season = State.Content.Calendar.Arena.Get(division.Season);
        lines.AddRange(Population.Neighbours(division.Power).Take(Config.DivisionSize - lines.Count)
            .Select(other => new Standing(other, GetPoints(other, league, season, State.Now))));
        return lines;
    }

    /// <summary>Everybody who plays in the season.</summary>
    private IEnumerable<Standing> ReadSeason()
    {
        ArenaConfig config = Config;
        Occurrence season = State.Content.Calendar.Arena.Get(config.Revision);
        return ReadPoints("season = $1", season.Number)
            .Concat(Population.Neighbours(0).Select(other =>
                new Standing(other, GetPoints(other, LeagueOf(config, Population.StrengthOf(other)), season, State.Now))));
    }

    private static ArenaLeagueConfig LeagueOf(ArenaConfig config, float power) =>
        config.Leagues.Find(league => league.Match(power)) ?? LeagueOf(config, 0);

    /// <summary>Adds league and place to what a profile shows. A simulated player has them among those who are like him.</summary>
    private void Complete(PlayerProfileStats stats)
    {
        if (FindLatest(stats.UserId) is { } player)
        {
            stats.ArenaLeagueId = ReadDivisions("id = $1", player.Division)[0].League;
            stats.CurrentArenaPlace = 1 + PlaceOf(player);
        }
        else if (Population.IsSimulated(stats.UserId))
        {
            ArenaConfig config = Config;
            float power = Population.StrengthOf(stats.UserId);
            ArenaLeagueConfig league = LeagueOf(config, power);
            Occurrence season = State.Content.Calendar.Arena.Get(config.Revision);
            int own = GetPoints(stats.UserId, league, season, State.Now);
            stats.ArenaLeagueId = league.Id;
            stats.CurrentArenaPlace = 1 + Population.Neighbours(power).Take(config.DivisionSize)
                .Count(other => GetPoints(other, league, season, State.Now) > own);
        }
    }

    /// <summary>Within his division, from 0.</summary>
    private int PlaceOf(ArenaPlayer player) =>
        State.Boards.Read(new Board(LeaderboardType.CurrentArena, (uint)player.Division)).FindIndex(line => line.Id == player.Client);

    private ArenaPlayer? Find(int client, int season) => ReadPlayer("client = $1 AND season = $2", client, season);

    private List<Standing> ReadPoints(string condition, int value) => Database.Query(
        $"SELECT client, points FROM arena_players WHERE {condition}", row => new Standing(row.GetInt32(0), row.GetInt32(1)), value);

    private ArenaPlayer? FindLatest(int client) => ReadPlayer("client = $1 ORDER BY season DESC LIMIT 1", client);

    private ArenaPlayer? ReadPlayer(string condition, params object?[] values) => Database.Query(
        $"""
        SELECT client, season, division, points, pick, battle, streak, losses, has_fought, opponents, is_met, enemy_power, beaten_power,
            since
        FROM arena_players WHERE {condition}
        """,
        row => new ArenaPlayer
        {
            Client = row.GetInt32(0),
            Season = row.GetInt32(1),
            Division = row.GetInt32(2),
            Points = row.GetInt32(3),
            Pick = row.GetInt32(4),
            Battle = row.GetInt32(5),
            Streak = row.GetInt32(6),
            Losses = row.GetInt32(7),
            HasFought = row.GetBoolean(8),
            Opponents = IdList.Read(row.GetString(9)),
            IsMet = row.GetBoolean(10),
            EnemyPower = row.GetFloat(11),
            BeatenPower = row.GetFloat(12),
            Since = row.GetInt32(13),
        },
        values).FirstOrDefault();

    private int Save(ArenaPlayer player) => Database.Execute(
        "INSERT OR REPLACE INTO arena_players VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11, $12, $13, $14)",
        player.Client, player.Season, player.Division, player.Points, player.Pick, player.Battle, player.Streak, player.Losses,
        player.HasFought, IdList.Write(player.Opponents), player.IsMet, player.EnemyPower, player.BeatenPower, player.Since);

    private List<Division> ReadDivisions(string condition, int value) => Database.Query(
        $"SELECT id, season, ends, league, power, is_paid FROM arena_divisions WHERE {condition}",
        row => new Division(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetFloat(4), row.GetBoolean(5)), value);

    /// <param name="Power">That of the player who opened it. The simulated ones are like him.</param>
    private sealed record Division(int Id, int Season, int Ends, int League, float Power, bool IsPaid);

    private sealed class ArenaPlayer
    {
        public required int Client { get; init; }
        public required int Season { get; init; }
        public required int Division { get; init; }
        public int Points { get; set; }

        /// <summary>The day whose opponents he meets.</summary>
        public int Pick { get; set; }

        /// <summary>The battle that he was sent last.</summary>
        public int Battle { get; set; }

        /// <summary>When he could begin it, in Unix seconds.</summary>
        public int Since { get; set; }

        public int Streak { get; set; }

        /// <summary>Since the last victory.</summary>
        public int Losses { get; set; }

        public bool HasFought { get; set; }

        /// <summary>The last one is the present one, unless <see cref="IsMet"/>.</summary>
        public List<int> Opponents { get; set; } = [];

        /// <summary>The last opponent is done with.</summary>
        public bool IsMet { get; set; }

        /// <summary>Of the present opponent's fleet, which doesn't grow with the player's.</summary>
        public float EnemyPower { get; set; }

        /// <summary>That of the one who was beaten last in this streak.</summary>
        public float BeatenPower { get; set; }

        public void BeginStreak()
        {
            Streak = 0;
            BeatenPower = 0;
            IsMet = true;
        }
    }
}
