/*
 * Plays the game's modes through scripted clicks on the real pages and checks that tries, score,
 * rewards and purse agree, also after the game has been killed or closed midway. The table of Mode
 * records describes as data how each mode is reached, fought and counted, and a few methods work
 * through it. GoTo walks to the mode's page, Read takes the tries and the score there, Embark
 * enters the battle, and Fight plays it out and moves the expected Books forward. The tests then
 * continue, kill or restart the game and read the page again. A calendar event has to be set
 * before the walk to its mode, and Read and Embark expect the mode's page to be open already. The
 * count of victories is shared through a field, because it decides which star map GoTo opens next.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Server;

namespace Tests;

/// <summary>
/// The books of each mode, as a grown player meets them: what the page has promised, what the result shows, what the purse has gained and
/// what the board says are the same, and stay so when the game ends in the middle.
/// </summary>
public sealed partial class ModeBooksTests : GameTest
{
    /// <summary>
    /// These are no script commands. GoTo compares each whole line of a Way with them and calls a
    /// method instead, so each must stand alone on its line. With anything else beside it, the line
    /// would go to Play as a script.
    /// </summary>
    private const string JOIN_CLAN = "join a clan", GO_TO_WAR = "go to war", MEET_PIRATE = "meet a pirate";

    /// <summary>The first map whose mine or flagship hasn't been beaten.</summary>
    private const string OPEN_MAP = "open the map";

    /// <summary>
    /// In seconds, as Fight hands it to the server's clock.
    /// </summary>
    private const int A_MINUTE = 60;

    /// <summary>
    /// The keys name the test cases, and some tests look their mode up by them, so a renamed key
    /// must be changed there too. The delegates run only when Read or Fight calls them. They can
    /// therefore ask for the player's state, which changes between the battles, while the table
    /// itself is built once.
    /// </summary>
    private static readonly Dictionary<string, Mode> s_modes = new()
    {
        ["the arena"] = new("ArenaWindow", "ArenaDebriefingWindow", BattleType.Arena)
        {
            Way = """
                click ArenaSlot
                wait SelectArenaWindow.m_normalArenaOpened 30
                gone SpinnerWindow 30
                click SelectArenaWindow.m_normalArena
                """,
            Promise = "ArenaWindow",
            Board = "m_leaderboardButton",
            Shown = ["m_basicPoints", "m_bonusPointsLabel"],
            PaysInSteps = true,
        },
        ["the grand arena"] = new("GrandArenaWindow", "GrandArenaDebriefingWindow", BattleType.GrandArena)
        {
            Way = """
                click ArenaSlot
                wait SelectArenaWindow.m_grandArenaOpened 30
                gone SpinnerWindow 30
                click SelectArenaWindow.m_grandArena
                """,

            // The last of the five is the weakest. The server believes no victory over a much stronger fleet.
            Door = "m_enemies[4].m_battleButton",
            Board = "m_leaderboardButton",
            Shown = ["m_Points"],
            Tries = static () => Me.GrandArenaState.Lives,
            Cost = 1,
            CutOff = (1, -5),
        },
        ["the crusade"] = new("CrusadeWindow", "CrusadeDebriefingWindow", BattleType.Crusade)
        {
            Way = "run state CrusadeMap\nclick SelectCrusadeWindow.m_normalCrusade",
            Door = "m_nextButton",
            Briefing = "CrusadeBriefingWindow.m_nextButton",
            Promise = "CrusadeBriefingWindow",
        },
        ["the Great Portal"] = new("CrusadeWindow", "CrusadeDebriefingWindow", BattleType.Crusade)
        {
            Event = "GreatPortal",
            Way = "run state CrusadeMap\nclick SelectCrusadeWindow.m_eventCrusade",
            Door = "m_nextButton",
            Briefing = "CrusadeBriefingWindow.m_nextButton",
            Promise = "CrusadeBriefingWindow",
            Board = "m_leaderboardButton",
            Worth = static _ => 1,
        },
        ["the titan"] = new("TitanWindow", "DebriefingWindow_Titan", BattleType.Titan)
        {
            Way = "click BossSlot",
            End = "run battle lose",
            Board = "m_leaderboardButton",
            Shown = ["m_damage"],
            Tries = static () => Inventory.GetResource(CurrencyType.TitanLife),
            Cost = 1,
            CutOff = (1, 0),
        },
        ["the Guttering King"] = new("PirateBossWindow", "DebriefingWindow_ImmortalBoss", BattleType.ImmortalBoss)
        {
            Event = "GutteringKing",
            Way = """
                click LobbyWindow.m_events
                wait NewGameplayEventsWindow 20
                click "The Guttering King"
                sleep 1
                click EventBeginActivityButton
                """,
            End = "run battle lose",
            Board = "m_leaderboardButton",
            Shown = ["m_damage"],
            Tries = static () => Find(EventActivity.GenericImmortalBoss),
            Cost = 1,
            CutOff = (1, 0),
        },
        ["the clan's boss"] = new("ClanBossWindow", "DebriefingWindow_ClanBoss", BattleType.ClanBoss)
        {
            // When the week is young, the other members don't fell him in the middle of the test, and empty his board.
            Event = "ClanBoss",
            Way = $"{JOIN_CLAN}\nclick ClanWindow.m_clanLobby.m_bossButton",
            End = "run battle lose",
            Board = "m_damageRatingButton",

            // His escorts are no part of it, though the result counts them too.
            Worth = static result => result.BattleInstance!.GetBossUnit() is { } boss ? boss.DamageReceived + boss.ShieldDamageReceived : 0,
            Tries = static () => Inventory.GetResource(CurrencyType.ClanBossLife),
            Cost = 1,
            CutOff = (1, 0),
        },
        ["the Longwick"] = new("DestroyerWindow", "DestroyerDebriefingWindow", BattleType.Destroyer)
        {
            Way = "click DestroyerSlot",
            End = "run battle lose",
            Board = "m_ratingButton",
            Tries = static () => Inventory.GetResource(CurrencyType.DestroyerTry),
            Cost = 1,
            CutOff = (1, 0),
        },
        ["the clan war"] = new("ClanWarWindow", "ClanWarDebriefingWindow", BattleType.ClanWar)
        {
            Way = $"{JOIN_CLAN}\n{GO_TO_WAR}\nclick ClanWindow.m_clanLobby.m_clanWarButton",

            // The ships that haven't been lost.
            Tries = static () =>
                Me.HeroCollection.Heroes.Count(ship => ClanWarState.Instance!.GetSavedPlayerUnit(ship.Id) is not { Health01: 0 }),
            CutOff = (4, 0),
        },
        ["the Lantern Drift"] = new("AdventureSelectShipWindow", "DebriefingWindow_Adventure")
        {
            Event = "LanternDrift",
            Way = """
                click LobbyWindow.m_events
                wait NewGameplayEventsWindow 20
                click "The Lantern Drift"
                sleep 1
                click EventBeginActivityButton
                """,
            Door = "m_startButton",
            Start = """
                wait RacingGamePanel 60
                sleep 1
                click RacingGamePanel.m_beginButton
                sleep 2
                """,
            End = "run pilot exit",
            Tries = static () => Find(EventActivity.SpaceAdventure),
            Cost = 1,
            CutOff = (1, 0),
        },
        ["a mission"] = new("CampaignBriefingWindow", "CampaignVictoryDebriefingWindow", BattleType.Campaign_Mission)
        {
            Way = """
                run map 3
                gone TransitionWindow 30
                run calm
                sleep 1
                click mission:3001
                """,
            Door = "m_normalButtons.m_battleButton",
            LeadsElsewhere = true,
            Tries = static () => Inventory.GetResource(CurrencyType.Stamina),
            Cost = 6,
        },
        ["the dreadnoughts"] = new("DreadnoughtDialogWindow", "VictoryDebriefingWindow_Default", BattleType.Dreadnought)
        {
            Way = $"""
                {OPEN_MAP}
                run calm
                click CampaignPanel.m_countersPanel.m_counterWidgets[2].m_button
                """,
            Door = "m_attackButton",
            PromiseDoor = "m_rewardButton",
            Promise = "RewardPackWindow",
            LeadsElsewhere = true,
        },
        ["the pirates"] = new("PirateDialogWindow", "VictoryDebriefingWindow_Default", BattleType.Space)
        {
            Way = MEET_PIRATE,
            Door = "m_attackButton",
            PromiseDoor = "m_rewardButton",
            Promise = "RewardPackWindow",
            LeadsElsewhere = true,
        },
        ["the mines"] = new("MineBriefingWindow", "MineDebriefingWindow", BattleType.Mine)
        {
            // The third map has no mine until its missions are won.
            Prepare = "run progress 4001 Normal",
            Way = $"{OPEN_MAP}\nrun calm\nrun fly mine\nclick mine",
            LeadsElsewhere = true,

            // Those that somebody else still holds.
            Tries = static () => EpisodeStorage.Instance.Items.Count(episode => Me.Mines.GetState(episode.Id) is { Owned: false }),
            Cost = 1,
        },
        ["the day's wreck"] = new("ChallengeWindow", "VictoryDebriefingWindow_Default", BattleType.Challenge)
        {
            Way = """
                click TrialsSlot
                click SelectTrialsWindow.m_shipGraveyard
                sleep 2
                click ShipGraveyardWindow.m_activeWidgetSlots[0].m_startButton
                """,
            Door = "m_difficulties[0].m_mainButton",
            DoorOnceWon = "m_difficulties[0].m_nextButton",
            Briefing = "BriefingWindow.m_normalButtons.m_battleButton",
            Promise = "ChallengeWindow.m_difficulties[0]",
            Tries = static () => Challenge.Instance.GetProgress(FindWreck())!.Retries,
            Cost = 1,
        },
        ["a captain's profile"] = new("PlayerProfileWindow", "DebriefingWindow_ProfileBattle", BattleType.ProfileDefense)
        {
            Way = """
                click LeaderboardsSlot
                wait LeaderboardListNode.m_level 30
                sleep 1
                click LeaderboardListNode.m_name
                wait GMMenuWindow
                sleep 1
                click GMMenuWindow.m_profileDetailsButton
                """,
            Door = "m_fightButton",
        },
        ["a challenge"] = new("ChallengeWindow", "VictoryDebriefingWindow_Default", BattleType.Challenge)
        {
            Way = """
                click TrialsSlot
                click SelectTrialsWindow.m_challenge
                click ChallengeListWindow.m_bigChallenges[0]
                """,
            Door = "m_difficulties[0].m_mainButton",
            DoorOnceWon = "m_difficulties[0].m_nextButton",
            Briefing = "BriefingWindow.m_normalButtons.m_battleButton",
            Promise = "BriefingWindow",
            Tries = static () => Me.Challenge.GetProgress(1)!.Retries,
            Cost = 1,
        },
    };

    /// <summary>Whoever was beaten on a star map leaves it for hours.</summary>
    private int m_victories;

    /// <summary>
    /// Static, because NUnit demands that of a case source named this way. A new entry in the table
    /// gets its own run of the long test without further code.
    /// </summary>
    private static IEnumerable<string> Names => s_modes.Keys;

    /// <summary>The ships of the inferno are pirates too.</summary>
    [Test]
    public void EveryModeHasItsBooks() => Assert.That(
        BattleCore.Modes.Keys.Except([BattleType.Inferno]), Is.SubsetOf(s_modes.Values.Select(mode => mode.Battle)),
        $"A new mode belongs into this table, its countdowns into {nameof(NamedTimesTests)}, its free tries into {nameof(PlainPlayer)}");

    /// <summary>
    /// Three battles in a row: one finished and left by its button, one finished and killed at the
    /// result, one killed while it runs. The expected books are read once and then only calculated,
    /// so a battle counted twice or lost shows up at the next reading. For the titan, with a cost
    /// of 1 and a cut-off of (1, 0), T tries have to become T - 1, T - 2 and T - 3.
    /// </summary>
    [TestCaseSource(nameof(Names))]
    public void WhatIsWonIsCountedOnce(string name)
    {
        Mode mode = s_modes[name];
        // GoTo opens map 1 + m_victories, so a count left by an earlier case would lead this one
        // past the first maps.
        m_victories = 0;
        if (mode.Event != "")
            Move($"event {mode.Event}");
        // Only the mines fill Prepare. For the other modes the script ends with an empty line.
        Play($"run start-as veteran\n{mode.Prepare}");
        GoTo(mode);
        Books books = Read(mode);

        Fight(mode, ref books);
        Play($"click {mode.Result}.m_continueButton");
        // Where the result doesn't lead back to the page, the whole way is walked again. For the
        // mines and the dreadnoughts that now opens the second map, since Fight has counted one
        // victory.
        if (mode.LeadsElsewhere)
            GoTo(mode);
        else
            Arrive(mode);
        // Books is a record, so tries and score are compared by value.
        Assert.That(Read(mode), Is.EqualTo(books), "after the first battle: tries and score");

        // This is the purse as it was with the result on the screen. Finding exactly the same
        // after the kill shows that the reward was already kept by then, and that it isn't paid
        // again at the next start.
        Dictionary<int, int> purse = Fight(mode, ref books);
        Kill();
        Assert.That(Purse(), Is.EqualTo(purse), "the game ended at the second result");
        GoTo(mode);
        Assert.That(Read(mode), Is.EqualTo(books), "the game ended at the second result: tries and score");

        // The clan's boss leaves a player two tries a day.
        if (mode.Page == "ClanBossWindow")
        {
            // Two fights have used up his two tries, and the third battle needs one more. The
            // books are read again, because the added try isn't in the calculated ones.
            Inventory.AddResource(CurrencyType.ClanBossLife, 1);
            books = Read(mode);
        }

        // Such a battle has no intro, so its first shot follows at once.
        foreach (BattleType type in BattleCore.Modes.Keys)
            LocalSettings.Instance.GetSettings(type).FastBattle = true;
        // Taken anew, as the walk back and the added try may have changed the purse since Fight
        // returned it.
        purse = Purse();
        // The flag matters only for the Longwick. There the game is killed while the first ability
        // is still being chosen, and the try has to be gone all the same.
        Embark(mode, stopsAtChoice: true);
        Kill();
        (int tries, int score) = mode.CutOff;
        // The tries of the cut-off are subtracted and its score is added. In the grand arena, (1,
        // -5) turns 3 lives and 100 points into 2 lives and 95 points. In the clan war, (4, 0)
        // counts the four ships of the fleet as lost.
        books = new Books(books.Tries - tries, books.Score + score);
        GoTo(mode);
        // Only gains are looked for, because entering a battle may rightly lower the purse. An
        // item that wasn't there before counts from 0, so it is a gain too.
        Assert.That(Purse().Where(pair => pair.Value > purse.GetValueOrDefault(pair.Key)), Is.Empty, "the game ended in the battle");
        Assert.That(Read(mode), Is.EqualTo(books), "the game ended in the battle: tries and score");
    }

    /// <summary>
    /// The assertion sits in Arrive, which for this page compares the tries shown for the clan with
    /// the server's count. The window is pushed directly instead of walking the way to it, so the
    /// comparison comes as early as possible after the kill.
    /// </summary>
    [Test]
    public void ATryThatHasEndedWithTheGameIsLostToTheClanAtOnce()
    {
        Mode mode = s_modes["the clan's boss"];
        Move($"event {mode.Event}");
        Play("run start-as veteran");
        GoTo(mode);
        Embark(mode);
        Kill();
        // The usual way waits for the clan's data through the lobby. Here the page is opened by
        // hand, so the wait has to be made by hand.
        Until(() => ClanDescriptionObserverTask.Data is not null);
        WindowStack.Create().Push<ClanBossWindow>();
        Arrive(mode);
    }

    /// <summary>Such a battle has no result page.</summary>
    [TestCase("the titan")]
    [TestCase("the clan's boss")]
    [TestCase("the Longwick", 1)]
    [TestCase("the Longwick", TestName = "the Longwick, in her first wave")]
    public void WhatWasDoneInABattleThatWasGivenUpCountsAndIsTold(string name, int waves = 0)
    {
        // After giving up, up to two windows follow in a fixed order: a message with the number
        // reached, then the rewards. Each has to be closed before the page can be read.
        Mode mode = s_modes[name];
        if (mode.Event != "")
            Move($"event {mode.Event}");
        Play("run start-as veteran");
        GoTo(mode);
        Books books = Read(mode);
        Dictionary<int, int> purse = Purse();
        Embark(mode);
        // Each wave won brings up a choice of upgrade, which must be made before the fight goes
        // on. With 0 waves the loop does nothing, and no number may be told later.
        for (int i = 0; i < waves; i++)
            Play("run battle wave\nclick DestroyerAbilityModifierSelectWindow.m_selectButton");
        Seconds(10);
        // Kept before quitting, because the result is still needed after the game has left the
        // battle.
        BattleInstance battle = BattleCore.BattleInstance!;
        Play("key Escape\nclick BattleMenuWindow.m_quitButton\nclick DialogWindow.m_buttonAccept");
        Until(() => GameCore.Instance!.GameState != GameState.Battle);
        Seconds(2);
        long told = UI.WindowIsActive<MessageWindow>() ? ReadNumber("MessageWindow.m_message") : 0;
        // For the Longwick the message tells waves, for the others all damage dealt, escorts
        // included. A missing message counts as 0, which is what the Longwick's first wave
        // expects.
        Assert.That(told, Is.EqualTo(name == "the Longwick" ? waves : battle.Result.DamageDealtInBattle()));

        if (told > 0)
            Play("click MessageWindow.m_button\ngone MessageWindow");
        Seconds(2);
        // Each gain becomes a text such as "7 x 15" for an item 7 that went from 40 to 55. The
        // cards below are written the same way, so the two lists can be compared in any order.
        List<string> gained = [.. Purse().Where(pair => pair.Value > purse.GetValueOrDefault(pair.Key))
            .Select(pair => $"{pair.Key} x {pair.Value - purse.GetValueOrDefault(pair.Key)}")];
        // Without the window the list of cards is empty, so a gain that the player isn't told of
        // fails here.
        Assert.That(UI.WindowIsActive<NonStackableRewardPackWindow>()
            ? Cards("NonStackableRewardPackWindow").Select(pack => $"{GetId(pack)} x {pack.Count}") : [], Is.EquivalentTo(gained));

        if (gained.Count > 0)
            Play("click NonStackableRewardPackWindow.m_takeReward\ngone NonStackableRewardPackWindow");
        Arrive(mode);
        // The clan's boss has a Worth that leaves his escorts out, so his score may grow by less
        // than the message told. For the other two the number told is the score itself.
        long worth = mode.Worth is { } tell ? tell(battle.Result!) : told;
        // A battle given up costs as many tries as a finished one.
        Assert.That(Read(mode), Is.EqualTo(new Books(books.Tries - mode.Cost, books.Score + worth)), "tries and score");
    }

    /// <summary>
    /// The close request comes twice: once while the choice is open, and once just after it has
    /// been made, while its window is still fading. The first shows that cancelling leads back to
    /// the choice, the second that the fight waits behind the question and then goes on.
    /// </summary>
    [Test]
    public void ClosingTheGameWhileAnUpgradeForTheLongwickIsChosenAsksAndTheChoiceGoesOn()
    {
        Mode mode = s_modes["the Longwick"];
        Play("run start-as veteran");
        GoTo(mode);
        Embark(mode);
        Play("run battle wave\nwait DestroyerAbilityModifierSelectWindow");
        App.RequestClose();
        Play("wait DialogWindow\nclick DialogWindow.m_buttonCancel\ngone DialogWindow");
        Play("click DestroyerAbilityModifierSelectWindow.m_selectButton");

        // No wave begins behind the question when the choice has faded out.
        App.RequestClose();
        Play("wait DialogWindow\ngone DestroyerAbilityModifierSelectWindow\nsleep 0.3");
        // The choice has gone by now, but the question is still open, so time must stand still.
        Assert.That(TimeManager.TimeScale, Is.Zero);
        Play("click DialogWindow.m_buttonCancel");
        Until(() => BattleCore.BattleInstance is { Round.State: RoundState.Run });
        // An exit code would mean that one of the two requests had closed the game in spite of the
        // cancel.
        Assert.That(App.exitCode, Is.Null);
    }

    /// <summary>Two friends fight it at once. For one of them it is the only battle of the week.</summary>
    [Test]
    public void WhoFightsTheClansBossIsPaidAlsoWhenAFriendHasBeatenIt()
    {
        // The friend is a second client without pages that calls the server's services directly.
        // His message about the boss's fall arrives while the player is in the middle of his own
        // battle. The damage done afterwards has to count for the boss that was fought, not for
        // the next one.
        Mode mode = s_modes["the clan's boss"];
        Move($"event {mode.Event}");
        Play("run start-as veteran");
        using BareClient friend = new BareClient(Server.Address).LogIn("friend");
        friend.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerSummary { Name = "Ferrystone", Level = 12 }));
        friend.Call("ClanService/CreateClan", "Two Kettles", "", ClanType.Open);
        int clan = friend.Call("ClanService/GetMyClan").As<PlayerClanDescription>().ClanId;
        new JoinClanTask(clan, ClanType.Open).Run();
        // Once the client knows its clan, JoinClan finds one and doesn't pick another from the
        // list. The player has to fight the same boss as his friend.
        Until(() => ClanDescriptionObserverTask.Clan != null);
        ClanBossInfo boss = friend.Call("ClanService/GetBossInfo", clan).As<ClanBossInfo>();
        // Written straight into the server's table, so the boss needn't be worn down by many
        // battles first.
        State.Database.Execute("UPDATE clan_bosses SET health = 0.04 WHERE clan_id = $1", clan);
        GoTo(mode);
        Embark(mode);
        friend.Call("InboxService/PostEvents", new List<EventDataBase>
        {
            new ClanBossDamageMessage { Id = "a", ClanId = clan, BossId = boss.Id, CycleNumber = 1, Damage = 1, Killed = true },
        });

        // The first shots may all meet his escorts.
        Until(static () => BattleCore.BattleInstance!.GetBossUnit() is { DamageReceived: > 0 } or { ShieldDamageReceived: > 0 });
        Play($"run battle lose\nwait {mode.Result} 60\nsleep 2");
        // Read while the result is still open, since the next click closes it. Single throws
        // unless exactly one such window is there.
        long damage = mode.Worth!(UI.ActiveWindows.OfType<DebriefingWindow>().Single().BattleResult!);
        // The page has to announce the fall and show boss no. 2 at full health. So the player
        // comes back to a boss whom he hasn't fought yet.
        Play($"""
            click {mode.Result}.m_continueButton
            text MessageWindow.m_message "{TextStorage.GetText("ClanBossWindow_HasFallen")}" 30
            click MessageWindow.m_button
            text ClanBossWindow.m_killCounter "Boss no. 2 of your clan"
            text ClanBossWindow.m_healthPercent "100% left"
            """);
        Assert.That(damage, Is.Positive);
        // The damage is booked under the boss before the current one, and in full.
        Assert.That(ClanBossStateObserverTask.Info!.GetPreviousBossDamage(PlayerSession.ClientId), Is.EqualTo(damage));

        // 604800 seconds are 7 × 86400, one week. After it PlayDue lets the server do what has
        // fallen due, and the inbox must hold exactly one reward, neither none nor one for each
        // boss.
        Move("clock +604800");
        State.Get<ClanBosses>().PlayDue();
        Assert.That(State.Inbox.After(InboxStream.Of(PlayerSession.ClientId), Me.InboxCounter).OfType<ClanRewardMessage>().ToList(),
            Has.Count.EqualTo(1));
    }

    /// <summary>There each gate pays as the ship passes, unless an earlier flight of the day had come so far.</summary>
    [Test]
    public void AFlightThroughTheEndlessPortalIsCountedOnce()
    {
        // Built here and not in the table, because the table's test would try to fight a battle.
        // Without a Cost the test subtracts the tries itself, and Battle stays Unknown.
        var portal = new Mode("FlappyPanel", "FlappyPanel")
        {
            Way = """
                click LobbyWindow.m_events
                wait NewGameplayEventsWindow 20
                click "The Endless Portal"
                sleep 1
                click EventBeginActivityButton
                """,
            Board = "m_leaderboard",
            Tries = static () => Me.FlappyTries,
        };
        Move("event EndlessPortal");
        Play("run start-as veteran");
        GoTo(portal);
        // Each flight below has to take one try from this number, however it ends.
        int tries = Me.FlappyTries;
        Assert.That(Fly(gates: 6), Is.EqualTo((500, 1)));
        Assert.That(Read(portal), Is.EqualTo(new Books(tries - 1, 6)));
        Play("click FlappyPanel.m_restart");
        // The second flight passes 8 gates, but the first 6 have been paid already. Only gates 7
        // and 8 pay, 200 silver together. If the whole flight were paid again, it would bring 700
        // silver and 1 gold.
        Assert.That(Fly(gates: 8), Is.EqualTo((200, 0)));
        Assert.That(Read(portal), Is.EqualTo(new Books(tries - 2, 8)));

        Kill();
        GoTo(portal);
        Assert.That(Me.FlappyTries, Is.EqualTo(tries - 2));
        // Started directly and killed after two seconds, before any gate is counted. The try must
        // be taken at the start of a flight, not at its end.
        FlappyGame.Instance!.StartGame();
        Seconds(2);
        Kill();
        Assert.That(Me.FlappyTries, Is.EqualTo(tries - 3), "the game ended in the flight");

        GoTo(portal);
        FlappyGame.Instance!.StartGame();
        // Nine gates are counted without flying, one more than the best flight so far, so the new
        // record can only come from this flight.
        for (int gate = 0; gate < 9; gate++)
            FlappyGame.Instance.IncrementScore(FlappyGame.Coin.None);
        // The score is kept before the restart, as when the player closes the game himself. The
        // kill above allows for no such step.
        FlappyPanel.KeepScore();
        Restart();
        Assert.That((Me.FlappyTries, Me.FlappyHighScore), Is.EqualTo((tries - 4, 9)), "the player closed the game in the flight");

        // Answers with the gain alone: the amounts before the flight are subtracted from those
        // after it.
        static (int Silver, int Gold) Fly(int gates)
        {
            int silver = Inventory.GetResource(CurrencyType.Silver), gold = Inventory.GetResource(CurrencyType.Gold);
            Play($"run pilot gates {gates}\nsleep 1");
            return (Inventory.GetResource(CurrencyType.Silver) - silver, Inventory.GetResource(CurrencyType.Gold) - gold);
        }
    }

    /// <summary>The port forgets the score between two events, but he may have been away all that time.</summary>
    [Test]
    public void WhoComesBackDuringAnotherEndlessPortalIsNotYetOnItsBoard()
    {
        Move("event EndlessPortal");
        // FindRace takes the first active event without asking whether there is one, so the client
        // has to know the event before the score is set.
        Until(() => GameplayEvents.IsCurrentEvent(FindRace()));
        Me.FlappyHighScore = 50;
        Restart();
        Assert.That((Me.FlappyHighScore, HasPlace()), Is.EqualTo((50, true)), "the same event");

        // 28 × 86400 seconds are four weeks. FindRace is asked again after that, so HasPlace looks
        // at the board of the event that runs then.
        Restart(28 * 86400);
        Assert.That((Me.FlappyHighScore, HasPlace()), Is.EqualTo((0, false)), "the next one");

        static int FindRace() => GameplayEvents.GetActiveEvents(EventType.FlappyCrusade, EventActivity.FlappyCrusade)[0].ServerId;

        bool HasPlace()
        {
            // The board is read on the server, so the client's part has to catch up first.
            // Otherwise a missing line could just mean that it is late.
            Until(() => PlayerSession.Leaderboards is { IsBehind: false });
            return State.Scores.Read(new Board(LeaderboardType.Flappy, (uint)FindRace())).Exists(line => line.Id == PlayerSession.ClientId);
        }
    }

    /// <summary>Behind the Great Portal two ships are drawn to stay at home, and gold draws others.</summary>
    [Test]
    public void ADrawThatWasPaidForOutlivesTheGame()
    {
        // Walks the last steps by hand instead of through Embark, because it has to stop at the
        // window with the draw.
        Mode portal = s_modes["the Great Portal"];
        Move($"event {portal.Event}");
        Play("run start-as veteran");
        GoTo(portal);
        // Sets the stage directly, which saves the battles before it. The walk above comes first,
        // because this line needs a running crusade.
        Me.CrusadeService.GetCurrentInstance()!.CurrentStage = 3;
        Play($"click {portal.Page}.{portal.Door}\nclick {portal.Briefing}\nwait CrusadeRepickBanWindow 30");
        string drawn = TellDraw();
        Play("click CrusadeRepickBanWindow.m_saveButton");
        // The text holds the ships in their order and the gold that is left. After the kill it has
        // to be the same, so neither may the old draw return nor the gold come back.
        string paid = TellDraw();
        Assert.That(paid, Is.Not.EqualTo(drawn));

        Kill();
        Assert.That(TellDraw(), Is.EqualTo(paid));

        static string TellDraw()
        {
            List<int> ships = Me.CrusadeService.GetInstance<EventCrusade>().ShipsToBan;
            return $"{string.Join(' ', ships)}, gold {Inventory.GetResource(CurrencyType.Gold)}";
        }
    }

    /// <summary>Fights from the mode's page to the result, and answers with the purse after it.</summary>
    private Dictionary<int, int> Fight(Mode mode, ref Books books)
    {
        // Needs the mode's page open and leaves the result open. Purse and experience are taken
        // only after the entrance, so what the battle cost to enter doesn't hide a part of what it
        // pays.
        List<SecureItemPack> promised = Embark(mode);
        Dictionary<int, int> purse = Purse();
        int experience = Me.Experience;

        // The server doesn't believe in victories of a moment.
        Server.Control($"clock {A_MINUTE}");
        // The client's clock follows the server's, or the two would differ by the minute just
        // added.
        TimeManager.SetTime(State.Now);
        Play($"{mode.End}\nwait {mode.Result} 60");

        // Who is drawn in the grand arena may stand in a league that fights with several fleets.
        while (Me.GrandArenaState.IsBattleActive)
        {
            Play($"click {mode.Result}.m_continueButton\ngone {mode.Result} 60\nwait BattleHud.m_header.m_timerLabel 90");
            Play($"{mode.End}\nwait {mode.Result} 60");
        }

        Play("gone SpinnerWindow 30");
        Seconds(2);

        // What a fight was worth comes from the server.
        foreach (string label in mode.Shown.Take(1))
            Play($"wait {mode.Result}.{label} 30");

        List<SecureItemPack> shown = Cards(mode.Result);
        // Null when the result isn't a DebriefingWindow. No experience may have been gained then.
        BattleResult? result = UI.ActiveWindows.OfType<DebriefingWindow>().FirstOrDefault()?.BattleResult;
        // Experience doesn't lie in the purse, so its card would have no partner in the comparison
        // below. The next line checks the amount by itself.
        shown.RemoveAll(pack => pack.Id == CurrencyStorage.Const.TeamExpId_Tooltip);
        Assert.That(Me.Experience - experience, Is.EqualTo(result?.Reward?.PlayerExperience ?? 0), "experience");

        // Raised before the next walk, so GoTo passes by the map just won.
        m_victories++;
        Dictionary<int, int> after = Purse();
        // Several cards for one item are added up: 100 and 50 of the same item must match a gain
        // of 150. What the purse has lost is left out.
        Assert.That(
            after.Where(pair => pair.Value > purse.GetValueOrDefault(pair.Key))
                .Select(pair => $"{pair.Key} x {pair.Value - purse.GetValueOrDefault(pair.Key)}"),
            Is.EquivalentTo(shown.GroupBy(pack => GetId(pack), pack => pack.Count).Select(item => $"{item.Key} x {item.Sum()}")),
            "what the purse has gained, and what the result shows");
        // Checked in both directions, by item and not by amount: nothing may come that wasn't
        // promised, and what was promised has to come. A promised pack is fulfilled by any of the
        // items it may hold.
        if (mode.Promise != "")
        {
            Assert.That(shown.Where(pack => !promised.Exists(other => Brings(other, pack))), Is.Empty, "nobody has promised that");

            // A live event adds its currency to what may come, and not to what must.
            Assert.That(
                promised.Where(pack => pack.Id != CurrencyStorage.Const.DynamicCurrency && !shown.Exists(other => Brings(pack, other))),
                mode.PaysInSteps && shown.Count == 0 ? Is.Not.Empty : Is.Empty, "that was promised");
        }

        // Labels and Worth add up, so 20 basic and 5 bonus points in the arena raise the score by
        // 25. For the Longwick neither is named: a battle lost in the first wave adds nothing.
        long worth = (mode.Worth is { } tell ? tell(result!) : 0) + mode.Shown.Sum(label => ReadNumber($"{mode.Result}.{label}"));
        books = new Books(books.Tries - mode.Cost, books.Score + worth);
        return after;
    }

    /// <summary>Through the briefing into the battle, with the fleet in the deck or else with the first ships that may fight.</summary>
    /// <returns>What the pages on the way have promised.</returns>
    private static List<SecureItemPack> Embark(Mode mode, bool stopsAtChoice = false)
    {
        List<SecureItemPack> promised = [];
        // A promise on the page itself has to be read before the click that leaves it. The path
        // may go on to a part of the page, so only its first piece is compared. An empty Promise
        // matches no page.
        if (mode.Promise.Split('.')[0] == mode.Page)
            promised = Cards(mode.Promise);
        if (mode.PromiseDoor != "")
        {
            // The window with the rewards is opened, read and closed again, because the door to
            // the battle lies on the page beneath it.
            Play($"click {mode.Page}.{mode.PromiseDoor}\nwait {mode.Promise} 20\nsleep 1");
            promised = Cards(mode.Promise);
            Play($"key Escape\ngone {mode.Promise}");
        }

        // Where there is but one door, it may still have to come.
        bool isWon = mode.DoorOnceWon != "" && ScriptPath.Find($"{mode.Page}.{mode.Door}") is not Component { obj.active: true };
        Play($"click {mode.Page}.{(isWon ? mode.DoorOnceWon : mode.Door)}");
        // The first click needn't lead to the briefing. In that case the button has to read
        // "Battle" before it is clicked once more.
        if (mode.Page == "CrusadeWindow" && !UI.WindowIsActive<CrusadeBriefingWindow>())
            Play("text CrusadeWindow.m_nextButton.m_label \"Battle\" 20\nclick CrusadeWindow.m_nextButton");
        if (mode.Briefing != "")
        {
            Play($"wait {mode.Briefing} 20");
            // A promise already read from the page is kept. Every mode with a Briefing names a
            // Promise too, which this line relies on to find the cards.
            if (promised.Count == 0)
                promised = Cards(mode.Promise);
            Play($"click {mode.Briefing}");
        }

        // What follows deals with decks and battles. A mode with a Start has neither, so it
        // returns here.
        if (mode.Start != "")
        {
            Play(mode.Start);
            return promised;
        }

        // The Longwick is fought without a deck page. Instead abilities are chosen, perhaps
        // several in a row, which is why the loop clicks until the window is gone.
        if (mode.Page == "DestroyerWindow")
        {
            Play("wait DestroyerAbilitySelectWindow 60");
            if (stopsAtChoice)
                return promised;
            while (UI.WindowIsActive<DestroyerAbilitySelectWindow>())
                Play("click DestroyerAbilitySelectWindow.m_selectButton");
        }
        else
        {
            Play("wait DeckWindow\ngone TransitionWindow 20");
            if (UI.WindowIsActive<GrandArenaNewDeckWindow>())
                Play("click GrandArenaNewDeckWindow.m_closeButton");
            // Tries the deck as it is first. If a message refuses it, four ships are clicked and
            // the next round tries again: places 0 to 3 after the first refusal, 4 to 7 after the
            // second. The loop also ends when the change into the battle has begun, as the deck
            // may still be on the screen then.
            for (int ship = 0; UI.WindowIsActive<DeckWindow>() && GameStateTransitionTask.Started == 0; ship += 4)
            {
                Play("click DeckWindow.m_battleButton");
                if (!UI.WindowIsActive<MessageWindow>())
                    continue;
                Play("click MessageWindow.m_button\ngone MessageWindow");
                for (int place = 0; place < 4; place++)
                    Play($"click DeckWindow.m_fleetShips[{ship + place}]");
            }
        }

        Until(() => BattleCore.BattleInstance is { Round.State: RoundState.Run });
        // Shows that the way has led to the battle that the table names, and not to some other
        // one.
        Assert.That(BattleCore.BattleInstance!.Type, Is.EqualTo(mode.Battle));
        // Gives the fleets time to fight, so a battle that is killed or given up afterwards has
        // really begun.
        Seconds(4);
        return promised;
    }

    /// <summary>
    /// Walks the Way line by line: a marker calls its method, anything else is played as a script.
    /// A story may cover the page after any step, so it is clicked away each time before the next.
    /// </summary>
    private void GoTo(Mode mode)
    {
        foreach (string line in mode.Way.Split('\n'))
        {
            // The order of these cases matters at the end. If the war is in its battle phase
            // already, its marker falls through to the last condition, which keeps it from being
            // played as a script.
            if (line == JOIN_CLAN)
                JoinClan();
            else if (line == OPEN_MAP)
                OpenMap(1 + m_victories);
            else if (line == MEET_PIRATE)
                MeetPirate();
            else if (line == GO_TO_WAR && ClanWarState.Instance!.Current != ClanWarState.Type.Phase2)
                Move("war battle");
            else if (line != GO_TO_WAR)
                Play(line);
            SkipStory();
        }

        Arrive(mode);
    }

    /// <summary>
    /// Waits in steps of a second, up to 60 times, because a story may come up meanwhile and hide
    /// the page for good. The page is known by the window's name. If it hasn't come by then, the
    /// short wait below is the one to notice.
    /// </summary>
    private void Arrive(Mode mode)
    {
        for (int second = 0; second < 60 && !UI.ActiveWindows.Any(window => window.name == mode.Page); second++)
        {
            Seconds(1);
            SkipStory();
        }

        Play($"wait {mode.Page} 1\ngone TransitionWindow 30\ngone SpinnerWindow 30");
        Seconds(1);
        // So each arrival at the clan's boss, in whichever test, also checks the clan's tries.
        if (mode.Page == "ClanBossWindow")
            TheClanKnowsHisTries();
    }

    /// <summary>Some things are told when they are met for the first time.</summary>
    private static void SkipStory()
    {
        // A loop, because one story may be followed by another.
        while (UI.WindowIsActive<StoryWindow>())
            Play("click StoryWindow");
    }

    /// <summary>There are only a few at a time, anywhere on the maps, and they may flee for long. This one attacks at once.</summary>
    private static void MeetPirate()
    {
        // Opens map after map, starting with the first, until one holds a pirate. There is no
        // upper limit, so it relies on some map having one.
        List<PirateShip> pirates = [];
        for (int map = 1; pirates.Count == 0; map++)
        {
            OpenMap(map);
            SceneObject.FindAll(pirates);
        }

        // Calls the ship's own handler instead of clicking on it, so it needn't be in view.
        pirates[0].OnAttack!();
    }

    private static void OpenMap(int number)
    {
        // The map may open beneath a window with rewards for progress, which would catch the
        // clicks meant for the map.
        Play($"run map {number}\ngone TransitionWindow 30\nsleep 2");
        if (UI.WindowIsActive<CampaignProgressRewardsWindow>())
            Play("key Escape\ngone CampaignProgressRewardsWindow");
    }

    private static void JoinClan()
    {
        // Takes the first clan of the list, but only for a player without one, so the way can be
        // walked again after a battle or a restart. Both cases end in the clan's lobby.
        Play("click ClansSlot\ngone SpinnerWindow 60");
        if (ClanDescriptionObserverTask.Clan is null)
            Play("""
                wait ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton 60
                click ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton
                """);
        Play("wait ClanWindow.m_clanLobby.m_bossButton 60\ngone SpinnerWindow 60");
    }

    /// <summary>The tries that are left, and the player's score as the board has it.</summary>
    private static Books Read(Mode mode)
    {
        // Without a board the score is always 0. Such modes name neither Shown nor Worth, so Fight
        // doesn't expect it to grow either.
        if (mode.Board == "")
            return new Books(mode.Tries(), 0);

        // The button comes with the player's own place.
        Play($"run boards\nclick {mode.Page}.{mode.Board}\nwait LeaderboardsWindow.m_findMe 30\ngone SpinnerWindow 30");
        Seconds(1);
        long score = ReadNumber("LeaderboardsWindow.m_playerScore");
        Play("key Escape\ngone LeaderboardsWindow 20\ngone SpinnerWindow 30");
        return new Books(mode.Tries(), score);
    }

    /// <summary>The server has the player's own from his record.</summary>
    private void TheClanKnowsHisTries()
    {
        Until(static () => ClanBossStateObserverTask.Info is not null); // on a busy machine the server takes its time
        Seconds(1);
        // Read before the commit, so it is what the page showed on arrival. The commit then brings
        // the player's own record to the server, without which the server would count with his old
        // tries.
        long shown = ReadNumber("ClanBossWindow.m_tryCounterForClan");
        TaskBase commit = DelegateTask.Run(DataSync.CommitAndWait());
        Until(() => commit.HasFinished);
        // Expects the player to be in a clan, as he must be to have come to this page.
        Clan clan = State.Get<Clans>().OfMember(PlayerSession.ClientId)!;
        Assert.That(shown, Is.EqualTo(State.Get<ClanBosses>().Describe(clan).TryCount), "the tries that all members have left");
    }

    /// <summary>
    /// Takes the first number in a label's text and answers 0 if there is none. The path must lead
    /// to a label, otherwise the cast or the access to its text throws.
    /// </summary>
    private static long ReadNumber(string path)
    {
        Match first = Number().Match(((UILabel)ScriptPath.Find(path)!).text);
        return first.Success ? long.Parse(first.Value.Replace(" ", ""), NumberStyles.Number, CultureInfo.InvariantCulture) : 0;
    }

    /// <summary>
    /// Cards may carry an id that stands for another item at the moment. The purse counts real
    /// items, so the ids of cards go through here before they are compared.
    /// </summary>
    private static int GetId(SecureItemPack pack) => ItemHelper.GetCurrentItemData(pack.Id)!.Id;

    /// <summary>
    /// The order of the arguments matters: the promise may be a pack with several possible items,
    /// and what was paid has to be one of them.
    /// </summary>
    private static bool Brings(SecureItemPack promised, SecureItemPack paid) =>
        GetId(promised) == GetId(paid) || ItemHelper.GetPossibleItems(promised.Id).Contains(paid.Id);

    /// <summary>What the cards of a window or of a part of it show. The grey ones are for patrons alone.</summary>
    private static List<SecureItemPack> Cards(string path) =>
    [
        .. ((Component)ScriptPath.Find(path)!).All<ItemWidget>().Where(card => card is not ChallengeRewardItemWidget { Saturate: 0 })
            .Select(card => card.ItemPack).OfType<SecureItemPack>(),
    ];

    /// <summary>
    /// A snapshot that later gains don't change. Distinct is needed because ToDictionary throws
    /// when an id comes twice.
    /// </summary>
    private static Dictionary<int, int> Purse() => Inventory.GetItems().Distinct().ToDictionary(id => id, Inventory.GetCount);

    /// <summary>
    /// Changes the server first, then sets the client's clock by it and waits for fresh data.
    /// Without that wait the next step could still see the old calendar or the old phase of the
    /// war.
    /// </summary>
    private void Move(string line)
    {
        Server.Control(line);
        TimeManager.SetTime(State.Now);
        RemoteDataUpdateTask<GeneralData>.RequestUpdate();
        Until(() => !RemoteDataUpdateTask<GeneralData>.IsUpdating);
    }

    /// <summary>
    /// Takes the first active wreck and throws if there is none.
    /// </summary>
    private static int FindWreck()
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        return active[0].Id;
    }

    /// <summary>
    /// Needs a running event of this kind, since the first of the list is taken unasked. The tests
    /// set the calendar before they read the tries.
    /// </summary>
    private static int Find(EventActivity activity) =>
        EventActivityToStateStorageAccess.GetState(GameplayEvents.GetActiveEvents(activity)[0], activity)!.TriesLeft;

    /// <summary>
    /// Groups of three digits may follow a blank or a comma, so "12,500 damage" gives 12500. A
    /// second number of three digits right after a blank would be joined to the first: "3 200"
    /// reads as 3200.
    /// </summary>
    [GeneratedRegex(@"-?\d+([ ,]\d{3})*")]
    private static partial Regex Number();

    /// <summary>
    /// Serves both for what was read and for what is expected. The score is a long, since for the
    /// bosses it adds up damage.
    /// </summary>
    private sealed record Books(int Tries, long Score);

    /// <param name="Page">The window from which it is fought.</param>
    /// <param name="Result">The window that its battles end with.</param>
    /// <param name="Battle">Unknown where the player flies himself.</param>
    private sealed record Mode(string Page, string Result, BattleType Battle = BattleType.Unknown)
    {
        /// <summary>The calendar's entry that brings it.</summary>
        public string Event { get; init; } = "";

        /// <summary>What a veteran lacks for it.</summary>
        public string Prepare { get; init; } = "";

        /// <summary>From the lobby to the page.</summary>
        public string Way { get; init; } = "";

        /// <summary>
        /// A path below the page, put together as Page.Door.
        /// </summary>
        public string Door { get; init; } = "m_battleButton";

        /// <summary>The button that takes the place of that one after a victory.</summary>
        public string DoorOnceWon { get; init; } = "";

        /// <summary>The button of a page that lies between.</summary>
        public string Briefing { get; init; } = "";

        /// <summary>From the door into what is no battle.</summary>
        public string Start { get; init; } = "";

        /// <summary>The page's button for that window, where another one tells.</summary>
        public string PromiseDoor { get; init; } = "";

        /// <summary>The window, or its part, whose cards tell what a victory pays.</summary>
        public string Promise { get; init; } = "";

        /// <summary>Whether the result goes on to another page than this one.</summary>
        public bool LeadsElsewhere { get; init; }

        /// <summary>Bosses are not sunk in one battle.</summary>
        public string End { get; init; } = "run battle win";

        /// <summary>The page's button for the ranking.</summary>
        public string Board { get; init; } = "";

        /// <summary>The result's labels that tell by how much the score grows.</summary>
        public string[] Shown { get; init; } = [];

        /// <summary>The same, where the result needn't tell.</summary>
        public Func<BattleResult, long>? Worth { get; init; }

        /// <summary>Whether some victories pay nothing.</summary>
        public bool PaysInSteps { get; init; }

        /// <summary>
        /// Modes that don't limit their battles keep this 0. Their Cost is 0 too, so their books
        /// always agree on the tries.
        /// </summary>
        public Func<int> Tries { get; init; } = static () => 0;

        /// <summary>The tries that a finished battle costs.</summary>
        public int Cost { get; init; }

        /// <summary>What becomes of tries and score when the game ends in the battle.</summary>
        public (int Tries, int Score) CutOff { get; init; }
    }
}
