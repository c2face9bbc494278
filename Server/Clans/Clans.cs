namespace Server;

/// <summary>
/// Who is in which clan, and who asks to be. All changes go through here, one transaction each. What members do together is kept by
/// <see cref="ClanBosses"/>, <see cref="ClanWars"/>, <see cref="ClanGifts"/> and <see cref="ClanBlueprints"/>.
/// </summary>
public sealed class Clans : Store
{
    private const int A_DAY = 24 * 3600;
    private const ServerResponseCodes OK = ServerResponseCodes.OK, REFUSED = ServerResponseCodes.LogicError;

    /// <summary>Null after a change, until somebody asks.</summary>
    private volatile Register? m_register;

    public Clans(ServerState state) : base(state)
    {
        Database.Migrate("clans", """
            CREATE TABLE clans (
                id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL COLLATE NOCASE UNIQUE, message TEXT NOT NULL,
                type INTEGER NOT NULL, creator INTEGER NOT NULL);
            CREATE TABLE clan_members (
                client_id INTEGER PRIMARY KEY, clan_id INTEGER NOT NULL, role INTEGER NOT NULL, joined INTEGER NOT NULL);
            CREATE TABLE clan_requests (clan_id INTEGER NOT NULL, client_id INTEGER NOT NULL, PRIMARY KEY (clan_id, client_id));
            CREATE TABLE clan_leavers (client_id INTEGER PRIMARY KEY, time INTEGER NOT NULL);
            """,

            // Once a name could hold a tag that no game shows, and look like another clan's. Its leader may choose a new one.
            "UPDATE OR IGNORE clans SET name = 'Clan ' || id WHERE instr(name, '[/sen]')",
            "CREATE TABLE clan_quitters (client_id INTEGER NOT NULL, clan_id INTEGER NOT NULL, PRIMARY KEY (client_id, clan_id))");
        state.Population.ClanOf = id => OfMember(id)?.Fill(new ClanDescriptionBase());
    }

    /// <summary>Somebody is no longer in a clan. What he did there may go.</summary>
    public event Action<int, Clan>? Left;

    public IReadOnlyCollection<Clan> All => Known.Clans.Values;

    private ClanNews News => State.Get<ClanNews>();
    private Register Known => m_register ?? Load();
    private ClansData Rules => State.Content.General.Clans;

    public Clan? Find(int id) => Known.Clans.GetValueOrDefault(id);

    public Clan? OfMember(int clientId) => Known.ByMember.GetValueOrDefault(clientId);

    public override void ForgetFuture()
    {
        Write("DELETE FROM clan_leavers WHERE time > $1", State.Now + A_DAY);
        Write("UPDATE clan_members SET joined = $1 WHERE joined > $2", State.Now, State.Now + A_DAY);
    }

    /// <summary>What the members' best fleets are worth on average.</summary>
    public float PowerOf(Clan clan) => clan.Members.Count == 0 ? 0 : clan.Members.Average(mate => State.Population.PowerOf(mate.ClientId));

    public bool HasRoom(Clan clan) => clan.Members.Count < Rules.MaxSize;

    /// <summary>Whether a player has left a clan by himself, and so gives up what its place would pay him.</summary>
    public bool HasQuit(int clientId, int clanId) =>
        Database.Number("SELECT 1 FROM clan_quitters WHERE client_id = $1 AND clan_id = $2", clientId, clanId) > 0;

    public List<int> RequestsOf(int clanId) =>
        Database.Query("SELECT client_id FROM clan_requests WHERE clan_id = $1 ORDER BY rowid", row => row.GetInt32(0), clanId);

    public ServerResponseCodes Create(int clientId, string name, string message, ClanType type) => Change(() =>
    {
        if (OfMember(clientId) != null)
            return REFUSED;
        if (HasName(name))
            return ServerResponseCodes.ExistingNameUsed;

        // Somebody could found and remove clans for ever.
        if (!State.Get<DailyBudget>().TryTake(clientId, DailyBudget.ROW))
            return REFUSED;

        Found(name, message, type, [clientId]);
        State.Inbox.Append(InboxStream.Of(clientId), new ClanFoundedMessage());
        State.Get<ClanLife>().ExpectApplicants(clientId);
        return OK;
    });

    /// <summary>Makes a clan without asking anybody. The first member leads it.</summary>
    public Clan Found(string name, string message, ClanType type, IReadOnlyList<int> members, int officers = 0) => Change(() =>
    {
        Write("INSERT INTO clans (name, message, type, creator) VALUES ($1, $2, $3, $4)", name, message, (int)type, members[0]);
        int id = Database.Number("SELECT last_insert_rowid()");
        foreach ((int place, int member) in members.Index())
            Add(id, member, place == 0 ? ClanMemberRole.Leader : place <= officers ? ClanMemberRole.Officer : ClanMemberRole.Member);
        return Find(id)!;
    });

    public ServerResponseCodes Update(int clientId, string name, string message, ClanType type) => Change(() =>
    {
        if (OfMember(clientId) is not { } clan || clan.Leader.ClientId != clientId)
            return REFUSED;
        if (HasName(name, except: clan))
            return ServerResponseCodes.ExistingNameUsed;

        Write("UPDATE clans SET name = $2, message = $3, type = $4 WHERE id = $1", clan.Id, name, message, (int)type);
        News.Tell(clan, by: clientId);
        return OK;
    });

    /// <summary>Joins an open clan at once, and asks a closed one.</summary>
    public ServerResponseCodes Ask(int clientId, int clanId) => Change(() =>
    {
        if (OfMember(clientId) != null || Find(clanId) is not { } clan || !HasRoom(clan))
            return REFUSED;
        if (HasFledTheWar(clientId))
            return ServerResponseCodes.CantEnterClanAtWar;

        if (clan.Type == ClanType.Open)
        {
            Add(clanId, clientId, ClanMemberRole.Member);
            News.Tell(clan, by: clientId);
        }
        else if (Write("INSERT OR IGNORE INTO clan_requests VALUES ($1, $2)", clanId, clientId) > 0)
        {
            News.OnRequest(clan, clientId);
            State.Get<ClanLife>().ExpectAnswer(clan, clientId);
        }

        return OK;
    });

    /// <param name="by">Who decides.</param>
    public ServerResponseCodes Answer(int by, int applicant, bool isAccepted) => Change(() =>
    {
        if (OfMember(by) is not { } clan || clan.Find(by)!.Role == ClanMemberRole.Member || !RequestsOf(clan.Id).Contains(applicant))
            return REFUSED;

        if (isAccepted && !HasRoom(clan))
            return REFUSED;
        if (isAccepted && HasFledTheWar(applicant))
            return ServerResponseCodes.CantEnterClanAtWar;

        Write("DELETE FROM clan_requests WHERE clan_id = $1 AND client_id = $2", clan.Id, applicant);
        if (isAccepted)
            Add(clan.Id, applicant, ClanMemberRole.Member);
        News.Tell([.. clan.Members.Select(mate => mate.ClientId), applicant], by);
        News.OnAnswer(clan, applicant, isAccepted, by);
        return OK;
    });

    public ServerResponseCodes SetOfficer(int leader, int other, bool isOfficer) => Change(() =>
        IsLeaderOver(leader, other) && SetRole(other, isOfficer ? ClanMemberRole.Officer : ClanMemberRole.Member)
            ? TellOfRoles(leader)
            : REFUSED);

    /// <summary>The old leader stays as an officer.</summary>
    public ServerResponseCodes ChangeLeader(int leader, int other) => Change(() =>
        IsLeaderOver(leader, other) && SetRole(other, ClanMemberRole.Leader) && SetRole(leader, ClanMemberRole.Officer)
            ? TellOfRoles(leader)
            : REFUSED);

    public ServerResponseCodes Expel(int by, int other) => Change(() =>
    {
        if (OfMember(by) is not { } clan || clan.Find(other) is not { } mate || clan.Find(by)!.Role >= mate.Role)
            return REFUSED;

        News.OnExpulsion(clan, other, by);
        return Remove(clan, other, by);
    });

    /// <summary>Whoever leaves a clan for which he fights joins no other one before the battles are over.</summary>
    public ServerResponseCodes Leave(int clientId) => Change(() =>
    {
        if (OfMember(clientId) is not { } clan || clan.Leader.ClientId == clientId)
            return REFUSED;

        if (State.Get<ClanWars>().IsLinedUp(clientId, clan))
            Write("INSERT OR REPLACE INTO clan_leavers VALUES ($1, $2)", clientId, State.Now);
        return Remove(clan, clientId, by: clientId);
    });

    /// <summary>Only a leader who is alone can remove his clan, and not during its war.</summary>
    public ServerResponseCodes RemoveClan(int clientId) => Change(() =>
    {
        if (OfMember(clientId) is not { Members.Count: 1 } clan || State.Get<ClanWars>().IsAtWar(clan.Id))
            return REFUSED;

        return RemoveLast(clan, clientId);
    });

    /// <summary>Takes out a player whose account ends. Where he led, the first of the others follows him, real ones before all.</summary>
    public void Forget(int clientId) => Change(() =>
    {
        Withdraw(clientId);
        if (OfMember(clientId) is not { } clan)
            return OK;
        if (clan.Members.Where(mate => mate.ClientId != clientId).OrderBy(mate => Population.IsSimulated(mate.ClientId))
            .FirstOrDefault() is not { } heir)
        {
            return RemoveLast(clan, clientId);
        }

        if (clan.Leader.ClientId == clientId)
            SetRole(heir.ClientId, ClanMemberRole.Leader);
        return Remove(clan, clientId, by: clientId);
    });

    /// <summary>Whether a clan bears the name, or one that looks the same.</summary>
    private bool HasName(string name, Clan? except = null) =>
        PublicText.SignOf(name) is var sign && All.Any(other => other.Id != except?.Id && PublicText.SignOf(other.Name) == sign);

    private bool IsLeaderOver(int leader, int other) =>
        leader != other && OfMember(leader) is { } clan && clan.Leader.ClientId == leader && clan.Find(other) != null;

    private bool SetRole(int clientId, ClanMemberRole role) =>
        Write("UPDATE clan_members SET role = $2 WHERE client_id = $1", clientId, (int)role) > 0;

    private ServerResponseCodes TellOfRoles(int leader)
    {
        News.Tell(OfMember(leader)!, by: leader);
        return OK;
    }

    private bool HasFledTheWar(int clientId) => WarPhase.At(State, State.Now) is { State: EClanWarState.Battle } phase
        && Database.Number("SELECT time FROM clan_leavers WHERE client_id = $1", clientId) >= phase.Start;

    private void Add(int clanId, int clientId, ClanMemberRole role)
    {
        Write("INSERT INTO clan_members VALUES ($1, $2, $3, $4)", clientId, clanId, (int)role, State.Now);
        Write("DELETE FROM clan_quitters WHERE client_id = $1 AND clan_id = $2", clientId, clanId);
        Withdraw(clientId);
    }

    /// <summary>Takes back all that a player has asked for, and tells those who would have answered him.</summary>
    private void Withdraw(int clientId)
    {
        List<int> asked = Database.Query("SELECT clan_id FROM clan_requests WHERE client_id = $1", row => row.GetInt32(0), clientId);
        Write("DELETE FROM clan_requests WHERE client_id = $1", clientId);
        foreach (Clan clan in asked.Select(Find).OfType<Clan>())
            News.TellHosts(clan, by: clientId);
    }

    private ServerResponseCodes Remove(Clan clan, int clientId, int by)
    {
        Write("DELETE FROM clan_members WHERE client_id = $1", clientId);
        if (by == clientId)
            Write("INSERT INTO clan_quitters VALUES ($1, $2)", clientId, clan.Id);
        News.Tell(clan, by);
        Left?.Invoke(clientId, clan);
        State.Get<ChatRooms>().LeaveClan(clientId);
        return OK;
    }

    /// <summary>A clan ends with its last member.</summary>
    private ServerResponseCodes RemoveLast(Clan clan, int clientId)
    {
        Remove(clan, clientId, by: clientId);
        Write("DELETE FROM clan_requests WHERE clan_id = $1", clan.Id);
        Write("DELETE FROM clan_quitters WHERE clan_id = $1", clan.Id);
        Write("DELETE FROM clans WHERE id = $1", clan.Id);
        return OK;
    }

    private int Write(string sql, params object?[] values)
    {
        m_register = null;
        return Database.Execute(sql, values);
    }

    private T Change<T>(Func<T> work) => Database.Transaction(() =>
    {
        try
        {
            return work();
        }
        finally
        {
            // A fault takes back what may have been read again meanwhile.
            m_register = null;
        }
    });

    private Register Load() => Database.Transaction(() =>
    {
        ILookup<int, ClanMate> members = Database.Query(
            "SELECT clan_id, client_id, role, joined FROM clan_members ORDER BY role, joined, client_id",
            row => (Clan: row.GetInt32(0), Mate: new ClanMate(row.GetInt32(1), (ClanMemberRole)row.GetInt32(2), row.GetInt32(3))))
            .ToLookup(entry => entry.Clan, entry => entry.Mate);
        var clans = Database.Query(
            "SELECT id, name, message, type, creator FROM clans",
            row => new Clan(
                row.GetInt32(0), row.GetString(1), row.GetString(2), (ClanType)row.GetInt32(3), row.GetInt32(4),
                    [.. members[row.GetInt32(0)]]))
            .ToDictionary(clan => clan.Id);
        return m_register = new Register(
            clans, clans.Values.SelectMany(clan => clan.Members, (clan, mate) => (mate.ClientId, clan)).ToDictionary());
    });

    private sealed record Register(Dictionary<int, Clan> Clans, Dictionary<int, Clan> ByMember);
}
