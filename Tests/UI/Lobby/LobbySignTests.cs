/*
 * Compares the lobby's signs and countdowns with what the pages behind them show. EnterLobby
 * prepares the player, and the tables s_doors and s_countdowns pair each lobby widget with its
 * door and its page. IsKept and Compare read the lobby first, then Visit opens the page, lets a
 * probe look at it and brings the game back to the lobby for the next row. Widgets are found by
 * class name and by private field through reflection, so renaming one breaks these tests at run
 * time and not at compile time.
 */
using System.Reflection;

namespace Tests;

/// <summary>What the lobby says of a page, the page says itself.</summary>
public sealed class LobbySignTests : UITest
{
    private const int LEVEL = 60, NEW_OFFER = 311;

    // A sign of the lobby, the door that it stands on, the page behind it, and what that shows if and only if the sign is right.
    private static readonly (string Sign, string Door, string Page, Func<Window, bool> Proof)[] s_doors =
    [
        ("LobbyWindow.m_mailNotif", "LobbyWindow.m_mail", "MailWindow", Shows("MailListNode.m_newFrame")),
        ("LobbyWindow.m_dailyQuestsNotif", "LobbyWindow.m_dailyQuests", "DailyQuestsWindow", Shows("DailyQuestItem.m_claimButton")),
        ("LobbyWindow.m_eventsNotif", "LobbyWindow.m_events", "NewGameplayEventsWindow", Shows("NewGameplayEventSlot.m_notif")),
        ("LobbyWindow.m_vipStoreNotif", "LobbyWindow.m_vipStore", "VIPStore", Shows("Category._notification")),
        ("LobbyWindow.m_inGameActivitiesNotif", "LobbyWindow.m_inGameActivities", "InGameActivitiesWindow",
            Shows("InGameActivityCategoryItem.m_notification")),
        ("LobbyWindow.m_titanAwakeSign", "BossSlot", "TitanWindow", Shows("TitanWindow.m_battlePanel")),
        ("LobbyWindowSpaceLootState.m_readyToClaimState", "RewardsSlot", "SpaceLootWindow", Shows("SpaceLootWindow.m_claimLoot")),
        ("LobbyWindow.m_battlePassNotif", "LobbyWindow.m_battlePass", "BattlepassWindow", Shows("NotificationWidget")),
        ("LobbyWindow.m_dailySpecialPacksNotif", "LobbyWindow.m_dailySpecialPacks", "DailySpecialPacksWindow",
            Shows("DailySpecialPackItem.m_freeLook")),
        ("LobbyWindow.m_containersNotif", "ContainerSlot", "ContainersWindow", Shows("NotificationWidget")),
        ("LobbyWindow.m_fleetNotif", "LobbyWindow.m_fleet", "FleetWindow", Shows("FleetShipWidget.m_previewAllSoulsFrame")),
        ("LobbyWindow.m_factoryNotif", "LobbyWindow.m_factory", "ShipsFactoryWindow", Shows("ShipsFactorySlot.m_addIcon")),
        ("LobbyWindow.m_crewNotif", "LobbyWindow.m_crew", "CrewWindow", page => page.All<CrewMemberWidget>().Exists(HasWork)),
    ];

    // A countdown of the lobby, its door, and the page behind that counts down to the same moment.
    private static readonly (string Countdown, string Door, string Page)[] s_countdowns =
    [
        ("LobbyWindow.m_newOfferTimer", "LobbyWindow.m_newOffers", "StarterOfferWindowTypeB"),
        ("LobbyWindow.m_battlePassTimer", "LobbyWindow.m_battlePass", "BattlepassWindow"),
        ("LobbyWindow.m_containersTimer", "ContainerSlot", "ContainersWindow"),
        ("LobbyWindow.m_newPlayerQuestsTimer", "LobbyWindow.m_newPlayerQuests", "QuestsWindow"),
    ];

    private static PlayerData Me => PlayerData.Current;

    [TestCase(false, TestName = "right after the start")]
    [TestCase(true, TestName = "after a minute in which mail has come and quests were won")]
    public void EverySignOfTheLobbyIsKeptByThePageBehindIt(bool hasNews)
    {
        EnterLobby(LEVEL, hasNews);
        // Collects all signs that fail instead of stopping at the first, so one run names each of
        // them. The rows are visited one after another in the same running game.
        string[] broken = [.. s_doors.Where(door => !IsKept(door)).Select(door => door.Sign)];
        Assert.That(broken, Is.Empty);
    }

    [Test]
    public void EveryCountdownOfTheLobbyEndsWhenThePageBehindItSays()
    {
        EnterLobby(LEVEL, hasNews: false);
        // Compare reports a countdown that isn't shown as wrong. So the newcomers' quests are
        // begun, the offer is unlocked and the left container has its free openings used up before
        // the lobby is read.
        BeginNewcomersQuests();
        Me.IAPStore.GetOfferState(NEW_OFFER, true)!.SetUnlocked();
        Me.Containers.GetState(ContainerPosition.Left, ignoreEvents: false).FreeCount = 0;
        UI.GetWindow<LobbyWindow>().UpdateNewOffers();
        Seconds(2);

        // Its button waits below the first ones.
        Play("click LobbyWindow.m_ScrollShortcutsDown");
        // Compare returns null where the times agree, and OfType drops the nulls, so only
        // complaints remain.
        string[] wrong = [.. s_countdowns.Select(Compare).OfType<string>()];
        Assert.That(wrong, Is.Empty);
    }

    [Test]
    public void TheSignOnTheChestsCountsEveryFreeOneBehindIt()
    {
        EnterLobby(LEVEL, hasNews: false);
        // The positions get 1, 2, 3 and 4 free openings, 10 in all. As the counts differ, the sum
        // shows which position was missed, and counting positions instead of openings would give
        // 4.
        for (ContainerPosition pos = ContainerPosition.Left; pos < ContainerPosition.Count; pos++)
            Me.Containers.GetState(pos, ignoreEvents: false).FreeCount = 1 + (int)pos;
        // The counts were set directly, so the lobby is told to refresh its signs.
        UI.GetWindow<LobbyWindow>().UpdateNotifications();
        Assert.That(((Component)Dev.Find("LobbyWindow.m_containersNotif")!).InChildren<Label>()!.text, Is.EqualTo("10"));
    }

    /// <summary>A player takes a figure for the number of things that wait.</summary>
    [Test]
    public void ASignHasAFigureOnlyWhereItCounts()
    {
        EnterLobby(LEVEL, hasNews: true);
        BeginNewcomersQuests();
        // Exactly two quests are completed, which is where the expected "2" comes from. The other
        // three signs must show an exclamation mark.
        List<QuestState> first = [.. Me.Quests.Quests.FindAll(quest => quest.Data is NewPlayerQuest).Take(2)];
        first.ForEach(quest => quest.State = QuestStates.State.Completed);
        UI.GetWindow<LobbyWindow>().UpdateNotifications();
        string[] signs = ["m_newPlayerQuestsNotif", "m_dailyQuestsNotif", "m_inGameActivitiesNotif", "m_eventsNotif"];
        Assert.That(signs.Select(sign => ((Component)Dev.Find($"LobbyWindow.{sign}")!).InChildren<Label>()!.text),
            Is.EqualTo((string[])["2", "!", "!", "!"]));
    }

    [Test]
    public void ALockedTilePromisesNothing()
    {
        EnterLobby(level: 1, hasNews: false);
        // Loot is put in and its update announced, so the loot signs would have a reason to light
        // up if the lock didn't hold them back.
        Me.SpaceLootState.GainedItemsByType = [new ItemsGroup { Items = [new(CurrencyStorage.Const.SilverId, 10)] }];
        Me.SpaceLootState.OnContentUpdated?.Invoke();
        string[] promises = ["LobbyWindow.m_titanAwakeSign", "LobbyWindow.m_titanClosed", "LobbyWindowSpaceLootState.m_readyToClaimState",
            "LobbyWindowSpaceLootState.m_hasGoldOrFullWidget", "LobbyWindow.m_crewNotif", "LobbyWindow.m_factoryNotif"];
        Assert.That(promises.Where(sign => IsShown(UI.GetWindow<LobbyWindow>(), sign)), Is.Empty);
    }

    private static void EnterLobby(int level, bool hasNews)
    {
        BeginWithEveryShip();
        Me.Tutorial.SetAllProgressCompleted();
        Me.Level = level;
        SampleEvents.Run(EventActivity.EventHistory);
        // The titan has no durability left when there is news and all of it otherwise, so the two
        // cases of the sign test meet it in different states.
        SampleModes.Titan(durability01: hasNews ? 0 : 1);
        UIHandlers.Init();
        Enter(GameState.Lobby);
        Modals.RemoveAllTasks();
        if (!hasNews)
            return;

        // A purchase would lay its own window over the lobby.
        SampleMail.Fill().RemoveAll(mail => mail is PurchaseNotificationMessage);
        SampleQuests.Prepare();
        // A minute of play lets the lobby notice the news by itself; no refresh is called here.
        Seconds(60);
    }

    private static void BeginNewcomersQuests()
    {
        // The newcomers' quests depend on the mission START_MISSION_ID. It is marked as completed
        // a minute ago, and UpdateQuests has to run afterwards to take that in.
        MissionData firstBattle = MissionData.Get(NewPlayerQuest.START_MISSION_ID)!;
        Me.GetMissionStats(firstBattle).GetStats(MissionDifficulty.Normal).TimeWhenComplete = TimeManager.CurrentTimeGMT0 - 60;
        Me.Quests.UpdateQuests();
    }

    private static bool IsKept((string Sign, string Door, string Page, Func<Window, bool> Proof) door)
    {
        // The sign is read before Visit, which leaves the lobby and may change what the sign
        // stands for. The test fails both for a sign with nothing behind it and for a dark one
        // with something behind it.
        bool isPromised = IsShown(UI.GetWindow<LobbyWindow>(), door.Sign);
        bool isThere = Visit(door.Door, door.Page, door.Proof);
        return isPromised == isThere;
    }

    /// <returns>What is wrong.</returns>
    private static string? Compare((string Countdown, string Door, string Page) door)
    {
        if (Dev.Find(door.Countdown) is not UILabel { live: true } label)
            return $"{door.Countdown} is not shown";

        string promised = TextEngine.Strip(label.text);
        // ToArray reads the texts while the page is open; a lazy query would run only after Visit
        // has closed it.
        string[] said = Visit(door.Door, door.Page, page => page.All<UILabel>().Select(text => TextEngine.Strip(text.text)).ToArray());
        // One agreeing label is enough. A promise that parses as a time is compared word by word
        // with less than ten seconds of tolerance: "00:10:00" agrees with "Ends in 00:09:55". Any
        // other promise must occur literally in the label.
        return said.Any(text => SaysSameTime(promised, text)) ? null
            : $"{door.Countdown} says {promised}, and {door.Page} {string.Join(" | ", said)}";
    }

    /// <summary>On the way from one to the other some seconds pass.</summary>
    private static bool SaysSameTime(string promised, string said) =>
        !TimeSpan.TryParse(promised, out TimeSpan end) ? said.Contains(promised)
        : said.Split(' ').Any(word => TimeSpan.TryParse(word, out TimeSpan left) && Math.Abs((end - left).TotalSeconds) < 10);

    /// <summary>
    /// Has to be called in the lobby, and leaves the game there again. The result of look is taken
    /// while the page is active, so it must not depend on live widgets afterwards.
    /// </summary>
    private static T Visit<T>(string door, string page, Func<Window, T> look)
    {
        Play($"click {door}\nwait {page} 30");
        // A door may lead into another game state, so the transition has to end before the page is
        // looked at.
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        // Single throws if the page isn't active or is active twice.
        T seen = look(UI.ActiveWindows.Single(window => window.name == page));
        Play("key Escape");
        Until(() => GameStateTransitionTask.Started == 0);
        // Escape may leave the page open, so what remains is closed directly. The array is a copy,
        // because closing can change the list of active windows during the loop.
        foreach (Window staying in UI.ActiveWindows.Where(window => window.name == page).ToArray())
            staying.Close();
        if (GameCore.Instance!.GameState != GameState.Lobby)
            Enter(GameState.Lobby);
        Settle();
        return seen;
    }

    private static Func<Window, bool> Shows(string path) => page => IsShown(page, path);

    /// <param name="path">A class, or one of its fields.</param>
    private static bool IsShown(Window window, string path)
    {
        string[] names = path.Split('.');
        // Only the exact class name matches, not a subclass. "MailListNode.m_newFrame" tests that
        // field on each such part, while "NotificationWidget" tests the part itself. One visible
        // match is enough, and none gives false. A button must also be enabled, so a greyed one
        // counts as not shown.
        return window.All<Component>().Where(part => part.GetType().Name == names[0])
            .Select(part => names.Length == 1 ? part : Field(part, names[1]))
            .Any(shown => shown switch
            {
                UIButtonBase button => button is { isEnabled: true, obj.active: true },
                Component part => part.obj.active,
                SceneObject part => part.active,
                _ => false,
            });
    }

    /// <summary>A training has ended, or the officer isn't at rest and the drill packs are there.</summary>
    private static bool HasWork(CrewMemberWidget officer)
    {
        if (Field(officer, "m_finishedFx") is SceneObject { active: true })
            return true;

        // The label reads like "12/10", owned before needed, and 12 >= 10 means that the packs
        // suffice. Text that isn't a number on either side of the slash makes Parse throw.
        int[] packs = [.. ((UILabel)Field(officer, "m_currency")!).text.Split('/').Select(int.Parse)];
        return ((Sprite)Field(officer, "m_icon")!).color == Color.white
            && Field(officer, "m_upgradingGroup") is SceneObject { active: false }
            && packs[0] >= packs[1];
    }

    /// <summary>
    /// Looks only for non-public instance fields. A private field declared in a base class isn't
    /// found through the derived type, and an unknown name ends in a NullReferenceException.
    /// </summary>
    private static object? Field(object part, string name) =>
        part.GetType().GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(part);
}
