/*
 * Plays the side modes once per visit, in the fixed order of PlayModes, and ends with the shops,
 * so that what the battles earned can be spent the same day. A mode typically waits for an
 * opponent, reseeds, fills a deck, lets the game decide whether the battle may start, and then
 * calls Fight. A refused start ends that mode or moves on to the next target. The arena, the
 * crusade and each challenge are given up after two defeats, while victories go on until something
 * else runs out. Fill and Renew serve the titan and the clan boss too.
 */
namespace Game.Modes;

// The free tries of the other modes.
internal sealed partial class PlainPlayer
{
    private static IEnumerable<HeroInstance> Strongest => Ships.Heroes.OrderByDescending(ship => ship.Power);

    private IEnumerator PlayModes()
    {
        // The server chooses opponents by the fleet that it knows.
        yield return DataSync.CommitAndWait();
        // Requests for mines may still be under way from before. They are awaited here, so that
        // their answers don't arrive in the middle of another mode.
        yield return NetCommands.Until(() => Me.Mines.List.TrueForAll(mine => !mine.IsEnemyRequestActive), "who holds the mines");
        if (Me.Level >= GameParamsStorage.Player.ArenaPlayerLevel)
            yield return PlayArena();
        if (Me.Level >= GameParamsStorage.Player.CrusadePlayerLevel)
            yield return PlayCrusade();
        yield return DigMines();
        if (Me.Level >= GameParamsStorage.Player.ChallengesPlayerLevel)
            PlayChallenges();
        if (Me.Level >= GameParamsStorage.Player.TitanPlayerLevel)
            yield return FightTitan();
        if (Me.Level >= GameParamsStorage.Player.ClanPlayerLevel)
            yield return PlayInClan();
        MeetFlagships();
        Shop();
    }

    private IEnumerator PlayArena()
    {
        Fill(Ships.ArenaDeck, Fleet);
        // Only defeats are counted. A row of victories ends when the data is invalid or the arena
        // refuses another start.
        for (int defeats = 0; defeats < DEFEATS_BEFORE_REPEATS;)
        {
            yield return Renew<ArenaStateObserverTask, ArenaInfoUpdateRequest>("the arena's next opponent");
            Reseed();
            if (!ArenaStateObserverTask.IsValidData || !Me.ArenaState.Start())
                yield break;

            // His battles take no time, and the server counts no victory that was won in none.
            yield return NetCommands.Clock(["+60"]);
            if (!Fight())
                defeats++;
        }
    }

    private IEnumerator PlayCrusade()
    {
        Me.CrusadeService.CurrentMode = CrusadeService.Mode.Normal;
        CrusadeBase run = Me.CrusadeService.GetCurrentInstance()!;
        run.CheckAndRestart();
        for (int defeats = 0; defeats < DEFEATS_BEFORE_REPEATS && run.CurrentStage < run.NumberOfStages;)
        {
            run.Request();
            yield return NetCommands.Until(() => run.HasEnemy, "the crusade's next opponent");
            Reseed();
            run.PickRandomShipsToBan();
            run.BanPickedShips();
            // Ships that the run knows to have no health left stay out. One without a record in
            // the run passes the test, because the pattern doesn't match null.
            Fill(Ships.GetDeck(run.HeroDeckType)!, Strongest.Where(ship => run.GetPlayerUnit(ship.Id) is not { Health01: <= 0 }));
            if (!run.Start())
                yield break;
            if (!Fight())
                defeats++;
        }
    }

    /// <summary>Empties the mines that he holds, and takes those that he has lost.</summary>
    private IEnumerator DigMines()
    {
        foreach (EpisodeData episode in EpisodeStorage.Instance.Items.Where(episode => IsOpen(episode.MapScene)))
        {
            if (Me.Mines.GetState(episode.Id) is not { } mine)
                continue;

            // A mine is either emptied or fought for, and a lost one gets a single battle per
            // visit, whatever its outcome.
            if (mine.Owned)
            {
                mine.CollectResource(isMail: false);
                continue;
            }

            // Mines that were lost at one time have asked all at once. In which order the answers came must not change the day.
            mine.Enemy = null;
            mine.RequestEnemyIfNone();
            yield return NetCommands.Until(() => !mine.IsEnemyRequestActive, "who holds the mine");
            Reseed();
            if (MineStates.StartBattle(episode.Id))
                Fight();
        }
    }

    private void PlayChallenges()
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> wrecks, out _);
        IEnumerable<ChallengeData> open = Challenge.Storage.List.Where(challenge => !challenge.IsHidden
            && challenge.Mode != ChallengeData.EMode.ShipGraveyard && challenge.TimeLimit.IsSuitable(TimeManager.CurrentTime));
        // The list is fixed before the first battle, since the filter on time and visibility would
        // otherwise be evaluated while the battles change the state.
        foreach (ChallengeData challenge in wrecks.Concat(open).ToList())
        {
            Fill(Ships.GetChallengeDeck(challenge.Id), Strongest.Where(ship => challenge.MatchFilter(ship.HeroData)));
            // This sums the ships that really are in the deck, so Fill has to come first.
            float power = Ships.GetHeroesForChallengeDeck(challenge.Id).Sum(ship => ship.Power);

            // The page shows the power of a wave, and he takes the hardest that is not above his own.
            ChallengeDifficulty[] fitting = [.. Challenge.Difficults.Where(difficulty =>
                Challenge.Instance.IsUnlocked(challenge.Id, difficulty)
                && ArmyInfo.GetAveragePower(challenge.GetEnemy(difficulty)) <= power)];
            // The last fitting difficulty is taken, which is the hardest as long as Difficults
            // runs from easy to hard. If powers of 100, 200 and 400 stand against his 250, he
            // plays the second. With none fitting the loop doesn't begin, and fitting[^1] is never
            // reached.
            for (int defeats = 0; fitting.Length > 0 && defeats < DEFEATS_BEFORE_REPEATS;)
            {
                Reseed();
                // Tries and Fuel are checked again before each battle, because the one before may
                // have used them up.
                if (Challenge.Instance.GetProgress(challenge.Id) is not { Retries: > 0 }
                    || Bag.GetResource(CurrencyType.Stamina) < Challenge.Storage.StaminaCost
                    || !Challenge.Instance.StartChallenge(challenge, fitting[^1]))
                {
                    break;
                }

                if (!Fight())
                    defeats++;
            }
        }
    }

    private static void Fill(HeroDeck deck, IEnumerable<HeroInstance> ships)
    {
        // The ships are picked before the deck is emptied, because the sequence may be a lazy
        // query that depends on a deck. Fewer ships than places simply leave places free.
        List<HeroInstance> chosen = [.. ships.Take(deck.Size)];
        deck.RemoveAll();
        chosen.ForEach(ship => deck.Add(ship.Id));
    }

    /// <summary>Waits for what the server says now.</summary>
    private static IEnumerator Renew<TObserver, TRequest>(string what)
        where TObserver : ObserverTask<TObserver, TRequest>, new() where TRequest : RequestTask
    {
        // The old request is remembered so that a new one can be told from it. Waiting for
        // inactivity alone could end before the forced update has even begun, with the old answer
        // still in place.
        TRequest? before = ObserverTask<TObserver, TRequest>.LastRequest;
        ObserverTask<TObserver, TRequest>.ForceUpdate();
        yield return NetCommands.Until(
            () => ObserverTask<TObserver, TRequest>.LastRequest != before && !ObserverTask<TObserver, TRequest>.IsRequestActive, what);
    }
}
