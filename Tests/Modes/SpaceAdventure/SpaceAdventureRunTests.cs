/*
 * Takes a flight through its life without a scene: SetupGameplay prepares it, Begin starts it and
 * spends a try, and EndAdventure, a fatal hit or LeaveFlight closes it. What is picked up stays
 * out of the inventory until the flight is closed. Prepare changes the default configuration
 * before the state reads it, so that length and finds are known numbers, and the tests share the
 * state that it makes.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Tests;

public sealed class SpaceAdventureRunTests : PlayerTest
{
    private const int CONFIG = 3, LANTERN = 11490;

    private SpaceAdventureState m_state = null!;

    [SetUp]
    public void Prepare()
    {
        SpaceAdventureConfig config = SpaceAdventureConfig.DefaultConfig;
        SpaceAdventureConfig.SpaceAdventureGameplayConfig rules = config.CurrentGameplayConfig;
        rules.LevelDurationSeconds = 60;
        // Minimum and maximum are both 30, which takes chance out of the count: one pickup is 30
        // lanterns, two are 60.
        rules.CollectableData =
            [new() { Type = CollectableType.RatingElement, ItemId = LANTERN, CollectedAmountMin = 30, CollectedAmountMax = 30 }];
        m_state = Me.SpaceAdventureStateStorage.GetOrCreateState(12, CONFIG);
        m_state.SetupGameplay(config);
    }

    /// <summary>
    /// The numbers are the points of the goals in the order of StateGoals. The second belongs to
    /// the time left, about 50 of 60 seconds here, and so it is compared with a margin.
    /// </summary>
    [TestCase(SpaceAdventureEndTrigger.ExitPointReached, "1000 25000 20 5000", TestName = "the exit scores everything")]
    [TestCase(SpaceAdventureEndTrigger.TimeIsUp, "0 0 20 5000")]
    [TestCase(SpaceAdventureEndTrigger.ManualExit, "0 0 0 0", TestName = "who quits scores nothing")]
    public void AnEndScoresAndAlwaysPays(SpaceAdventureEndTrigger end, string points)
    {
        m_state.Begin();
        Assert.That((m_state.TryHandler.TriesSpent, m_state.GameState), Is.EqualTo((1, SpaceAdventureGameState.IsPlaying)));
        Seconds(10);
        m_state.CollectWorldItem(new()
            { Type = CollectableType.RatingElement, ItemId = LANTERN, CollectedAmountMin = 30, CollectedAmountMax = 30 });
        m_state.CollectWorldItem(new()
            { Type = CollectableType.RatingElement, ItemId = LANTERN, CollectedAmountMin = 30, CollectedAmountMax = 30 });
        // Half of the health leaves the ship flying, so that the end comes from the trigger of the
        // case.
        m_state.MakeDamageToPlayerShip(m_state.ShipHealth / 2);
        Assert.That(Inventory.GetCount(LANTERN), Is.Zero, "the end pays");

        m_state.EndAdventure(end);
        int[] scored = [.. m_state.StateGoals.Select(static goal => goal.PointsAcquired)];
        int[] expected = [.. points.Split(' ').Select(int.Parse)];
        Assert.That(scored[0], Is.EqualTo(expected[0]));
        Assert.That(scored[1], Is.EqualTo(expected[1]).Within(200), "the time that is left");
        Assert.That(scored[2..], Is.EqualTo(expected[2..]));
        // The items don't depend on the trigger: whoever quits scores nothing and still gets both
        // pickups.
        Assert.That(Inventory.GetCount(LANTERN), Is.EqualTo(60));
        // Single also demands that the end is reported once. Its points are the sum of the goals
        // as scored, not as expected, so the margin for time doesn't matter here.
        Assert.That(Events.OfType<SpaceAdventureCompletedEvent>().Single(),
            Has.Property(nameof(SpaceAdventureCompletedEvent.GoalPointsGained)).EqualTo(scored.Sum()));
    }

    [Test]
    public void TheLastMineEndsTheFlightAndAPauseStopsTheClock()
    {
        int seconds = -1;
        m_state.OnTimerTick += left => seconds = left;
        m_state.Begin();
        Seconds(5);
        m_state.Pause();
        // Five of 60 seconds have run, so about 55 are left, give or take one tick. The value is
        // kept because the handler would overwrite seconds if the clock went on.
        int paused = seconds;
        Seconds(20);
        Assert.That(paused, Is.InRange(54, 56));
        Assert.That(seconds, Is.EqualTo(paused));

        m_state.Unpause();
        // The greatest int outdoes the ship's health whatever it is. The flight must finish by
        // itself, with no call of EndAdventure.
        m_state.MakeDamageToPlayerShip(int.MaxValue);
        Assert.That((m_state.GameState, m_state.EndTrigger),
            Is.EqualTo((SpaceAdventureGameState.Finished, SpaceAdventureEndTrigger.ShipDestroyed)));
    }

    [Test]
    public void AFlightThatWasCutOffAddsNothingToTheNext()
    {
        m_state.Begin();
        // The first flight is never ended, and the state is set up again over it. One pickup
        // follows, so more than 30 lanterns would mean that the first flight still takes part in
        // the count.
        m_state.SetupGameplay(SpaceAdventureConfig.DefaultConfig);
        m_state.Begin();
        m_state.CollectWorldItem(new()
            { Type = CollectableType.RatingElement, ItemId = LANTERN, CollectedAmountMin = 30, CollectedAmountMax = 30 });
        m_state.EndAdventure(SpaceAdventureEndTrigger.ManualExit);
        Assert.That(Inventory.GetCount(LANTERN), Is.EqualTo(30));
    }

    [TestCase(true, ExpectedResult = 30)]
    [TestCase(false, ExpectedResult = 0, TestName = "a flight that hasn't begun has cost nothing, and pays nothing")]
    public int WhoeverClosesTheGameInFlightKeepsWhatHeHasPickedUp(bool hasBegun)
    {
        if (hasBegun)
            m_state.Begin();
        m_state.CollectWorldItem(new()
            { Type = CollectableType.RatingElement, ItemId = LANTERN, CollectedAmountMin = 30, CollectedAmountMax = 30 });
        // The second call finds the flight already closed and must not pay again: 30, not 60.
        Me.SpaceAdventureStateStorage.LeaveFlight();
        Me.SpaceAdventureStateStorage.LeaveFlight();
        return Inventory.GetCount(LANTERN);
    }

    [Test]
    public void AShorterListOfShipsKeepsTheChoiceInside()
    {
        // The index 7 lies past the end of a list of fewer than eight ships, and the last ship has
        // to be chosen instead of a failure.
        m_state.UpdateLastSelectedShipIndex(7);
        Assert.That(m_state.SelectedShipConfig.ShipId, Is.EqualTo(SpaceAdventureConfig.DefaultConfig.AvailableShips[^1].ShipId));
    }
}
