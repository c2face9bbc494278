/*
 * Begins a battle in each mode, cuts it off, and checks that the mode can begin another and pays
 * its reward once. The table s_starts holds one function for each mode, which prepares what the
 * battle needs and returns whether it started. The test goes through it twice: first battles are
 * left by a shutdown and begun again, then, after the session was restored, they are begun once
 * more and won. The functions run several times on the same player, so they must bear being
 * repeated.
 */
namespace Tests;

/// <summary>Battles that never had a result.</summary>
public sealed class CutOffBattleTests : GameTest
{
    /// <summary>Every mode, each with what its battle needs. The ships of the inferno are pirates too.</summary>
    private static readonly Dictionary<BattleType, Func<bool>> s_starts = new()
    {
        [BattleType.Campaign_Mission] = static () => Campaign.StartMission(Campaign.NextMission, MissionDifficulty.Normal),
        [BattleType.Mine] = static () => MineStates.StartBattle(MineBriefingWindow.AddSample(isOwned: false).EpisodeId),
        [BattleType.Space] = MeetPirate,
        [BattleType.Dreadnought] = MeetDreadnought,
        [BattleType.Crusade] = static () => SampleModes.Crusade().Start(),
        [BattleType.Challenge] = StartChallenge,
        [BattleType.Arena] = static () => SampleModes.Arena().Start(),
        [BattleType.Titan] = static () => SampleModes.Titan().Start(),
        [BattleType.ClanBoss] = StartClanBoss,
        [BattleType.ClanWar] = static () => SampleClans.War().StartBattle(),
        [BattleType.Destroyer] = static () => Me.Destroyer.Start(),
        [BattleType.GrandArena] = StartGrandArena,
        [BattleType.ImmortalBoss] = static () => SampleModes.ImmortalBoss().TryStartBattle(),
        [BattleType.ProfileDefense] = VisitProfile,
    };

    [Test]
    public void NoModeKeepsAnythingOfThem()
    {
        // A mode that is added to BattleCore.Modes without an entry in the table fails here, so it
        // cannot be forgotten.
        Assert.That(s_starts.Keys, Is.EquivalentTo(BattleCore.Modes.Keys.Except([BattleType.Inferno])));
        Prepare();
        foreach ((BattleType mode, Func<bool> start) in s_starts)
        {
            Assert.That(start(), $"{mode} begins");
            HeadlessBattleDriver.Start();
            BattleCore.Shutdown();
            // No shutdown follows, so the mode is left with a begun battle when the next one
            // starts. The last of them is the one entered below.
            Assert.That(start(), $"{mode} begins again after a battle that was left");
        }

        // The last one is seen, and all the others have been entered.
        Enter(GameState.Battle);
        // Waiting for the task alone is not enough: a change of game state may still be under way,
        // and the next battles must not start into it.
        TaskBase restart = GameCore.Instance!.RestoreSession();
        Until(() => restart.HasFinished && GameStateTransitionTask.Started == 0);

        Prepare();
        foreach ((BattleType mode, Func<bool> start) in s_starts)
        {
            Assert.That(start(), $"{mode} begins again after a lost session");
            // Counted after the start, so that whatever a mode takes for entering stays out of the
            // difference.
            var before = CurrencyStorage.Instance.Items.ToDictionary(currency => currency.Id, CountOf);
            BattleResult won = HeadlessBattleDriver.Start()!.Finish(battle => BattleEndCommands.SinkWave(battle, BattleSide.Defender));
            // Compares only the currencies in the reward. A battle without a reward has nothing to
            // compare. A pack of 100 that was paid twice would show a difference of 200.
            foreach (SecureItemPack pack in won.Reward?.Items.Where(pack => before.ContainsKey(pack.Id)) ?? [])
                Assert.That(Inventory.GetCount(pack.Id) - before[pack.Id], Is.EqualTo(pack.Count), $"{mode} pays {pack} once");
            BattleCore.Shutdown();
            // Windows that the result has opened must not stay over the next mode.
            WindowStack.DestroyWindowStack();
        }
    }

    private static int CountOf(ItemData item) => Inventory.GetCount(item.Id);

    /// <summary>
    /// Sets the tries far above what the passes use, even beyond the cap, so that no start is
    /// refused for want of them.
    /// </summary>
    private static void Prepare()
    {
        Play("run level 60");
        foreach (CurrencyType tries in (CurrencyType[])[CurrencyType.Stamina, CurrencyType.ClanBossLife, CurrencyType.DestroyerTry])
            Inventory.SetResource(tries, 100, ignoreCap: true);
    }

    private static bool MeetPirate()
    {
        int id = SpaceEntityStorage.Instance.Items.First(entity => entity.SpecificData is PirateData).Id;
        var pirate = new PirateState { Id = id };
        // Each call replaces the pirate's state, so a repeated start meets a fresh one and the
        // list never holds two with this id.
        Me.SpaceEntities.List.RemoveAll(known => known.Id == id);
        Me.SpaceEntities.List.Add(pirate);
        pirate.Init();
        return SpaceEntityStates.StartBattle(id);
    }

    private static bool MeetDreadnought()
    {
        DreadnoughtState dreadnought = Me.Dreadnoughts.GetState(DreadnoughtStorage.Instance.Items[0].Id)!;
        dreadnought.Init();
        return DreadnoughtsState.StartBattle(dreadnought.Id);
    }

    private static bool StartChallenge()
    {
        ChallengeData challenge = SampleModes.Challenge();
        Fill(Me.HeroCollection.GetChallengeDeck(challenge.Id));
        return Me.Challenge.StartChallenge(challenge, Challenge.Difficults[0]);
    }

    private static bool StartClanBoss()
    {
        ClanBossState boss = SampleClans.Boss();
        Fill(Me.HeroCollection.GetClanBossDeck(boss.CurrrentBossId, 0));
        return boss.Start();
    }

    private static bool StartGrandArena()
    {
        // This mode is fought with two decks, and both are filled before the start.
        SampleModes.FillDeck(HeroDeckType.GrandArena_Attack1);
        SampleModes.FillDeck(HeroDeckType.GrandArena_Attack2);
        return SampleModes.GrandArena().Start();
    }

    private static bool VisitProfile()
    {
        Me.ProfileBattleState.SetupOpponent(new PlayerProfileInfo { ProfileDefenseDeck = SampleFleets.Deck(0) });
        return Me.ProfileBattleState.TryStartBattle();
    }

    /// <summary>
    /// Puts the first ships into the places from 0 on, at most as many as the deck has. With fewer
    /// ships the remaining places keep what they had.
    /// </summary>
    private static void Fill(HeroDeck deck)
    {
        foreach ((int place, HeroInstance ship) in Me.HeroCollection.Heroes.Take(deck.Size).Index())
            deck.SetAtSlot(ship.Id, place);
    }
}
