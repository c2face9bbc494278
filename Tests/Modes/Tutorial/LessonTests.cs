/*
 * Brings a player to the point where a lesson comes, and has an automatic player press what the
 * lesson lights up. Begin prepares the progress and activates the lesson, then Follow plays until
 * the lesson is over or the test's own condition holds. So a test can stop at a named step, do
 * something unexpected, and call Follow again to see whether the lesson still reaches its end.
 * Steps tells where the scripts are, and Dev.Play and Press act as the player's hands. Player,
 * windows and battle are shared by the whole game, which is why Begin comes before the rest.
 */
using static Game.Modes.TutorialType;

namespace Tests;

/// <summary>
/// Plays the lessons by real clicks, as players do who don't do what they are told. Whatever gets in the way, following the lights leads to
/// the lesson's end.
/// </summary>
public sealed class LessonTests : GameTest
{
    /// <summary>
    /// The patience is handed to the follower as text. The other number limits the different steps
    /// at which one lesson is troubled, so a script that comes to ever new steps fails instead of
    /// running on.
    /// </summary>
    private const int PATIENCE_SECONDS = 150, MOST_TROUBLES = 60;

    /// <summary>Ways out of a page that a player finds beside the light.</summary>
    private static readonly string[] s_exits =
    [
        "CampaignPanel.m_homeButton", "StatusPanel.m_backButton", "FleetWindow.m_buttonClose", "ContainersWindow.m_buttonBack",
        "DeckWindow.m_closeButton",
    ];

    /// <summary>
    /// Answer presses buttons until such a window is gone, so a type listed here needs a button
    /// that closes it.
    /// </summary>
    private static readonly Type[] s_interruptions = [typeof(DialogWindow), typeof(NewItemWindow), typeof(LevelUpNotificationWindow)];

    /// <summary>The mission that is next when a lesson of the campaign comes.</summary>
    private static readonly (TutorialType Lesson, int Mission)[] s_lessons =
    [
        (FirstMission, 1001), (SecondMission, 1002), (ThirdMission, 3569), (TutorialType.Fleet, 1004), (DragAbility, 1004),
        (FirstChest, 1005), (DragAbility2, 1005), (FourthShip, 1006), (TutorialType.Quest, 1008), (Tips, 1009), (Raid, 8496),
        (AddExp, 8496), (HardMission, 2005),
    ];

    /// <summary>
    /// These are constants because the arena's cases use them as attribute arguments.
    /// </summary>
    private const int WINDLASS = 15658, PLUMBLINE = 11614, SLEETFOX = 19565, DESCANT = 11003, LOGBOOK = 38313;

    private static readonly TutorialType[] s_fought = [FirstMission, SecondMission, ThirdMission, DragAbility, DragAbility2];

    /// <summary>
    /// The height stays 1080, so only the proportions change: 16:9, 4:3 and 21:9.
    /// </summary>
    private static readonly (int Width, int Height)[] s_shapes = [(1920, 1080), (1440, 1080), (2520, 1080)];

    /// <summary>
    /// Begin treats these apart from the campaign's lessons: they come in the lobby, at the highest
    /// level, with the missions before 2001 won. They need no entry in s_lessons.
    /// </summary>
    private static readonly TutorialType[] s_modes =
    [
        ArenaMode, GrandArenaMode, ChallengeMode, CrusadeMode, ClansMode, TitanBattleMode, ShipGraveyardMode, DestroyerMode, FlappyMode,
        FlappyMode_Finish,
    ];

    /// <summary>What gets in the way at each step of a lesson.</summary>
    public enum Trouble { Leaving, Interruptions, Restarts }

    /// <summary>
    /// Each lesson meets each trouble in a case of its own: 13 of the campaign and 10 of the modes,
    /// times 3, makes 69.
    /// </summary>
    private static IEnumerable<TestCaseData> Troubles =>
        from lesson in s_lessons.Select(entry => entry.Lesson).Concat(s_modes)
        from trouble in Enum.GetValues<Trouble>()
        select new TestCaseData(lesson, trouble);

    /// <summary>
    /// It is looked up at each use, since a test reads it both before and after a restart.
    /// </summary>
    private static ContainerState Chest => Containers.Instance.GetState(ContainerPosition.Right, ignoreEvents: true);

    /// <summary>The states in which the running lessons are.</summary>
    private static string Steps => string.Join(' ',
        TutorialView.Running.Select(script => $"{script.Type} {Me.Tutorial.GetStage(script.Type)} {script.Stage?.state}"));

    /// <summary>What players did and were trapped by: they follow the lesson up to a step, do this, and are led on.</summary>
    private static readonly TestCaseData[] s_missteps =
    [
        new TestCaseData(FirstMission, "drag", """
            click lesson:light
            sleep 1
            click lesson:light
            sleep 1
            drag lesson:light enemy:0
            gone lesson:light
            """).SetArgDisplayNames("the ring that is to be dragged is tapped"),
        new TestCaseData(FirstMission, "drag", """
            press lesson:light
            sleep 1
            move enemy:0
            release
            gone lesson:light
            """).SetArgDisplayNames("the ring is held for a while before it is dragged"),
        new TestCaseData(FirstMission, "fly", """
            click CampaignPanel.m_homeButton
            wait LobbyWindow 20
            click lesson:light
            wait CampaignPanel 20
            click lesson:light
            click StoryWindow
            """).SetArgDisplayNames("home, while the ship flies to the mission"),
        new TestCaseData(DragAbility2, "briefing", """
            run give Descant 1
            click lesson:light
            click DeckWindow.m_battleButton
            click DialogWindow.m_buttonCancel
            gone DialogWindow
            click DeckWindow.m_fleetShips[3]
            click DeckWindow.m_battleButton
            wait BattleHud 60
            """).SetArgDisplayNames("the fourth ship is there before she is asked for"),
        new TestCaseData(FourthShip, "confirm", """
            run take Silver 1000000
            click lesson:light
            wait ShipCollectedWindow 20
            """).SetArgDisplayNames("no silver is left for the fourth ship"),
        new TestCaseData(ThirdMission, "briefing", """
            click lesson:light
            click "says:Sleetfox"
            click DeckWindow.m_closeButton
            wait CampaignBriefingWindow
            click lesson:light
            wait DeckWindow
            click lesson:light
            click lesson:light
            wait BattleHud 60
            """).SetArgDisplayNames("a ship is taken out, and the fleet left"),
        new TestCaseData(AddExp, "way", """
            click lesson:light
            wait LobbyWindow 20
            click lesson:light
            click FleetWindow.m_fleetFilter.m_roleFilters[0]
            """).SetArgDisplayNames("a filter hides the ship"),
        new TestCaseData(FirstChest, "chest", """
            click lesson:light
            click StatusPanel.m_goldStoreButton
            gone ContainersWindow
            sleep 1
            key Escape
            wait ContainersWindow
            click lesson:light
            """).SetArgDisplayNames("to the store, on the way to the chest"),
        new TestCaseData(ArenaMode, "choose", """
            click lesson:light
            wait ArenaWindow.m_contentPanel 20
            click ArenaWindow.m_battleButton
            wait DeckWindow 20
            wait lesson:light 10
            """).SetArgDisplayNames("to the arena's fleet, before the light shows the way"),
    ];

    /// <summary>
    /// A case holds the lesson, the script's state at which the player strays, and the commands by
    /// which he does. The last Follow has a condition that never holds, so only the lesson's end or
    /// a failure stops it.
    /// </summary>
    [TestCaseSource(nameof(s_missteps))]
    public void AMisstepLeadsBack(TutorialType lesson, string step, string misstep)
    {
        Begin(lesson);
        // The space before the name makes the whole name count: a state called "remap" wouldn't
        // pass for "map". Where several scripts run, the last one in Steps is compared.
        Follow(lesson, () => Steps.EndsWith($" {step}", StringComparison.Ordinal));

        Play(misstep);

        Follow(lesson, () => false);
    }

    /// <summary>The map's camera follows the ship, and the light has to stay where the player can press it.</summary>
    [TestCase("look")]
    [TestCase("map")]
    public void AShipThatFliesAwayTakesNoLightAlong(string step)
    {
        Begin(ThirdMission);
        Follow(ThirdMission, () => Steps.EndsWith($" {step}", StringComparison.Ordinal));
        EpisodeMap map = EpisodeMap.Instance!;
        Vector3 mission = map.GetFocusEffectObject(3569)!.transform.position;
        // Of the nodes that can be reached, the one farthest from the mission moves the camera the
        // most.
        Vector3 farAway = map.Nodes.Where(static node => node.IsInOpenSector).Select(static node => node.transform.position)
            .MaxBy(place => Vector3.Distance(place, mission));
        map.Ship!.SetDestination(map.GetPosInPlane(farAway), turnInPlace: false);
        // The lesson is followed again only once the ship has arrived, so the light is tried where
        // the flight has left it.
        Until(() => !map.Ship.HasDestination);

        Follow(ThirdMission, () => false);
    }

    /// <summary>What was done before the lesson came is passed over without a word.</summary>
    private static readonly TestCaseData[] s_reachedGoals =
    [
        Reached(SecondMission, () => Win(3569)),
        Reached(ThirdMission, () => Win(1004)),
        Reached(TutorialType.Fleet, () => Me.HeroCollection.TryGet(WINDLASS)!.GetModule(ModuleType.Active)!.Rank = 2),
        Reached(DragAbility, () => Win(1005)),
        Reached(FirstChest, () => Containers.Instance.List.Add(new ContainerState { EventServerId = 7, PurchaseCount = 5 })),
        Reached(DragAbility2, () => Win(1006)),
        Reached(FourthShip, () => Me.HeroCollection.Add(DESCANT)),
        Reached(Tips, () => Win(2002)),
        Reached(AddExp, () => Me.HeroCollection.Heroes.ForEach(static ship => ship.AddExperience(ship.MissingExperience - 1))),
    ];

    [TestCaseSource(nameof(s_reachedGoals))]
    public void AReachedGoalIsPassedOver(TutorialType lesson, Action reach)
    {
        // Begin calls this before it activates the lesson, so the script finds its goal reached
        // when it starts.
        Begin(lesson, reach);
        // The lesson may complete or just leave stage 0; either ends the loop. Each round fails if
        // a story is showing, and after 100 rounds of a tenth of a second the patience is over.
        for (int tenths = 0; !Me.Tutorial.IsCompleted(lesson) && Me.Tutorial.GetStage(lesson) == 0; tenths++)
        {
            Assert.That((tenths < 100, UI.GetWindow<StoryWindow>().live), Is.EqualTo((true, false)), TutorialCommands.Describe);
            Seconds(0.1f);
        }
    }

    /// <param name="lesson">The lesson.</param>
    /// <param name="step">Is the line's own, or one shortly before it.</param>
    /// <param name="line">The dialog.</param>
    [TestCase(FirstMission, "drag", 9902)]
    [TestCase(SecondMission, "tap", 9904)]
    [TestCase(SecondMission, "between", 9905)]
    [TestCase(DragAbility, "drag", 9912)]
    [TestCase(DragAbility2, "drag", 9913)]
    public void WordsInBattleCoverNothing(TutorialType lesson, string step, int line)
    {
        Begin(lesson);
        Follow(lesson, () => Steps.EndsWith($" {step}", StringComparison.Ordinal));
        Until(() => UI.GetWindow<StoryWindow>() is { CWindowState: Window.WindowState.Active, Line: { } said } && said.DialogId == line);
        // The line's horizontal position is the index of the panel that shows it.
        var next = (SceneObject)Dev.Find($"StoryWindow.m_panels[{(int)UI.GetWindow<StoryWindow>().Line!.HPos}].m_goOn")!;
        Assert.That(next.active, Is.False, "Only the ring takes a tap");

        foreach ((int width, int height) in s_shapes)
        {
            // The layout has to settle in the new shape before anything is measured.
            Backend.window.Resize(width, height);
            Settle();
            StoryWindowPanel note = UI.GetWindow<StoryWindow>().All<StoryWindowPanel>().First(panel => panel.live);
            List<Rect> words = [AreaOf(note.Get<Widget>()!), .. note.All<Label>().Select(AreaOf)];
            // Without bars the loop below would check nothing and pass.
            Assert.That(UI_HpBar.Shown, Has.Count.AtLeast(5));
            foreach (UI_HpBar bar in UI_HpBar.Shown)
            {
                ShipBehaviour ship = bar.InParents<ShipBehaviour>()!;
                Transform hull = ship.ShipRenderer.transform;
                // Each corner of the hull's mesh becomes a rectangle without size. So the words
                // may reach into the empty space around a slanted ship, where a box around the
                // hull would already overlap.
                IEnumerable<Rect> seen = ship.ShipRenderer.sharedMesh!.vertices
                    .Select(corner => CombatTextRoom.Project(Camera.main!, hull.PointToWorld(corner), Vector2.zero));
                Assert.That(seen.Append(bar.GetArea(Camera.main!)).Any(part => words.Exists(part.Overlaps)), Is.False,
                    $"{ship.name}, {width}");
            }

            // The rings are measured as widgets on the screen, while ships and bars are projected
            // from the battle's camera; both end up in the same units and can be compared.
            IEnumerable<Rect> rings = UI.GetWindow<BattleHud>().All<AbilityWidget>().Select(ring => AreaOf(ring.Get<Widget>()!));
            Assert.That(rings.Any(ring => words.Exists(ring.Overlaps)), Is.False, $"The abilities, {width}");
            // The hand is held against the printed text only, not against the panel and the
            // labels' full boxes as ships and rings are.
            Assert.That(HandsWay().Any(PrintOf(note).Overlaps), Is.False, $"The hand's way, {width}");
        }

        // A label's box can be larger than its text, so the printed size is brought to the units
        // of AreaOf and laid into the box's upper left corner. If a label 100 high measures 0.2, a
        // print of 300 by 40 becomes 0.6 by 0.08. The tallest label is taken for the one with the
        // words.
        static Rect PrintOf(StoryWindowPanel note)
        {
            Label text = note.All<Label>().MaxBy(label => label.height)!;
            Rect area = AreaOf(text);
            Vector2 size = text.printedSize * (area.height / text.height);
            return new Rect(area.xMin, area.yMax - size.y, size.x, size.y);
        }

        static IEnumerable<Rect> HandsWay()
        {
            FocusEffect light = UI.GetWindow<FocusWindow>().All<FocusEffect>().First(effect => effect.live);
            // A light that asks for no drag has no way to keep free, and the empty result lets the
            // check pass.
            if (light.DragTarget is not { } target)
                return [];

            // The corners of its picture are empty.
            Rect picture = AreaOf(Part("hand"));
            // A tenth is cut off on each side, which leaves the middle 80 percent of width and
            // height.
            var hand = new Rect(picture.min + picture.size * 0.1f, picture.size * 0.8f);
            Vector2 tip = AreaOf(Part("finger")).center, ring = AreaOf(Part("frame")).center;
            Vector2 end = CombatTextRoom.Project(Camera.main!, target.transform.position, Vector2.zero).center;
            // The hand is moved so that its finger, not its corner, lies on the line from the ring
            // to the target. The 21 places are a twentieth of the way apart with both ends
            // included; step 10 is halfway.
            return Enumerable.Range(0, 21).Select(step => new Rect(hand.min + Vector2.Lerp(ring, end, step / 20f) - tip, hand.size));

            Widget Part(string name) => light.All<Widget>().First(part => part.name == name);
        }

        // In heights of the picture, as ships are measured.
        static Rect AreaOf(Widget part)
        {
            Vector3[] corners = part.worldCorners;
            // Corner 0 is the lower left one and corner 2 the upper right one, which is enough for
            // an upright rectangle.
            Vector2 low = UiCamera.ToPixel(part.obj, corners[0]), high = UiCamera.ToPixel(part.obj, corners[2]);
            // Across it is counted from the middle of the screen, upwards from its lower edge, and
            // both are divided by the height. The right edge is at 960 / 1080 = 0.89 in the first
            // shape and at 720 / 1080 = 0.67 in the second.
            return new Rect((low.x - Screen.width / 2f) / Screen.height, low.y / Screen.height,
                (high.x - low.x) / Screen.height, (high.y - low.y) / Screen.height);
        }
    }

    [Test]
    public void TheLessonOfTheHardMissionsEndsBeforeOne()
    {
        Begin(HardMission);
        Follow(HardMission, () => false);
        // The lesson leaves the player at the briefing, with the choice still his. If there were
        // no context, the null would fail the comparison too.
        Assert.That(UI.GetWindow<CampaignBriefingWindow>().CurrentContext?.MissionDifficulty, Is.EqualTo(MissionDifficulty.Hard));
    }

    /// <summary>The automatic player may have fired it just before, and while the fire is held nothing charges it again.</summary>
    [Test]
    public void WhatALessonLetsThePlayerUseIsReady()
    {
        Begin(DragAbility);
        Follow(DragAbility, () => Steps.EndsWith(" drag", StringComparison.Ordinal));
        Unit caster = BattleCore.BattleInstance!.Agressor.GetUnit(BattlePos.Left)!;
        // The ability is made unusable while the lesson waits for it to be dragged, so the lesson
        // can go on only after making it ready again.
        caster.GetCharge(AbilityType.Active, 0)!.State = AbilityChargeState.NotAvailable;
        Follow(DragAbility, () => false);
    }

    [Test]
    public void TheGoldChestIsOpenedOnce()
    {
        Begin(FirstChest);
        Follow(FirstChest, () => Chest.PurchaseCount > 0);
        // The restart falls between the purchase and the lesson's end. A script that began again
        // at the chest would bring the count to 2.
        Restart();
        Follow(FirstChest, () => false);
        Assert.That(Chest.PurchaseCount, Is.EqualTo(1));
    }

    /// <summary>The button that is spoken of acts at once. Whoever taps elsewhere has read the words, and may stay.</summary>
    [TestCase("lesson:light", ExpectedResult = GameState.Campaign_EpisodeMap)]
    [TestCase("\"FocusWindow/Background Collider\"", ExpectedResult = GameState.Lobby)]
    public GameState? TheWayOutOfPortIsShownAndFree(string tapped)
    {
        Begin(FirstChest);
        Follow(FirstChest, () => Steps.EndsWith(" port", StringComparison.Ordinal));
        Play($"wait StoryWindow\nsleep 1\nclick {tapped}\ngone StoryWindow");
        // The state is read only when the lesson is completed and no change of state is under way;
        // the two seconds after that give a late change time to show.
        Until(() => Me.Tutorial.IsCompleted(FirstChest) && GameStateTransitionTask.Started == 0);
        Seconds(2);
        return GameCore.Instance?.GameState;
    }

    /// <summary>His chest held something else than that of the lesson, and so none of her blueprints.</summary>
    [Test]
    public void WhoeverOpenedTheFirstChestTooEarlyBuildsTheFourthShip()
    {
        Begin(FourthShip);
        Follow(FourthShip, () => false);
        Assert.That(Me.HeroCollection.Contains(DESCANT));
    }

    /// <summary>He reads how to take the fourth ship along, and clicks in the middle of the page, where the battle's button lies.</summary>
    [Test]
    public void WhoeverClicksWordsAwayOverAFullFleetStartsNoBattle()
    {
        Begin(FourthShip, static () =>
        {
            Me.HeroCollection.Add(DESCANT);
            // The campaign's fleet is replaced by four other ships, so DESCANT is owned but finds
            // no place in it. That is the full fleet of the test's name.
            Me.HeroCollection.CampaignDeck.RemoveAll();
            foreach (int ship in (int[])[11001, 11002, 11004, 11005])
                Me.HeroCollection.CampaignDeck.Add(Me.HeroCollection.Add(ship).Id, sort: false);
        });
        // Nobody follows the lights here; the script comes to this state by itself.
        Until(static () => Steps.EndsWith(" wait", StringComparison.Ordinal));

        Play("run open DeckWindow:Campaign_Mission\nwait StoryWindow\nsleep 1\nclick StoryWindow\ngone StoryWindow");

        Until(static () => Me.Tutorial.IsCompleted(FourthShip));
        // A battle started by the click would have a second to show itself, as a change of state
        // or by the fleet's page being gone.
        Seconds(1);
        Assert.That((UI.GetWindow<DeckWindow>().IsActive(), GameStateTransitionTask.Started), Is.EqualTo((true, 0)));
    }

    [Test]
    public void AfterTheAutopilotsLessonTheShipIsWhereThePlayerGoesOn()
    {
        // With everything before 2002 won, the player's next mission is another than the 8496 to
        // which the lesson leads him.
        Begin(Raid, () => Win(2002));
        Follow(Raid, () => false);
        // As long as there is no map, or no such node on it, the pattern doesn't match and the
        // wait goes on.
        Until(() => EpisodeMap.Instance?.GetFocusEffectObject(2002) is { State: MissionNodeState.InOpenSector_Active });
    }

    [Test]
    public void ALampBurnsBeforeAnybodySpeaks()
    {
        Begin(Tips, () => Win(8496));
        // Begin has just activated the lesson of the tips. Completing it again makes sure that the
        // words timed below aren't its own.
        Me.Tutorial.CompleteEverything();
        Settle();
        Assert.That(Campaign.StartMission(MissionData.Get(8496)!, MissionDifficulty.Normal));

        Campaign.SetMissionComplete(MissionStats.s_maxStars);
        BattleCore.Shutdown();

        // Silence is checked 2.9 seconds after the battle and speech at 3.9, so the first word has
        // to fall within the second between.
        Seconds(2.9f);
        Assert.That(UI.GetWindow<StoryWindow>().live, Is.False);
        Seconds(1);
        Assert.That(UI.GetWindow<StoryWindow>().live);
    }

    [Test]
    public void WhoLeavesThePortAsSomebodyBeginsToSpeakIsToldWhenHeComesBack()
    {
        Begin(ArenaMode);
        StoryWindow words = UI.GetWindow<StoryWindow>();
        Until(() => words.live);
        // The page is opened as soon as the words come up, so the player can't have read them, and
        // they have to come again.
        WindowStack.Instance!.Push<MailWindow>();
        Seconds(3);
        Assert.That((UI.GetWindow<MailWindow>().IsActive(), words.live), Is.EqualTo((true, false)));

        Dev.Play("key Escape");
        Until(() => words.live);
        Assert.That(UI.GetWindow<LobbyWindow>().IsActive());
    }

    /// <summary>The fleet that has won the last mission doesn't fly in the arena.</summary>
    [TestCase(new int[0], new[] { WINDLASS, PLUMBLINE, SLEETFOX, DESCANT }, TestName = "An empty fleet of the arena is filled")]
    [TestCase(new int[0], new[] { WINDLASS, PLUMBLINE, SLEETFOX },
        TestName = "A ship that hasn't been built isn't asked for in the arena")]
    [TestCase(new[] { 11001, SLEETFOX }, new[] { 11001, SLEETFOX, WINDLASS, PLUMBLINE }, TestName = "What was chosen for the arena stays")]
    [TestCase(new[] { 11001, 11002, 11004, 11005 }, new[] { 11001, 11002, 11004, 11005 },
        TestName = "Whoever has a whole fleet for the arena is led into the battle")]
    public void TheArenasLessonLeadsIntoABattle(int[] chosen, int[] expected)
    {
        HeroDeck fleet = Me.HeroCollection.GetDeck(HeroDeckType.Arena)!;
        // Ships that the case expects are given to the player if he lacks them. DESCANT is missing
        // from the second case and stays unbuilt, so that lesson has to do with three. What is
        // chosen is part of what is expected, and so is owned before it joins the fleet.
        Begin(ArenaMode, () =>
        {
            foreach (int ship in expected.Where(ship => !Me.HeroCollection.Contains(ship)))
                Me.HeroCollection.Add(ship);
            // The order is kept because the ids are compared in order at the end: what was chosen
            // stands first, and what the lesson adds comes after it.
            foreach (int ship in chosen)
                fleet.Add(ship, sort: false);
        });

        Follow(ArenaMode, () => false);

        Assert.That(GameCore.Instance?.GameState, Is.EqualTo(GameState.Battle));
        Assert.That(Me.HeroCollection.GetHeroesForDeck(fleet).Select(ship => ship.Id), Is.EqualTo(expected));
    }

    /// <summary>Other lessons wait for the end of this one.</summary>
    [Test]
    public void WhoLeavesTheFleetOfTheArenaHasFinishedItsLesson()
    {
        Begin(ArenaMode);
        Follow(ArenaMode, () => Steps.EndsWith(" add-2", StringComparison.Ordinal));

        Play("key Escape");

        // No follower runs any more, so leaving the page has to be enough to complete the lesson.
        Until(() => Me.Tutorial.IsCompleted(ArenaMode));
        Assert.That(UI.GetWindow<ArenaWindow>().IsActive());
    }

    /// <summary>What a ship has no room for is lost.</summary>
    [TestCase(false)]
    [TestCase(true, TestName = "Whoever comes to the logbooks with a ship that is nearly full is shown another")]
    public void AShipLearnsAllThatTheLogbookTells(bool comesWithFullShip)
    {
        HeroInstance windlass = Me.HeroCollection.TryGet(WINDLASS)!;
        // This leaves the ship room for just 71 points; of a logbook worth more, the rest would be
        // lost on her.
        Begin(AddExp, () => windlass.AddExperience(windlass.MissingExperience - 71));
        // It is counted after Begin, which gives experience to the ships itself.
        int before = Learnt();
        if (comesWithFullShip)
        {
            Follow(AddExp, () => Steps.EndsWith(" fleet", StringComparison.Ordinal));
            WindowStack.Instance!.Push<AddExpWindow>(page => page.Ship = windlass);
        }

        Follow(AddExp, () => false);

        // The sum runs over all ships, so it doesn't matter which of them the lesson picks. The
        // whole value of one logbook must be there, no less and no more.
        Assert.That(Learnt() - before, Is.EqualTo(AddExpData.Get(LOGBOOK)!.Value));

        static int Learnt() => Me.HeroCollection.Heroes.Sum(static ship => ship.TotalExperience);
    }

    [Test]
    public void APirateAndALessonLetEachOtherFinish()
    {
        var pirate = new PirateAttackAiBehaviour { Id = 1101, PirateShip = new SceneObject("pirate").Add<PirateShip>() };
        StoryWindow words = UI.GetWindow<StoryWindow>();
        Begin(AddExp);
        Until(() => words.live);
        // While the lesson speaks, the pirate is refused.
        Assert.That(pirate.TryAttack(new PirateData(), battle: 0), Is.False);

        Me.Tutorial.Reset(AddExp);
        // With the lesson reset the pirate gets his turn, and now it is the lesson, started after
        // him, that has to wait until his window is closed.
        Until(() => pirate.TryAttack(new PirateData(), battle: 0));
        Me.Tutorial.Start(AddExp);
        Seconds(5);
        Assert.That((UI.GetWindow<PirateDialogWindow>().IsActive(), words.live), Is.EqualTo((true, false)));

        Play("click PirateDialogWindow.m_backButton");
        Until(() => words.live);
    }

    [TestCase(AddExp, ArenaMode, GameState.Lobby)]
    [TestCase(Raid, TutorialType.None, GameState.Campaign_EpisodeMap)]
    public void OneThingIsToldAtATime(TutorialType lesson, TutorialType other, GameState place)
    {
        Begin(lesson);
        Me.Tutorial.Reset(other);
        Me.Tutorial.Activate(other);
        Enter(place);
        Dev.Play("run story 1006");
        // For 40 seconds the windows are looked at every tenth. A story and a light may show
        // together for five looks in a row, and the sixth fails; one look without both starts the
        // count anew.
        for (int tenths = 0, mixed = 0; tenths < 400; tenths++)
        {
            // A light needs a moment to go out.
            bool isMixed = UI.GetWindow<StoryWindow>().live && UI.GetWindow<FocusWindow>().live && !IsLightExplained();
            mixed = isMixed ? mixed + 1 : 0;
            Assert.That(mixed, Is.LessThan(6), TutorialCommands.Describe);
            // Every four seconds Escape is pressed, so that what is showing can give way to what
            // waits behind it.
            if (tenths % 40 == 39)
                Dev.Play("key Escape");
            Seconds(0.1f);
        }

        // A script that waits for its words and for its light at once has put up both on purpose,
        // which isn't counted as mixing.
        static bool IsLightExplained() =>
            TutorialView.Running.Any(script => script.Stage?.waiting.Intersect(["ShowStoryDialog", "WaitLightOut"]).Count() == 2);
    }

    [TestCaseSource(nameof(Troubles))]
    public void WhateverHappensTheLessonIsFollowed(TutorialType lesson, Trouble trouble)
    {
        Begin(lesson);
        HashSet<string> met = [];
        string step = "";
        int frames = 0;
        while (!Me.Tutorial.IsCompleted(lesson))
        {
            // Follow returns at a new step or at the lesson's end, so completion is asked again
            // before trouble is made. A step enters the set when it is troubled, and is then
            // passed undisturbed when the script comes back to it.
            Follow(lesson, IsAtNewStep);
            if (!Me.Tutorial.IsCompleted(lesson) && met.Add(step))
                Make(trouble, met.Count);
            Assert.That(met, Has.Count.LessThan(MOST_TROUBLES));
        }

        // Through some steps a script only passes.
        bool IsAtNewStep()
        {
            // The count falls to 0 when the text changes, and so reaches 4 at the fifth look in a
            // row that finds the same step. The old step must be compared before it is
            // overwritten.
            frames = Steps == step ? frames + 1 : 0;
            step = Steps;
            return frames > 3 && !met.Contains(step);
        }
    }

    /// <summary>
    /// Begin brings the player to where his lesson needs him, so nothing is done here.
    /// </summary>
    protected override void Arrive() { }

    /// <summary>A player who has come so far, and has been taught all the rest.</summary>
    /// <param name="prepare">What he has done besides.</param>
    private static void Begin(TutorialType lesson, Action? prepare = null)
    {
        // The first lesson is met by a player who has done nothing yet.
        if (lesson == FirstMission)
            return;

        bool isMode = s_modes.Contains(lesson);
        // All lessons are completed first, so that none starts while missions are won and levels
        // gained. Further down only the wanted one is reset.
        Me.Tutorial.CompleteEverything();
        // Outside the modes the mission comes from s_lessons, so a new lesson has to be entered in
        // one of the two tables.
        int next = isMode ? 2001 : Array.Find(s_lessons, entry => entry.Lesson == lesson).Mission;
        Win(next);
        Me.HeroCollection.Heroes.ForEach(ship => ship.AddExperience(100));
        PopupLogic.MarkNewsAsSeen(Me);
        Dev.Play($"run level {(isMode ? Me.MaxLevel : 5)}");
        // The lesson about quests needs one that is completed and waits for the player.
        if (lesson == TutorialType.Quest)
            Me.Quests.Quests.Find(quest => quest.Data is NewPlayerQuest)!.State = QuestStates.State.Completed;
        // This runs on top of the progress made above and before the lesson is activated, so it
        // can change what the script finds.
        prepare?.Invoke();

        // Winning and levelling may have queued pop-ups, which would otherwise stand before the
        // lesson.
        ModalWindowManager.Instance.RemoveAllTasks();
        Enter(GameState.Lobby);
        // The lesson is activated in the lobby, and only then does the player go to the place
        // where it is shown.
        Me.Tutorial.Reset(lesson);
        Me.Tutorial.Activate(lesson);
        Enter(isMode ? GameState.Lobby : GameState.Campaign_EpisodeMap);
    }

    /// <summary>Does what the lights ask until the lesson is over, or something else has happened.</summary>
    private static void Follow(TutorialType lesson, Func<bool> until)
    {
        TaskBase player = DelegateTask.Run(TutorialFollower.Follow([$"{lesson}", $"{PATIENCE_SECONDS}"]));
        Until(() => player.HasFinished || until());
        Assert.That(player.HasFailed, Is.False, () => $"{TutorialCommands.Describe()}\nOpen: {OpenWindows}");
        // When the test's own condition ended the wait, the follower is still at work and would
        // press on during what the test does next.
        player.Stop();

        // He may have been pressing something.
        App.Post(() => Backend.input.Set(Key.Mouse0, false));
        // The posted release of the button needs some frames to arrive before the test clicks by
        // itself.
        Frames(3);
    }

    private static void Press(UIButton2 button) => Stroke(PixelOf(button));

    private static Vector2 PixelOf(UIButton2 button) => UiCamera.ToPixel(button.obj, button.boxCollider.bounds.center);

    private void Make(Trouble trouble, int count)
    {
        switch (trouble)
        {
            case Trouble.Leaving:
                // The list is complete before the first press, since a press may close the page on
                // which the other exits are.
                s_exits.Select(Dev.Find).OfType<UIButton2>().Where(exit => exit.live).ToList().ForEach(Press);
                Settle();
                Dev.Play("key Escape");
                Settle();

                // Whoever is asked whether he wants to quit, or has paused, takes it back.
                if (UI.TopWindow is DialogWindow or BattleMenuWindow or TutorialBattleMenuWindow)
                    Dev.Play("key Escape");
                break;
            case Trouble.Interruptions:
                // The resources are taken to nothing, so a lesson that wants something bought has
                // to cope without.
                Spend(CurrencyType.Silver);
                Spend(CurrencyType.RaidTicket);

                // Later lessons lead into no battle, and the one who follows them would fight by himself where a pop-up has led him.
                if (Array.Exists(s_fought, Me.Tutorial.IsStarted))
                    Spend(CurrencyType.Stamina);
                // The windows take turns by the number of steps met. The count starts at 1, so the
                // second of the three comes first, then the third, then the first.
                Answer(s_interruptions[count % s_interruptions.Length]);
                break;
            case Trouble.Restarts:
                Restart();
                break;
        }
    }

    /// <summary>All missions before this one.</summary>
    private static void Win(int next) => GameCore.WinUpTo(MissionData.Get(next)!, MissionDifficulty.Normal);

    /// <summary>
    /// The name shows the lesson alone, as a delegate has no readable text of its own.
    /// </summary>
    private static TestCaseData Reached(TutorialType lesson, Action reach) =>
        new TestCaseData(lesson, reach).SetArgDisplayNames($"{lesson}");

    private static void Spend(CurrencyType currency) => Inventory.ReduceResource(currency, Inventory.GetResource(currency));

    /// <summary>A pop-up that a lesson's words keep waiting comes after them, and the one who follows the lights answers it then.</summary>
    private static void Answer(Type type)
    {
        Dev.Play($"run modal {type.Name}");
        Seconds(3);
        // If the window isn't up by now, nothing is pressed and the lesson goes on; otherwise it
        // must be gone after six tries.
        for (int tries = 0; UI.GetWindow(type) is { live: true } window; tries++)
        {
            Assert.That(tries, Is.LessThan(6), $"{type.Name} can't be answered: {TutorialCommands.Describe()}");

            // Another one may have come over it.
            IEnumerable<Window> inFront = UI.ActiveWindows.Where(other => other.Depth >= window.Depth);
            // The window itself is among those in front, so its own button is pressed when nothing
            // covers it.
            if (inFront.SelectMany(other => other.All<UIButton2>()).FirstOrDefault(CanBePressed) is { } answer)
                Press(answer);
            Seconds(1);
        }

        // Being enabled isn't enough: the topmost thing hit at the button's middle must be the
        // button itself, or the click would land on what covers it.
        static bool CanBePressed(UIButton2 button) =>
            button is { live: true, isEnabled: true } && UiCamera.HitAt(PixelOf(button)) == button.obj;
    }
}
