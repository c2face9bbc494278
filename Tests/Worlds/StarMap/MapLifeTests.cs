namespace Tests;

/// <summary>Pirates, flagships and counters on the real maps.</summary>
public sealed class MapLifeTests : UITest
{
    private const int ROVER = 1101, FLAGSHIP = 1101, NEXT_FLAGSHIP = 1201;

    private static PlayerData Me => PlayerData.Current;
    private static NodeMapShip Ship => EpisodeMap.Instance!.Ship!;
    private static SpaceObjectsCountersManager Counters => SpaceObjectsCountersManager.Current!;
    private static PirateShip? Rover => SceneObject.Find($"Pirate_{ROVER}")?.Get<PirateShip>();

    [SetUp]
    public void Begin()
    {
        GameCore.Instance!.Session = new LogicSession();
        BeginWithEveryShip();
        GameCore.WinUpTo(MissionData.Get(2004)!, MissionDifficulty.Normal);
        Me.Tutorial.Enabled = false;
        TaskBase states = DelegateTask.Run(GameCore.InitStates(withServer: false));
        Until(() => states.HasFinished);

        // Or the page of what these victories have earned would open over the map.
        foreach (QuestsChainState chain in QuestStates.Instance!.QuestSets.SelectMany(set => set.QuestsChainStates))
            chain.PlayerNotified = true;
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
        Assert.That(Rover, Is.Null);
        Assert.That(Me.SpaceEntitySpawnState.GetSecondsLeftTillNextSpawn(ROVER), Is.InRange(590, 900));

        Open(1001);
        Assert.That(Rover, Is.Null);
    }

    [Test]
    public void ACounterLeadsToTheFlagshipOfAnotherEpisodeWhichGoesOnFromWhereItWas()
    {
        Open(1001);
        Me.Dreadnoughts.GetState(FLAGSHIP)!.StartCooldown();
        Open(1001);
        CounterData flagships = Counters.GetCountersData().Find(counter => counter.CounterType == CounterType.Dreadnought);
        Assert.That((flagships.CurrentCount, flagships.EpisodeSceneName), Is.EqualTo((1, EpisodeData.Get(1002)!.MapScene)));
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(flagships.EpisodeSceneName, flagships.SpriteName);
        Until(() => EpisodeMap.Instance?.EpisodeId == 1002 && GameStateTransitionTask.Started == 0);
        Assert.That(Ship.HasDestination, Is.True);
        MapCommands.Calm();

        Seconds(8);
        Vector3 place = SceneObject.Find("Dreadnought")!.transform.position;
        Open(1001);
        Assert.That(SceneObject.Find("Dreadnought"), Is.Null);
        Open(1002);
        Assert.That(Vector3.Distance(SceneObject.Find("Dreadnought")!.transform.position, place), Is.LessThan(12));
        Assert.That(Me.Dreadnoughts.GetState(NEXT_FLAGSHIP)!.Player, Is.Not.Null);
    }

    [TestCase(CounterType.Loot, typeof(NewItemWindow))]
    [TestCase(CounterType.Dreadnought, typeof(DreadnoughtDialogWindow))]
    public void ACounterOpensWhatItLeadsToWhenThePlayerHasTime(CounterType type, Type page)
    {
        Open(1001);
        MapCommands.Calm();
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(type, "");
        WindowStack.Instance!.Push<EpisodesWindow>();
        Until(() => !Ship.HasDestination);
        Settle();
        Assert.That(UI.GetWindow(page).IsActive(), Is.False, "over the page that he reads");
        Play("key Escape");
        Until(() => UI.GetWindow(page).IsActive());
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
        rover.Position = Ship.Position + new Vector3(-500, 0, 0);
        SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(pirates.EpisodeSceneName, pirates.SpriteName);
        Seconds(20);
        Assert.That(Ship.HasDestination, Is.True, "at the edge");

        rover.Position = Ship.Position + new Vector3(60, 0, 0);
        Until(() => UI.GetWindow<PirateDialogWindow>().IsActive());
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
        Seconds(2);
        Assert.That(Allocation.Of(() => Frames(30)), Is.Zero);

        PirateShip rover = Rover!;
        Assert.That(Allocation.Of(ChaseAWhile), Is.Zero, "while one chases the player");

        void ChaseAWhile()
        {
            Ship.Position = rover.Position + new Vector3(22, 0, 0);
            Frames(5);
        }
    }

    private static void Open(int episode)
    {
        EpisodeMap.EpisodeToLoad = EpisodeData.Get(episode);
        Enter(GameState.Campaign_EpisodeMap);
    }
}
