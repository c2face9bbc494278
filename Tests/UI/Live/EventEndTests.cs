/*
 * Ends a live event while the player is busy with it, and checks that he lands in the lobby with a
 * message that the event is over. Each test begins in a fresh lobby, opens a page or dialog of an
 * event, cuts the event off with End, and waits in AssertIsTold. The tests of the spin and the
 * mine also check that a reward is still received and that no gold is taken.
 */
namespace Tests;

/// <summary>No page of a live event stays open, and goes on selling, when the event is over.</summary>
public sealed class EventEndTests : UITest
{
    [SetUp]
    public void OpenLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
    }

    [Test]
    public void APageClosesWithItsEventAndSaysWhy(
        [Values(EventActivity.GenericImmortalBoss, EventActivity.SpaceAdventure, EventActivity.SpinOfFortune)] EventActivity activity,
        [Values] bool isCovered)
    {
        GameplayEvent e = Open(activity);
        if (isCovered)
        {
            WindowStack.Instance!.Push<RulesWindow>();
            Until(() => OpenWindows == nameof(RulesWindow));
        }

        End(e);
        // The covering window must go first, for AssertIsTold accepts no open windows but the
        // lobby and the message.
        if (isCovered)
            WindowStack.Instance!.Pop();
        AssertIsTold();
    }

    [Test]
    public void NobodyFightsABossWhoHasLeftWhileTheFleetWasChosen()
    {
        GameplayEvent e = Open(EventActivity.GenericImmortalBoss);
        Play("click PirateBossWindow.m_battleButton");
        Until(() => OpenWindows == nameof(DeckWindow));
        End(e);
        AssertIsTold();
    }

    [Test]
    public void APaidSpinStopsBeforeItsPageCloses()
    {
        GameplayEvent e = Open(EventActivity.SpinOfFortune);
        RouletteState state = PlayerData.Current.RouletteStateStorage.GetOrCreateState(e.ServerId, e.RouletteId);
        CurrencyType chips = ((ResourcePrice)state.CurrentConfig!.SpinResource).Resource;
        PlayerData.Current.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(chips), 1000));
        Play("click RouletteEventWindow.m_roulettePanel.m_rollOnce\nclick DialogWindow.m_buttonAccept");
        End(e);
        Seconds(1.5f);
        // A second and a half after the end the reward is still pending, and the page must stay
        // open for it. By the time the message shows, the flag is cleared.
        Assert.That((state.NextRewardReceived, UI.WindowIsActive<RouletteEventWindow>()), Is.EqualTo((true, true)));
        AssertIsTold();
        Assert.That(state.NextRewardReceived, Is.False);
    }

    [Test]
    public void NobodyPaysForAMineThatHasClosedWhileHeWasAsked()
    {
        PlayerData.Current.Inventory.AddResource(CurrencyType.Gold, 5000, ignoreCap: true);
        MineState mine = MineBriefingWindow.AddSample(isOwned: true);
        MineBriefingWindow.OfferBuff(ArenaBuffWindow.Mode.Mine_Rate, mine, () => Assert.Fail("nothing is bought"));
        Until(() => UI.WindowIsActive<ArenaBuffWindow>());
        // Read after the 5000 were added, so an equal amount at the end means that nothing was
        // spent.
        int gold = PlayerData.Current.Inventory.GetResource(CurrencyType.Gold);
        End(GameplayEvents.GetEvent(mine.EventId)!);
        Play("click ArenaBuffWindow.m_buyButton");
        AssertIsTold();
        Assert.That(PlayerData.Current.Inventory.GetResource(CurrencyType.Gold), Is.EqualTo(gold));
    }

    /// <summary>Through the button of the event's own page.</summary>
    private static GameplayEvent Open(EventActivity activity)
    {
        GameplayEvent e = SampleEvents.Run(
            $",\"immortal_boss_id\":\"{GeneralData.Current.ImmortalBossData.Configs[0].Id}\",\"space_adventure_id\":\"1\""
                + $",\"roulette_id\":\"{RouletteStateStorage.RouletteConfigs[0].Id}\"", activity);
        // FindDestination returns the button's action, which is called at once. The wait then
        // lasts until something other than the bare lobby is open.
        EventBeginActivityButton.FindDestination(e)!();
        Until(() => OpenWindows != nameof(LobbyWindow));
        Settle();
        Assert.That(OpenWindows, Does.Not.Contain(nameof(MessageWindow)));
        return e;
    }

    private static void End(GameplayEvent e)
    {
        // Start 0 and a length of one minute put the end 60 seconds after the Unix epoch, long
        // past for the game's clock.
        e.StartUnixTime = 0;
        e.DurationMin = 1;
    }

    private static void AssertIsTold()
    {
        Until(() => OpenWindows == $"{nameof(LobbyWindow)} {nameof(MessageWindow)}");
        Assert.That(UI.GetWindow<MessageWindow>().MessageKey, Is.EqualTo("GameplayEventsWindow_Ended"));
    }
}
