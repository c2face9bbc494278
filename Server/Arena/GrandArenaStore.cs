/*
 * Keeps one ladder per season on which real and simulated players stand together, scores the
 * fights that games tell of and remembers them for both sides. Play and ReadRecords call Settle
 * first, so that due attacks and payments are in the database before anything is read. ReadLadder
 * then builds the order anew from the stored rows and from points computed for the simulated
 * players. A place is a zero-based index into that list, and offers, gains and fleet counts all
 * start from it. Changes to a player are made on a LadderPlayer in memory and count for the next
 * reading of the ladder once Save has written them.
 */
namespace Server;

/// <summary>The grand arena's ladder, its fights and what both sides read of them later.</summary>
public sealed partial class GrandArenaStore : Store
{
    private const int LOWEST_LEVEL = 20, POWER_OF_A_POINT = 100, MOST_POINTS_A_DAY = 60;
    /// <summary>
    /// REACH limits both how far up opponents are offered and how far around a defender his
    /// attackers are sought. RECORDS is the number of rows kept per player, in the fights as well
    /// as in the history.
    /// </summary>
    private const int OFFERED = 5, REACH = 25, LEAST_GAIN = 10, MOST_GAIN = 30, LOSS = 5, GAIN_OF_DEFENCE = 2, RECORDS = 200;

    private readonly Lazy<List<SimulatedPlayer>> m_simulated;

    public GrandArenaStore(ServerState state) : base(state)
    {
        // One of the steps reads who is in which clan.
        state.Get<Clans>();

        // Of a simulated player a season stores only what fights have changed.
        Database.Migrate("grand_arena", """
            CREATE TABLE grand_arena_players (
                client INTEGER NOT NULL, season INTEGER NOT NULL, points INTEGER NOT NULL, offered TEXT NOT NULL,
                last_delta INTEGER NOT NULL, has_fought INTEGER NOT NULL, PRIMARY KEY (client, season));
            CREATE TABLE grand_arena_fights (
                client INTEGER NOT NULL, fight TEXT NOT NULL, delta INTEGER NOT NULL, PRIMARY KEY (client, fight));
            CREATE TABLE grand_arena_records (
                id INTEGER PRIMARY KEY AUTOINCREMENT, client INTEGER NOT NULL, other INTEGER NOT NULL, time INTEGER NOT NULL,
                delta INTEGER NOT NULL, result INTEGER NOT NULL, is_defense INTEGER NOT NULL);
            CREATE INDEX grand_arena_records_of ON grand_arena_records (client, id);
            CREATE TABLE grand_arena_clock (until INTEGER NOT NULL);
            INSERT INTO grand_arena_clock VALUES (0);
            """,
            """
            ALTER TABLE grand_arena_players ADD COLUMN fights INTEGER NOT NULL DEFAULT 0;
            ALTER TABLE grand_arena_players ADD COLUMN offered_at INTEGER NOT NULL DEFAULT 0;
            """,
            """
            ALTER TABLE grand_arena_players ADD COLUMN clans TEXT NOT NULL DEFAULT '';
            UPDATE grand_arena_players SET clans = clan_id FROM clan_members WHERE client_id = client AND has_fought;
            """);
        // Filtered at the first reading of a ladder and kept from then on, so a level that changes
        // later moves nobody in or out.
        m_simulated = new(() => [.. State.Population.Simulated.Where(player => player.Level >= LOWEST_LEVEL)]);
        state.Boards.Supply(LeaderboardType.GrandArena, moment => ReadLadder(moment));
        state.Boards.Supply(LeaderboardType.GrandArenaClans, ReadClans);
        state.Population.Completing += stats =>
        {
            // A real player without a row this season isn't on the ladder, so the costly reading
            // is spared. For a simulated one below the lowest level FindIndex gives -1, which
            // becomes place 0.
            if (Population.IsSimulated(stats.UserId) || FindPlayer(stats.UserId, GetSeason(State.Now).Number) != null)
                stats.CurrentGrandArenaPlace = ReadLadder().FindIndex(line => line.Id == stats.UserId) + 1;
        };
    }

    private GrandArenaConfig Config => State.Content.General.GrandArenaConfig;

    /// <summary>
    /// For a clock that was set back: what lies too far ahead would otherwise count as done. Up to
    /// a day of lead is left alone, and so are rows of the next season. Scored fights stay, as they
    /// carry no time.
    /// </summary>
    public override void ForgetFuture()
    {
        Database.Execute("UPDATE grand_arena_clock SET until = $1 WHERE until > $2", State.Now, State.Now + DAY);
        Database.Execute("DELETE FROM grand_arena_players WHERE season > $1", GetSeason(State.Now).Number + 1);
        Database.Execute("DELETE FROM grand_arena_records WHERE time > $1", State.Now + DAY);
    }

    /// <summary>Scores the fight that the player tells of, and answers with his place and opponents.</summary>
    public GrandArenaInfo Play(int clientId, GrandArenaState? told)
    {
        Settle();
        // Needed by Join alone, for somebody who comes for the first time this season.
        float power = State.Population.PowerOf(clientId);
        return Database.Transaction(() =>
        {
            int season = GetSeason(State.Now).Number;
            LadderPlayer player = FindPlayer(clientId, season) ?? Join(clientId, season, power);
            bool isScored = told is { IsBattleResult: true } && Score(player, told);
            // A fight that is told twice isn't scored again, so by itself it leaves the offered
            // opponents as they are.
            if (isScored || told is { Repick: true } || player.Offered.Count == 0)
            {
                // The next opponents are those above the place that the fight has brought.
                Save(player);
                player.Offered = Offer(clientId);
                player.OfferedAt = State.Now;
            }
            // Also needed without a new offer, since Score can change LastDelta even when it
            // refuses a fight.
            Save(player);

            // Read again, because joining or fighting may have moved him since Score looked.
            List<Standing> ladder = ReadLadder();
            int place = ladder.FindIndex(line => line.Id == clientId);
            return new GrandArenaInfo
            {
                State = ServiceState.Active,
                Season = season,
                NextReward = GetMidnight(State.Now),
                Rank = place,
                Points = player.Points,
                LastDelta = player.LastDelta,
                Enemies = [.. player.Offered.Select(id => Describe(id, ladder, place)).OfType<PlayerLeaderboardInfo>()],
            };
        });
    }

    /// <summary>A page of the fights in which a player has attacked or was attacked, the newest first.</summary>
    public List<GrandArenaBattleRecord> ReadRecords(int clientId, int skip, int count)
    {
        Settle();
        // A negative skip or count is taken as 0. An opponent who can't be found still gets a card
        // with his id, so that the page keeps its line.
        return Database.Query(
            "SELECT other, time, delta, result, is_defense FROM grand_arena_records WHERE client = $1 ORDER BY id DESC LIMIT $2 OFFSET $3",
            row => new GrandArenaBattleRecord
            {
                EnemyInfo = State.Population.Find(row.GetInt32(0))?.Card ?? new PlayerInfo { ClientId = row.GetInt32(0), TitleId = -1 },
                BattleTs = row.GetInt32(1),
                ScoreDelta = row.GetInt32(2),
                Result = (GrandArenaState.ResultType)row.GetInt32(3),
                IsDefense = row.GetBoolean(4),
            },
            clientId, Math.Clamp(count, 0, RECORDS), Math.Max(skip, 0));
    }

    /// <summary>Gives every real player of this season the same points.</summary>
    public void SetPoints(int points) =>
        Database.Execute(
            "UPDATE grand_arena_players SET points = $1 WHERE season = $2 AND client < $3",
            points, GetSeason(State.Now).Number, Population.FIRST_ID);

    /// <summary>
    /// The midnight after the given time, even if that is a midnight itself: 90000 gives 172800,
    /// and so does 86400. Settle's loop relies on this to move forward.
    /// </summary>
    private static int GetMidnight(int time) => time - time % DAY + DAY;

    /// <summary>What a victory brings: the more, the further up the other stands.</summary>
    private static int GetGain(int place, int placeOfOther) =>
        Math.Clamp(LEAST_GAIN + place - placeOfOther - 1, LEAST_GAIN, MOST_GAIN);

    private Occurrence GetSeason(int time) => State.Content.Calendar.GrandArena.GetLatest(time);

    /// <summary>Everybody begins a season with what his fleet is worth.</summary>
    private LadderPlayer Join(int clientId, int season, float power)
    {
        // A fleet of 12340 power begins with 123 points. Save replaces a whole row, so callers
        // first make sure with FindPlayer that there is none.
        var player = new LadderPlayer { Client = clientId, Season = season, Points = (int)MathF.Round(power / POWER_OF_A_POINT) };
        Save(player);
        return player;
    }

    /// <returns>Whether the fight was new. One that was told before, or against somebody who wasn't offered, counts for nothing.</returns>
    private bool Score(LadderPlayer player, GrandArenaState told)
    {
        // Parsing the id and writing it out again gives one spelling per fight, so a different
        // notation can't pass as a new fight.
        if (!Guid.TryParse(told.StateUId, out Guid fight) || !player.Offered.Contains(told.SelectedEnemyId))
            return false;

        List<int> known = Database.Query(
            "SELECT delta FROM grand_arena_fights WHERE client = $1 AND fight = $2", row => row.GetInt32(0), player.Client, $"{fight}");
        // Reached by a repeated fight if its opponent is among those offered now. The old change
        // is shown again, but the points stay.
        if (known is [var before])
        {
            player.LastDelta = before;
            return false;
        }

        List<Standing> ladder = ReadLadder();
        // A refused fight isn't stored, so it is judged afresh if it is told again.
        if (!IsPossible(player, told, PlaceOf(told.SelectedEnemyId)))
        {
            player.LastDelta = 0;
            return false;
        }

        // Both places are from before the fight. From index 30 a victory over index 20 brings 10 +
        // 30 - 20 - 1 = 19 points; over the next one above it brings 10, and from 21 places up the
        // full 30.
        int gain = GetGain(PlaceOf(player.Client), PlaceOf(told.SelectedEnemyId));
        (int own, int others) = told.Result switch
        {
            GrandArenaState.ResultType.Victory => (gain, -LOSS),
            GrandArenaState.ResultType.Defeat => (-LOSS, GAIN_OF_DEFENCE),
            _ => (0, 0),
        };
        // Nobody falls below zero: with 3 points a defeat costs 3 instead of 5. History and
        // repeated answers get this shortened number.
        player.LastDelta = Math.Max(own, -player.Points);
        player.Points += player.LastDelta;
        player.HasFought = true;
        player.Fights++;
        // Noted at the time of the fight, so somebody who changes clans within a season is listed
        // for each clan he fought for. CloseDay reads this list when it pays the clans.
        if (State.Population.ClanOf(player.Client) is { } clan && !player.Clans.Contains(clan.ClanId))
            player.Clans.Add(clan.ClanId);
        Database.Execute("INSERT INTO grand_arena_fights VALUES ($1, $2, $3)", player.Client, $"{fight}", player.LastDelta);
        DropOld("grand_arena_fights", player.Client);
        Record(player.Client, told.SelectedEnemyId, State.Now, player.LastDelta, told.Result, isDefense: false);
        Defend(told.SelectedEnemyId, player.Client, State.Now, others, told.Result);
        return true;

        // Searches the ladder read before the fight, whatever has been changed since.
        int PlaceOf(int id) => ladder.FindIndex(line => line.Id == id);
    }

    /// <summary>
    /// Each fight costs a life, and a victory takes its time. Lives that were bought and not spent stay, so those of all seasons count
    /// together.
    /// </summary>
    private bool IsPossible(LadderPlayer player, GrandArenaState told, int placeOfOther)
    {
        // A lenient judge lets everything through, the count of lives included.
        BattleJudge judge = State.Get<BattleJudge>();
        if (judge.IsLenient)
            return true;

        (int seasons, int fights) = Database.Query(
            "SELECT count(*), sum(fights) FROM grand_arena_players WHERE client = $1", row => (row.GetInt32(0), row.GetInt32(1)),
            player.Client)[0];
        int purchases = Config.VipToLifePurchaseCount.EvaluateAndRoundToInt(State.Population.FindReal(player.Client)?.Info.VipLevel ?? 0);
        // The stored sum doesn't contain the fight in question. With 2 seasons, 5 lives and one
        // purchase of 3, the limit is 16: the sixteenth fight finds 15 and passes, the next is
        // refused. The player needs a stored row, or the sum would be null; Join sees to that.
        if (fights >= seasons * (Config.Lives + purchases * Config.PurchaseLives))
            return false;
        // Defeats and draws need no proof beyond the lives.
        if (told.Result != GrandArenaState.ResultType.Victory || State.Population.Find(told.SelectedEnemyId) is not { Info: var other })
            return true;

        // The place of the opponent decides how many fleets he defends with, and a missing one is
        // passed as null. The time since the offer is the longest that the fight can have taken.
        int battles = Config.GetData(placeOfOther).GetNumberOfDecks();
        return judge.CanWin(
            player.Client, [.. Enumerable.Range(0, battles).Select(other.Decks!.ElementAtOrDefault)], State.Now - player.OfferedAt);
    }

    /// <summary>Changes a defender's points and lets a real one read of it.</summary>
    /// <param name="result">The attacker's.</param>
    private void Defend(int defender, int attacker, int time, int delta, GrandArenaState.ResultType result)
    {
        // Taken from the time of the attack, since Settle may catch up on attacks of a season that
        // is over.
        int season = GetSeason(time).Number;
        if (Population.IsSimulated(defender))
        {
            // May push the stored number below zero; ReadLadder cuts the sum instead.
            Change(defender, season, delta);
            return;
        }

        // Whoever hasn't joined that season has nothing to lose, and no row is made for him.
        if (FindPlayer(defender, season) is not { } player)
            return;

        delta = Math.Max(delta, -player.Points);
        player.Points += delta;
        Save(player);
        // The history tells it from the defender's side, so victory and defeat change places.
        GrandArenaState.ResultType own = result switch
        {
            GrandArenaState.ResultType.Victory => GrandArenaState.ResultType.Defeat,
            GrandArenaState.ResultType.Defeat => GrandArenaState.ResultType.Victory,
            _ => result,
        };
        Record(defender, attacker, time, delta, own, isDefense: true);
    }

    /// <summary>
    /// The row of a simulated player holds the difference from his computed points, so it begins at
    /// zero and may be negative.
    /// </summary>
    private void Change(int simulatedId, int season, int delta)
    {
        LadderPlayer player = FindPlayer(simulatedId, season) ?? new LadderPlayer { Client = simulatedId, Season = season };
        player.Points += delta;
        Save(player);
    }

    private void Record(int client, int other, int time, int delta, GrandArenaState.ResultType result, bool isDefense)
    {
        Database.Execute(
            "INSERT INTO grand_arena_records (client, other, time, delta, result, is_defense) VALUES ($1, $2, $3, $4, $5, $6)",
            client, other, time, delta, (int)result, isDefense);
        // With more than 200 rows the inner query finds the 201st newest, and that one and all
        // older go. With fewer it finds null, and nothing is deleted.
        DropOld("grand_arena_records", client);
    }

    /// <summary>A game repeats only its last fight, and nobody reads further back than the history goes.</summary>
    private void DropOld(string table, int client) => Database.Execute($"""
        DELETE FROM {table} WHERE client = $1
        AND rowid <= (SELECT rowid FROM {table} WHERE client = $1 ORDER BY rowid DESC LIMIT 1 OFFSET $2)
        """, client, RECORDS);

    /// <summary>Some of those just above; near the top also of those below.</summary>
    private List<int> Offer(int clientId)
    {
        List<Standing> ladder = ReadLadder();
        int place = ladder.FindIndex(line => line.Id == clientId);
        // Filtered before counting, so players without a fleet don't use up the reach. The third
        // on the ladder has at most two above him and gets the rest from below; with five above,
        // nobody below is considered.
        List<int> above = [.. ladder.Take(place).Select(line => line.Id).Where(HasFleet).TakeLast(REACH)];
        IEnumerable<int> below = ladder.Skip(place + 1).Select(line => line.Id).Where(HasFleet).Take(Math.Max(OFFERED - above.Count, 0));
        // Seeded at random, unlike the other dice here, so that asking again can bring other
        // opponents.
        return [.. new Dice(Random.Shared.Next()).Shuffle(above.Concat(below)).Take(OFFERED)];
    }

    private bool HasFleet(int id) => State.Population.Find(id) is { Power: > 0 };

    private PlayerLeaderboardInfo? Describe(int id, List<Standing> ladder, int ownPlace)
    {
        int place = ladder.FindIndex(line => line.Id == id);
        // Play leaves out the null, so a player may see fewer opponents than he was offered.
        if (place < 0 || State.Population.Find(id) is not { Power: > 0 } player)
            return null;

        return new PlayerLeaderboardInfo(player.Info, place, (int)ladder[place].Score, GetGain(ownPlace, place)) { Deck = null };
    }

    /// <param name="moment">In Unix seconds; 0 for now, as is any that is still to come.</param>
    private List<Standing> ReadLadder(uint moment = 0)
    {
        int time = moment == 0 ? State.Now : (int)Math.Min(moment, State.Now);
        Occurrence season = GetSeason(time);
        // Stored points are as they stand now, even for a past moment; the moment picks the season
        // and the computed points. That is why Settle has to close each day before it goes on to
        // later attacks.
        var stored = Database.Query(
            "SELECT client, points FROM grand_arena_players WHERE season = $1", row => (row.GetInt32(0), row.GetInt32(1)), season.Number)
            .ToDictionary(row => row.Item1, row => row.Item2);
        // Equal scores are ordered by id, so that places don't change from one reading to the
        // next.
        return
        [
            .. m_simulated.Value.Select(player => new Standing(
                    player.ClientId, Math.Max(GetPoints(player, season, time) + stored.GetValueOrDefault(player.ClientId), 0)))
                .Concat(stored.Where(row => !Population.IsSimulated(row.Key)).Select(row => new Standing(row.Key, row.Value)))
                .OrderByDescending(line => line.Score).ThenBy(line => line.Id),
        ];
    }

    /// <summary>Without what fights have changed.</summary>
    private static int GetPoints(SimulatedPlayer player, Occurrence season, int time)
    {
        double points = player.Power / POWER_OF_A_POINT;
        // Each day has its own draw, from player, season and day, and is credited as it passes: a
        // draw of 40 is worth 20 points after twelve hours. The same moment gives the same sum
        // again, so nothing needs to be stored.
        for (int day = season.Start; day < time; day += DAY)
            points += new Dice(player.ClientId, season.Number, day).Next(MOST_POINTS_A_DAY + 1) * (double)Math.Min(time - day, DAY) / DAY;
        return (int)points;
    }

    /// <summary>
    /// Membership is as of now, also for a past moment. Simulated members add to the sum like real
    /// ones.
    /// </summary>
    private IEnumerable<Standing> ReadClans(uint moment) =>
        from line in ReadLadder(moment)
        let clan = State.Population.ClanOf(line.Id)
        where clan != null
        group line by (clan.ClanId, clan.Name) into members
        select new Standing(members.Key.ClanId, members.Sum(line => line.Score), Name: members.Key.Name);

    /// <summary>
    /// Each call makes a new object. Changes to one aren't seen by another, and the last to be
    /// saved wins.
    /// </summary>
    private LadderPlayer? FindPlayer(int client, int season) => Database.Query(
        """
        SELECT points, offered, last_delta, has_fought, fights, offered_at, clans FROM grand_arena_players
        WHERE client = $1 AND season = $2
        """,
        row => new LadderPlayer
        {
            Client = client,
            Season = season,
            Points = row.GetInt32(0),
            Offered = IdList.Read(row.GetString(1)),
            LastDelta = row.GetInt32(2),
            HasFought = row.GetBoolean(3),
            Fights = row.GetInt32(4),
            OfferedAt = row.GetInt32(5),
            Clans = IdList.Read(row.GetString(6)),
        },
        client, season).FirstOrDefault();

    /// <summary>
    /// The values go by position and must follow the table's columns in the order in which the
    /// migrations made them. A further column needs a further value here.
    /// </summary>
    private void Save(LadderPlayer player) => Database.Execute(
        "INSERT OR REPLACE INTO grand_arena_players VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9)",
        player.Client, player.Season, player.Points, IdList.Write(player.Offered), player.LastDelta, player.HasFought, player.Fights,
        player.OfferedAt, IdList.Write(player.Clans));

    private sealed class LadderPlayer
    {
        public required int Client { get; init; }
        public required int Season { get; init; }
        /// <summary>
        /// The whole score of a real player, but for a simulated one what fights and Overtake have
        /// added or taken.
        /// </summary>
        public int Points { get; set; }
        public List<int> Offered { get; set; } = [];

        /// <summary>What his last fight has changed.</summary>
        public int LastDelta { get; set; }

        /// <summary>
        /// Set by his own scored attacks, draws included; being attacked doesn't count. CloseDay
        /// asks for it before it pays.
        /// </summary>
        public bool HasFought { get; set; }
        public int Fights { get; set; }

        /// <summary>When he was offered his opponents, in Unix seconds.</summary>
        public int OfferedAt { get; set; }

        /// <summary>For which he has fought.</summary>
        public List<int> Clans { get; set; } = [];
    }
}
