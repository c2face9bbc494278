namespace Server;

/// <summary>
/// The war between clans. The start of each battle phase fixes who fights whom and with which members. Simulated members win their battles
/// little by little; the enemy's always end a few ahead, so that the real members decide the war.
/// </summary>
public sealed class ClanWars : Store
{
    /// <summary>Supply that simulated members leave to the real ones.</summary>
    private const int RESERVE = 50;

    private const int SMALLEST_LEAD = 3, BIGGEST_LEAD = 8, A_MINUTE = 60;

    /// <summary>The tables that are kept until the next season is paid.</summary>
    private static readonly string[] s_ofSeasons = ["clan_war_members", "clan_war_kills", "clan_war_supply"];

    public ClanWars(ServerState state) : base(state)
    {
        // One of the steps reads who is in which clan.
        state.Get<Clans>();
        Database.Migrate("clan_wars", """
            CREATE TABLE clan_war_members (
                season INTEGER NOT NULL, stage INTEGER NOT NULL, client_id INTEGER NOT NULL, clan_id INTEGER NOT NULL,
                enemy_id INTEGER NOT NULL, planned INTEGER NOT NULL, PRIMARY KEY (season, stage, client_id));
            CREATE TABLE clan_war_kills (
                season INTEGER NOT NULL, stage INTEGER NOT NULL, client_id INTEGER NOT NULL, enemy INTEGER NOT NULL,
                PRIMARY KEY (season, stage, client_id, enemy));
            CREATE TABLE clan_war_supply (
                season INTEGER NOT NULL, stage INTEGER NOT NULL, clan_id INTEGER NOT NULL, client_id INTEGER NOT NULL,
                earned INTEGER NOT NULL, spent INTEGER NOT NULL, PRIMARY KEY (season, stage, clan_id, client_id));
            CREATE TABLE clan_war_enemies (
                client_id INTEGER PRIMARY KEY, season INTEGER NOT NULL, stage INTEGER NOT NULL, list BLOB NOT NULL);
            CREATE TABLE clan_war_seasons (paid INTEGER NOT NULL);
            """,
            """
            CREATE TABLE clan_war_outcasts (
                season INTEGER NOT NULL, client_id INTEGER NOT NULL, clan_id INTEGER NOT NULL, PRIMARY KEY (season, client_id, clan_id));
            """,
            """
            INSERT INTO clan_quitters SELECT client_id, clan_id FROM clan_war_members
            EXCEPT SELECT client_id, clan_id FROM clan_war_outcasts EXCEPT SELECT client_id, clan_id FROM clan_members;
            DROP TABLE clan_war_outcasts;
            """);
        state.Posts.On<ClanWarKillMessage>(Count);
        state.Posts.On<ClanWarAddSupplyMessage>(AddSupply);
        state.Boards.Supply(LeaderboardType.ClanWar, _ =>
        {
            SettleDue();
            return ReadRanking(Now);
        });
    }

    private WarPhase Now => WarPhase.At(State, State.Now);
    private ClanWarConfig Rules => State.Content.General.ClanWar;

    public bool IsAtWar(int clanId) =>
        Now is { State: not EClanWarState.Idle } phase && State.Get<Clans>().Find(clanId) is { } clan && IsAtWar(clan, phase);

    /// <summary>Whether a player fights for the clan in this stage. Whoever has joined it during the battles doesn't.</summary>
    public bool IsLinedUp(int clientId, Clan clan) => Now is var phase && Database.Number(
        "SELECT 1 FROM clan_war_members WHERE season = $1 AND stage = $2 AND client_id = $3 AND clan_id = $4",
        phase.Season, phase.Stage, clientId, clan.Id) > 0;

    public override void ForgetFuture()
    {
        int season = Now.Season;
        Database.Execute("UPDATE clan_war_seasons SET paid = $1 WHERE paid > $1", season);
        foreach (string table in s_ofSeasons.Append("clan_war_enemies"))
            Database.Execute($"DELETE FROM {table} WHERE season > $1", season + 1);
    }

    /// <summary>Fixes the line-up of a battle phase that has begun, and pays a season that is over.</summary>
    public void SettleDue()
    {
        State.Get<ClanFounder>().EnsureDone();
        Database.Transaction(() =>
        {
            WarPhase phase = Now;
            const string LINED_UP = "SELECT 1 FROM clan_war_members WHERE season = $1 AND stage = $2 LIMIT 1";
            if (phase.State == EClanWarState.Battle && Database.Number(LINED_UP, phase.Season, phase.Stage) == 0)
                LineUp(phase);

            // Whoever comes back later is still paid for the season in which he fought.
            int latestOver = phase.State == EClanWarState.Idle ? phase.Season : phase.Season - 1;
            int paid = Database.Number("SELECT paid FROM clan_war_seasons");
            if (paid == 0)
                return Database.Execute("INSERT INTO clan_war_seasons VALUES ($1)", latestOver);
            if (paid >= latestOver)
                return 0;

            while (paid < latestOver && State.DoEach([paid + 1], Pay).Count == 0)
                paid++;
            return Database.Execute("UPDATE clan_war_seasons SET paid = $1", paid);
        });
    }

    public ClanWarInfo Describe(int clientId)
    {
        SettleDue();
        WarPhase phase = Now;
        var info = new ClanWarInfo { Season = phase.Season, StageNumber = phase.Stage, State = phase.State, ChangeTime = phase.End };

        // A game that holds no list waits for one. Whoever fights gets his own, which never is empty.
        if (phase.State == EClanWarState.Battle)
            info.Enemies = [];
        if (State.Get<Clans>().OfMember(clientId) is not { } clan || !(info.IsClanAtWar = IsAtWar(clan, phase)))
            return info;

        List<ClanWarMember> season = ReadSeason(phase);
        if (phase.State != EClanWarState.Preparing
            && season.Find(member => member.Stage == phase.Stage && member.ClanId == clan.Id) is { EnemyId: var enemyId })
        {
            info.AllyClanScore = ScoreOf(clan.Id);
            info.EnemyClanScore = ScoreOf(enemyId);
            info.EnemyClanName = State.Get<Clans>().Find(enemyId)?.Name ?? "";
            info.IsSkipping =
                !season.Exists(member => member.Stage == phase.Stage && member.ClientId == clientId && member.ClanId == clan.Id);
            if (phase.State == EClanWarState.Battle && !info.IsSkipping)
                info.Enemies = EnemiesOf(clientId, enemyId, phase);
        }

        info.KillCount = season.Find(member => member.Stage == phase.Stage && member.ClientId == clientId)?.Kills ?? 0;
        info.CurrentSupply = PoolOf(clan, phase);
        info.CanEarnSupply = phase.State == EClanWarState.Preparing && CanEarn(clan, clientId, phase);
        return info;

        int ScoreOf(int id) => season.Where(member => member.Stage == phase.Stage && member.ClanId == id).Sum(member => member.Kills);
    }

    /// <summary>
    /// Pays for a repair from the clan's pool. Null when there is too little, outside the battles, and for whoever doesn't fight in them
    /// for this clan.
    /// </summary>
    public int? Spend(int clientId) => Database.Transaction<int?>(() =>
    {
        SettleDue();
        WarPhase phase = Now;
        int price = Rules.SupplyRepairPrice;
        if (phase.State != EClanWarState.Battle || State.Get<Clans>().OfMember(clientId) is not { } clan
            || !IsLinedUp(clientId, clan) || PoolOf(clan, phase) < price)
        {
            return null;
        }

        Book(phase, clan.Id, clientId, earned: 0, price);
        State.Inbox.Append(InboxStream.Of(clientId), new ClanSupplySpentMessage());
        return PoolOf(clan, phase);
    });

    /// <summary>For tests.</summary>
    public bool Grant(int clientId, int amount) => Database.Transaction(() =>
    {
        if (State.Get<Clans>().OfMember(clientId) is not { } clan)
            return false;

        Book(Now, clan.Id, clientId, amount, spent: 0);
        return true;
    });

    /// <summary>What the members of a clan have done: in the running stage, and in all of the season.</summary>
    public Dictionary<int, (ClanWarMember Stage, ClanWarMember Season)> StatisticsOf(Clan clan)
    {
        WarPhase phase = Now;
        ILookup<int,
            ClanWarMember> fights = ReadSeason(phase).Where(member => member.ClanId == clan.Id).ToLookup(member => member.ClientId);
        ILookup<int, (int Stage, int Earned, int Spent)> supply = ReadSupply(clan, phase).ToLookup(
            line => line.ClientId, line => (line.Stage, line.Earned, line.Spent));
        return clan.Members.ToDictionary(mate => mate.ClientId, mate => (Sum(mate.ClientId, phase.Stage), Sum(mate.ClientId, null)));

        ClanWarMember Sum(int id, int? stage) => new(phase.Stage, id, clan.Id, 0, 0)
        {
            Kills = fights[id].Where(fight => stage == null || fight.Stage == stage).Sum(fight => fight.Kills),
            Supply = supply[id].Where(line => stage == null || line.Stage == stage).Sum(line => line.Earned),
            Spent = supply[id].Where(line => stage == null || line.Stage == stage).Sum(line => line.Spent),
        };
    }

    /// <summary>How much of a stage's preparation or battles is over, from 0 to 1.</summary>
    /// <param name="phase">Where its season stands.</param>
    private double ProgressOf(int stage, EClanWarState kind, WarPhase phase)
    {
        if (stage < phase.Stage || phase.State == EClanWarState.Idle
            || (kind == EClanWarState.Preparing && phase.State == EClanWarState.Battle))
            return 1;
        return stage > phase.Stage || phase.State != kind ? 0 : (State.Now - phase.Start) / (double)(phase.End - phase.Start);
    }

    private bool IsAtWar(Clan clan, WarPhase phase) => phase.State == EClanWarState.Preparing
        ? clan.Members.Count >= Rules.MinPlayerCount
        : Database.Number(
            "SELECT 1 FROM clan_war_members WHERE season = $1 AND stage = $2 AND clan_id = $3 LIMIT 1", phase.Season,
                phase.Stage, clan.Id) > 0;

    private void LineUp(WarPhase phase)
    {
        Clans clans = State.Get<Clans>();
        Dictionary<Clan, float> powers =
            clans.All.Where(clan => clan.Members.Count >= Rules.MinPlayerCount).ToDictionary(clan => clan, clans.PowerOf);
        if (powers.Count < 2)
            return;

        foreach ((Clan clan, Clan enemy) in Pair(powers, phase.Season))
        {
            Dictionary<int, int> plan = Plan(clan, enemy, phase);
            foreach (ClanMate mate in clan.Members)
            {
                Database.Execute("INSERT INTO clan_war_members VALUES ($1, $2, $3, $4, $5, $6)",
                    phase.Season, phase.Stage, mate.ClientId, clan.Id, enemy.Id, plan.GetValueOrDefault(mate.ClientId));
            }
        }

        Database.Execute("DELETE FROM clan_war_enemies");
    }

    /// <summary>
    /// Who fights whom: each clan the one nearest to it in power that it hasn't met in this season. Clans with real members choose first,
    /// since the others may have to meet again. The last one of an odd number meets a clan that goes on fighting somebody else.
    /// </summary>
    private Dictionary<Clan, Clan> Pair(Dictionary<Clan, float> powers, int season)
    {
        HashSet<(int, int)> met = [.. Database.Query(
            "SELECT DISTINCT clan_id, enemy_id FROM clan_war_members WHERE season = $1",
            row => (row.GetInt32(0), row.GetInt32(1)), season)];
        Dictionary<Clan, Clan> enemies = [];
        foreach (Clan clan in powers.Keys.OrderByDescending(clan => clan.HasRealMember).ThenBy(clan => powers[clan]))
        {
            if (enemies.ContainsKey(clan))
                continue;

            Clan enemy = powers.Keys.Where(other => other != clan).MinBy(other =>
                (enemies.ContainsKey(other), met.Contains((clan.Id, other.Id)), Math.Abs(powers[other] - powers[clan])))!;
            enemies[clan] = enemy;
            enemies.TryAdd(enemy, clan);
        }

        return enemies;
    }

    /// <summary>
    /// What the simulated members of a clan will win. Against a clan with real members they end a few ahead of the simulated ones there.
    /// </summary>
    private static Dictionary<int, int> Plan(Clan clan, Clan enemy, WarPhase phase)
    {
        int own = CountSimulated(clan), others = CountSimulated(enemy);
        var dice = new Dice(phase.Season, phase.Stage, Math.Min(clan.Id, enemy.Id), Math.Max(clan.Id, enemy.Id));
        int lead = SMALLEST_LEAD + dice.Next(BIGGEST_LEAD - SMALLEST_LEAD + 1);
        int even = (int)(Math.Min(own, others) * ClanWarInfo.OPPONENTS * (0.4 + 0.3 * dice.Share()));
        bool isAhead = enemy.HasRealMember && !clan.HasRealMember;
        int total = Math.Clamp(even + (isAhead ? lead : 0), 0, own * ClanWarInfo.OPPONENTS);

        // Everybody in turn wins one more, the diligent ones more often.
        Dictionary<int, int> plan = [];
        List<int> members = [.. clan.Members.Select(mate => mate.ClientId).Where(Population.IsSimulated)];
        while (total > 0 && members.Count > 0)
        {
            int member = dice.Pick(members);
            plan[member] = plan.GetValueOrDefault(member) + 1;
            total--;
            if (plan[member] == ClanWarInfo.OPPONENTS)
                members.Remove(member);
        }

        return plan;

        static int CountSimulated(Clan some) => some.Members.Count(mate => Population.IsSimulated(mate.ClientId));
    }

    private List<ClanWarMember> ReadSeason(WarPhase phase)
    {
        int season = phase.Season;
        var kills = Database.Query(
            "SELECT stage, client_id, count(*) FROM clan_war_kills WHERE season = $1 GROUP BY stage, client_id",
            row => ((row.GetInt32(0), row.GetInt32(1)), row.GetInt32(2)), season).ToDictionary();
        return Database.Query(
            "SELECT stage, client_id, clan_id, enemy_id, planned FROM clan_war_members WHERE season = $1",
            row => new ClanWarMember(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4)), season)
            .ConvertAll(member => member with
            {
                Kills = kills.GetValueOrDefault((member.Stage, member.ClientId))
                    + (int)Math.Round(member.PlannedKills * ProgressOf(member.Stage, EClanWarState.Battle, phase)),
            });
    }

    /// <summary>The board shows it, and its places are paid. Among clans with equally many victories their supply decides.</summary>
    /// <param name="phase">The present one, or that in which a season has ended.</param>
    private List<Standing> ReadRanking(WarPhase phase)
    {
        ILookup<int, ClanWarMember> members = ReadSeason(phase).ToLookup(member => member.ClanId);
        return
        [
            .. State.Get<Clans>().All.Where(clan => members.Contains(clan.Id)).Select(clan => new Standing(
                clan.Id, members[clan.Id].Sum(member => member.Kills), ReadSupply(clan, phase).Sum(line => line.Earned), clan.Name)),
        ];
    }

    private void Pay(int season)
    {
        // The clan's place pays those who have won for it.
        ILookup<int, int> earned = Database.Query("""
            SELECT DISTINCT client_id, clan_id FROM clan_war_kills JOIN clan_war_members USING (season, stage, client_id) WHERE season = $1
            """, row => (Client: row.GetInt32(0), Clan: row.GetInt32(1)), season).ToLookup(line => line.Client, line => line.Clan);
        if (earned.Count > 0)
        {
            var end = WarPhase.EndOf(State, season);
            State.Boards.PayRanking(
                new Board(LeaderboardType.ClanWar), season,
                State.Content.General.LeaderboardRewards.Get(Rules.LeaderboardRewardId)?.Rewards ?? [],
                (bracket, rank) => new ClanWarRewardMessage(bracket.items, rank), end.Start, lines: ReadRanking(end),
                clansOf: clientId => earned[clientId]);
        }

        foreach (string table in s_ofSeasons)
            Database.Execute($"DELETE FROM {table} WHERE season < $1", season);
    }

    private void Count(ClanWarKillMessage kill)
    {
        SettleDue();
        WarPhase phase = Now;

        // A battle may outlast its phase. Only the next battles close the stage.
        bool isOpen = phase.State == EClanWarState.Preparing
            ? (kill.Season, kill.StageNumber) == (phase.Season, phase.Stage - 1)
            || (phase.Stage, kill.Season, kill.StageNumber) == (1, phase.Season - 1, Rules.NumberOfStages)
            : (kill.Season, kill.StageNumber) == (phase.Season, phase.Stage);
        const string FIGHTS = "SELECT 1 FROM clan_war_members WHERE season = $1 AND stage = $2 AND client_id = $3";
        if (isOpen && kill.EnemyIndex is >= 0 and < ClanWarInfo.OPPONENTS
            && Database.Number(FIGHTS, kill.Season, kill.StageNumber, kill.SenderId) > 0 && IsBelievable(kill, phase))
        {
            Database.Execute("INSERT OR IGNORE INTO clan_war_kills VALUES ($1, $2, $3, $4)",
                kill.Season, kill.StageNumber, kill.SenderId, kill.EnemyIndex);
        }
    }

    /// <summary>
    /// A game may bring several victories at once after an outage, and what an enemy has lost in one battle he lacks in the next. So it
    /// only matters whether the stage has lasted long enough for all of them.
    /// </summary>
    private bool IsBelievable(ClanWarKillMessage kill, WarPhase phase)
    {
        const string EARLIER = "SELECT count(*) FROM clan_war_kills WHERE season = $1 AND stage = $2 AND client_id = $3 AND enemy <> $4";
        int victories = 1 + Database.Number(EARLIER, kill.Season, kill.StageNumber, kill.SenderId, kill.EnemyIndex);
        int seconds = phase.State == EClanWarState.Battle ? State.Now - phase.Start : Rules.BattleDurationMin * A_MINUTE;
        return State.Get<BattleJudge>().CanWin(kill.SenderId, victories, seconds);
    }

    private void AddSupply(ClanWarAddSupplyMessage supply)
    {
        SettleDue();
        WarPhase phase = Now;
        if (phase.State == EClanWarState.Preparing && (supply.Season, supply.StageNumber) == (phase.Season, phase.Stage)
            && State.Get<Clans>().OfMember(supply.SenderId) is { } clan && IsAtWar(clan, phase) && CanEarn(clan, supply.SenderId, phase))
        {
            Book(phase, clan.Id, supply.SenderId, Rules.SupplyQuestReward, spent: 0);
        }
    }

    private void Book(WarPhase phase, int clanId, int clientId, int earned, int spent) => Database.Execute("""
        INSERT INTO clan_war_supply VALUES ($1, $2, $3, $4, $5, $6)
        ON CONFLICT (season, stage, clan_id, client_id) DO UPDATE SET earned = earned + $5, spent = spent + $6
        """, phase.Season, phase.Stage, clanId, clientId, earned, spent);

    private bool CanEarn(Clan clan, int clientId, WarPhase phase)
    {
        List<(int Stage, int ClientId, int Earned, int Spent)> lines = ReadSupply(clan, phase).FindAll(line => line.Stage == phase.Stage);
        return lines.Sum(line => line.Earned) + Rules.SupplyQuestReward <= Rules.SupplyStageLimit
            && lines.Where(line => line.ClientId == clientId).Sum(line => line.Earned)
            + Rules.SupplyQuestReward <= Rules.SupplyStageLimitPerMember;
    }

    private int PoolOf(Clan clan, WarPhase phase) =>
        ReadSupply(clan, phase).Where(line => line.Stage == phase.Stage).Sum(line => line.Earned - line.Spent);

    /// <summary>
    /// All supply of a season. Simulated members earn half of what they may, and spend some of it, in each stage for which they were
    /// lined up. From then on nobody who goes takes his supply along, and nobody who comes brings any.
    /// </summary>
    private List<(int Stage, int ClientId, int Earned, int Spent)> ReadSupply(Clan clan, WarPhase phase)
    {
        List<(int Stage, int ClientId, int Earned, int Spent)> lines = Database.Query(
            "SELECT stage, client_id, earned, spent FROM clan_war_supply WHERE season = $1 AND clan_id = $2",
            row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3)), phase.Season, clan.Id);
        ILookup<int, int> fought = Database.Query(
            "SELECT stage, client_id FROM clan_war_members WHERE season = $1 AND clan_id = $2",
            row => (Stage: row.GetInt32(0), ClientId: row.GetInt32(1)), phase.Season, clan.Id)
            .ToLookup(line => line.Stage, line => line.ClientId);
        for (int stage = 1; stage <= phase.Stage; stage++)
        {
            int earned = (int)(Rules.SupplyStageLimitPerMember / 2 * ProgressOf(stage, EClanWarState.Preparing, phase));
            List<int> simulated = [.. MembersIn(stage).Where(Population.IsSimulated)];
            int left = lines.Where(line => line.Stage == stage).Sum(line => line.Earned - line.Spent) + earned * simulated.Count - RESERVE;
            foreach (int member in simulated)
            {
                int spent = Math.Clamp((int)(earned * ProgressOf(stage, EClanWarState.Battle, phase)), 0, Math.Max(left, 0));
                left -= spent;
                lines.Add((stage, member, earned, spent));
            }
        }

        return lines;

        IEnumerable<int> MembersIn(int stage)
        {
            if (stage < phase.Stage || phase.State != EClanWarState.Preparing)
                return fought[stage];
            return clan.Members.Count < Rules.MinPlayerCount ? [] : clan.Members.Select(mate => mate.ClientId);
        }
    }

    /// <summary>The same ones for the whole stage, however strong the player becomes.</summary>
    private List<PlayerInfo> EnemiesOf(int clientId, int enemyClan, WarPhase phase) => Database.Transaction(() =>
    {
        const string KEPT = "SELECT list FROM clan_war_enemies WHERE client_id = $1 AND season = $2 AND stage = $3";
        byte[]? kept = Database.Query(KEPT, row => (byte[])row[0], clientId, phase.Season, phase.Stage).SingleOrDefault();
        if (kept != null && Rududa.Deserialize<List<PlayerInfo>>(kept) is { } known)
            return known;

        List<PlayerInfo> enemies = ChooseEnemies(clientId, enemyClan, phase);
        Database.Execute("INSERT OR REPLACE INTO clan_war_enemies VALUES ($1, $2, $3, $4)",
            clientId, phase.Season, phase.Stage, Rududa.Serialize(enemies));
        return enemies;
    });

    private List<PlayerInfo> ChooseEnemies(int clientId, int enemyClan, WarPhase phase)
    {
        float power = State.Population.PowerOf(clientId);
        float[] steps = [.. Enumerable.Range(0, ClanWarInfo.OPPONENTS).Select(place => ClanWarInfo.GetOpponentPower(power, place))];
        List<int> members = [.. State.Get<Clans>().Find(enemyClan)?.Members.Select(mate => mate.ClientId) ?? []];
        var places = new PlayerInfo?[ClanWarInfo.OPPONENTS];
        foreach ((RealPlayer player, HeroInstanceDeck fleet) in members.Select(State.Population.FindReal).OfType<RealPlayer>()
            .Select(player => (player, player.ClanWarDeck)).Where(entry => !entry.Item2.IsEmpty()))
        {
            int[] free = [.. Enumerable.Range(0, ClanWarInfo.OPPONENTS).Where(place => places[place] == null)];
            if (free.Length == 0)
                break;

            PlayerInfo info = player.Card;
            info.Deck = fleet;
            info.Crew = player.Crew;
            places[free.MinBy(place => Math.Abs(steps[place] - HeroPower.GetPower(fleet)))] = info;
        }

        var dice = new Dice(clientId, phase.Season, phase.Stage);
        var others = new Queue<int>(dice.Shuffle(members.Where(Population.IsSimulated)).Concat(
            State.Population.Near(steps[0], steps[^1], ClanWarInfo.OPPONENTS, [clientId, .. members], dice.Next(int.MaxValue))
                .Select(player => player.ClientId)));
        for (int place = 0; place < ClanWarInfo.OPPONENTS; place++)
        {
            if (places[place] != null)
                continue;

            KnownPlayer other = State.Population.Find(others.Dequeue())!;
            places[place] = State.Population.CardWithFleet(other, steps[place]);
        }

        return [.. places.OfType<PlayerInfo>()];
    }
}
