/*
 * Checks the figures of a player's profile and the leaderboards that carry them. Game events raise
 * the counters in PlayerProfileStorage, PlayerProfileStats reads them from the record for display,
 * and PlayerProfileInfo holds what is told of a player. Several tests send an object through
 * Rududa and read it back, because the conversion is part of what they check. The others work out
 * single values such as board identifiers, level groups and league names.
 */
namespace Tests;

public sealed class ProfileTests : PlayerTest
{
    private static PlayerProfileStorage Counters => Me.PlayerProfileStorage;

    [Test]
    public void DestroyedShipsAreCountedByRoleInTheRecordThatIsInForce()
    {
        // Without a role the boss counts in the total but in no role's figure: three destroyed,
        // two of them tanks. The fourth unit keeps its health and isn't counted.
        Records.Fill(MobData.Get(TestData.BOSS), new { m_roleId = -1 });
        List<Player> enemies =
            UnitHelper.CreatePlayers([TestData.Wave(TestData.WINDLASS_COPY, TestData.WINDLASS, TestData.BOSS, TestData.SNAG)]);
        foreach (Unit unit in enemies[0].Units.Take(3))
            Records.Fill(unit, new { m_health = 0 });
        // The old counters are kept at hand before the record is replaced. They must stay at zero,
        // or the handler would still be writing to a record that is no longer in force.
        PlayerProfileStorage replaced = Counters;
        DataSync.PlayerData!.DebugLoad(Rududa.Deserialize<PlayerData>(Rududa.Serialize(Me))!);
        PlayerProfileStorage.Initialize();

        GameEventManager.SendEvent(new KillUnitsEvent(enemies, []));

        Assert.That(Counters is { TotalShipsDestroyedCount: 3, TotalTanksDestroyedCount: 2, TotalGunshipsDestroyedCount: 0 });
        Assert.That(replaced.TotalShipsDestroyedCount, Is.Zero);
    }

    [Test]
    public void EventsReachTheProfileWindowsFigures()
    {
        // A battle that is quit or drawn counts as fought but not as won. Of the two titan battles
        // the higher damage stays, and the container at an invalid position adds nothing to the
        // skin count.
        GameEventBase[] events =
        [
            new ArenaBattleEvent(BattleEndType.Victory), new ArenaBattleEvent(BattleEndType.Quit),
            new GrandArenaBattleEvent(GrandArenaState.ResultType.Draw), new ClanWarBattleEvent(BattleEndType.Victory),
            new TitanBattleFinishedEvent(7000), new TitanBattleFinishedEvent(3000),
            new ContainerOpenedEvent(ContainerPosition.Skin, 10), new ContainerOpenedEvent(ContainerPosition.Invalid, 5),
        ];
        Array.ForEach(events, GameEventManager.SendEvent);
        // Ore is there to show that one currency doesn't count for another: gold rises by 4,
        // credits stay at 0.
        Inventory.AddRange([new ItemPack(TestItems.GOLD, 4), new ItemPack(TestItems.ORE, 9)]);
        Ships.Heroes.ForEach(ship => ship.RankUpgradeCount = 3);

        var stats = new PlayerProfileStats(Me);

        Assert.That(
            stats is { TotalArenaWins: 1, TotalArenaBattles: 2, TotalGrandArenaWins: 0, TotalGrandArenaBattles: 1, ClanWarWinsCount: 1 });
        Assert.That(
            stats is { TitanMaxDamageAmount: 7000, ContainerSkinVioletOpenCount: 10, CurrencyGoldAcquired: 4, CurrencyCreditsAcquired: 0 });
        Assert.That(stats is { TotalShipStarsCount: 3, CurrentArenaPlace: -1, CurrentArenaLeagueName: "" });
        // Both ships of the test player have the same power, hence twice that of one.
        Assert.That(stats.FleetPower, Is.EqualTo(2 * Windlass.Power));
    }

    /// <summary>
    /// A baseline of -1 means that none was set. It is settled while the record is read: 40 wins
    /// without any counted battle become the baseline, but with 50 battles it is 0, so that all the
    /// wins still count. A baseline of 12 stays.
    /// </summary>
    [TestCase(-1, 0, ExpectedResult = "40 40")]
    [TestCase(-1, 50, ExpectedResult = "0 0", TestName = "a player who fought in his first session keeps his wins")]
    [TestCase(12, 50, ExpectedResult = "12 12")]
    public string WinsFromBeforeBattlesWereCountedBecomeTheBaseline(int baseline, int battles)
    {
        PlayerProfileStorage read = Rududa.Deserialize<PlayerProfileStorage>(Rududa.Serialize(new PlayerProfileStorage
        {
            ArenaWinsCount = 40,
            ArenaBattlesCount = battles,
            ArenaWinsCountForWinsFraction = baseline,
            GrandArenaWinsCount = 40,
            GrandArenaBattlesCount = battles,
            GrandArenaWinsCountForWinsFraction = baseline,
        }))!;
        return $"{read.ArenaWinsCountForWinsFraction} {read.GrandArenaWinsCountForWinsFraction}";
    }

    [TestCase(false, 2)]
    [TestCase(true, 0)]
    public void TheOwnProfileListsWhatMayBeWornAndFillsAnUntouchedFleet(bool isEdited, int defenders)
    {
        // The deck is emptied first. Left untouched by the player, it is filled with the two
        // ships; once edited, an empty deck is taken as the player's wish and stays empty.
        Ships.PlayerProfileDefenseDeck.RemoveAll();
        Me.ProfileBattleState.ProfileDefenseFleetDirty = isEdited;
        Give(TestItems.TITLE_FRAME);

        PlayerProfileInfo info = Rududa.Deserialize<PlayerProfileInfo>(Rududa.Serialize(new PlayerProfileInfo(Me)))!;

        Assert.That(info.ProfileDefenseDeck.Count, Is.EqualTo(defenders));
        // These list patterns fix length and order too: a free item, then the frame that was
        // given, and nothing else.
        Assert.That(info is { AvatarsCollection: [TestItems.FREE_AVATAR], FramesCollection: [TestItems.FREE_FRAME, TestItems.TITLE_FRAME],
            TitlesCollection: [] });
    }

    [TestCase(SharedConsts.INVALID_CLAN_ID, ExpectedResult = false,
        TestName = "the server's answer for a player without a clan is no clan")]
    [TestCase(3, ExpectedResult = true)]
    public bool TheOwnProfileNamesTheClan(int clanId)
    {
        // The profile takes the clan from the last description received, and an answer with the
        // invalid id has to count as no clan.
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = clanId };
        return new PlayerProfileInfo(Me).PlayerInClan;
    }

    [Test]
    public void ALeaderboardCarriesPlayersWithTheirCrewAndClans()
    {
        TextStorage.Items_PlayerTitle.Item(TestItems.TITLE).Name = "Ace";
        Me.Crew.GetMemberWithId(GUNNER)!.Level = 20;
        var rival = new PlayerInfo { Name = "Quill", TitleId = TestItems.TITLE, Crew = Me.Crew,
            Deck = Ships.GetInstanceDeck(HeroDeckType.Campaign) };
        // The three kinds of entry share one list, so their concrete types have to be written
        // along, or they could not be told apart on reading.
        List<ILeaderboardEntry> sent =
            [new PlayerLeaderboardInfo(rival, 1, 50), new ClanLeaderboardInfo { Rank = 2 }, new ClanBossLeaderboardInfo(rival, 3, 9, 4)];

        List<ILeaderboardEntry> read = Rududa.Deserialize<List<ILeaderboardEntry>>(Rududa.Serialize(sent))!;

        Assert.That(read.Select(entry => (entry.GetType(), entry.Rank)), Is.EqualTo(sent.Select(entry => (entry.GetType(), entry.Rank))));
        Assert.That(((PlayerInfo)read[0]).FormattedName, Is.EqualTo("[FF0000]Ace[-] [sen]Quill[/sen]"));
        // Two empty decks would be equal as well; the lower bound shows that ships and crew really
        // came through.
        Assert.That(HeroPower.GetPower(((PlayerInfo)read[2]).Deck!), Is.EqualTo(HeroPower.GetPower(rival.Deck!)).And.GreaterThan(160));
    }

    [Test]
    public void BossDamageMovesToThePreviousBossAndStaysInTheTotal()
    {
        // Two hits of 100 add up to 200, which the reset moves to the previous boss. The 50 after
        // it belong to the current one, and the total is 250. A player who never hit has 0, not an
        // error.
        var boss = new ClanBossInfo();
        boss.AddBossDamage(7, 100);
        boss.AddBossDamage(7, 100);
        boss.ResetCurrentBossDamage();
        boss.AddBossDamage(7, 50);

        Assert.That((boss.GetBossDamage(7), boss.GetPreviousBossDamage(7), boss.GetTotalBossDamage(7), boss.GetTotalBossDamage(8)),
            Is.EqualTo((50L, 200L, 250L, 0L)));
    }

    [Test]
    public void ABoardsIdentifierHoldsTheClanAndTwelveBitsOfTheEvent()
    {
        // The clan stands above the lowest twelve bits: 7 * 4096 + 904 = 29576. Of event 5000 the
        // remainder 5000 - 4096 = 904 is kept, so the way back yields 904, and events 4096 apart
        // share an identifier within a clan.
        Assert.That(LeaderboardScore.IdentifierFromEventIdClanId(5000, 7), Is.EqualTo(29576));
        Assert.That(LeaderboardScore.IdentifierToEventIdClanId(29576), Is.EqualTo((904, 7)));
    }

    /// <summary>
    /// Level 30 opens the second group, and levels far beyond the others still get a valid index, 5
    /// for level 200. The group that reads the player's own level must agree with the one worked
    /// out from a given level.
    /// </summary>
    [TestCase(29, 0)]
    [TestCase(30, 1)]
    [TestCase(109, 4)]
    [TestCase(200, 5)]
    public void LevelGroups(int level, int index)
    {
        Me.Level = level;
        var group = new EventLeaderboardGroup();
        group.SetIndexByPlayerLevel();

        Assert.That((group.Index, EventLeaderboardGroup.GetDefaultIndexByPlayerLevel(level)), Is.EqualTo((index, index)));
    }

    /// <summary>
    /// The brackets with the places go, ordinary or full-width, while the space before them stays.
    /// Other brackets in a name are kept, as in the second case.
    /// </summary>
    [TestCase("Banner (1-10)", ExpectedResult = "Banner ")]
    [TestCase("旗(甲)（1-10）", ExpectedResult = "旗(甲)")]
    [TestCase("Banner", ExpectedResult = "Banner")]
    public string LeagueNamesLoseTheirPlaces(string name) => PlayerProfileStats.WithoutPlaces(name);

    [TestCase(1, ExpectedResult = "Lamp")]
    [TestCase(10, ExpectedResult = "Lamp", TestName = "the last place of a league is still in it")]
    [TestCase(11, ExpectedResult = "Wick")]
    public string AGrandArenaPlaceNamesItsLeague(int place)
    {
        // Rank is the last place that belongs to a league, so Lamp covers 1 to 10 and Wick 11 to
        // 30.
        GeneralData.Current.GrandArenaConfig.Leagues =
            [new() { Rank = 10, Name = new LocalizedString("Lamp") }, new() { Rank = 30, Name = new LocalizedString("Wick") }];
        return new PlayerProfileStats { CurrentGrandArenaPlace = place }.CurrentGrandArenaLeagueName;
    }
}
