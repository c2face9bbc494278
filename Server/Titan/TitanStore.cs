namespace Server;

/// <summary>
/// The titans of all seasons: one for each division of ten players, who wear it down together. A division holds the real players of a
/// league and simulated ones in the places that are left.
/// </summary>
public sealed class TitanStore : Store
{
    /// <summary>The season's last day is for rest and rewards.</summary>
    private const int DAYS_OF_REST = 1;

    private const int A_DAY = 24 * 3600, ASK_SOON = 60;

    /// <summary>After a season with real players the next titan lasts for so many of their mean battles.</summary>
    private const int BATTLES_PER_TITAN = 28;

    /// <summary>
    /// Nobody takes more in a day than this part of what the league's titan is made to bear, which is thirty middling battles. So there is
    /// room for the best player of the league, also when he has grown by a season, and none for a fleet that was only claimed.
    /// </summary>
    private const int FEWEST_DAYS = 3;

    public TitanStore(ServerState state) : base(state)
    {
        Database.Migrate("titans", """
            CREATE TABLE titan_divisions (
                id INTEGER PRIMARY KEY AUTOINCREMENT, season INTEGER NOT NULL, league INTEGER NOT NULL, ends INTEGER NOT NULL,
                durability INTEGER NOT NULL, remaining INTEGER NOT NULL, simulated_until INTEGER NOT NULL,
                is_paid INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE titan_members (
                division INTEGER NOT NULL, client_id INTEGER NOT NULL, damage INTEGER NOT NULL DEFAULT 0,
                battles INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (division, client_id));
            CREATE INDEX titan_members_by_player ON titan_members (client_id, division);
            """,
            """
            ALTER TABLE titan_members ADD COLUMN days INTEGER NOT NULL DEFAULT 0;
            ALTER TABLE titan_members ADD COLUMN latest_day INTEGER NOT NULL DEFAULT 0;
            UPDATE titan_members SET days = battles;
            """);
        state.Posts.On<TitanDamageMessage>(Strike);
        state.Boards.SupplyOwn(LeaderboardType.Titan, clientId => ReadBoard((uint)(FindDivision(clientId, Season.Number)?.Id ?? 0)));
        state.Boards.Supply(LeaderboardType.Titan, ReadBoard);
    }

    /// <summary>When the oldest season ends whose players are still to be paid; 0 for none.</summary>
    public int NextEnd => Database.Number("SELECT ends FROM titan_divisions WHERE is_paid = 0 ORDER BY ends");

    /// <summary>The season whose leagues are served, so that its number and theirs agree at every moment.</summary>
    private Occurrence Season => State.Content.Calendar.Titan.Get(State.Content.Titan.Revision);

    public TitanBattleInfo GetInfo(int clientId)
    {
        RemoteContent content = State.Content;
        Occurrence season = content.Calendar.Titan.Get(content.Titan.Revision);
        int now = State.Now, restBegins = season.End - DAYS_OF_REST * A_DAY;
        var info = new TitanBattleInfo
        {
            State = now < restBegins ? ServiceState.Active : ServiceState.Inactive,
            NextChangeTime = now < restBegins ? restBegins : season.End,
            Season = season.Number,
            NextSeasonStartTime = season.End,
            CurrentTryNum = now / A_DAY,
            NextTryTime = now - now % A_DAY + A_DAY,
        };
        if (JoinDivision(clientId, content.Titan, season) is { } division)
        {
            // The answer refills his lives, and nothing else does.
            Database.Execute(
                "UPDATE titan_members SET days = days + 1, latest_day = $3 WHERE division = $1 AND client_id = $2 AND latest_day <> $3",
                division.Id, clientId, info.CurrentTryNum);
            info.LeagueId = division.League;
            info.TitanDescription = new TitanDescription
                { MaxDurabilityLong = division.Durability, CurrentDurabilityLong = division.Remaining };
        }
        else
        {
            // His record will come with his next save, and tell his league.
            info.State = ServiceState.Inactive;
            info.NextChangeTime = now + ASK_SOON;
        }

        // The next season may have begun, and wait for its leagues.
        info.NextChangeTime = Math.Max(info.NextChangeTime, now + 1);
        info.NextSeasonStartTime = Math.Max(info.NextSeasonStartTime, now + 1);
        return info;
    }

    /// <summary>Pays the places of all seasons that are over, however long ago they ended.</summary>
    public void PayEnded() => State.DoEach(ReadDivisions("is_paid = 0 AND ends <= $1", State.Now), Pay);

    public override void ForgetFuture()
    {
        int now = State.Now;
        Database.Execute("DELETE FROM titan_divisions WHERE ends > $1", State.Content.Calendar.Titan.GetLatest(now).End + A_DAY);
        Database.Execute("DELETE FROM titan_members WHERE division NOT IN (SELECT id FROM titan_divisions)");
        Database.Execute("UPDATE titan_divisions SET is_paid = 0 WHERE ends > $1", now);
        Database.Execute("UPDATE titan_divisions SET simulated_until = $1 WHERE simulated_until > $2", now, now + A_DAY);
    }

    private void Pay(Division division)
    {
        bool hasFallen = Advance(division).Remaining <= 0;
        State.Boards.PayRanking(
            new Board(LeaderboardType.Titan, (uint)division.Id), division.Season,
            State.Content.Titan.TitanLeaguesInfo.Find(league => league.Id == division.League)?.rewards ?? [],
            (bracket, place) => new TitanRewardMessage([.. bracket.items, .. hasFallen ? bracket.bonusItems : []], place), division.Ends);
        Database.Execute("UPDATE titan_divisions SET is_paid = 1 WHERE id = $1", division.Id);
    }

    private static TitanLeagueInfo? LeagueFor(int level, TitanConfig config) =>
        config.TitanLeaguesInfo.Find(league => league.MinLevel <= level && level <= league.MaxLevel);

    private static double LevelsOutside(TitanLeagueInfo league, int level) =>
        Math.Max(Math.Max(league.MinLevel - level, level - league.MaxLevel), 0);

    /// <summary>
    /// Only a blow against the running season's titan counts. It never heals one, and takes no more than the player's fleet can.
    /// </summary>
    private void Strike(TitanDamageMessage blow)
    {
        Occurrence season = Season;
        if (blow.Damage <= 0 || blow.Season != season.Number || State.Now >= season.End
            || FindDivision(blow.SenderId, season.Number) is not { } found || MostDamage(blow.SenderId, found) is not { } most)
        {
            return;
        }

        Division division = Advance(found);
        long damage = Math.Min(blow.Damage, most);
        Database.Execute(
            "UPDATE titan_members SET damage = min(damage + $3, $4), battles = battles + 1 WHERE division = $1 AND client_id = $2",
            division.Id, blow.SenderId, damage, division.Durability);
        Database.Execute("UPDATE titan_divisions SET remaining = max(remaining - $2, 0) WHERE id = $1", division.Id, damage);
    }

    /// <summary>
    /// What the player's next blow can take; null when he has no life left. Lives come back on each day on which his game asks for the
    /// titan. It may tell of its battles days later, so all of the season's count together.
    /// </summary>
    private long? MostDamage(int clientId, Division division)
    {
        BattleJudge judge = State.Get<BattleJudge>();
        TitanLeagueInfo? league = State.Content.Titan.TitanLeaguesInfo.Find(league => league.Id == division.League);
        if (judge.IsLenient || league == null)
            return division.Durability;

        (int days, int battles, long dealt) = Database.Query(
            "SELECT days, battles, damage FROM titan_members WHERE division = $1 AND client_id = $2",
            row => (row.GetInt32(0), row.GetInt32(1), row.GetInt64(2)), division.Id, clientId).Single();
        if (battles >= days * State.Content.General.Titan.Lives)
            return null;

        long ofDay = league.Durability / FEWEST_DAYS;
        return Math.Min(judge.MostDamage(clientId), Math.Clamp(days * ofDay - dealt, 0, ofDay));
    }

    /// <summary>
    /// The player's division with its titan as it is now. The first time in a season fixes his league. Null before that is known.
    /// </summary>
    private Division? JoinDivision(int clientId, TitanConfig config, Occurrence season) => Database.Transaction<Division?>(() =>
    {
        if (FindDivision(clientId, season.Number) is { } known)
            return Advance(known);
        if (State.Population.FindReal(clientId) is not { } player || LeagueFor(player.Level, config) is not { } league)
            return null;

        Division division = ReadDivisions("season = $1 AND league = $2 ORDER BY id DESC LIMIT 1", season.Number, league.Id)
            .Where(latest => MembersOf(latest.Id).Count(member => !Population.IsSimulated(member.Id)) < config.DivisionSize)
            .Select(latest => (Division?)latest).FirstOrDefault() ?? Found(league, season, config.DivisionSize);

        // A real player takes the place of the simulated one who has done least.
        if (MembersOf(division.Id) is var members && members.Count >= config.DivisionSize)
        {
            Member leaving = members.FindAll(member => Population.IsSimulated(member.Id)).MinBy(member => member.Damage);
            Database.Execute("DELETE FROM titan_members WHERE division = $1 AND client_id = $2", division.Id, leaving.Id);
        }

        Database.Execute("INSERT INTO titan_members (division, client_id) VALUES ($1, $2)", division.Id, clientId);
        return Advance(division);
    });

    private Division Found(TitanLeagueInfo league, Occurrence season, int size)
    {
        long durability = GetDurability(league, season.Number - 1);
        Database.Execute(
            "INSERT INTO titan_divisions (season, league, ends, durability, remaining, simulated_until) VALUES ($1, $2, $3, $4, $4, $5)",
            season.Number, league.Id, season.End, durability, season.Start);
        Division division = ReadDivisions("season = $1 ORDER BY id DESC LIMIT 1", season.Number)[0];
        HashSet<int> busy = [.. Database.Query(
            "SELECT client_id FROM titan_members JOIN titan_divisions ON division = id WHERE season = $1",
                row => row.GetInt32(0), season.Number)];
        List<SimulatedPlayer> candidates = new Dice(division.Id, season.Number).Shuffle(State.Population.Simulated);
        foreach (SimulatedPlayer member in candidates
            .OrderBy(player => busy.Contains(player.ClientId)).ThenBy(player => LevelsOutside(league, player.Level)).Take(size))
        {
            Database.Execute("INSERT INTO titan_members (division, client_id) VALUES ($1, $2)", division.Id, member.ClientId);
        }

        return division;
    }

    /// <summary>The league's own figure, until its players have shown what they can do.</summary>
    private long GetDurability(TitanLeagueInfo league, int lastSeason)
    {
        (long Damage, long Battles) all = Database.Query(
            """
            SELECT coalesce(sum(damage), 0), coalesce(sum(battles), 0) FROM titan_members JOIN titan_divisions ON division = id
            WHERE season = $1 AND league = $2 AND battles > 0
            """,
            row => (row.GetInt64(0), row.GetInt64(1)), lastSeason, league.Id)[0];
        return all.Battles == 0 ? league.Durability
            : Math.Clamp(all.Damage / all.Battles * BATTLES_PER_TITAN, league.Durability / 2, league.Durability * 4);
    }

    /// <summary>Lets the simulated members fight up to now.</summary>
    private Division Advance(Division division)
    {
        int until = Math.Min(State.Now, division.Ends - DAYS_OF_REST * A_DAY);
        if (until <= division.SimulatedUntil)
            return division;

        return Database.Transaction(() =>
        {
            long remaining = division.Remaining;
            List<int> simulated = [.. MembersOf(division.Id).Select(member => member.Id).Where(Population.IsSimulated)];
            foreach ((int clientId, long blow) in TitanSiege.BlowsBetween(division, simulated, until))
            {
                long damage = Math.Min(blow, TitanSiege.GetReach(remaining, division.Durability));
                remaining -= damage;
                Database.Execute(
                    "UPDATE titan_members SET damage = damage + $3 WHERE division = $1 AND client_id = $2", division.Id, clientId, damage);
            }

            Database.Execute(
                "UPDATE titan_divisions SET remaining = $2, simulated_until = $3 WHERE id = $1", division.Id, remaining, until);
            return division with { Remaining = remaining, SimulatedUntil = until };
        });
    }

    private IEnumerable<Standing> ReadBoard(uint id) => ReadDivisions("id = $1", id).SelectMany(division =>
    {
        Advance(division);
        return MembersOf(division.Id).Select(member => new Standing(member.Id, member.Damage));
    });

    private Division? FindDivision(int clientId, int season) => ReadDivisions(
        "season = $1 AND id IN (SELECT division FROM titan_members WHERE client_id = $2)", season, clientId)
        .Select(found => (Division?)found).FirstOrDefault();

    private List<Member> MembersOf(int division) => Database.Query(
        "SELECT client_id, damage FROM titan_members WHERE division = $1", row => new Member(row.GetInt32(0), row.GetInt64(1)), division);

    private List<Division> ReadDivisions(string condition, params object?[] values) => Database.Query(
        $"SELECT id, season, league, ends, durability, remaining, simulated_until FROM titan_divisions WHERE {condition}",
        row => new Division(
            row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt64(4), row.GetInt64(5), row.GetInt32(6)),
        values);

    /// <summary>Ten players and their titan.</summary>
    /// <param name="Ends">When the season is over, in Unix seconds.</param>
    /// <param name="SimulatedUntil">Up to when the simulated members have fought.</param>
    public readonly record struct Division(int Id, int Season, int League, int Ends, long Durability, long Remaining, int SimulatedUntil);

    private readonly record struct Member(int Id, long Damage);
}
