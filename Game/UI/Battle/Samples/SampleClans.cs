namespace Game.UI;

/// <summary>A clan that nobody has founded, with its boss and its war, as the server would tell of them.</summary>
public static class SampleClans
{
    private const int OPPONENTS = 10;

    public static PlayerClanDescription Clan(ClanMemberRole role = ClanMemberRole.Leader) => ClanDescriptionObserverTask.Data = new PlayerClanDescription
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

    public static ClanBossState Boss(int cycle = 2)
    {
        Clan();
        ClanBossStateObserverTask.Info = new ClanBossInfo
        {
            Id = GeneralData.Current.Clans.Bosses.FirstOrDefault()?.Id ?? AddBoss(),
            CycleNumber = cycle,
            HealthNormalized = 0.64,
            TotalKilled = 5,
            BuffLevel = 3,
            TryCount = 21,
        };
        PlayerData.Current.ClanBossState.ApplyInfo(ClanBossStateObserverTask.Info);
        return PlayerData.Current.ClanBossState;
    }

    /// <summary>A war in any phase, with four enemies beaten once the battles have begun.</summary>
    public static ClanWarState War(EClanWarState phase = EClanWarState.Battle)
    {
        Clan();
        ClanWarState war = PlayerData.Current.ClanWar = new ClanWarState();
        ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
        {
            Season = 3,
            StageNumber = 2,
            State = phase,
            ChangeTime = TimeManager.CurrentTimeGMT0 + 100_000,
            Enemies = [.. Enumerable.Range(0, OPPONENTS).Select(_ => SampleFleets.Opponent())],
            IsClanAtWar = true,
            AllyClanScore = 14,
            EnemyClanScore = 9,
            EnemyClanName = "The Unpaid Choir",
            CurrentSupply = 65,
            CanEarnSupply = true,
        };
        war.OnInfoReceived(ClanWarStateObserverTask.ClanWarInfo);
        war.SelectEnemy(4);
        war.PlayerUnits = SampleFleets.WornShips();
        (war.AllyScoresBeforeBattle, war.EnemyScoresBeforeBattle) = (14, 9);
        return war;
    }

    /// <summary>The game may have no configuration yet.</summary>
    private static int AddBoss()
    {
        var boss = new ClanBossData
        {
            Id = 1, ArmyId = ArmyStorage.Instance.Items.First(army => army.GetBoss(out _, out _) is MobData).Id, Name = new("Toll-Eater"),
        };
        GeneralData.Current.Clans.Bosses.Add(boss);
        return boss.Id;
    }
}
