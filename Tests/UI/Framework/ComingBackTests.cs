/*
 * Opens a page, makes a choice or scrolls on it, covers it with OtherWindow, goes back and
 * compares the page with what it was. GoOnAndBack does the covering and returning for most tests,
 * while some work the stack themselves because the same window stands in it twice. The set-up
 * makes OtherWindow and seeds the random generators; DrawAnew seeds them again before each return,
 * so that a difference comes from a lost choice and not from other random contents. Further tests
 * check the reverse, that a page opened anew begins at its top.
 */
using Builder;

namespace Tests;

/// <summary>Whoever goes on to another page and comes back finds the first as he has left it.</summary>
public sealed class ComingBackTests : UITest
{
    private const float PAGE_LAYER = 10;

    /// <summary>Rows in which the next opponent stands in the middle, and a list that begins anew with the place that was on top.</summary>
    private static readonly string[] s_movingRows = ["m_streakScroll", "list"];

    /// <summary>Whoever changes a page need not wait for those of all other folders.</summary>
    private static IEnumerable<string> Folders =>
        new DirectoryInfo(Path.Combine(App.projectPath!, "Game", "UI")).GetDirectories().Select(folder => folder.Name).Order();

    /// <summary>
    /// Read from Instance at each use and not kept in a field, so a stack that is made during a
    /// test is found too.
    /// </summary>
    private static WindowStack Stack => WindowStack.Instance!;

    [SetUp]
    public void MakeAnotherPage()
    {
        DrawAnew();
        BeginWithEveryShip();
        Make<OtherWindow>(attributes: "m_zLayer='10'");
    }

    /// <summary>Chooses the last tab or box that can be chosen, and scrolls each list.</summary>
    [TestCaseSource(nameof(Folders))]
    public void EveryPageKeepsItsTabAndItsPlace(string folder)
    {
        List<string> lost = [];
        // Only window types from the game's own assembly count, so the windows that tests declare
        // are left out, and each case takes just those whose source lies in its folder.
        foreach (Type type in UICore.WindowTypes.Where(type => type.Assembly == typeof(Window).Assembly
            && CodeIndex.PlaceOf(type).file.StartsWith($"Game/UI/{folder}/", StringComparison.Ordinal)))
        {
            Window page = UI.GetWindow(type);

            // The tab of a ship's page stands in the context that its opener has made; a sample makes another each time.
            if (page.m_zLayer != PAGE_LAYER || page is ShipWindow)
                continue;

            DrawAnew();
            Play($"run open {type.Name}");
            // The last box that is not yet checked differs from what the page chooses by itself,
            // so a lost choice can be seen. A page without such a box is tested by its lists
            // alone.
            page.All<UICheckbox>().FindLast(box => box is { isChecked: false, isEnabled: true })
                ?.setChecked(true, UICheckbox.Source.Click, tween: false);
            Frames(2);
            // An amount of 0.6 is neither the beginning nor the end, so a list that falls back to
            // either one is noticed.
            page.All<ScrollView>().ForEach(view => view.SetDragAmount(0.6f, 0.6f));
            Settle();

            // Some close at once when they have nothing to show.
            if (!page.IsActive() || Stack.Peek?.WindowType != type)
                continue;

            List<string> left = Look(page);
            GoOnAndBack(page);
            // Only what was there before and is missing now is reported; what the page shows in
            // addition is no loss.
            lost.AddRange(left.Except(Look(page)).Select(state => $"{type.Name}: {state}"));
        }

        Assert.That(lost, Is.Empty,
            "A page that comes back is filled anew. Let its GetChoice return the action that makes the player's choice again");

        // Boxes are told apart by their number as well as by name, since names may repeat. Amounts
        // are rounded to one decimal, so 0.58 and 0.6 count as the same place.
        static List<string> Look(Window page) =>
        [
            .. page.All<UICheckbox>().Select((box, place) => $"{place} {box.name} is {(box.isChecked ? "on" : "off")}"),
            .. page.All<ScrollView>().Where(view => (view.canMoveX || view.canMoveY) && !s_movingRows.Contains(view.name))
                .Select(view => $"{view.name} is at {view.amount.x:0.0}, {view.amount.y:0.0}"),
        ];
    }

    [TestCase("VipPrivilegesWindow", "click {0}.m_rightButton", "m_title")]
    [TestCase("IAPStoreOffersWindow:Blueprints", "click {0}.m_pager.m_rightButton", "m_slot.m_name")]
    [TestCase("MailWindow", "click {0}.m_mailList.currentActiveNodes[1]", "m_openMail")]
    [TestCase("ClanWarWindow:Phase2", "click {0}.m_streakRightButton", "m_selectedEnemy.Power")]
    [TestCase("ContainersWindow", "click {0}.m_rightButton", "m_variants[1]")]
    [TestCase("ContainersWindow", "click {0}.m_selectButtons[0]", "m_container")]
    [TestCase("GeneralStoreWindow", "click {0}.m_storeButtonUIModels[2].button", "m_storeButtonUIModels[2].selectorObject")]
    [TestCase("VIPStore", "click {0}.Tabs[1]._selectButton", "Tabs[1]._selectedRoot")]
    [TestCase("AddExpWindow", "click {0}.m_ships[2]", "m_ships[2].m_checkMark")]
    [TestCase("CreateClanWindow", "click {0}.m_clanNameInput\ntype Lamp Wardens", "m_clanNameInput.label")]
    [TestCase("ChangeNameWindow", "click {0}.m_name\ntype Quill", "m_name.label")]
    public void TheChoiceIsStillMade(string entry, string gesture, string shows)
    {
        // The sample makes what the page needs. Run again, it would make other things.
        Play($"run open {entry}");
        Window page = UI.TopWindow!;
        // The task has only the window's type and no sample, so the page that is left and returned
        // to is this one, above the sample's own.
        Stack.Push(new WindowTask(page.GetType()));
        Settle();
        object? opened = Look();
        Play(string.Format(null, gesture, page.name));
        object? chosen = Look();
        // Without this check a gesture that changes nothing would pass, as the page would then
        // look the same before and after.
        Assert.That(chosen, Is.Not.EqualTo(opened));

        GoOnAndBack(page);
        Assert.That(Look(), Is.EqualTo(chosen));

        // What can be compared depends on what the path leads to: a label's text, whether an
        // object is active, or whether a component is live. A path that leads nowhere gives null.
        object? Look() => Dev.Find($"{page.name}.{shows}") switch
        {
            Label label => label.text,
            SceneObject part => part.active,
            Component part => part.live,
            _ => null,
        };
    }

    [Test]
    public void ABoardBeginsWithThePlaceThatStoodOnTop()
    {
        Play("run open LeaderboardsWindow\nwheel LeaderboardsWindow.m_list -20");
        Settle();
        var list = (LeaderboardList)Dev.Find("LeaderboardsWindow.m_list")!;
        int top = list.TopPlace;
        Assert.That(top, Is.GreaterThan(10));

        GoOnAndBack(UI.GetWindow<LeaderboardsWindow>());
        // The list need not stop exactly at the edge of a row, so one place more or less is
        // allowed.
        Assert.That(list.TopPlace, Is.EqualTo(top).Within(1));
    }

    /// <summary>
    /// Each place in the stack has its own memory, also when one window serves two of them, and when a battle lies between.
    /// </summary>
    [Test]
    public void EachPageOfOneKindKeepsItsOwnChoice([Values] bool fights)
    {
        Enter(GameState.Lobby);
        VipPrivilegesWindow page = UI.GetWindow<VipPrivilegesWindow>();
        Stack.Push<VipPrivilegesWindow>();
        Settle();
        var title = (Label)Dev.Find("VipPrivilegesWindow.m_title")!;
        Play("click VipPrivilegesWindow.m_rightButton");
        string second = title.text;
        // Both entries use the same window, which may still be active from the last showing. The
        // count is therefore taken before the push, and the wait ends only when it has grown.
        int showings = page.Showing;
        Stack.Push<VipPrivilegesWindow>();
        Until(() => page.Showing > showings && page.IsActive());
        Assert.That(title.text, Is.Not.EqualTo(second));

        // Two clicks lead further than the single one on the first entry, so the two titles differ
        // and neither entry can pass with the other's choice.
        Play("click VipPrivilegesWindow.m_rightButton\nclick VipPrivilegesWindow.m_rightButton");
        string third = title.text;
        if (fights)
        {
            Campaign.StartMission(Campaign.NextMission!, MissionDifficulty.Normal);
            Enter(GameState.Battle);
            Enter(GameState.Context_PreviousState);
            Assert.That((OpenWindows, title.text), Is.EqualTo((nameof(VipPrivilegesWindow), third)));
        }

        // Taken again before the pop, for the same reason as above: being active does not yet
        // prove that the page was shown anew.
        showings = page.Showing;
        Stack.Pop();
        Until(() => page.Showing > showings && page.IsActive());
        Assert.That(title.text, Is.EqualTo(second));
    }

    [Test]
    public void AnAnnouncementLeavesTheEventThatIsOpenToComeBackTo()
    {
        Enter(GameState.Lobby);
        NewGameplayEventsWindow page = UI.GetWindow<NewGameplayEventsWindow>();
        // Two events are needed, because the page is the same for both and only the event's id in
        // its context tells them apart.
        GameplayEvent open = SampleEvents.Run(EventActivity.Inferno), announced = SampleEvents.Run(EventActivity.Arena);
        ProcessButtonActions.WindowsEvents($"{open.ServerId}", null);
        Until(page.IsActive);

        GenericEventNotificationWindow announcement = UI.GetWindow<GenericEventNotificationWindow>();
        announcement.CurrentContext = new GenericEventNotificationWindow.Context
            { EventID = announced.ServerId, NotificationSettings = EventNotificationSettings.DefaultConfig };
        announcement.Show(Window.WindowMode.NotAnimated);
        // Opens the events page over itself with the announced event. The pop below must bring
        // back the context of the first one.
        announcement.OpenDestinationWindow();
        Settle();
        Assert.That((page.IsActive(), page.CurrentContext!.EventId), Is.EqualTo((true, announced.ServerId)));

        Stack.Pop();
        Settle();
        Assert.That((page.IsActive(), page.CurrentContext!.EventId), Is.EqualTo((true, open.ServerId)));
    }

    [Test]
    public void WhoeverEntersTheHangarAnewSeesItsFirstShips()
    {
        // The search runs at the first use of Value, when the hangar has been entered, and the
        // same view serves all later checks.
        var scroll = new Lazy<ScrollView>(() => (ScrollView)Dev.Find("FleetWindow.m_scroll")!);
        Enter(GameState.Hangar);
        scroll.Value.SetDragAmount(0, 0.5f);
        float left = scroll.Value.amount.y;
        Enter(GameState.Factory);
        Enter(GameState.Hangar);
        Assert.That(scroll.Value.amount.y, Is.EqualTo(left).Within(0.01f));

        Enter(GameState.Factory);
        // Going through the state before has kept the place, but this entrance has to begin at 0.
        FleetWindow.Enter();
        Until(() => UI.GetWindow<FleetWindow>().IsActive());
        Settle();
        Assert.That(scroll.Value.amount.y, Is.Zero);
    }

    /// <summary>Only who comes back finds his place again. Of the fleet's pages, the opener says whether they begin anew.</summary>
    [Test]
    public void WhatIsOpenedAnewBeginsAtItsTop()
    {
        List<string> scrolled = [];
        foreach (string entry in WindowGallery.Entries)
        {
            Window window = WindowGallery.TaskFor(entry).Window;
            if (window is FleetWindow or CrewWindow or Gallery || window.All<ScrollView>(inactive: true) is [])
                continue;

            // The first opening gives the amounts to compare with. They are not taken as 0, since
            // a page may choose where its list begins.
            Open(entry);
            List<ScrollView> views = window.All<ScrollView>().FindAll(view => view.canMoveX || view.canMoveY);
            List<Vector2> first = views.ConvertAll(view => view.amount);
            if (views is [])
                continue;

            views.ForEach(view => view.SetDragAmount(0.8f, 0.8f));
            Frames(2);
            Open(entry);
            // Views and first amounts have the same order, so Zip joins each view with its own.
            // Views that are no longer live after the second opening are left out.
            scrolled.AddRange(views.Zip(first).Where(pair => pair.First.live && (pair.First.amount - pair.Second).length > 0.1f)
                .Select(pair => $"{entry}: {pair.First.name} is at {pair.First.amount}"));
        }

        Assert.That(scrolled, Is.Empty);

        static void Open(string entry)
        {
            Dev.Play($"run open {entry}");
            Seconds(0.2f);
        }
    }

    /// <summary>A list that the server sends may be empty when its page comes back.</summary>
    [TestCase(false, ExpectedResult = 600)]
    [TestCase(true, ExpectedResult = 0, TestName = "what the player does meanwhile comes first")]
    public int AListThatFillsLaterGoesToItsPlace(bool isTouched)
    {
        OtherWindow above = UI.GetWindow<OtherWindow>();
        Window page = Make<NotingWindow>(
            "<scroll name='view' w='400' h='400'><box name='content' w='400' h='2000'/></scroll>", "m_zLayer='10'");
        ScrollView view = The<ScrollView>("view");
        SceneObject content = The<Widget>("content").obj;
        // This test enters no game state, so it makes the stack itself.
        WindowStack.Create().Push<NotingWindow>();
        Settle();
        view.MoveBy(new Vector3(0, 600, 0));
        Stack.Push<OtherWindow>();
        Until(above.IsActive);
        // Stands for a list that is still empty: the page comes back without contents, and they
        // appear only after it is active.
        content.SetActive(false);
        Stack.Pop();
        Until(page.IsActive);
        // The stroke comes between the return and the contents. Then the old place of 600 is given
        // up and the list stays at 0.
        if (isTouched)
            Stroke(new Vector2(5, 5));
        content.SetActive(true);
        Settle();
        return (int)MathF.Round(view.scrolled.y);
    }

    /// <summary>
    /// The page must be on top of the stack, or the pop would bring back another one. The
    /// generators are seeded only when the other page is active, so nothing that happens while the
    /// first one closes can use up the numbers meant for its return.
    /// </summary>
    private static void GoOnAndBack(Window page)
    {
        Stack.Push<OtherWindow>();
        Until(UI.GetWindow<OtherWindow>().IsActive);
        DrawAnew();
        Stack.Pop();
        Until(page.IsActive);
        Settle();
    }

    /// <summary>
    /// A sample runs again when its page comes back, and some roll their rewards. It has to fill the page with the same ones.
    /// </summary>
    private static void DrawAnew()
    {
        // There are two generators, and both have to start from the same place.
        SeededRandom.SeedAll(1);
        Rng.state = 1;
    }
}
