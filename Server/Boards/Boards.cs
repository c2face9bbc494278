namespace Server;

/// <summary>
/// The leaderboards. Unless a feature supplies its own, a board mixes the scores that players have posted with those of the simulated
/// players.
/// </summary>
public sealed class Boards : Store
{
    private const int LONGEST_PAGE = 100, A_DAY = 24 * 3600;

    private readonly Dictionary<LeaderboardType, Func<uint, IEnumerable<Standing>>> m_sources = [];
    private readonly Dictionary<LeaderboardType, Func<int, IEnumerable<Standing>>> m_ownSources = [];
    private readonly Dictionary<LeaderboardType, Func<uint, int, BoardCourse?>> m_courses = [];

    public Boards(ServerState state) : base(state) => Database.Migrate("rankings", """
        CREATE TABLE paid_rankings (
            type INTEGER NOT NULL, board INTEGER NOT NULL, period INTEGER NOT NULL, PRIMARY KEY (type, board, period));
        """,
        "ALTER TABLE paid_rankings ADD COLUMN time INTEGER NOT NULL DEFAULT 0");

    /// <summary>Whoever was paid before his time is paid again when it comes.</summary>
    public override void ForgetFuture() => Database.Execute("DELETE FROM paid_rankings WHERE time > $1", State.Now + A_DAY);

    /// <summary>A feature that keeps score itself supplies its boards, so that its window and the leaderboard show one list.</summary>
    /// <param name="read">Is told the board's identifier, and answers in any order.</param>
    public void Supply(LeaderboardType type, Func<uint, IEnumerable<Standing>> read) => m_sources.Add(type, read);

    /// <summary>The same for boards that differ from player to player, such as those of one's clan.</summary>
    /// <param name="read">Is told who asks.</param>
    public void SupplyOwn(LeaderboardType type, Func<int, IEnumerable<Standing>> read) => m_ownSources.Add(type, read);

    /// <summary>Says from when to when simulated players gather points on a board, and how many; null for a board without them.</summary>
    /// <param name="course">Is told the board's identifier and the time.</param>
    public void Grow(LeaderboardType type, Func<uint, int, BoardCourse?> course) => m_courses.Add(type, course);

    /// <summary>All lines, the best first.</summary>
    public List<Standing> Read(Board board) => Read(board, State.Now);

    /// <summary>
    /// A page with the caller's own line behind it. Null past the end: after an empty page the client would ask on for ever.
    /// </summary>
    public List<ILeaderboardEntry>? GetPage(Board board, int clientId, int skip, int count)
    {
        List<Standing> lines = m_ownSources.GetValueOrDefault(board.Type) is { } read ? Sort(read(clientId)) : Read(board);
        if (skip < 0 || (skip > 0 && (skip >= lines.Count || count < 1)))
            return null;

        int own = IdOn(board, clientId);
        int place = lines.FindIndex(line => line.Id == own);
        Standing ownLine = place >= 0 ? lines[place]
            : new Standing(own, 0, Name: board.IsOfClans ? State.Population.ClanOf(clientId)?.Name : null);
        return
        [
            .. lines.Skip(skip).Take(Math.Clamp(count, 0, LONGEST_PAGE)).Select((line, index) => MakeEntry(board, line, skip + index)),
            MakeEntry(board, ownLine, place),
        ];
    }

    /// <summary>
    /// Sends each real player on the board the reward of his place, or of his clan's. It does so once for each period, whenever and however
    /// often it is called.
    /// </summary>
    /// <param name="period">Tells this payment from later ones of the same board.</param>
    /// <param name="mail">Is told the bracket, and the place counted from 1, as mails show it.</param>
    /// <param name="endsAt">When the board closed, if that was before now. The mails bear that date.</param>
    /// <param name="isEntitled">Whether a player is paid at all; null for everybody.</param>
    /// <param name="lines">
    /// The board as it closed, where it shows something else by now: with its second figures too, since they decide among equals.
    /// </param>
    /// <param name="clansOf">
    /// On a board of clans those for which a player has done something. He gets the best of their places, but none of a clan that he has
    /// left by himself.
    /// </param>
    /// <returns>Whether that was the first time.</returns>
    public bool PayRanking(
        Board board, int period, IReadOnlyList<ArenaLeagueReward> brackets, Func<ArenaLeagueReward, int, MailDataBase> mail,
        int? endsAt = null, Predicate<int>? isEntitled = null, List<Standing>? lines = null,
        Func<int, IEnumerable<int>>? clansOf = null) =>
        Database.Transaction(() =>
        {
            const string NOTE = "INSERT OR IGNORE INTO paid_rankings VALUES ($1, $2, $3, $4)";
            if (Database.Execute(NOTE, (int)board.Type, board.Identifier, period, State.Now) == 0)
                return false;

            var places = (lines is null ? Read(board, endsAt - 1 ?? State.Now) : Sort(lines)).Where(line => line.Score > 0)
                .Select((line, place) => (line.Id, place)).ToDictionary();
            foreach (int clientId in State.Accounts.All())
            {
                if (isEntitled?.Invoke(clientId) == false)
                    continue;

                IEnumerable<int> own =
                    clansOf is null ? [clientId] : clansOf(clientId).Where(clan => !State.Get<Clans>().HasQuit(clientId, clan));
                int place = own.Select(id => places.GetValueOrDefault(id, int.MaxValue)).DefaultIfEmpty(int.MaxValue).Min();
                if (place == int.MaxValue || ArenaLeagueReward.Find(brackets, place, out _) is not { } bracket)
                    continue;

                MailDataBase letter = mail(bracket, place + 1);
                letter.PostTime = endsAt ?? State.Now;
                State.Inbox.Append(InboxStream.Of(clientId), letter);
            }

            return true;
        });

    /// <summary>The most that a simulated player comes to in any season of the Journey, or any event that has the board.</summary>
    internal int GetMost(LeaderboardType type, SimulatedPlayer player)
    {
        Calendar calendar = State.Content.Calendar;
        BoardCourse? course = type == LeaderboardType.BattlePass
            ? calendar.GetCourseOfJourney((uint)calendar.Journey.GetLatest(State.Now).Number, State.Now)
            : calendar.GetLatestCourse(type, State.Now);
        return course is null ? 0 : (int)GetGoal(course, player, luck: 1);
    }

    private List<Standing> Read(Board board, int time)
    {
        IEnumerable<Standing> lines = m_sources.GetValueOrDefault(board.Type)?.Invoke(board.Identifier) ?? Mix(board, time);
        return Sort(lines);
    }

    /// <summary>Among equals the second figure decides: after a clan's boss has fallen, nobody has struck the next one yet.</summary>
    private static List<Standing> Sort(IEnumerable<Standing> lines) =>
        [.. lines.OrderByDescending(line => line.Score).ThenByDescending(line => line.Extra).ThenBy(line => line.Id)];

    /// <summary>Whose line is the player's own.</summary>
    private int IdOn(Board board, int clientId) =>
        board.IsOfClans ? State.Population.ClanOf(clientId)?.ClanId ?? SharedConsts.INVALID_CLAN_ID : clientId;

    private ILeaderboardEntry MakeEntry(Board board, Standing line, int rank)
    {
        int score = int.CreateSaturating(line.Score), extra = int.CreateSaturating(line.Extra);
        if (board.IsOfClans)
        {
            return new ClanLeaderboardInfo
            {
                Rank = rank, Scores = score, ClanId = line.Id, Name = line.Name, AdditionalScore = extra,
            };
        }

        PlayerInfo player = State.Population.Find(line.Id)?.Card ?? new PlayerInfo { ClientId = line.Id, Name = "", TitleId = -1 };
        return board.IsOfClanBoss ? new ClanBossLeaderboardInfo(player, rank, score, extra)
            : new PlayerLeaderboardInfo(player, rank, score, extra);
    }

    private IEnumerable<Standing> Mix(Board board, int time)
    {
        IEnumerable<Standing> posted = State.Scores.Read(board);
        if (m_courses.GetValueOrDefault(board.Type)?.Invoke(board.Identifier, time) is { } course)
            return posted.Concat(Gather(board, course, time));
        return board.Identifier == 0 && MeasureOf(board.Type) is { } measure
            ? posted.Concat(State.Population.Simulated.Select(player => new Standing(player.ClientId, measure(player))))
            : posted;
    }

    /// <summary>What a board of possessions counts. His statistics would have every mode look for his place, for each line.</summary>
    private static Func<SimulatedPlayer, int>? MeasureOf(LeaderboardType type) => type switch
    {
        // Cut, as his profile shows it.
        LeaderboardType.Power => player => (int)player.FleetPower,
        LeaderboardType.FullStars => player => player.Stars,
        LeaderboardType.Factory => player => player.FactoryLevels,
        LeaderboardType.CrewTotalLevel => player => player.Crew.GetTotalLevel(),
        LeaderboardType.DestroyerWaves => player => Math.Max(player.DestroyerWaves, 0),
        LeaderboardType.DestroyerPower => player => player.DestroyerPower,
        _ => null,
    };

    /// <summary>Each of them grows with the hours that he plays. Those who haven't begun are not listed.</summary>
    private IEnumerable<Standing> Gather(Board board, BoardCourse course, int time)
    {
        int now = Math.Min(time, course.End);
        if (now <= course.Start || course.TopScores.Count == 0)
            return [];

        return from player in State.Population.Simulated
               where player.Level >= board.LowestLevel
               let luck = new Dice(player.ClientId, (int)board.Type, (int)board.Identifier).Share()
               let played = player.PlayedBetween(course.Start, now) / (double)Math.Max(player.PlayedBetween(course.Start, course.End), 1)
               let goal = GetGoal(course, player, luck) * played
               let score = board.IsOfDamage ? Fight(player, course, goal * player.Power / Population.STRONGEST)
                   : (long)goal / course.ScoreStep * course.ScoreStep
               where score > 0
               select new Standing(player.ClientId, score);
    }

    /// <summary>What a simulated player comes to by the end.</summary>
    private double GetGoal(BoardCourse course, SimulatedPlayer player, double luck)
    {
        int group = EventLeaderboardGroup.GetIndex(State.Content.General.LeaderboardsConfig, player.Level);
        double talent = (player.Diligence + luck) / 2;
        return course.TopScores[Math.Min(group, course.TopScores.Count - 1)] * talent * talent;
    }

    /// <summary>Damage comes by whole battles: whoever has begun has dealt no less than a real player who fights his first one.</summary>
    private long Fight(SimulatedPlayer player, BoardCourse course, double goal)
    {
        long damage = 0;
        for (int battle = 0; damage < goal; battle++)
            damage += BossStrike.Guess(State, player.ClientId, fleets: 1, time: course.Start + battle);
        return damage;
    }
}
