namespace Server;

/// <summary>
/// The bosses that clans wear down together. What a battle took from one comes as a post of its player. Simulated members have their tries
/// at hours of their own, which are made up for whenever somebody looks.
/// </summary>
public sealed class ClanBosses : Store
{
    private const int A_DAY = 24 * 3600, A_WEEK = 7 * A_DAY, DAYS_KEPT = 30;

    /// <summary>Simulated members leave the rest to the real ones for so long.</summary>
    private const double LAST_TENTH = 0.1;

    private const int PATIENCE = 2 * A_DAY;

    /// <summary>A game that says that its boss has fallen is believed when no more than this should be left of it.</summary>
    private const double ROUNDED = 0.05;

    /// <summary>With fewer points nobody could start a battle, because each half of its durability is a whole number.</summary>
    private const double LEAST_POINTS = 2;

    private const string COLUMNS =
        "boss_index, cycle, health, buff, killed, since, cycle_since, weak_since, played_until, is_locked, extra_day, extra_tries";

    public ClanBosses(ServerState state) : base(state)
    {
        Database.Migrate("clan_bosses", """
            CREATE TABLE clan_bosses (
                clan_id INTEGER PRIMARY KEY, boss_index INTEGER NOT NULL, cycle INTEGER NOT NULL, health REAL NOT NULL,
                buff INTEGER NOT NULL, killed INTEGER NOT NULL, since INTEGER NOT NULL, cycle_since INTEGER NOT NULL,
                weak_since INTEGER NOT NULL, played_until INTEGER NOT NULL, is_locked INTEGER NOT NULL,
                extra_day INTEGER NOT NULL, extra_tries INTEGER NOT NULL);
            CREATE TABLE clan_boss_damage (
                clan_id INTEGER NOT NULL, client_id INTEGER NOT NULL, current INTEGER NOT NULL, previous INTEGER NOT NULL,
                total INTEGER NOT NULL, season INTEGER NOT NULL, PRIMARY KEY (clan_id, client_id));
            CREATE TABLE clan_boss_tries (
                client_id INTEGER NOT NULL, day INTEGER NOT NULL, tries INTEGER NOT NULL, damage INTEGER NOT NULL,
                PRIMARY KEY (client_id, day));
            CREATE TABLE clan_boss_ranking (clan_id INTEGER PRIMARY KEY, name TEXT NOT NULL, killed INTEGER NOT NULL);
            CREATE TABLE clan_boss_weeks (ended INTEGER NOT NULL);
            """,
            "CREATE TABLE clan_boss_outcasts (client_id INTEGER NOT NULL, clan_id INTEGER NOT NULL, PRIMARY KEY (client_id, clan_id))",
            "ALTER TABLE clan_boss_outcasts RENAME TO clan_boss_leavers");
        state.Posts.On<ClanBossDamageMessage>(Hit);
        state.Posts.On<ClanBossBuffMessage>(Strengthen);
        state.Get<Clans>().Left += Leave;

        state.Boards.Supply(LeaderboardType.Clans, _ =>
        {
            PlayDue();
            return ReadRanking();
        });
        state.Boards.Supply(LeaderboardType.ClansPrevious, _ => Database.Query(
            "SELECT clan_id, killed, name FROM clan_boss_ranking",
                row => new Standing(row.GetInt32(0), row.GetInt32(1), Name: row.GetString(2))));
        state.Boards.SupplyOwn(LeaderboardType.ClanCurrentBoss, id => ReadDamage(id, line => line.Current));
        state.Boards.SupplyOwn(LeaderboardType.ClanCurrentBossDaily, id => ReadDamage(id, line => TriesOf(line.ClientId, Today).Damage));
        state.Boards.SupplyOwn(LeaderboardType.ClanCurrentBossPrevious, id => ReadDamage(id, line => line.Previous));
    }

    private int Today => State.Now / A_DAY;
    private ClansData Rules => State.Content.General.Clans;
    private CalendarEntry Weeks => State.Content.Calendar.ClanBoss;

    public override void ForgetFuture()
    {
        int now = State.Now;
        Database.Execute("UPDATE clan_boss_weeks SET ended = $1 WHERE ended > $2", now, now + A_WEEK);
        Database.Execute("DELETE FROM clan_boss_tries WHERE day > $1", Today + 1);
        foreach (string time in (string[])["since", "cycle_since", "weak_since", "played_until"])
            Database.Execute($"UPDATE clan_bosses SET {time} = $1 WHERE {time} > $2", now, now + A_WEEK);
    }

    /// <summary>When the running week ends, and the ranking of clans is paid.</summary>
    public int NextWeek => Weeks.GetLatest(State.Now).End;

    /// <summary>Everything that a member may know.</summary>
    public ClanBossInfo Describe(Clan clan)
    {
        PlayDue();
        ClanBoss boss = Load(clan.Id);
        List<BossDamage> damage = DamageOf(clan.Id);
        int left = clan.Members.Sum(mate => TriesLeft(mate.ClientId));
        return new ClanBossInfo
        {
            Id = Rules.Bosses[boss.Index].Id,
            Index = boss.Index,
            HealthNormalized = boss.Health,
            CycleNumber = boss.Cycle,
            TotalKilled = boss.Killed,
            BuffLevel = boss.Buff,
            TryCount = Math.Max(left + (boss.ExtraTriesDay == Today ? boss.ExtraTries : 0), 0),
            Ts = State.Now,
            HealthDebuff01 = Rules.GetDurabilityDebuff01(boss.Cycle, CountWeeks(boss)),
            PowerDebuff01 = Rules.GetPowerDebuff01(boss.Cycle, CountWeeks(boss)),
            BossDamage = damage.ToDictionary(line => line.ClientId, line => line.Current),
            PreviousBossDamage = damage.ToDictionary(line => line.ClientId, line => line.Previous),
            TotalBossDamage = damage.ToDictionary(line => line.ClientId, line => line.Total),
        };
    }

    /// <summary>What each member has done to the bosses of the clan.</summary>
    public List<BossDamage> DamageOf(int clanId) => Database.Query(
        "SELECT client_id, current, previous, total, season FROM clan_boss_damage WHERE clan_id = $1",
        row => new BossDamage(row.GetInt32(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetInt64(4)), clanId);

    /// <summary>A try that ended with the game has dealt no blow, and only the member's own record knows of it.</summary>
    public int TriesLeft(int clientId)
    {
        int notStruck = Math.Max(Rules.MaxBossTryCount - TriesOf(clientId, Today).Tries, 0);
        return State.Population.FindReal(clientId)?.Known is { } member && member.ClanBossDay == Today
            ? Math.Min(member.ClanBossTriesLeft, notStruck)
            : notStruck;
    }

    /// <summary>Catches up with the tries of simulated members, and pays each week that has ended meanwhile.</summary>
    public void PlayDue()
    {
        State.Get<ClanFounder>().EnsureDone();
        Database.Transaction(() =>
        {
            int now = State.Now, ended = Database.Number("SELECT ended FROM clan_boss_weeks");
            if (ended == 0)
                Database.Execute("INSERT INTO clan_boss_weeks VALUES ($1)", Weeks.GetLatest(now).Start);
            for (int end = ended == 0 ? int.MaxValue : Weeks.GetLatest(ended).End; end <= now; end = Weeks.GetLatest(end).End)
            {
                Play(end);
                if (State.DoEach([end], EndWeek).Count > 0)
                    break;
            }

            Play(now);
            return Database.Execute("DELETE FROM clan_boss_tries WHERE day < $1", Today - DAYS_KEPT);
        });
    }

    /// <summary>Puts a clan before a boss of the chain, counted from 0 over all cycles, as if it had beaten all before.</summary>
    public void SetLevel(int clanId, int level) => Change(clanId, boss =>
    {
        boss.Cycle = 1 + level / Rules.Bosses.Count;
        boss.Index = level % Rules.Bosses.Count;
        boss.Killed = level;
        boss.Health = 1;
        boss.Buff = 0;
        boss.WeakSince = 0;
        boss.Since = State.Now;
        boss.CycleSince = State.Now;
        PassDamageOn(clanId);
    });

    public void Lock(int clanId, bool isLocked) => Change(clanId, boss => boss.IsLocked = isLocked);

    /// <summary>False for any boss but the present one.</summary>
    public bool Kill(int clanId, int bossId, int cycle)
    {
        bool isKilled = false;
        Change(clanId, boss =>
        {
            isKilled = Rules.Bosses[boss.Index].Id == bossId && boss.Cycle == cycle;
            if (isKilled)
                Advance(clanId, boss, State.Now);
        });
        return isKilled;
    }

    /// <summary>Lets a clan have so many tries left for today.</summary>
    public void SetTriesLeft(Clan clan, int count)
    {
        int left = Describe(clan).TryCount;
        Change(clan.Id, boss =>
        {
            boss.ExtraTries = (boss.ExtraTriesDay == Today ? boss.ExtraTries : 0) + count - left;
            boss.ExtraTriesDay = Today;
        });
    }

    /// <summary>What he has earned until now is noted, since the blows go.</summary>
    private void Leave(int clientId, Clan clan)
    {
        Database.Execute("""
            INSERT OR IGNORE INTO clan_boss_leavers
            SELECT client_id, clan_id FROM clan_boss_damage WHERE season > 0 AND client_id = $1 AND clan_id = $2
            """, clientId, clan.Id);
        Database.Execute("DELETE FROM clan_boss_damage WHERE clan_id = $1 AND client_id = $2", clan.Id, clientId);
    }

    private static BossDamage None(int clientId) => new(clientId, 0, 0, 0, 0);

    private void Hit(ClanBossDamageMessage hit)
    {
        PlayDue();
        if (State.Get<Clans>().OfMember(hit.SenderId) is not { } clan || clan.Id != hit.ClanId || hit.Damage < 0 || !HasTry(hit.SenderId))
            return;

        ClanBoss boss = Load(clan.Id);
        if (boss.IsLocked || CountBeatenSince(boss, hit.BossId, hit.BossIndex, hit.CycleNumber) is not { } beaten)
            return;

        long most = State.Get<BattleJudge>().MostDamage(hit.SenderId, ClanBossState.GetDeckCount(Rules, hit.CycleNumber));
        long damage = Math.Min(hit.Damage, most);
        if (beaten > 0)
        {
            // The others were faster. He has fought all the same, and the next boss has nothing to do with it.
            Note(clan.Id, hit.SenderId, damage, Today, beaten);
            return;
        }

        Strike(clan.Id, boss, hit.SenderId, damage, hit.Killed, State.Now, Today);
        Save(clan.Id, boss);
    }

    private void Strengthen(ClanBossBuffMessage buff)
    {
        if (State.Get<Clans>().OfMember(buff.SenderId)?.Id != buff.ClanId)
            return;

        Change(buff.ClanId, boss =>
        {
            // It is paid. When its boss has fallen meanwhile, it helps against the next.
            if (CountBeatenSince(boss, buff.BossId, buff.BossIndex, buff.CycleNumber) != null)
                boss.Buff = Math.Min(boss.Buff + 1, Rules.MaxBossBuffLevel);
        });
    }

    /// <summary>One that he still had yesterday counts too, since the battle may have begun before midnight.</summary>
    private bool HasTry(int clientId)
    {
        int left = TriesOf(clientId, Today - 1).Tries < Rules.MaxBossTryCount ? 1 : 0;
        return TriesOf(clientId, Today).Tries < Rules.MaxBossTryCount + left;
    }

    /// <summary>
    /// How many bosses the clan has beaten since the one that a post names, which may have fallen before the post came. Null for one that
    /// the clan has never met.
    /// </summary>
    private long? CountBeatenSince(ClanBoss boss, int bossId, int index, int cycle)
    {
        if (cycle < 1 || Rules.Bosses.ElementAtOrDefault(index)?.Id != bossId)
            return null;

        long beaten = ((long)boss.Cycle - cycle) * Rules.Bosses.Count + boss.Index - index;
        return beaten < 0 ? null : beaten;
    }

    private void Strike(int clanId, ClanBoss boss, int clientId, long damage, bool isKilled, int time, int day)
    {
        int fleets = ClanBossState.GetDeckCount(Rules, boss.Cycle);
        uint durability = Rules.Bosses[boss.Index].GetMaxDurability(
            boss.Cycle, fleets, Rules.GetDurabilityDebuff01(boss.Cycle, CountWeeks(boss, time)));
        Note(clanId, clientId, damage, day, beaten: 0);
        boss.Health = Math.Max(boss.Health - damage / (double)durability, 0);
        if ((isKilled && boss.Health <= ROUNDED) || boss.Health * durability < LEAST_POINTS)
            Advance(clanId, boss, time);
        else if (boss.Health <= LAST_TENTH && boss.WeakSince == 0)
            boss.WeakSince = time;
    }

    /// <summary>Adds a try to what the member has done today, this week and ever.</summary>
    /// <param name="beaten">The bosses that have fallen since the one that he has struck.</param>
    private void Note(int clanId, int clientId, long damage, int day, long beaten)
    {
        Database.Execute("""
            INSERT INTO clan_boss_damage VALUES ($1, $2, $3, $4, $5, $5)
            ON CONFLICT (clan_id, client_id)
            DO UPDATE SET current = current + $3, previous = previous + $4, total = total + $5, season = season + $5
            """, clanId, clientId, beaten == 0 ? damage : 0, beaten == 1 ? damage : 0, damage);
        Database.Execute("""
            INSERT INTO clan_boss_tries VALUES ($1, $2, 1, $3)
            ON CONFLICT (client_id, day) DO UPDATE SET tries = tries + 1, damage = damage + $3
            """, clientId, day, damage);
    }

    private void Advance(int clanId, ClanBoss boss, int time)
    {
        boss.Advance(Rules.Bosses.Count, time);
        PassDamageOn(clanId);
    }

    private void PassDamageOn(int clanId) =>
        Database.Execute("UPDATE clan_boss_damage SET previous = current, current = 0 WHERE clan_id = $1", clanId);

    /// <summary>How often a season has ended since the cycle began. A clan that is stuck gets relief.</summary>
    private int CountWeeks(ClanBoss boss, int? time = null) =>
        Weeks.GetLatest(time ?? State.Now).Number - Weeks.GetLatest(boss.CycleSince).Number;

    private void Play(int until)
    {
        foreach (Clan clan in State.Get<Clans>().All)
        {
            ClanBoss boss = Load(clan.Id);
            if (boss.PlayedUntil >= until)
                continue;

            if (!boss.IsLocked)
            {
                foreach ((int time, int clientId) in ListTries(clan, boss.PlayedUntil, until))
                {
                    bool waits = clan.HasRealMember && boss.Health <= LAST_TENTH && time < boss.WeakSince + PATIENCE;
                    if (waits)
                        continue;

                    long damage = BossStrike.Guess(State, clientId, ClanBossState.GetDeckCount(Rules, boss.Cycle), time);
                    Strike(clan.Id, boss, clientId, damage, isKilled: false, time, time / A_DAY);
                }
            }

            boss.PlayedUntil = until;
            Save(clan.Id, boss);
        }
    }

    /// <summary>When simulated members have their tries: the diligent ones use both, the idle ones hardly any.</summary>
    private IEnumerable<(int Time, int ClientId)> ListTries(Clan clan, int from, int until)
    {
        List<(int Time, int ClientId)> tries = [];
        foreach (SimulatedPlayer player in clan.Members.Select(mate => State.Population.FindSimulated(mate.ClientId))
            .OfType<SimulatedPlayer>())
        {
            for (int day = from / A_DAY; day <= until / A_DAY; day++)
            {
                var dice = new Dice(player.ClientId, day, Rules.MaxBossTryCount);
                for (int number = 0; number < Rules.MaxBossTryCount; number++)
                {
                    int time = day * A_DAY + dice.Next(A_DAY);
                    if (dice.Share() < player.Diligence && time > from && time <= until)
                        tries.Add((time, player.ClientId));
                }
            }
        }

        return tries.Order();
    }

    private void EndWeek(int end)
    {
        Database.Execute("DELETE FROM clan_boss_ranking");
        foreach (Standing line in ReadRanking())
            Database.Execute("INSERT INTO clan_boss_ranking VALUES ($1, $2, $3)", line.Id, line.Name, line.Score);

        // The clan's place pays those who have done something for it.
        ILookup<int, int> earned = Database.Query(
            "SELECT client_id, clan_id FROM clan_boss_damage WHERE season > 0 UNION SELECT client_id, clan_id FROM clan_boss_leavers",
            row => (Client: row.GetInt32(0), Clan: row.GetInt32(1))).ToLookup(line => line.Client, line => line.Clan);
        State.Boards.PayRanking(
            new Board(LeaderboardType.ClansPrevious), end, State.Content.General.LeaderboardRewards.Get(Rules.LeaderboardId)?.Rewards ?? [],
            (bracket, rank) => new ClanRewardMessage(bracket.items, rank), end, clansOf: clientId => earned[clientId]);
        Database.Execute("DELETE FROM clan_boss_leavers");
        Database.Execute("UPDATE clan_boss_damage SET season = 0");
        Database.Execute("UPDATE clan_boss_weeks SET ended = $1", end);
    }

    private List<Standing> ReadRanking() =>
        [.. State.Get<Clans>().All.Select(clan => new Standing(clan.Id, Load(clan.Id).Killed, Name: clan.Name))];

    private IEnumerable<Standing> ReadDamage(int clientId, Func<BossDamage, long> read)
    {
        if (State.Get<Clans>().OfMember(clientId) is not { } clan)
            return [];

        PlayDue();
        var damage = DamageOf(clan.Id).ToDictionary(line => line.ClientId);
        return clan.Members.Select(mate => damage.GetValueOrDefault(mate.ClientId, None(mate.ClientId)))
            .Select(line => new Standing(line.ClientId, read(line), TriesOf(line.ClientId, Today).Damage));
    }

    private (int Tries, long Damage) TriesOf(int clientId, int day) => Database.Query(
        "SELECT tries, damage FROM clan_boss_tries WHERE client_id = $1 AND day = $2",
            row => (row.GetInt32(0), row.GetInt64(1)), clientId, day)
        .SingleOrDefault();

    private void Change(int clanId, Action<ClanBoss> change) => Database.Transaction(() =>
    {
        PlayDue();
        ClanBoss boss = Load(clanId);
        change(boss);
        return Save(clanId, boss);
    });

    private ClanBoss Load(int clanId) => Database.Query($"SELECT {COLUMNS} FROM clan_bosses WHERE clan_id = $1", row => new ClanBoss
    {
        Index = row.GetInt32(0) % Math.Max(Rules.Bosses.Count, 1),
        Cycle = row.GetInt32(1),
        Health = row.GetDouble(2),
        Buff = row.GetInt32(3),
        Killed = row.GetInt32(4),
        Since = row.GetInt32(5),
        CycleSince = row.GetInt32(6),
        WeakSince = row.GetInt32(7),
        PlayedUntil = row.GetInt32(8),
        IsLocked = row.GetBoolean(9),
        ExtraTriesDay = row.GetInt32(10),
        ExtraTries = row.GetInt32(11),
    }, clanId).SingleOrDefault() ?? Begin(clanId);

    private ClanBoss Begin(int clanId)
    {
        var boss = new ClanBoss { Since = State.Now, CycleSince = State.Now, PlayedUntil = State.Now };
        Save(clanId, boss);
        return boss;
    }

    private int Save(int clanId, ClanBoss boss) => Database.Execute(
        $"INSERT OR REPLACE INTO clan_bosses (clan_id, {COLUMNS}) VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9, $10, $11, $12, $13)",
        clanId, boss.Index, boss.Cycle, boss.Health, boss.Buff, boss.Killed, boss.Since, boss.CycleSince, boss.WeakSince, boss.PlayedUntil,
        boss.IsLocked, boss.ExtraTriesDay, boss.ExtraTries);
}
