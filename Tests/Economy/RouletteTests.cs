/*
 * Spins a small test wheel and checks its rewards, its power panel and the storage of its records.
 * BeginSpin draws a slot and moves the panel one step; FinishSpin gives the reward and returns how
 * many items were given. MakeMultipleSpin does many spins in one call. The records live in
 * Me.RouletteStateStorage under an event and a wheel, and a record needs AssignConfig before it
 * can spin.
 */
namespace Tests;

public sealed class RouletteTests : PlayerTest
{
    private const int EVENT = 7, WHEEL = 3, COMMON = 1, RARE = 2, NEVER = 3;

    private RouletteState m_state = null!;

    private static RouletteConfig Config => GeneralData.Current.RouletteConfigsStorage.RouletteConfigs[0];
    /// <summary>
    /// Fetched anew at each use, so it follows a storage that has been replaced, while m_state
    /// keeps pointing to the old record.
    /// </summary>
    private static PowerPanelState Panel => RouletteStateStorage.Instance.GetOrCreateState(EVENT, WHEEL).PowerPanelState;

    [SetUp]
    public void BringTheWheel()
    {
        Configure();
        m_state = Me.RouletteStateStorage.GetOrCreateState(EVENT, WHEEL);
        m_state.AssignConfig(WHEEL);
    }

    [Test]
    public void FiftySpinsAreSafeBeforeAnyPopUp()
    {
        // Only ore and plates are counted, so a spin that landed on the slot NEVER would make the
        // sum fall short of what was given.
        int given = m_state.MakeMultipleSpin(50);
        int held = Inventory.GetCount(TestItems.ORE) + Inventory.GetCount(TestItems.PLATE);
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true); // The process was killed: nothing else is saved.
        InstallTables();
        PlayerStart.Begin();
        Assert.That((given, Inventory.GetCount(TestItems.ORE) + Inventory.GetCount(TestItems.PLATE)),
            Is.EqualTo((held, held)).And.Not.EqualTo((0, 0)));
        Assert.That(Me.RouletteStateStorage.GetOrCreateState(EVENT, WHEEL).TotalSpinsAmount, Is.EqualTo(50));
    }

    [Test]
    public void ASlotThatWasMissedForLongWeighsMoreUntilItComes()
    {
        Config.RewardConfigs[1].AdditionalWeightSpinsThreshold = 5;
        // A billion against the weight of 1 makes the draw as good as certain. Spins 0 to 4 miss
        // the rare slot, so it comes at 5 and then at 10; the next would be 15, beyond the 12
        // spins made.
        Config.RewardConfigs[1].AdditionalWeightValue = 1_000_000_000;
        List<int> drawn = [];
        for (int spin = 0; spin < 12; spin++)
        {
            m_state.BeginSpin(out int slotId);
            m_state.FinishSpin(0, forceGiveReward: true);
            drawn.Add(slotId);
        }

        Assert.That(drawn.Select((slot, spin) => (slot, spin)).Where(entry => entry.slot == RARE).Select(entry => entry.spin),
            Is.EqualTo((int[])[5, 10]));
    }

    [Test]
    public void ThePanelMultipliesFromTheStepsThatItHasReached()
    {
        List<int> won = [];
        for (int spin = 0; spin < 7; spin++)
        {
            m_state.BeginSpin(out _);
            won.Add(m_state.FinishSpin(0, forceGiveReward: true));
        }

        // Steps 1 and 2 give one ore, steps 3 to 5 double it and step 6 triples it. The seventh
        // spin finds the panel full, so it stays at 6 and still triples. The comparer makes the
        // list and the array compare by their elements.
        Assert.That((won, Panel.CurrentStepsCount),
            Is.EqualTo(((int[])[1, 1, 2, 2, 2, 3, 3], 6)).Using<IEnumerable<int>>((a, b) => a.SequenceEqual(b)));
    }

    [Test]
    public void ThePanelDrainsAMinuteAfterTheLastSpin()
    {
        int changes = 0;
        Panel.OnPanelUpdated += () => changes++;
        m_state.BeginSpin(out _);
        PassTime(50);
        // This spin starts the 60 seconds anew: 59 seconds later one is left, although 109 have
        // passed since the first spin.
        m_state.BeginSpin(out _);
        PassTime(59);
        Tick();
        Assert.That((Panel.CurrentStepsCount, Panel.ResetTimerLeft), Is.EqualTo((2, 1)));
        PassTime(1);
        Tick();
        Tick();
        // Three changes: two spins and one drain. The second tick finds the panel empty and must
        // not raise the event.
        Assert.That((Panel.CurrentStepsCount, Panel.ResetTimerLeft, changes), Is.EqualTo((0, 0, 3)), "an empty panel is silent");

        m_state.BeginSpin(out _);
        PassTime(60);
        // The minute is over but no tick has run, so the spin itself must empty the panel first;
        // otherwise the count would be 2.
        m_state.BeginSpin(out _);
        Assert.That(Panel.CurrentStepsCount, Is.EqualTo(1), "also before the second's tick");
        Panel.ResetState();

        // Kept before the storage is replaced, because Panel would then return the new record's
        // panel.
        PowerPanelState replaced = Panel;
        m_state.BeginSpin(out _);
        Me.RouletteStateStorage = new RouletteStateStorage();
        PassTime(60);
        Tick();
        Assert.That(replaced.CurrentStepsCount, Is.EqualTo(1), "the panel of a replaced record stands still");
    }

    [Test]
    public void TheEighthWheelPushesOutTheOldest()
    {
        // The 9 marks the record, so a fresh one with 0 can be told apart. Six more make seven,
        // and the eighth pushes this one out although it was read just before: age counts from
        // creation, not from last use.
        m_state.TotalSpinsAmount = 9;
        for (int id = 100; id < 106; id++)
            Me.RouletteStateStorage.GetOrCreateState(id, WHEEL);
        Assert.That(Me.RouletteStateStorage.GetOrCreateState(EVENT, WHEEL).TotalSpinsAmount, Is.EqualTo(9));
        Me.RouletteStateStorage.GetOrCreateState(106, WHEEL);
        Assert.That(Me.RouletteStateStorage.GetOrCreateState(EVENT, WHEEL).TotalSpinsAmount, Is.Zero);
    }

    [Test]
    public void AWheelWithoutItsConfigurationDrawsNothing()
    {
        RouletteState lost = Me.RouletteStateStorage.GetOrCreateState(EVENT, 404);
        lost.AssignConfig(404);
        lost.BeginSpin(out int slotId);
        // With no configuration the slot is -1, nothing is given and the spin is not counted.
        Assert.That((slotId, lost.FinishSpin(0, true), lost.TotalSpinsAmount), Is.EqualTo((-1, 0, 0)));
        Assert.That(TakeLogged(LogKind.Error), Is.Not.Empty);
    }

    /// <summary>
    /// Calls the daily tick handler by hand, so a test decides whether time has passed with or
    /// without a tick.
    /// </summary>
    private static void Tick() => TimerManager.Handlers.TickHandlers[Source.DailyLogic]!("DailyLogic");

    private static void Configure() => GeneralData.Current.RouletteConfigsStorage.RouletteConfigs.Add(new RouletteConfig
    {
        Id = WHEEL,
        RewardConfigs =
        [
            new RouletteRewardConfig { SlotId = COMMON, Weight = 1, Items = [new SecureItemPack(TestItems.ORE)] },
            new RouletteRewardConfig { SlotId = RARE, Items = [new SecureItemPack(TestItems.PLATE)] },
            new RouletteRewardConfig { SlotId = NEVER, Items = [new SecureItemPack(TestItems.ENGINE)] },
        ],
        PowerPanelConfig = new RoulettePowerPanelConfig
        {
            StepsCount = 6, DischargeSeconds = 60,
            StepsWithMultipliers =
                [new RoulettePowerPanelMultiplier { StepNumber = 3, StepMultiplier = 2 }, new RoulettePowerPanelMultiplier
                    { StepNumber = 6, StepMultiplier = 3 }],
        },
    });
}
