namespace Tests;

/// <summary>The game as it is played, with its interface and down to the draw calls, leaves no garbage while nothing happens.</summary>
public sealed class SteadyFrameTests : UITest
{
    private const int FRAMES = 600;

    [SetUp]
    public void OpenLobby()
    {
        Backend.Use(new NullWindow(1280, 720), new NullGpu { wantsDraws = true }, new NullSpeaker());
        BeginWithEveryShip();
        Enter(GameState.Lobby);
    }

    [Test]
    public void TheLobbyAllocatesNothingBetweenTheTicksOfItsCountdowns()
    {
        Frames(FRAMES / 2);

        // Of three frames in a row, no more than one holds a tick.
        Assert.That(Enumerable.Range(0, FRAMES / 2).Sum(_ => Allocation.Of(() => Frames())), Is.Zero);
        Assert.That(Rendering.drawCalls, Is.Positive);
    }

    // Caches fill in the first battle. The runtime now and then allocates on this thread by itself, but not twice in the same frame.
    [Test]
    public void ABattleAllocatesOnlyWhenSomethingHappens()
    {
        Fight();
        FrameLedger ledger = Fight();
        List<(int Frame, long Bytes)> faults = ledger.Faults.Count == 0 ? [] : Fight().Faults;

        Assert.That(faults.IntersectBy(ledger.Faults.Select(fault => fault.Frame), fault => fault.Frame), Is.Empty);
        Assert.That(ledger.SteadyFrames, Is.GreaterThan(FRAMES / 2));
        Assert.That(ledger.Eventful, Has.Count.GreaterThan(FRAMES / 10));
    }

    private static FrameLedger Fight()
    {
        FrameLedger.EnterBattle(fast: false);
        FrameLedger.AwaitWave();
        var ledger = new FrameLedger();
        for (int frame = 0; frame < FRAMES; frame++)
            ledger.Step();
        Assert.That(ArenaMain.Current!.Hud!.IsActive());
        return ledger;
    }
}
