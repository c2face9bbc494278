/*
 * Fills the game's clan state with made-up data, so that clan windows have something to show
 * without a server's answer. Clan and NoClan set the description held by
 * ClanDescriptionObserverTask. Boss and War call Clan first, then store their info in an observer
 * task, hand the same info to the player's own state and return that state. GetMembers and
 * GetClans store nothing: they build a list and pass it to the callback through Answer. The writes
 * go to shared state, so a sample stays in force until something overwrites it.
 */
namespace Game.UI;

/// <summary>A clan that nobody has founded, with its boss and its war, as the server would tell of them.</summary>
public static class SampleClans
{
    private const int OPPONENTS = 10;

    /// <summary>
    /// The count of nine agrees with MakeMembers, which builds eight named members and the player;
    /// change both together.
    /// </summary>
    public static PlayerClanDescription Clan(ClanMemberRole role = ClanMemberRole.Leader) => ClanDescriptionObserverTask.Data = new()
    {
        ClanId = 7,
        Name = "Quiet Harbour",
        Message = "We mend what others leave. Tea at nine.",
        MemberCount = 9,
        Size = 15,
        Role = role,
        GiftsResetTs = int.MaxValue,
        Requests = [new ClanRequestInfo { Player = SampleFleets.Opponent() }],
    };

    /// <summary>
    /// Being in no clan is told by a description with the invalid id, not by a null one.
    /// </summary>
    public static void NoClan() => ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = SharedConsts.INVALID_CLAN_ID };

    /// <summary>Answers a list's request for the members, all of them on the first page.</summary>
    public static void GetMembers(int skip, int count, Action<List<ClanMemberLeaderboardInfo>?, ServerResponseCodes> callback) =>
        Answer(skip, MakeMembers(), callback);

    /// <summary>Answers a list's request for clans to join.</summary>
    public static void GetClans(int skip, int count, Action<List<ClanClientDescription>?, ServerResponseCodes> callback) =>
        Answer(skip, MakeClans(), callback);

    public static ClanBossState Boss(int cycle = 2)
    {
        Clan();
        // The configured boss is preferred. AddBoss runs only while the list is empty, and the
        // boss it adds is found here on the next call.
        ClanBossStateObserverTask.Info = new ClanBossInfo
        {
            Id = GeneralData.Current.Clans.Bosses.FirstOrDefault()?.Id ?? AddBoss(),
            CycleNumber = cycle,
            HealthNormalized = 0.64,
            TotalKilled = 5,
            BuffLevel = 3,
            TryCount = 11,
        };
        // The player's state takes its values from the info just stored, so both tell the same
        // story.
        PlayerData.Current.ClanBossState.ApplyInfo(ClanBossStateObserverTask.Info);
        return PlayerData.Current.ClanBossState;
    }

    /// <summary>A war in any phase, with four enemies beaten once the battles have begun.</summary>
    public static ClanWarState War(EClanWarState phase = EClanWarState.Battle, bool isOver = false)
    {
        Clan();
        // A fresh state drops whatever an earlier sample or battle left in the player's war.
        ClanWarState war = PlayerData.Current.ClanWar = new ClanWarState();
        ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
        {
            Season = 3,
            StageNumber = 2,
            State = phase,
            ChangeTime = TimeManager.CurrentTimeGMT0 + (isOver ? -1 : 100_000),
            Enemies = [.. Enumerable.Range(0, OPPONENTS).Select(_ => SampleFleets.Opponent())],
            IsClanAtWar = true,
            AllyClanScore = 14,
            EnemyClanScore = 9,
            EnemyClanName = "The Unpaid Choir",
            CurrentSupply = 65,
            CanEarnSupply = true,
        };
        // The enemies arrive with the info, so it goes in before one of them is selected.
        war.OnInfoReceived(ClanWarStateObserverTask.ClanWarInfo);
        war.SelectEnemy(4);
        // Of the four ships, the first two have no health and the others have 0.5 and 0.75 of it.
        war.PlayerUnits = SampleFleets.WornShips();
        // These equal the clan scores in the info above, so the battle has changed neither score
        // yet.
        war.AllyScoresBeforeBattle = 14;
        war.EnemyScoresBeforeBattle = 9;
        return war;
    }

    /// <summary>
    /// Calls back before it returns. A skip of 0 gets the whole list with OK; any other gets null
    /// with NoData, which tells a list that asks for more that nothing follows. The count asked for
    /// is not passed on, so the first page may be longer than requested.
    /// </summary>
    private static void Answer<T>(int skip, List<T> all, Action<List<T>?, ServerResponseCodes> callback) =>
        callback(skip == 0 ? all : null, skip == 0 ? ServerResponseCodes.OK : ServerResponseCodes.NoData);

    /// <summary>
    /// Figures fall with the place in the name list, so the rows differ and can be ranked. They
    /// stay positive for the eight names; at place 9 the boss damage would be 184,000 - 189,000 =
    /// -5,000, so a longer list needs smaller steps.
    /// </summary>
    private static List<ClanMemberLeaderboardInfo> MakeMembers()
    {
        string[] names = ["Ottoline", "Old Marlow", "Captain Crumb of the Long and Winding Lane", "Saffi", "kettle_on", "Hob",
            "Miss Ledger", "fogbound"];
        // Up to three real blueprint ids, or none if no ship has a positive one. Members at even
        // places request one of them: with three ids, place 4 takes index 4 % 3 = 1. Without ids
        // the request is -1.
        int[] blueprints = [.. HeroStorage.Instance.Items.Select(ship => ship.BlueprintId).Where(id => id > 0).Take(3)];
        int now = TimeManager.CurrentTimeGMT0;
        List<ClanMemberLeaderboardInfo> members = [];
        foreach ((int place, string name) in names.Index())
        {
            var card = new PlayerInfo { ClientId = 4000 + place, Name = name, Level = 48 - place * 3, TitleId = -1,
                LastActiveTime = DateTime.UtcNow.AddHours(-place).Ticks };
            members.Add(new ClanMemberLeaderboardInfo(
                card, place == 1 ? ClanMemberRole.Officer : ClanMemberRole.Member, 0, 14_200 - place * 900)
            {
                StageSupply = 30 - place,
                TotalSupply = 90 - place * 5,
                StageSpentSupply = place * 2,
                TotalSpentSupply = 40 - place,
                StageKills = 9 - place,
                TotalKills = 31 - place * 3,
                BossDamage = 184_000 - place * 21_000,
                PreviousBossDamage = 1_250_000 - place * 100_000,
                TotalBossDamage = 48_250_000 - place * 5_000_000,
                ClanBossLifes = place % 3,
                RequestedBlueprintId = blueprints.Length > 0 && place % 2 == 0 ? blueprints[place % blueprints.Length] : -1,
                RequestedBlueprintCount = place == 4 ? GeneralData.Current.Clans.BlueprintRequestCount : place % 5,
                LastRequestedTime = place % 2 == 0 ? now : 0,
            });
        }

        // Carries the session's client id, so this row belongs to the running player, while the
        // others use ids from 4000 up.
        var own = new PlayerInfo
            { ClientId = PlayerSession.ClientId, Name = "Ada Wick", Level = 44, TitleId = -1, LastActiveTime = DateTime.UtcNow.Ticks };
        // Added last although its 12,900 lies between the 13,300 of place 1 and the 12,400 of
        // place 2, so the list is not in order of that figure.
        members.Add(new ClanMemberLeaderboardInfo(own, ClanMemberRole.Leader, 0, 12_900)
        {
            StageSupply = 24,
            TotalSupply = 77,
            StageSpentSupply = 6,
            TotalSpentSupply = 41,
            StageKills = 5,
            TotalKills = 22,
            BossDamage = 96_000,
            PreviousBossDamage = 870_000,
            TotalBossDamage = 29_400_000,
            ClanBossLifes = 1,
            RequestedBlueprintId = blueprints.LastOrDefault(-1),
            RequestedBlueprintCount = 3,
            LastRequestedTime = now,
        });
        return members;
    }

    /// <summary>
    /// Covers the cases a row has to cope with: a long message, a closed clan, a full one with 15
    /// of 15, and one with a single member and no message.
    /// </summary>
    private static List<ClanClientDescription> MakeClans() =>
    [
        new() { ClanId = 1, Name = "Odd Sockets", Message = "Nothing here matches, everything flies.", MemberCount = 9, Size = 15 },
        new() { ClanId = 2, Name = "Second Kettle", Message = "The first one boiled over. Everybody fights once a day, okay",
            ClanType = ClanType.Closed, MemberCount = 11, Size = 15 },
        new() { ClanId = 3, Name = "Salvage Choir", Message = "We sing while we strip the wrecks.", MemberCount = 15, Size = 15 },
        new() { ClanId = 4, Name = "Late Shift", Message = "", MemberCount = 1, Size = 15 },
    ];

    /// <summary>The game may have no configuration yet.</summary>
    private static int AddBoss()
    {
        // The army must be one whose boss is a mob; First throws if there is none.
        var boss = new ClanBossData
        {
            Id = 1, ArmyId = ArmyStorage.Instance.Items.First(army => army.GetBoss(out _, out _) is MobData).Id, Name = new("Toll-Eater"),
        };
        GeneralData.Current.Clans.Bosses.Add(boss);
        return boss.Id;
    }
}
