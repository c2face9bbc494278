namespace Game.UI;

/// <summary>Puts the game modes into states worth looking at, as their servers would. None of it is saved.</summary>
public static class SampleModes
{
    private const int CHALLENGE_ID = 9001;

    /// <summary>The first of those with the most waves.</summary>
    public static MissionData Mission =>
        MissionStorage.Instance.Items.MaxBy(mission => mission.GetDescription(MissionDifficulty.Normal).Armies.Count)!;

    /// <summary>For a page that is only half of what is seen. It begins anew, since another sample may have played in it.</summary>
    public static void OpenScene(string name)
    {
        BundleManager.Instance.Open(BundleManager.GetSceneBundleType(name));
        Scenes.OpenNow(name);
    }

    /// <summary>What the HUD and the result of such a battle read of its mode.</summary>
    public static void Prepare(BattleType type)
    {
        if (type == BattleType.Crusade)
            Crusade();
        else if (type == BattleType.Arena)
            Arena();
        else if (type == BattleType.ClanWar)
            SampleClans.War();
        else if (type == BattleType.GrandArena)
            GrandArenaSeries();
    }

    /// <summary>Wins a mission with all that lies before it, and brings tickets for its raids.</summary>
    public static void Master(MissionData mission, MissionDifficulty difficulty)
    {
        PlayerData player = PlayerData.Current;
        player.Level = Math.Max(player.Level, mission.GetDescription(difficulty).MinPlayerLevel);
        player.Inventory.AddResource(CurrencyType.RaidTicket, 25);
        Win(MissionData.Get(GameParamsStorage.Player.MissionIdForShowDifficultButtons), MissionDifficulty.Normal);
        for (MissionData? won = mission; won is not null; won = MissionStorage.Instance.GetPrev(won))
            Win(won, difficulty);
    }

    /// <summary>Gives the free places of one of the player's decks to the strongest ships.</summary>
    public static void FillDeck(HeroDeckType type)
    {
        HeroCollection collection = PlayerData.Current.HeroCollection;
        HeroDeck deck = collection.GetDeck(type)!;
        IEnumerable<int> free = Enumerable.Range(0, HeroDeckBase.DeckSize).Where(deck.IsEmpty);
        foreach ((int place, HeroInstance ship) in free.Zip(FleetSorter.ByPower(collection.Heroes).Where(ship => !deck.Contains(ship.Id))))
            deck.SetAtSlot(ship.Id, place);
    }

    /// <summary>A run in its fourth stage, which has cost two ships.</summary>
    public static CrusadeBase Crusade(CrusadeService.Mode mode = CrusadeService.Mode.Normal)
    {
        PlayerData.Current.CrusadeService.CurrentMode = mode;
        CrusadeBase crusade = PlayerData.Current.CrusadeService.GetCurrentInstance()!;
        crusade.Restart();
        crusade.CurrentStage = 3;
        crusade.PlayerUnits = SampleFleets.WornShips();
        crusade.Enemy = SampleFleets.Opponent();
        crusade.EnemyUnits = [.. crusade.CurrentStageDefenders.Select(ship => UnitInfo.Create(ship.Id, ship.Level))];
        return crusade;
    }

    /// <summary>The event that brings a crusade of its own, with the variant that it plays.</summary>
    public static void RunCrusadeEvent()
    {
        SampleEvents.Run(",\"infinite\":\"1\",\"banRepickEnabled\":\"1\"", EventActivity.Crusade).Type = EventType.Crusade;
        CrusadeData rules = GeneralData.Current.Crusade;
        rules.ActiveEventConfigId = rules.Configs[^1].Id;
    }

    /// <summary>What a crusade saves after a victory: the survivors a little better than they were.</summary>
    public static void RegenerateCrusade(IEnumerable<Unit> survivors) => Crusade().PlayerUnits =
    [
        .. survivors.Select(unit => new UnitInfo
        {
            Id = unit.Instance.Id,
            Health01 = unit.IsDead ? 0 : Math.Min(1, unit.NormalizedHealth + 0.2f),
            Shield01 = unit.IsDead ? 0 : Math.Min(1, unit.NormalizedShield + 0.4f),
            Charge = 1,
        }),
    ];

    public static ArenaState Arena()
    {
        int now = TimeManager.CurrentTimeGMT0;
        ArenaState arena = PlayerData.Current.ArenaState;
        ArenaLeagueConfig league = ArenaConfig.Current.Leagues.Find(known => known.Icon == ArenaLeagueIcon.Gold)
            ?? new ArenaLeagueConfig { PvpPoints = 20, StreakRewards = [new ArenaStreakReward { victoryCount = 10 }] };
        Show(new ArenaInfoFull
        {
            IsActive = true,
            State = ServiceState.Active,
            NextStateChange = now + 86400,
            PickEndTime = now + 1500,
            Enemy = SampleFleets.Opponent(),
            StreakLength = 2,
            Rank = 41,
            PointReward = league.GetPoints(2),
            PlayerPower = 5200,
            LeagueId = league.Id,
        }, league);
        arena.LastPoints = 26;
        arena.LastRank = 48;
        arena.LastPickEndTime = now + 1500;
        arena.LastEndTime = now + 86400;
        SampleEvents.Run(EventActivity.HideSecondShip);
        return arena;
    }

    /// <summary>As an answer of the server; null while it is being asked, or has failed.</summary>
    public static void Show(ArenaInfoFull? info, ArenaLeagueConfig? league = null) =>
        ArenaStateObserverTask.Announce(new ArenaInfoUpdateRequest(requestEnemy: true).Answer(info, league));

    /// <inheritdoc cref="Show(ArenaInfoFull?, ArenaLeagueConfig?)"/>
    public static void Show(GrandArenaInfo? info) =>
        GrandArenaStateObserverTask.Announce(new GrandArenaInfoUpdateRequest(requestEnemy: true).Answer(info));

    public static GrandArenaState GrandArena()
    {
        GrandArenaState series = PlayerData.Current.GrandArenaState;
        var opponent = new PlayerLeaderboardInfo(SampleFleets.Opponent(), rank: 9, scores: 240, scoresDelta: 17)
        {
            Decks = [SampleFleets.Deck(4), SampleFleets.Deck(8), SampleFleets.Deck(12, count: 3)],
        };
        Show(new GrandArenaInfo { State = ServiceState.Active, Rank = 21, Points = 180, Enemies = [opponent] });
        series.SelectedEnemyId = opponent.ClientId;
        series.Lives = 7;
        PlayerData.Current.GrandArenaLeagueType = LeagueType.TRIPLE; // its notice would lie over the page
        return series;
    }

    /// <summary>A series of three battles, of which the first was won.</summary>
    public static GrandArenaState GrandArenaSeries()
    {
        GrandArenaState.Init();
        GrandArenaState.Instance!.OnRestart();
        GrandArenaState series = GrandArena();
        for (int fleet = 0; fleet < HeroCollection.GRAND_ARENA_DECK_COUNT; fleet++)
            FillDeck(HeroDeckType.GrandArena_Attack1 + fleet);
        series.Start();
        series.ProcessBattleResult(new BattleResult(BattleType.GrandArena, BattleEndType.Victory));
        return series;
    }

    /// <summary>A season's titan in the middle of its life, after one battle of the day.</summary>
    public static TitanState Titan(float durability01 = 0.62f)
    {
        const long DURABILITY = 1_700_000;
        int now = TimeManager.CurrentTimeGMT0;
        PlayerData player = PlayerData.Current;
        var info = new TitanBattleInfo
        {
            State = ServiceState.Active,
            Season = 1,
            LeagueId = 1,
            CurrentTryNum = 1,
            NextChangeTime = now + 5 * 86400,
            NextSeasonStartTime = now + 6 * 86400,
            NextTryTime = now + 5000,
            TitanDescription = new TitanDescription
                { MaxDurabilityLong = DURABILITY, CurrentDurabilityLong = (long)(DURABILITY * durability01) },
        };
        TitanStateObserverTask.Hold(info, TitanConfig.Current.TitanLeaguesInfo.FirstOrDefault());
        player.Inventory.SetResource(CurrencyType.TitanLife, 2, ignoreCap: true);
        player.TitanState.BannedPlayerUnits = SampleFleets.SpentShips();
        return player.TitanState;
    }

    /// <summary>The boss of an event that runs.</summary>
    public static ImmortalEventBossState ImmortalBoss()
    {
        int config = GeneralData.Current.ImmortalBossData.Configs.Select(boss => boss.Id).FirstOrDefault();
        GameplayEvent e = SampleEvents.Run($",\"immortal_boss_id\":\"{config}\"", EventActivity.GenericImmortalBoss);
        ImmortalEventBossState boss = PlayerData.Current.ImmortalBossStateStorage.GetOrCreateState(
            e.ServerId, e.GetConfigIdForActivity(EventActivity.GenericImmortalBoss));
        boss.BannedPlayerUnits = SampleFleets.SpentShips();
        boss.TryHandler.TriesSpent = 1;
        return boss;
    }

    /// <summary>The second battle is won too, and the server has heard of it.</summary>
    public static void FinishGrandArenaSeries()
    {
        GrandArenaState series = GrandArenaSeries();
        series.ProcessBattleResult(new BattleResult(BattleType.GrandArena, BattleEndType.Victory));
        series.Result = GrandArenaState.ResultType.None;
        Show(new GrandArenaInfo { State = ServiceState.Active, Rank = 17, LastDelta = 12 });
    }

    /// <summary>
    /// One for gunships and tanks only, open at any level.
    /// It joins the configured ones, since no other can be started, but no list shows it.
    /// </summary>
    public static ChallengeData Challenge()
    {
        var challenge = new ChallengeData
        {
            Id = CHALLENGE_ID,
            IsHidden = true,
            ShipRoles = [1, 2],
            Enemy = ChallengeEnemy.Mission,
            ArmyOrMissionId = Mission.Id,
            Descriptions = [new ChallengeDescription { EnemyPower = 900 }],
        };
        List<ChallengeData> configured = GeneralData.Current.ChallengeStorage.List;
        configured.RemoveAll(known => known.Id == CHALLENGE_ID);
        configured.Add(challenge);
        return challenge;
    }

    /// <summary>A fully upgraded destroyer in a run with two picks to aim and one that fires at the left enemy by itself.</summary>
    public static DestroyerInstance Destroyer()
    {
        DestroyerInstance destroyer = PlayerData.Current.DestroyerCollection.Default!;
        foreach ((UnitParam param, int abilityIndex) in DestroyerInstance.Tracks)
        {
            while (destroyer.GetParamLevel(param, abilityIndex) is { CanUpgrade: true } track)
                track.Upgrade();
        }

        List<AbilityModifiersHandle> picks =
            [.. destroyer.BaseData!.ActiveAbilities.Select(id => new AbilityModifiersHandle { AbilityData = AbilityData.Get(id) })];
        DestroyerState run = PlayerData.Current.Destroyer;
        run.ResetAbilities();
        picks[0].Modifiers = new AbilityModifiers { Modifiers = { new(AbilityModifierStorage.Const.SequenceTargetModifierLeftCell!) } };
        run.ActiveAbilities.AddRange([picks[1], picks[2]]);
        run.ActivePassiveAbilities.Add(picks[0]);
        return destroyer;
    }

    /// <summary>The same one as a ship of a battle.</summary>
    public static Unit DestroyerInRun()
    {
        var side = new Player("sample", BattleSide.Agressor);
        Unit destroyer = side.AddUnit(Destroyer(), BattlePos.Front);
        destroyer.FetchAbilities(ignoreLevelRestriction: true);
        return destroyer;
    }

    private static void Win(MissionData? mission, MissionDifficulty difficulty)
    {
        if (mission is null)
            return;

        MissionStats.MissionStatsData stats = PlayerData.Current.GetMissionStats(mission).GetStats(difficulty);
        stats.CompleteTimes = 1;
        stats.Stars = MissionStats.s_maxStars;
    }
}
