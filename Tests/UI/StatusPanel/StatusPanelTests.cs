/*
 * Steers the game through states, window pushes and button clicks, then reads the status panel's
 * widgets by path to see what the player would see. EnterLobby runs before each test and leaves
 * the lobby open with 900 silver, which the silver readouts are counted from. A test changes the
 * state, the inventory or the window stack first, lets frames or seconds pass where the panel
 * needs them, and only then reads the widgets.
 */
namespace Tests;

public sealed class StatusPanelTests : UITest
{
    private static Inventory Inventory => PlayerData.Current.Inventory;

    private static StatusPanel Panel => UI.GetWindow<StatusPanel>();

    private static string Silver => ((Label)Dev.Find("StatusPanel.m_silver")!).text;

    private static bool HasBackdrop => UI.GetWindow<LobbyBackgroundWindow>().IsActive();

    /// <summary>
    /// A button that is missing, hidden or disabled gives false alike, so a false result does not
    /// tell which of the three it was.
    /// </summary>
    private static bool HasWayBack => Dev.Find("StatusPanel.m_backButton") is UIButton2 { obj.active: true, isEnabled: true };

    [SetUp]
    public void EnterLobby()
    {
        BeginWithEveryShip();
        TutorialLogic.Current.Enabled = false;
        Enter(GameState.Lobby);
        Inventory.SetResource(CurrencyType.Silver, 900);
        Frames(2);
    }

    [Test]
    public void TheWayBackFollowsStateAndPage()
    {
        Assert.That(HasWayBack, Is.False, "nothing lies behind the lobby");

        Play("run push MailWindow");
        Assert.That(HasWayBack, Is.True);
        Play("click StatusPanel.m_backButton");
        Assert.That((OpenWindows, HasWayBack), Is.EqualTo((nameof(LobbyWindow), false)));

        Play("run push DeckWindow:Campaign_Mission");
        Assert.That(HasWayBack, Is.False, "this page has a button of its own");
    }

    [Test]
    public void APageOverTheMapHasTheLobbysBackdropAlsoWhenThePlayerComesBackToIt()
    {
        Enter(GameState.Campaign_EpisodeMap);
        Assert.That(HasBackdrop, Is.False);
        Play("run push FriendWindow");
        Assert.That(HasBackdrop, Is.True);

        // The page stays pushed while the player is away in the hangar, so the return has to bring
        // back both FriendWindow and the backdrop.
        Enter(GameState.Hangar);
        Enter(GameState.Campaign_EpisodeMap);
        Assert.That((OpenWindows, HasBackdrop), Is.EqualTo((nameof(FriendWindow), true)));

        Play("run push MailThreadWindow");
        Assert.That(HasBackdrop, Is.True);
        // Two pages lie over the map: the first click uncovers FriendWindow, the second the map
        // itself, where the backdrop must be gone.
        Play("click StatusPanel.m_backButton");
        Play("click StatusPanel.m_backButton");
        Assert.That((OpenWindows, HasBackdrop), Is.EqualTo((nameof(CampaignPanel), false)));
    }

    [Test]
    public void APageThatOpensBehindTheLoadingScreenHasItsCurrencyOnceThatHasGone()
    {
        PlayerData.Current.Level = GameParamsStorage.Player.ShipsFactoryPlayerLevel;
        LoadScreen.Instance.Show(LoadScreen.Type.Mode_02);
        WindowStack.Instance!.Push<InventoryWindow>();
        Seconds(2);
        LoadScreen.Instance.Hide();
        Seconds(2);
        Assert.That((OpenWindows, ((UILabel)Dev.Find("StatusPanel.m_customCurrency")!).live), Is.EqualTo((nameof(InventoryWindow), true)));
    }

    [TestCase(true, ExpectedResult = true)]
    [TestCase(false, ExpectedResult = false, TestName = "a newcomer is not called away from his first map")]
    public bool TheMapsWayBackBearsTheBadgeThatALessonAskedFor(bool hasOpenedAChest)
    {
        PlayerData.Current.Tutorial.SetAllProgressCompleted();
        // With all other lessons completed, this one flag is the only difference between the two
        // cases.
        PlayerData.Current.Tutorial.GetProgress(TutorialType.FirstChest)!.IsCompleted = hasOpenedAChest;
        Enter(GameState.Campaign_EpisodeMap);
        ((UIButton2)Dev.Find("StatusPanel.m_backButton")!).obj.SetActive(true);

        Panel.HoldBackNotif = true;
        Panel.UpdateBackNotifications();
        return Dev.Find("StatusPanel.m_backNotif") is NotificationWidget { obj.activeSelf: true };
    }

    /// <summary>All pages write their own currency on the same two counters.</summary>
    [Test]
    public void ACounterKeepsNothingOfThePageBefore()
    {
        (int, Color) own = LookOn("RouletteEventWindow");
        // The pages are visited in the order A, B, A. If B left its font size or colour on the
        // shared counter, the third look would differ from the first.
        Assert.That(LookOn("BattlepassWindow"), Is.Not.EqualTo(own));
        Assert.That(LookOn("RouletteEventWindow"), Is.EqualTo(own));

        static (int, Color) LookOn(string page)
        {
            Play($"run push {page}");
            var amount = (Label)Dev.Find("StatusPanel.m_customCurrency2")!;
            (int, Color) look = (amount.fontSize, amount.color);
            Play("run pop");
            return look;
        }
    }

    [Test]
    public void PayingLowersTheReadoutAtOnceAndAPayoutRaisesItOnArrival()
    {
        Inventory.ReduceResource(CurrencyType.Silver, 100);
        Frames();
        Assert.That(Silver, Is.EqualTo("800"));

        Inventory.AddResource(CurrencyType.Silver, 50);
        // The inventory holds 850 from the line above, yet the readout must stay at 800 until the
        // flight of 50 has landed.
        Panel.PlaySilverFx(UI.GetWindow<LobbyWindow>(), 50, 0.5f);
        Frames();
        Assert.That(Silver, Is.EqualTo("800"));
        Seconds(1.2f);
        Assert.That(Silver, Is.EqualTo("850"));
    }

    [Test]
    public void APanelThatWasHiddenDuringAFlightIsRightAtItsNextShow()
    {
        // No silver is added to the inventory here, so 900 stays the right amount. A readout still
        // corrected for the cut-off flight would be off by 50.
        Panel.PlaySilverFx(UI.GetWindow<LobbyWindow>(), 50, 0.5f);
        Panel.Hide(Window.WindowMode.NotAnimated);
        Frames(2);
        Panel.Show(Window.WindowMode.NotAnimated);
        Frames(2);
        Assert.That(Silver, Is.EqualTo("900"));
    }
}
