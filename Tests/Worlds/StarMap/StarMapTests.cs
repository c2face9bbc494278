/*
 * Plays the campaign map as a player would: taps on nodes, flights, portals, battles and the way
 * back, and what the nodes show for a given progress. Most tests first set the progress with Win
 * or GameCore.WinUpTo, then call Open, which enters the map and lets it settle, and then read the
 * map through Map and Ship. Progress has to be set before Open where the test is about what the
 * map shows on arrival. EpisodeMap.EpisodeToLoad, where a test sets it, must also come before
 * Open.
 */
namespace Tests;

public sealed class StarMapTests : UITest
{
    private const MissionDifficulty NORMAL = MissionDifficulty.Normal, HARD = MissionDifficulty.Hard, VETERAN = MissionDifficulty.Veteran;
    /// <summary>
    /// Edge of the square kept free round each place where a container can put something: a place
    /// at x = 10 takes up 6 to 14.
    /// </summary>
    private const float MOVABLE = 8;
    private const int FIRST = 1001, SECOND = 1002, LAST = 8496, SIDE = 1501;

    private static PlayerData Me => PlayerData.Current;
    /// <summary>
    /// Looked up at each use, because leaving and entering the map can replace the instance; a
    /// reference kept across a battle could be stale.
    /// </summary>
    private static EpisodeMap Map => EpisodeMap.Instance!;
    private static NodeMapShip Ship => Map.Ship!;

    [SetUp]
    public void Begin()
    {
        // Lets Dev commands find map nodes by names such as "mission:1001" and "portal:forward".
        Dev.findMore = MapCommands.Find;
        BeginWithEveryShip();
    }

    [Test]
    public void ATapLeadsToTheMissionAndAVictoryOpensTheNext()
    {
        Open();
        Assert.That(StateOf(FIRST), Is.EqualTo(MissionNodeState.InOpenSector_Active));
        Assert.That(StateOf(SECOND), Is.EqualTo(MissionNodeState.InOpenSector_Locked));

        Dev.Play($"click mission:{FIRST}");
        Until(() => UI.GetWindow<StoryWindow>().IsActive());
        // The story may open only once the ship has come close to its mission.
        Assert.That(Vector3.Distance(Ship.Position, Map.GetFocusEffectObject(FIRST)!.transform.position), Is.LessThan(7));
        // Clicks through the dialog for as long as it has more to show; the briefing follows by
        // itself.
        while (UI.GetWindow<StoryWindow>().CanSetContent)
            UI.GetWindow<StoryWindow>().DialogOnClick();
        Until(() => UI.GetWindow<CampaignBriefingWindow>().IsActive());
        // Kept as a value, since the ship is looked up afresh after the battle and must stand
        // where it stood before.
        Vector3 place = Ship.Position;

        WinInBattle(FIRST);

        Assert.That(Vector3.Distance(Ship.Position, place), Is.LessThan(0.01f));
        Assert.That(StateOf(FIRST), Is.EqualTo(MissionNodeState.InOpenSector_Completed_AllStars));
        Assert.That(StateOf(SECOND), Is.EqualTo(MissionNodeState.InOpenSector_Active));
        // Vector3.forward is the direction of an unturned ship, so any other one shows that it was
        // turned on arrival.
        Assert.That(Ship.CachedTransform.forward, Is.Not.EqualTo(Vector3.forward), "the ship looks towards the next mission");
    }

    /// <summary>
    /// The first flag chooses the way onto the map, through the crates' condition or straight into
    /// the campaign. The second adds a tap on the home button and Escape right after the victory.
    /// </summary>
    [TestCase(true, false)]
    [TestCase(false, true)]
    public void ABossHasTheLastWordBeforeAnythingLeadsOffItsMap(bool wasAfterCrates, bool isHasty)
    {
        GameCore.Instance!.Session = new LogicSession();
        MissionCommands.Reach(MissionData.Get(LAST)!, NORMAL);
        TaskBase states = DelegateTask.Run(GameCore.InitStates(withServer: false));
        // The game states must be ready before the lobby can be entered.
        Until(() => states.HasFinished);
        Enter(GameState.Lobby);
        if (wasAfterCrates)
            new CollectCampaignMapLootCondition().StartTransition();
        else
            GameStateTransitionTask.StartCampaign_FirstEpisode(EpisodeMap.TransitionTypes.None);
        // Waits for the count of started transitions as well as for the state, so that the battle
        // isn't begun in the middle of a transition.
        Until(() => GameCore.Instance!.GameState == GameState.Campaign_EpisodeMap && GameStateTransitionTask.Started == 0);

        // The next crates lie in the episode that the victory opens.
        foreach (LootNode crate in Map.Nodes.OfType<LootNode>())
            Me.Loot.GetState(crate.CounterId)!.Count = 0;
        WinInBattle(LAST);
        if (isHasty)
        {
            // Both inputs would normally lead off the map. They come before the story has opened,
            // which is when they could skip it.
            var home = (Component)Dev.Find("CampaignPanel.m_homeButton")!;
            Stroke(UiCamera.ToPixel(home.obj, home.transform.position));
            Dev.Play("key Escape");
        }

        Until(() => UI.GetWindow<StoryWindow>().IsActive());
        // The story has to play on the map of the mission just won, not in the next episode or the
        // lobby.
        Assert.That((GameCore.Instance!.GameState, Map.EpisodeId), Is.EqualTo((GameState.Campaign_EpisodeMap, 1001)));
    }

    [Test]
    public void ImpatientTapsThroughAStoryLeaveTheShipAtItsMission()
    {
        Open();
        Dev.Play($"click mission:{FIRST}");
        Until(() => UI.GetWindow<StoryWindow>().IsActive());
        // Lets the ship come to rest first, or its own flight would count as a move below.
        Settle();
        Vector3 place = Ship.Position;
        // Taps the same spot over and over, beside the middle of the screen, until the briefing is
        // open. A tap that fell through to the map would give the ship a new destination there.
        while (!UI.GetWindow<CampaignBriefingWindow>().IsActive())
            Stroke(new Vector2(Screen.width * 0.7f, Screen.height * 0.5f));

        // Gives a ship that was wrongly sent off the time to show it.
        Seconds(1);
        Assert.That(Vector3.Distance(Ship.Position, place), Is.LessThan(0.01f));
    }

    [Test]
    public void ATapOnWhatOpensNothingIsAnswered()
    {
        MissionData won = MissionData.Get(SIDE)!;
        Win(FIRST, NORMAL, 3);
        Win(SECOND, NORMAL, 3);
        // The side mission's own predecessor has to be won too, or the tap on it would be answered
        // as for a locked mission.
        Win(MissionStorage.Instance.GetPrev(won)!.Id, NORMAL, 3);
        Win(SIDE, NORMAL, 1);
        Open();
        // Four reasons to open nothing, each with its own answer: a mission already won says so,
        // while a locked mission, the portal and the mine name the mission that has to be won
        // first.
        Assert.That(Tap($"mission:{SIDE}"), Does.Contain(TextStorage.GetText("MissionNode_Done")));
        Assert.That(Tap($"mission:{LAST}"), Does.Contain(MissionStorage.Instance.GetPrev(MissionData.Get(LAST))!.Name));
        Assert.That(Tap("portal:forward"), Does.Contain(MissionData.Get(LAST)!.Name));
        Assert.That(Tap("mine"), Does.Contain(MissionData.Get(EpisodeData.Get(Map.EpisodeId)!.MineUnlockMissionId)!.Name));

        static string Tap(string name)
        {
            var node = (NodeBase)MapCommands.Find(name)!;
            // Puts the ship 20 units short of the node, so that each tap starts from a like
            // distance wherever the one before it ended.
            Ship.Position = Map.GetPosInPlane(node.transform.position + Vector3.back * 20);
            Seconds(3);
            Dev.Play($"click {name}");
            Seconds(1.5f);
            // Reads all labels on the node's plate, so the answer may stand in any of them.
            return string.Join('\n', node.UiInstanceBase!.InChildren<NodePlate>()!.All<UILabel>().Select(label => label.text));
        }
    }

    [Test]
    public void TheWayToAMissionIsSeenOpeningOnlyOnce()
    {
        Win(FIRST, NORMAL, 3);
        // Marks the victory as the latest one, which makes the map show the way opening; Win alone
        // only records the stars.
        Campaign.LastCompletedMainMission = MissionData.Get(FIRST);
        Open();
        // Open has let half a second pass, and the lock must still be there at that moment.
        Assert.That(IsLockSeen(), "it opens now");
        Enter(GameState.Lobby);
        Open();
        Assert.That(IsLockSeen(), Is.False, "it has been open for long");

        // Looks at the second mission's icons for a sprite named "lock", whatever state the node
        // itself reports.
        static bool IsLockSeen() => Map.GetFocusEffectObject(SECOND)!.UiInstance!.All<Sprite>().Any(icon => icon.spriteName == "lock");
    }

    [Test]
    public void PortalsLeadToEachOther()
    {
        GameCore.WinUpTo(MissionData.Get(2002)!, NORMAL);
        Open();
        // The second step starts where the first ended: forward from 1001 to 1002, then back
        // again.
        foreach ((bool isForward, int episode) in new[] { (true, 1002), (false, 1001) })
        {
            PortalTo(isForward).EmulateClick();
            Until(() => Map.EpisodeId == episode && GameStateTransitionTask.Started == 0);
            // The ship comes out at the portal that leads back, so after going forward it stands
            // at the one with MoveForward false.
            Assert.That(Vector3.Distance(Ship.Position, PortalTo(!isForward).transform.position), Is.LessThan(1));
        }
    }

    [TestCase(FIRST, ExpectedResult = "mission:1002")]
    [TestCase(LAST, ExpectedResult = "portal:forward", TestName = "the next mission lies on another map")]
    [TestCase(8020, ExpectedResult = null, TestName = "all missions are won")]
    public string? TheArrowBesideTheShipLeadsToTheNextMission(int won)
    {
        GameCore.WinUpTo(MissionData.Get(won)!, NORMAL);
        // Adds the mission itself, with three stars, to those before it.
        Win(won, NORMAL, 3);
        // Keeps the first episode on screen even if the next mission lies elsewhere, which is the
        // point of the second case.
        EpisodeMap.EpisodeToLoad = EpisodeStorage.Instance.OrderedItems[0];
        Open();
        // Hidden parts are searched too, because the arrow is inactive once nothing is left to
        // win.
        Transform arrow = Ship.All<Transform>(inactive: true).Single(part => part.name.StartsWith("ShipPointer", StringComparison.Ordinal));
        string[] places = [$"mission:{FIRST}", $"mission:{SECOND}", $"mission:{LAST}", "portal:forward"];
        // An inactive arrow gives null. Otherwise the answer is the place with the smallest angle
        // between the arrow's direction and the line from the arrow to it; a place straight ahead
        // has an angle of 0.
        return !arrow.obj.activeSelf ? null : places.MinBy(
            place => Vector3.Angle(arrow.forward, ((NodeBase)MapCommands.Find(place)!).transform.position - arrow.position));
    }

    [Test]
    public void NoNameLiesUnderWhatIsShownOverTheMap([Range(1, 8)] int number)
    {
        // Numbers 1 to 8 stand for the indices 0 to 7 of the ordered episodes.
        EpisodeMap.EpisodeToLoad = EpisodeStorage.Instance.OrderedItems[number - 1];
        Open();
        MissionNode[] nodes = [.. Map.Nodes.OfType<MissionNode>()];
        List<string> hidden = [];
        int read = 0;
        foreach (MissionNode visited in nodes)
        {
            // Views the map from each mission in turn, since what the windows cover depends on
            // where the ship is.
            Ship.Position = Map.GetPosInPlane(visited.transform.position);
            Seconds(3);
            // Collects the areas that the windows really fill: for a label the printed text and
            // not its whole box, for other visible content the full widget.
            Rect[] over = [.. from window in UI.ActiveWindows
                              where window is CampaignPanel or StatusPanel or ChatWindow
                              from part in window.All<Widget>()
                              where part.isVisible && PageRules.IsContent(part)
                              select part is Label label ? PageRules.PrintedAreaOf(label) : PageRules.AreaOf(part)];
            foreach (MissionNode node in nodes)
            {
                Vector2 place = Map.Camera!.WorldToViewport(node.transform.position);
                // Turns a viewport place, 0 to 1 from a corner, into canvas units from the centre:
                // on a canvas 1000 wide, x = 0.75 becomes 250.
                var middle = Vector2.Scale(place - Vector2.one / 2, UiRoot.canvasSize);
                UILabel? name = node.UiInstance!.All<UILabel>().Find(label => label.text == node.MissionData!.Name);
                // A name that has shrunk to half its size or less counts as not shown.
                bool isSeen = name && name.transform.worldScale.x > 0.5f;
                // Two faults are gathered: a name that is shown but overlaps window content, and a
                // node well inside the view and not covered that shows no name. Nodes within 5% of
                // the screen's edge may go without one.
                if (isSeen && over.Any(PageRules.PrintedAreaOf(name!).Overlaps))
                    hidden.Add($"{node.MissionData!.Name} lies under something, seen from {visited.MissionData!.Name}");
                else if (!isSeen && place is { x: > 0.05f and < 0.95f, y: > 0.05f and < 0.95f } && !over.Any(part => part.Contains(middle)))
                    hidden.Add($"{node.MissionData!.Name} has no name, seen from {visited.MissionData!.Name}, at {middle}");
                read += isSeen ? 1 : 0;
            }
        }

        Assert.That(string.Join('\n', hidden), Is.Empty);
        // Guards against passing on nothing: if no names were shown, no overlap could be found.
        Assert.That(read, Is.GreaterThan(nodes.Length));
    }

    [Test]
    public void AShipThatLeavesTheBayStaysAtItsEdgeAndFlyingAllocatesNothing()
    {
        Open();
        // The goal lies far outside the map, so the ship can only be stopped by the edge of the
        // open area.
        Ship.SetDestination(new Vector3(-900, 0, 0), turnInPlace: false);
        // The ship has to be under way before allocations are measured, so that those made at the
        // start aren't counted.
        Seconds(1);
        Assert.That(Allocation.Of(() => Frames(30)), Is.Zero);
        Seconds(8);
        Assert.That((Ship.HasDestination, Ship.Speed), Is.EqualTo((false, 0f)));
        // For a point inside the area the closest point is the point itself, so this fails only if
        // the ship has got more than 1 outside.
        Assert.That(Vector3.Distance(Map.OpenArea!.GetClosestToWorldPoint(Ship.Position), Ship.Position), Is.LessThan(1));
    }

    [Test]
    public void APressThatEndsOverAWindowLeadsTheShipNoMore()
    {
        Open();
        Do(input => input.pointer = new Vector2(960, 540));
        Do(input => input.Set(Key.Mouse0, true));
        // The window opens while the button is down, so the press begins on the map and its
        // release goes to the window.
        Modals.AddModalTask<MessageWindow>(window => window.Text = "…");
        Until(() => UI.GetWindow<MessageWindow>().IsActive());
        Do(input => input.Set(Key.Mouse0, false));
        UI.GetWindow<MessageWindow>().Hide();

        // If the map still took the button as held, it would go on steering the ship and the
        // flight wouldn't end at the edge.
        Ship.SetDestination(new Vector3(-900, 0, 0), turnInPlace: false);
        Seconds(12);
        Assert.That(Ship.HasDestination, Is.False, "it has come to the edge of the map");

        static void Do(Action<InputState> action)
        {
            // Input is changed inside the app's own loop. The two frames after it make sure that a
            // press and its release are seen as separate changes.
            App.Post(() => action(Backend.input));
            Frames(2);
        }
    }

    /// <summary>
    /// The numbers are stars: on Normal for the mission before, on Normal for this one, and on Hard
    /// for the mission before. In the last two cases only the third number differs: with three
    /// stars on Normal, one star on Hard before it turns Completed into Completed_AllStars.
    /// </summary>
    [TestCase(MissionNodeState.InOpenSector_Locked, 0, 0, 0, TestName = "the mission before it is still to be won")]
    [TestCase(MissionNodeState.InOpenSector_Active, 3, 0, 0, TestName = "it is next")]
    [TestCase(MissionNodeState.InOpenSector_Completed, 3, 2, 0, TestName = "a star is missing")]
    [TestCase(MissionNodeState.InOpenSector_Completed, 3, 3, 0, TestName = "all stars, but Hard is not open yet")]
    [TestCase(MissionNodeState.InOpenSector_Completed_AllStars, 3, 3, 1, TestName = "all stars, and Hard is open")]
    public void AMissionShowsHowFarThePlayerIs(MissionNodeState expected, int before, int stars, int hardBefore)
    {
        Win(FIRST, NORMAL, before);
        Win(FIRST, HARD, hardBefore);
        Win(SECOND, NORMAL, stars);
        // The node is made from a template of its own, without a map, so its sector is set by hand
        // and UpdateState has to be called after each change.
        SceneObject template = Templates.FromXml($"""<object is="MissionNode" m_missionId="{SECOND}"/>""");
        MissionNode node = EngineObject.Clone(template).Get<MissionNode>()!;
        node.IsInOpenSector = true;
        node.UpdateState();
        Assert.That((node.State, node.Pointer), Is.EqualTo((expected, expected == MissionNodeState.InOpenSector_Active)));

        // A locked sector outweighs the progress: the same stars now give InLockedSector in all
        // five cases.
        node.IsInOpenSector = false;
        node.UpdateState();
        Assert.That(node.State, Is.EqualTo(MissionNodeState.InLockedSector));
    }

    [Test]
    public void EachStarShowsTheHardestDifficultyOnWhichItWasWon()
    {
        Win(FIRST, NORMAL, 3);
        Win(FIRST, HARD, 2);
        Win(FIRST, VETERAN, 1);
        Open();
        List<MeshRenderer> meshes = Map.GetFocusEffectObject(FIRST)!.UiInstance!.All<MeshRenderer>(inactive: true);
        // The star material is recognised by its "_Uv1" property; Single fails if no mesh or more
        // than one has it.
        Material stars = meshes.Single(mesh => mesh.material!.Has("_Uv1")).material!;
        // The first star was won on all three difficulties and shows Veteran (5), the second on
        // Normal and Hard and shows Hard (3), the third only on Normal (1).
        Assert.That(new[] { "_Uv1", "_Uv2", "_Uv3" }.Select(stars.GetFloat), Is.EqualTo(new[] { 5f, 3f, 1f }));
    }

    [Test]
    public void ADreadnoughtLiesAlongItsWayAndCanBeClicked()
    {
        NodeMapShip ship = new SceneObject("Dreadnought").Add<NodeMapShip>();
        ship.transform.localScale = Vector3.one * 1.4f;
        ship.LoadDreadnoughtAndSetView(default);
        // The model arrives later as a child, so its size can't be measured before that.
        Until(() => ship.transform.childCount > 0);
        Vector3 size = ship.InChildren<MeshRenderer>()!.bounds.size;
        Assert.That(size.z, Is.EqualTo(45).Within(3));
        // Longest along z, the way it flies, and flatter than it is wide; a model turned the wrong
        // way would fail here.
        Assert.That((size.x < size.z, size.y < size.x), Is.EqualTo((true, true)));
        // The ray falls from above at z = 15, away from the middle but within a hull of about 45
        // that reaches some 22 each way.
        Assert.That(Physics.Raycast(new Ray(new Vector3(0, 100, 15), Vector3.down), out RayHit hit));
        Assert.That(hit.collider.Get<ColliderEventListener>(), Is.Not.Null);
    }

    [TestCase("mine", TestName = "the mine that yields what a shop asks for")]
    [TestCase("raid", TestName = "a mission to gain levels in")]
    [TestCase("event", TestName = "the episode of an event")]
    [TestCase("currency", TestName = "the episode that drops an event's currency")]
    public void APageThatLeadsSomewhereOnTheMapDoesNotStayBeforeIt(string way)
    {
        // The event that opens the mines stands on no page.
        SampleEvents.Run(EventActivity.Campaign1, EventActivity.HideInEventWindow).Type = EventType.Mine;
        MissionData latest = MissionData.Get(EpisodeStorage.Instance.OrderedItems[0]!.MineUnlockMissionId)!;
        // Goes one main mission beyond the one that unlocks the mine, so that the mine can be
        // used.
        GameCore.WinUpTo(MissionStorage.Instance.GetNextMain(latest)!, NORMAL);
        Open();
        // The page that must be gone at the end; each way starts with it open over the map.
        WindowStack.Instance!.Push<GeneralStoreWindow>(window => window.StoreState = Me.DreadnoughtVendorState4);
        Until(() => UI.GetWindow<GeneralStoreWindow>().IsActive());
        // Moves the ship off its place, so that being at the goal later shows that it was taken
        // there.
        Ship.Position += new Vector3(20, 0, 0);
        switch (way)
        {
            case "mine":
                // Asks for the places that yield tritium and takes the mine among them by its text
                // key, then runs its action as a click would.
                UIHelper.GetSearchShortcuts(null, id => id == CurrencyStorage.Const.TritiumId, null, showMinCampaignLevel: false)
                    .Find(place => place.TextKey == "MineBriefingWindow_Title")!.Action!();
                break;
            case "raid":
                // The message lies over the store, so two windows have to give way here.
                Modals.AddModalTask<LowLevelMessageWindow>();
                Until(() => UI.GetWindow<LowLevelMessageWindow>().IsActive());
                Settle();
                Play("click LowLevelMessageWindow.m_raidButton");
                break;
            case "currency":
                SampleEvents.Run(EventActivity.Halloween);
                UIHelper.GetSearchShortcuts(null, id => id == CurrencyStorage.Const.HalloweenCur, null, showMinCampaignLevel: false)
                    .Find(place => place.IsCampaign)!.Action!();
                break;
            default:
                EventBeginActivityButton.FindDestination(SampleEvents.Run(EventActivity.Campaign1))!();
                // The call must begin exactly one transition at once, or the wait below would pass
                // before anything had happened.
                Assert.That(GameStateTransitionTask.Started, Is.EqualTo(1));
                break;
        }

        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        // Nothing but the map's own panel may be left open.
        Assert.That(OpenWindows, Is.EqualTo(nameof(CampaignPanel)));
        // Only the mine and the mission have a node to fly to; the other two ways lead to an
        // episode and leave this null.
        NodeBase? goal = way == "mine" ? Map.Nodes.OfType<MineNode>().Single() : way == "raid" ? Map.GetFocusEffectObject(latest.Id) : null;
        if (goal is not null)
            Assert.That(Vector3.Distance(Ship.Position, Map.GetPosInPlane(goal.transform.position)), Is.LessThan(1));
    }

    [Test]
    public void NothingOnAMapHidesWhatCanBeTapped([Range(1, 8)] int number)
    {
        EpisodeMap.EpisodeToLoad = EpisodeStorage.Instance.OrderedItems[number - 1];
        Open();
        // Containers choose among several positions, so each possible one is tested and not just
        // the one in use now.
        var containers = new List<RandomPositionContainer>();
        SceneObject.FindAll(containers);
        (Component Owner, Rect Place)[] movable =
        [
            .. from container in containers
               from id in Enumerable.Range(0, container.PositionsCount)
               select ((Component)container, On(new Bounds(container.GetPositionById(id), Vector3.one * MOVABLE))),
        ];
        (Component Owner, Rect Place)[] marked =
        [
            .. from node in Map.Nodes
               where node is not LootNode
               select ((Component)node, On(node.All<BoxCollider>().MaxBy(static box => box.size.length)!.bounds)),
        ];
        // Compares each fixed node with all other nodes and all movable places. Pairs with the
        // same owner are left out, as a node would overlap itself; the message names both sides.
        Assert.That(
            from one in marked
            from other in marked.Concat(movable)
            where one.Owner != other.Owner && one.Place.Overlaps(other.Place)
            select $"{one.Owner.name} and {other.Owner.name} at {other.Place}", Is.Empty);
        // Without any movable places half of the comparison would pass unseen.
        Assert.That(movable, Is.Not.Empty);

        SceneObject flagship = SceneObject.Find("Dreadnought")!;
        // The flagship's mesh is loaded after the map has opened.
        Until(() => flagship.InChildren<MeshRenderer>());
        Assert.That(flagship.InChildren<MeshRenderer>()!.bounds.max.y, Is.LessThan(-2), "it flies below whatever it meets");

        // Seen from above: height is dropped and z becomes the rectangle's y.
        static Rect On(Bounds bounds) => Rect.MinMax(bounds.min.x, bounds.min.z, bounds.max.x, bounds.max.z);
    }

    private static void Open()
    {
        // Also used to come back to a map that was left, in which case the wait lets it settle
        // again.
        Enter(GameState.Campaign_EpisodeMap);
        MapCommands.Calm();
        Seconds(0.5f);
    }

    /// <summary>And back to the map.</summary>
    private static void WinInBattle(int mission)
    {
        // Starts the mission in the campaign before the battle state is entered, because the
        // battle takes its mission from there.
        Assert.That(Campaign.StartMission(MissionData.Get(mission), NORMAL));
        Enter(GameState.Battle);
        // The command to win is given only once the battle runs, after its loading and opening.
        Until(() => BattleCore.State == BattleCore.StateType.Run);
        Dev.Play("run battle win");
        Until(() => UI.GetWindow<CampaignVictoryDebriefingWindow>().IsActive());
        // Calls the window's own continue action, which begins the way back to the map.
        UI.GetWindow<CampaignVictoryDebriefingWindow>().OnContinue!();
        Until(() => GameCore.Instance!.GameState == GameState.Campaign_EpisodeMap && GameStateTransitionTask.Started == 0);
    }

    private static void Win(int mission, MissionDifficulty difficulty, int stars)
    {
        // Zero stars means not won, so nothing is recorded and test cases can pass 0 for a mission
        // still open.
        if (stars > 0)
            Me.OnMissionComplete(MissionData.Get(mission)!, difficulty, stars);
    }

    /// <summary>
    /// Single throws unless the map has exactly one portal in that direction, so this suits only
    /// episodes with a neighbour there.
    /// </summary>
    private static PortalNode PortalTo(bool next) => Map.Nodes.OfType<PortalNode>().Single(portal => portal.MoveForward == next);

    private static MissionNodeState StateOf(int mission) => Map.GetFocusEffectObject(mission)!.State;
}
