/*
 * Answers the game's calls about clans by handing the caller's id from the session to the stores
 * that hold clans, gifts, blueprints, bosses and wars. The rules of membership and role are judged
 * in those stores; here the input is checked, their results become response codes, and
 * descriptions are put together from several of them. Clans are reached through the property
 * Clans, which first lets ClanFounder finish. The calls for cheating all pass through Cheat, which
 * admits them only on a server for developers.
 */
namespace Server;

/// <summary>Clans, their members and their bosses. Who calls is told by the session, and what he may do by his role.</summary>
public sealed class ClanService : Service
{
    /// <summary>
    /// However much a client asks for, one page of recommended clans holds no more.
    /// </summary>
    private const int LONGEST_PAGE = 100;

    /// <summary>
    /// Use this instead of State.Get&lt;Clans&gt;(), which would skip the wait for the founder and
    /// might show clans that aren't complete.
    /// </summary>
    private Clans Clans
    {
        get
        {
            State.Get<ClanFounder>().EnsureDone();
            return State.Get<Clans>();
        }
    }

    /// <summary>
    /// Null for a player without a clan. Each use looks it up anew, so keep the result in a local
    /// variable where one answer needs it twice.
    /// </summary>
    private Clan? Own => Clans.OfMember(Caller.ClientId);

    [WithoutRecord]
    public Reply<PlayerClanDescription> GetMyClan()
    {
        if (Own is not { } clan)
            return NO_DATA;

        State.Get<ClanLife>().ExpectSurprises(Caller.ClientId);
        ClanMate mate = clan.Find(Caller.ClientId)!;
        PlayerClanDescription description = Describe(clan, new PlayerClanDescription());
        description.Role = mate.Role;
        description.JoinUnixTime = mate.Joined;
        description.GiftsSent = State.Get<ClanGifts>().SentBy(Caller.ClientId);
        description.GiftsResetTs = State.Get<PlayerDays>().NextLocalMidnight(Caller.ClientId);
        // Only those above a plain member see who wants to join. RequestsOf gives ids, and OfType
        // drops the applicants whom the population doesn't know.
        if (mate.Role != ClanMemberRole.Member)
        {
            description.Requests = [.. Clans.RequestsOf(clan.Id).Select(State.Population.Find).OfType<KnownPlayer>()
                .Select(applicant => new ClanRequestInfo { Player = applicant.Card })];
        }

        return description;
    }

    /// <summary>Those with room first, and of these the ones of players like the caller.</summary>
    [WithoutRecord]
    public Reply<List<ClanClientDescription>> GetRecommendedClans(int skip, int limit, string? search)
    {
        // At least 1, since it becomes a divisor and goes into a logarithm.
        float power = Math.Max(State.Population.PowerOf(Caller.ClientId), 1);
        // Likeness is the distance of the logarithms, so half and double the power are equally
        // far. For a caller of 1,000, a clan of 1,500 (0.41) comes before those of 500 and 2,000
        // (both 0.69). A clan without room comes after all that have some, however like it is. A
        // negative skip counts as 0, and a limit of 500 as 100.
        List<ClanClientDescription> page =
        [
            .. Clans.All.Where(clan => string.IsNullOrWhiteSpace(search)
                || clan.Name.Contains(search.Trim(), StringComparison.OrdinalIgnoreCase))
                .OrderByDescending(Clans.HasRoom).ThenBy(clan => Math.Abs(MathF.Log(Math.Max(Clans.PowerOf(clan), 1) / power)))
                .Skip(Math.Max(skip, 0)).Take(Math.Clamp(limit, 0, LONGEST_PAGE))
                .Select(clan => Describe(clan, new ClanClientDescription())),
        ];
        // A page beyond the last clan, a search without a match and a limit of 0 all answer
        // NO_DATA instead of an empty list.
        return page.Count > 0 ? page : NO_DATA;
    }

    [WithoutRecord]
    public Reply<List<ClanMemberLeaderboardInfo>> GetClanMembers()
    {
        if (Own is not { } clan)
            return NO_DATA;

        // Must come before DamageOf, so that the damage read next includes the fights that were
        // due.
        State.Get<ClanBosses>().PlayDue();
        var damage = State.Get<ClanBosses>().DamageOf(clan.Id).ToDictionary(line => line.ClientId);
        Dictionary<int, (ClanWarMember Stage, ClanWarMember Season)> war = State.Get<ClanWars>().StatisticsOf(clan);
        // A mate without a line of damage gets the default value, but the war statistics are
        // indexed directly and so must hold an entry for every member.
        return clan.Members.Select(mate => Describe(mate, damage.GetValueOrDefault(mate.ClientId), war[mate.ClientId])).ToList();
    }

    public ServerResponseCodes CreateClan(string? name, string? message, ClanType clanType)
    {
        // ClanPlayerLevel comes from the design tables, which load after the server has begun to
        // answer. This blocks until they are there, and throws if loading them has failed.
        State.Options.Tables.Wait();
        // A caller whom the population doesn't know counts as level 0. The level is asked only for
        // founding a clan, not for changing its parameters.
        if (!TryRead(name, message, clanType, out string cleanName, out string cleanMessage)
            || (State.Population.Find(Caller.ClientId)?.Level ?? 0) < GameParamsStorage.Player.ClanPlayerLevel)
        {
            return REFUSED;
        }

        return Clans.Create(Caller.ClientId, cleanName, cleanMessage, clanType);
    }

    public ServerResponseCodes UpdateClanParameters(string? name, string? message, ClanType clanType) =>
        TryRead(name, message, clanType, out string cleanName, out string cleanMessage)
            ? Clans.Update(Caller.ClientId, cleanName, cleanMessage, clanType)
            : REFUSED;

    /// <summary>
    /// Here and in the calls below, the first argument is the caller from the session and the other
    /// one the player or clan he names. Keep that order: both are plain numbers, and the compiler
    /// wouldn't notice a swap.
    /// </summary>
    public ServerResponseCodes SendClanRequest(int clanId) => Clans.Ask(Caller.ClientId, clanId);

    public ServerResponseCodes CompleteClanRequest(bool accepted, int reqId) => Clans.Answer(Caller.ClientId, reqId, accepted);

    public ServerResponseCodes LeaveClan() => Clans.Leave(Caller.ClientId);

    public ServerResponseCodes RemoveClan() => Clans.RemoveClan(Caller.ClientId);

    public ServerResponseCodes SetOfficer(int officerId, bool flag) => Clans.SetOfficer(Caller.ClientId, officerId, flag);

    public ServerResponseCodes ChangeClanLeader(int newLeaderId) => Clans.ChangeLeader(Caller.ClientId, newLeaderId);

    public ServerResponseCodes RemoveFromClan(int removingId) => Clans.Expel(Caller.ClientId, removingId);

    public ServerResponseCodes SendGift(int otherClientId) => State.Get<ClanGifts>().Send(Caller.ClientId, otherClientId) ? OK : REFUSED;

    /// <summary>Id and time would be the client's own word, so they are not read.</summary>
    public ServerResponseCodes RequestBlueprints(int clientId, int blueprintId, int requestTime) =>
        State.Get<ClanBlueprints>().Ask(Caller.ClientId, blueprintId) ? OK : REFUSED;

    /// <summary>The sender's name comes from his account.</summary>
    public Reply<int> GiveBlueprints(int recieverId, string? senderName, int blueprintId, int blueprintCount) =>
        State.Get<ClanBlueprints>().Give(Caller.ClientId, recieverId, blueprintId, blueprintCount) is > 0 and var taken ? taken : REFUSED;

    /// <summary>
    /// A clan's boss is shown to its own members only; the id of another clan is refused, as is a
    /// caller without one.
    /// </summary>
    [WithoutRecord]
    public Reply<ClanBossInfo> GetBossInfo(int clanId) =>
        Own is { } clan && clan.Id == clanId ? State.Get<ClanBosses>().Describe(clan) : REFUSED;

    /// <summary>
    /// The level is judged here but reported by Cheat, so on a server that isn't for developers -1
    /// gets the answer about cheats and not InvalidBossLevelValue.
    /// </summary>
    public ServerResponseCodes SetClanBossLevelCheat(int bossLevel) =>
        Cheat(clan => State.Get<ClanBosses>().SetLevel(clan.Id, bossLevel), bossLevel < 0 ? ServerResponseCodes.InvalidBossLevelValue : OK);

    public ServerResponseCodes LockCurrentBossStateCheat() => Cheat(clan => State.Get<ClanBosses>().Lock(clan.Id, isLocked: true));

    public ServerResponseCodes UnLockCurrentBossStateCheat() => Cheat(clan => State.Get<ClanBosses>().Lock(clan.Id, isLocked: false));

    public ServerResponseCodes KillCurrentClanBossCheat(int bossId, int cycleNumber)
    {
        // Cheat answers OK once the action has run, whatever came of it. So the result of Kill is
        // carried out in this variable, and an OK without a kill becomes REFUSED.
        bool isKilled = false;
        ServerResponseCodes code = Cheat(clan => isKilled = State.Get<ClanBosses>().Kill(clan.Id, bossId, cycleNumber));
        return code == OK && !isKilled ? REFUSED : code;
    }

    public ServerResponseCodes SetBossAttemptsForClanCheat(int attemptsCount) =>
        Cheat(clan => State.Get<ClanBosses>().SetTriesLeft(clan, attemptsCount), attemptsCount < 0 ? REFUSED : OK);

    /// <summary>
    /// Runs the action on the caller's clan if nothing speaks against it. The check is computed by
    /// the calling method beforehand, so it must have no effects of its own.
    /// </summary>
    private ServerResponseCodes Cheat(Action<Clan> act, ServerResponseCodes check = OK)
    {
        if (!State.Options.IsForDevelopers)
            return ServerResponseCodes.CantUseCheatsInProductionVersion;
        // A failed check is reported before a missing clan.
        if (check != OK || Own is not { } clan)
            return check != OK ? check : REFUSED;

        act(clan);
        return OK;
    }

    /// <summary>
    /// Fills the part that both kinds of description share. The type parameter lets GetMyClan get
    /// its own kind back and add the role, gifts and requests.
    /// </summary>
    private T Describe<T>(Clan clan, T description) where T : ClanClientDescription
    {
        clan.Fill(description);
        description.MemberCount = clan.Members.Count;
        description.Size = State.Content.General.Clans.MaxSize;
        description.Score = Math.Round(Clans.PowerOf(clan));
        return description;
    }

    private ClanMemberLeaderboardInfo Describe(ClanMate mate, BossDamage damage, (ClanWarMember Stage, ClanWarMember Season) war)
    {
        KnownPlayer? player = State.Population.Find(mate.ClientId);
        // A mate whom the population doesn't know still gets a line, with his id and no more than
        // a bare card.
        PlayerInfo card = player?.Card ?? new PlayerInfo { ClientId = mate.ClientId, TitleId = -1 };

        // As his profile and his ships' cards add up.
        int power = player is { Power: > 0 }
            ? HeroPower.GetIntPowerForUI(player.Deck)
            : (int)Math.Round(State.Population.PowerOf(mate.ClientId));
        // Null when he has asked for nothing, which the fields below show as INVALID_ID and zeros.
        BlueprintWish? wish = State.Get<ClanBlueprints>().WishOf(mate.ClientId);
        return new ClanMemberLeaderboardInfo(card, mate.Role, rank: 0, power)
        {
            StageSupply = war.Stage.Supply,
            TotalSupply = war.Season.Supply,
            StageSpentSupply = war.Stage.Spent,
            TotalSpentSupply = war.Season.Spent,
            StageKills = war.Stage.Kills,
            TotalKills = war.Season.Kills,
            BossDamage = damage.Current,
            PreviousBossDamage = damage.Previous,
            TotalBossDamage = damage.Total,
            RequestedBlueprintId = wish?.ItemId ?? ItemStorage.INVALID_ID,
            RequestedBlueprintCount = wish?.Given ?? 0,
            LastRequestedTime = wish?.Time ?? 0,
            ClanBossLifes = State.Get<ClanBosses>().TriesLeft(mate.ClientId),
        };
    }

    /// <summary>One line each, no longer than the form admits, and a name that one can see.</summary>
    private bool TryRead(string? name, string? message, ClanType type, out string cleanName, out string cleanMessage)
    {
        RemoteConfig limits = State.Content.General.RemoteConfig;
        name = name?.Trim() ?? "";
        message = message?.Trim() ?? "";
        // The text's own length is passed, and the limits are compared afterwards, so a name that
        // is too long is refused and not cut.
        cleanName = PublicText.Clean(name, name.Length);
        cleanMessage = PublicText.Clean(message, message.Length);
        // Control characters are sought in the trimmed input, not in the cleaned text, where they
        // might be gone already. The message may be empty, the name may not. IsDefined turns away
        // numbers from the client that are no ClanType.
        return cleanName.Length > 0 && cleanName.Length <= limits.ClanNameMaxLength && cleanMessage.Length <= limits.ClanMessageMaxLength
            && !name.Any(char.IsControl) && !message.Any(char.IsControl) && Enum.IsDefined(type);
    }
}
