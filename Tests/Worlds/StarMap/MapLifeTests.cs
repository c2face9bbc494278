/*
 * Plays the campaign's star map with its real data: pirates that attack, flagships, counters that
 * lead to a target, and pages that open when the ship arrives. Begin prepares a session with
 * missions won; a test then enters a map by Open or OpenWithRoverAlone, starts a flight by a click
 * or through SpaceObjectTravelHandler, disturbs it and waits for the page or the state that must
 * follow. Map, ship and rover are looked up at each access, because entering a map brings new
 * ones.
 */
namespace Tests;

/// <summary>Pirates, flagships and counters on the real maps.</summary>
public sealed class MapLifeTests : UITest
{
    /// <summary>
    /// Pirates and flagships are numbered separately, so the same number names one of each.
    /// </summary>
    private const int ROVER = 1101, FLAGSHIP = 1101, NEXT_FLAGSHIP = 1201;

    private static PlayerData Me => PlayerData.Current;
    private static NodeMapShip Ship => EpisodeMap.Instance!.Ship!;
    private static SpaceObjectsCountersManager Counters => SpaceObjectsCountersManager.Current!;
    /// <summary>
    /// Null while no such pirate is on the map. Tests also wait for its View, which can come later
    /// than the object.
    /// </summary>
    private static PirateShip? Rover => SceneObject.Find($"Pirate_{ROVER}")?.Get<PirateShip>();

    [SetUp]
    public void Begin()
    {
        GameCore.Instance!.Session = new LogicSession();
        BeginWithEveryShip();
        GameCore.WinUpTo(MissionData.Get(2004)!, MissionDifficulty.Normal);
        Me.Tutorial.Enabled = false;
        TaskBase states = DelegateTask.Run(GameCore.InitStates(withServer: false));
        // The states are built by a task over several frames, and the quest chains below can be
        // read only when it has finished.
        Until(() => states.HasFinished);

        // Or the page of what these victories have earned would open over the map.
        foreach (QuestsChainState chain in QuestStates.Instance!.QuestSets.SelectMany(set => set.QuestsChainStates))
            chain.PlayerNotified = true;
    }

    /// <summary>
    /// Flies the ship 40 units past mission 1004 in steps of 0.1 and compares screen areas in each
    /// frame, so even a brief overlap of the plate with the counters is caught.
    /// </summary>
    [Test]
    public void ANameNeverSlidesThroughUnderTheCounters()
    {
        Open(1001);
        Widget counters = ((SceneObject)Dev.Find("CampaignPanel.m_countersPanel.m_countersCore")!).Get<Widget>()!;
        EpisodeMap map = EpisodeMap.Instance!;
        NodePlate plate = map.GetFocusEffectObject(1006)!.UiInstance!.InChildren<NodePlate>()!;
        Vector3 start = map.GetFocusEffectObject(1004)!.transform.position + Vector3.back * 20;
        int seen = 0, covered = 0;
        for (float way = 0; way < 40; way += 0.1f)
        {
            Ship.Position = map.GetPosInPlane(start + Vector3.forward * way);
            Frames(1);
            // A plate shrunk below half its size counts as not shown.
            if (plate.transform.worldScale.x < 0.5f)
                continue;

            seen++;
            covered += plate.All<Sprite>().Exists(sign => PageRules.AreaOf(sign).Overlaps(PageRules.AreaOf(counters))) ? 1 : 0;
        }

        // Without this the test would also pass if the plate never appeared.
        Assert.That(seen, Is.GreaterThan(100));
        Assert.That(covered, Is.Zero);
    }

    [Test]
    public void APirateFleesTiresAndOffersBattleAndOnceLetGoItStaysAway()
    {
        Open(1001);
        Until(() => Rover?.View != null);
        PirateShip rover = Rover!;
        MapCommands.Calm(except: rover);
        rover.OnClick!();

        PirateDialogWindow offer = UI.GetWindow<PirateDialogWindow>();
        Until(() => offer.IsActive());
        Assert.That((offer.PirateId, offer.PrefabId), Is.EqualTo((ROVER, 0)));
        Play("click PirateDialogWindow.m_backButton");
        // Going back from the offer removes the pirate from the map at once and starts the time
        // until it may spawn again.
        Assert.That(Rover, Is.Null);
        Assert.That(Me.SpaceEntitySpawnState.GetSecondsLeftTillNextSpawn(ROVER), Is.InRange(590, 900));

        // Entering the map anew must not bring the pirate back before that time is over.
        Open(1001);
        Assert.That(Rover, Is.Null);
    }

    [Test]
    public void ACounterLeadsToTheFlagshipOfAnotherEpisodeWhichGoesOnFromWhereItWas()
    {
        Open(1001);
        Me.Dreadnoughts.GetState(FLAGSHIP)!.StartCooldown();
        // The cooldown takes the flagship off this map, and after entering it anew the counter
        // must name the one in episode 1002.
        Open(1001);
        CounterData flagships = Counters.GetCountersData().Find(counter => counter.CounterType == CounterType.Dreadnought);
        Assert.That((flagships.CurrentCount, flagships.EpisodeSceneName), Is.EqualTo((1, EpisodeData.Get(1002)!.MapScene)));
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(flagships.EpisodeSceneName, flagships.SpriteName);
        // The new map exists before the transition is over, so both are awaited. Only then can the
        // next line tell whether the journey continues towards the target.
        Until(() => EpisodeMap.Instance?.EpisodeId == 1002 && GameStateTransitionTask.Started == 0);
        Assert.That(Ship.HasDestination, Is.True);
        MapCommands.Calm();

        // The flagship travels for a while before its place is noted, so that a return to its
        // starting point would be noticed. The 12 units allow for what it flies after the map is
        // entered again.
        Seconds(8);
        Vector3 place = SceneObject.Find("Dreadnought")!.transform.position;
        Open(1001);
        Assert.That(SceneObject.Find("Dreadnought"), Is.Null);
        Open(1002);
        Assert.That(Vector3.Distance(SceneObject.Find("Dreadnought")!.transform.position, place), Is.LessThan(12));
        Assert.That(Me.Dreadnoughts.GetState(NEXT_FLAGSHIP)!.Player, Is.Not.Null);
    }

    [Test]
    public void WhatOpensByItselfWaitsForAFlightAndAPirateOnlyInterruptsIt()
    {
        PirateShip rover = OpenWithRoverAlone();
        // The farthest main mission gives a flight long enough to be watched for two seconds and
        // then interrupted.
        MissionNode goal = EpisodeMap.Instance!.Nodes.OfType<MissionNode>()
            .Where(static node => node is { IsClickable: true, MissionData.IsMain: true })
            .MaxBy(node => Vector3.Distance(node.transform.position, Ship.Position))!;
        // Takes back what Begin has set, so that the rewards page wants to open by itself.
        QuestStates.Instance!.QuestSets.SelectMany(set => set.QuestsChainStates).ToList().ForEach(chain => chain.PlayerNotified = false);
        WindowStack.Instance!.Push<EpisodesWindow>();
        Until(UI.GetWindow<EpisodesWindow>().IsActive);
        WindowStack.Instance.Pop();
        // Leaves out the story before the briefing, which would otherwise come between arrival and
        // the page awaited here.
        Me.GetMissionStats(goal.MissionData!).ShowDialogOnBriefing = false;
        EpisodeMap.Instance.EmulateClick(goal);
        Seconds(2);
        Assert.That(OpenWindows, Does.Not.Contain(nameof(CampaignProgressRewardsWindow)));

        // The attack stops the ship. Once the pirate is let go, the flight must resume without
        // another click and end at the briefing.
        rover.OnAttack!();
        Until(UI.GetWindow<PirateDialogWindow>().IsActive);
        Seconds(2);
        Assert.That(Ship.HasDestination, Is.False);
        Play("click PirateDialogWindow.m_backButton");
        Until(UI.GetWindow<CampaignBriefingWindow>().IsActive);

        // Only now, with the flight over and the briefing closed, may the postponed rewards page
        // appear.
        Play("key Escape");
        Until(UI.GetWindow<CampaignProgressRewardsWindow>().IsActive);
    }

    /// <summary>
    /// The ship is stopped on its way to mission 1001, and whatever becomes of the pirate, the
    /// flight must end at that mission's briefing. The empty case fights no battle but leaves for
    /// the hangar while the offer is open.
    /// </summary>
    [TestCase("win")]
    [TestCase("lose")]
    [TestCase("", TestName = "AFlightGoesOnAfterThePirateIsLetGoWhoHasWaitedDuringAVisitToTheHangar")]
    public void AFlightGoesOnAfterTheBattleWithThePirateWhoHasStoppedIt(string end)
    {
        PirateShip rover = OpenWithRoverAlone();
        Me.GetMissionStats(MissionData.Get(1001)!).ShowDialogOnBriefing = false;
        Dev.Play("click mission:1001");
        Frames(10);
        rover.OnAttack!();
        Until(UI.GetWindow<PirateDialogWindow>().IsActive);
        if (end == "")
        {
            Enter(GameState.Hangar);
            Enter(GameState.Campaign_EpisodeMap);
            // The offer is still open after the return, and the flight must wait until it is
            // answered.
            Assert.That(Ship.HasDestination, Is.False);
            Play("click PirateDialogWindow.m_backButton\nmove mission:1001");
        }
        else
        {
            Assert.That(SpaceEntityStates.StartBattle(ROVER));
            Enter(GameState.Battle);
            Until(() => BattleCore.State == BattleCore.StateType.Run);
            Dev.Play($"run battle {end}");
            Until(() => UI.ActiveWindows.OfType<DebriefingWindow>().Any());
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
        }

        Until(UI.GetWindow<CampaignBriefingWindow>().IsActive);
        Assert.That(UI.GetWindow<CampaignBriefingWindow>().CurrentContext!.Mission!.Id, Is.EqualTo(1001));

        // The interrupted goal may be used only once: entering the map again must not send the
        // ship off.
        Open(1001);
        Seconds(2);
        Assert.That(Ship.HasDestination, Is.False, "the next time");
    }

    [Test]
    public void AFlightThatAPirateHasStoppedDoesNotGoOnOnAnotherMap()
    {
        PirateShip rover = OpenWithRoverAlone();
        Dev.Play("click mission:1001");
        Frames(10);
        rover.OnAttack!();
        Until(UI.GetWindow<PirateDialogWindow>().IsActive);
        Enter(GameState.Hangar);
        // The unanswered offer follows the player to the other map. Closing it there must not
        // start a flight, since the goal belongs to the map that was left.
        Open(1002);
        Play("click PirateDialogWindow.m_backButton");
        Seconds(1);
        Assert.That((OpenWindows, Ship.HasDestination), Is.EqualTo((nameof(CampaignPanel), false)));
    }

    /// <summary>
    /// Mission 1007 lies on the map that was left, 2002 on another one, and Follow demands in both
    /// cases that no page covers it.
    /// </summary>
    [TestCase(1007)]
    [TestCase(2002, TestName = "Who is led from the hangar to another map finds no page over it")]
    public void WhoIsLedToAMissionFromTheHangarSeesItOnTheMap(int mission)
    {
        OpenWithRoverAlone();
        Me.GetMissionStats(MissionData.Get(1001)!).ShowDialogOnBriefing = false;
        // The deck page is still open when the player goes to the hangar, and it would cover the
        // map if it came back with it.
        Play("click mission:1001\nclick CampaignBriefingWindow.m_normalButtons.m_battleButton\nwait DeckWindow");
        Enter(GameState.Hangar);
        Follow(() => EpisodeMap.TeleportToMission(MissionData.Get(mission), onComplete: null));
    }

    [Test]
    public void WhoIsSentFromTheHangarToTheMissionsSeesTheMap()
    {
        OpenWithRoverAlone();
        Me.GetMissionStats(MissionData.Get(1001)!).ShowDialogOnBriefing = false;
        Play("click mission:1001\nclick CampaignBriefingWindow.m_normalButtons.m_battleButton\nwait DeckWindow");
        Enter(GameState.Hangar);
        Follow(() => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None));
    }

    [Test]
    public void WhoIsSentFromThePortToThePiratesSeesTheMap()
    {
        OpenWithRoverAlone();
        // Here the page left open over the map is the list of episodes, and the way back is that
        // of a quest condition.
        WindowStack.Instance!.Push<EpisodesWindow>();
        Until(UI.GetWindow<EpisodesWindow>().IsActive);
        Enter(GameState.Lobby);
        Follow(new PirateKilledCondition().StartTransition);
    }

    [Test]
    public void AWindowShowsTheShipThatWasMetOnTheMap()
    {
        PirateShip rover = OpenWithRoverAlone();
        rover.OnAttack!();
        Check<PirateDialogWindow>(rover);
        Play("click PirateDialogWindow.m_backButton");

        NodeMapShip flagship = SceneObject.Find("Dreadnought")!.Get<NodeMapShip>()!;
        flagship.OnClick!();
        Check<DreadnoughtDialogWindow>(flagship);

        // Compares the mesh of the ship on the map with that of the unit shown in the window. The
        // model's name is known only once the widget has loaded it, hence the wait.
        static void Check<TWindow>(NodeMapShip met) where TWindow : Window
        {
            string? hull = met.InChildren<MeshRenderer>()!.sharedMesh!.name;
            ShipModelWidget shown = UI.GetWindow<TWindow>().InChildren<ShipModelWidget>(inactive: true)!;
            string model = "";
            Until(() => shown.ModelHasLoaded(out model));
            Assert.That(DataLoader.LoadUnit(model)!.InChildren<MeshRenderer>()!.sharedMesh!.name, Is.EqualTo(hull));
        }
    }

    [Test]
    public void NoPirateComesBetweenTheShipAndTheFlagshipThatItFliesUpTo()
    {
        PirateShip rover = OpenWithRoverAlone();
        SceneObject.Find("Dreadnought")!.Get<NodeMapShip>()!.OnClick!();
        Seconds(1);
        // With a flagship as the goal the attack must be ignored: the ship keeps its destination
        // and arrives.
        rover.OnAttack!();
        Settle();
        Assert.That(Ship.HasDestination, Is.True);
        Until(UI.GetWindow<DreadnoughtDialogWindow>().IsActive);
    }

    [Test]
    public void ImpatientTapsThroughAStoryDoNotSendTheShipAfterAPirate()
    {
        PirateShip rover = OpenWithRoverAlone();
        Dev.Play("click mission:1001");
        Until(UI.GetWindow<StoryWindow>().IsActive);
        Settle();
        // The pirate is put beside the ship, where the taps that hurry the story along also hit
        // it. If one reached the map, the ship would turn to the pirate and the briefing would not
        // be the only window.
        rover.Position = Ship.Position + new Vector3(30, 0, 0);
        while (!UI.GetWindow<CampaignBriefingWindow>().IsActive())
            Stroke(EpisodeMap.Instance!.Camera!.WorldToScreen(rover.Position));
        Seconds(2);
        Assert.That(OpenWindows, Is.EqualTo(nameof(CampaignBriefingWindow)));
    }

    /// <summary>
    /// The ship arrives while another page is open, and the briefing must wait, even when a second
    /// page follows on the first. It may open only after both are closed.
    /// </summary>
    [Test]
    public void AMissionWaitsUntilThePlayerHasLeftThePagesThatHeReads()
    {
        OpenWithRoverAlone();
        Me.GetMissionStats(MissionData.Get(1001)!).ShowDialogOnBriefing = false;
        Play("click mission:1001");
        WindowStack.Instance!.Push<EpisodesWindow>();
        Until(() => !Ship.HasDestination);
        Settle();
        WindowStack.Instance.Push<CampaignProgressRewardsWindow>();
        Seconds(2);
        Assert.That(OpenWindows, Is.EqualTo(nameof(CampaignProgressRewardsWindow)));

        WindowStack.Instance.Pop(2);
        Until(UI.GetWindow<CampaignBriefingWindow>().IsActive);
        // The arrival counts once, so a briefing that was closed must not open again.
        Play("key Escape");
        Seconds(2);
        Assert.That(OpenWindows, Is.EqualTo(nameof(CampaignPanel)), "once");
    }

    [Test]
    public void AMissionOpensThoughThePointerWasOverAButtonWhenTheShipCameToIt()
    {
        Me.Level = 30;
        Open(1001);
        MapCommands.Calm();
        Me.GetMissionStats(MissionData.Get(1001)!).ShowDialogOnBriefing = false;
        // The pointer rests on a button while the ship arrives, which holds the briefing back.
        // Moving it off the button is enough to open it, without a new click.
        Play("click mission:1001\nmove CampaignPanel.m_homeButton");
        Until(() => !Ship.HasDestination);
        Seconds(3);
        Assert.That(UI.GetWindow<CampaignBriefingWindow>().IsActive(), Is.False);
        Play("move mission:1001\nwait CampaignBriefingWindow");
    }

    /// <summary>
    /// The target's page waits while the player reads another one. After 5 seconds it still opens
    /// when that page is closed, after 60 it no longer does.
    /// </summary>
    [TestCase(CounterType.Loot, typeof(NewItemWindow), 5)]
    [TestCase(CounterType.Dreadnought, typeof(DreadnoughtDialogWindow), 5)]
    [TestCase(CounterType.Dreadnought, typeof(DreadnoughtDialogWindow), 60, TestName = "a minute later he has something else in mind")]
    public void ACounterOpensWhatItLeadsToWhenThePlayerHasTime(CounterType type, Type page, float seconds)
    {
        Open(1001);
        MapCommands.Calm();
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(type, "");
        WindowStack.Instance!.Push<EpisodesWindow>();
        Until(() => !Ship.HasDestination);
        Settle();
        Assert.That(UI.GetWindow(page).IsActive(), Is.False, "over the page that he reads");
        Seconds(seconds);
        Play("key Escape");
        // Both outcomes get the same four seconds, so a page that must not come has had time to do
        // so.
        Seconds(4);
        Assert.That(UI.GetWindow(page).IsActive(), Is.EqualTo(seconds < 60));
    }

    [Test]
    public void ATaskLeadsPastAdvertisementsAndAnEventsThingsToACrateThatCounts()
    {
        SampleEvents.Run(EventActivity.Halloween);
        Open(1001);
        MapCommands.Calm();
        // Loot of other kinds is put 12 units from the ship, so that choosing simply the nearest
        // would lead to the wrong crate.
        foreach (LootNode other in EpisodeMap.Instance!.Nodes.OfType<LootNode>()
            .Where(static node => LootData.Get(node.CounterId)!.Type != LootData.LootType.Common))
        {
            other.transform.position = Ship.Position + new Vector3(12, 0, 0);
        }

        var task = new CollectCampaignMapLootCondition();
        long counted = 0;
        // Adds up what the task itself makes of each event; exactly one in the end means that the
        // crate reached was of the kind it asks for.
        GameEventManager.AddHandler(e => counted += task.CheckCondition(e));
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(CounterType.Loot, SpaceObjectTravelHandler.PICKUP);
        Until(() => UI.GetWindow<NewItemWindow>().IsActive());
        Assert.That(counted, Is.EqualTo(1));
    }

    [Test]
    public void AHuntDoesNotEndAtTheEdgeOfTheMap()
    {
        Open(1001);
        Until(() => Rover?.View != null);
        PirateShip rover = Rover!;
        CounterData pirates = Counters.GetCountersData().Find(counter => counter.CounterType == CounterType.Pirate);
        MapCommands.Calm(except: rover);
        Frames();
        rover.Get<PirateAiBehaviour>()!.enabled = false;
        rover.Get<WanderingAiBehaviour>()!.enabled = false;
        // The pirate is placed far outside, where the ship cannot reach it. The hunt must keep its
        // destination all the same and succeed when the pirate comes within 60 units.
        rover.Position = Ship.Position + new Vector3(-500, 0, 0);
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(pirates.EpisodeSceneName, pirates.SpriteName);
        Seconds(20);
        Assert.That(Ship.HasDestination, Is.True, "at the edge");

        rover.Position = Ship.Position + new Vector3(60, 0, 0);
        Until(() => UI.GetWindow<PirateDialogWindow>().IsActive());
    }

    [Test]
    public void AHuntTurnsToTheNextPirateAndPassesWhatLiesBesideThem()
    {
        Open(1002);
        // Each pirate is awaited until its view is there, and its behaviours are then switched off
        // so that it stays where the test puts it.
        PirateShip[] pirates = [.. new[] { 1201, 1202 }.Select(Wait)];
        foreach (PirateShip pirate in pirates)
        {
            pirate.Get<PirateAiBehaviour>()!.enabled = false;
            pirate.Get<WanderingAiBehaviour>()!.enabled = false;
        }

        // The portal was tapped just before, and the encounter's gate lies there as well.
        PortalNode portal = EpisodeMap.Instance!.Nodes.OfType<PortalNode>().First(static portal => !portal.MoveForward);
        Vector3 place = EpisodeMap.Instance.GetPosInPlane(portal.transform.position);
        Ship.Position = place + new Vector3(60, 0, 0);
        Seconds(3);
        Play("click portal:back");
        // The first pirate stands on the portal and the second on the encounter's gate, so the
        // hunt passes close to both without being meant for them.
        pirates[0].Position = place;
        pirates[1].Position = place + new Vector3(0, 0, 10);
        ((NodeMapTrigger)MapCommands.Find("encounter")!).transform.position = pirates[1].Position;
        CounterData counter = Counters.GetCountersData().Find(counter => counter.CounterType == CounterType.Pirate);
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(counter.EpisodeSceneName, counter.SpriteName);
        Frames(5);
        // The target vanishes during the hunt, which must turn to pirate 1202. Zero transitions
        // show that the portal was not taken on the way.
        pirates[0].Destroy();
        Until(() => UI.GetWindow<PirateDialogWindow>().IsActive());
        Assert.That((UI.GetWindow<PirateDialogWindow>().PirateId, GameStateTransitionTask.Started), Is.EqualTo((1202, 0)));

        static PirateShip Wait(int id)
        {
            Until(() => SceneObject.Find($"Pirate_{id}")?.Get<PirateShip>()?.View != null);
            return SceneObject.Find($"Pirate_{id}")!.Get<PirateShip>()!;
        }
    }

    [Test]
    public void PiratesRoamWithoutLeavingGarbage()
    {
        Open(1001);
        Until(() => Rover?.View != null);
        using var pirates = new Borrowed<PirateShip>();
        SceneObject.FindAll(pirates.list);
        foreach (PirateShip pirate in pirates.list)
            pirate.OnAttack = null; // which would open a page
        // Lets the first work after loading pass, so that the ten frames measured are ordinary
        // ones.
        Seconds(2);
        Assert.That(Allocation.Of(() => Frames(10)), Is.Zero, "most runs lie between two seconds, at which a countdown is written anew");

        // The first chases fill lists and pools that the next ones use again.
        PirateShip rover = Rover!;
        for (int turn = 0; turn < 15; turn++)
            ChaseAWhile();
        Assert.That(Allocation.Of(ChaseAWhile), Is.Zero, "while one chases the player");

        // Puts the ship 22 units from the pirate again in each round, so that the chase does not
        // end by distance or capture while it is measured.
        void ChaseAWhile()
        {
            Ship.Position = rover.Position + new Vector3(22, 0, 0);
            Frames(5);
        }
    }

    /// <summary>A pirate who stays where he is, and attacks when he is told to.</summary>
    private static PirateShip OpenWithRoverAlone()
    {
        Me.Level = 30;
        Open(1001);
        Until(() => Rover?.View != null);
        PirateShip rover = Rover!;
        MapCommands.Calm(except: rover);
        // Without its two behaviours the pirate neither roams nor attacks by itself, and tests
        // call OnAttack at the moment they need.
        rover.Get<PirateAiBehaviour>()!.enabled = false;
        rover.Get<WanderingAiBehaviour>()!.enabled = false;
        return rover;
    }

    /// <summary>Leaves another screen by a way to the star map, which no page may cover then.</summary>
    private static void Follow(Action way)
    {
        way();
        Until(() => GameCore.Instance!.GameState == GameState.Campaign_EpisodeMap && GameStateTransitionTask.Started == 0);
        Settle();
        // The list of open windows must consist of the map's own panel alone.
        Assert.That(OpenWindows, Is.EqualTo(nameof(CampaignPanel)));
    }

    private static void Open(int episode)
    {
        // The map state takes no episode as an argument, so this has to be set before entering.
        // Opening the same episode twice is a way to build its map anew.
        EpisodeMap.EpisodeToLoad = EpisodeData.Get(episode);
        Enter(GameState.Campaign_EpisodeMap);
    }
}
